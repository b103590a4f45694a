#include "game/ui/NumberedPictures.h"

#include "game/core/SafeFormat.h"

std::vector<std::string> numberedPictures(const std::string& pattern, int first, int last) {
  std::vector<std::string> pictures;
  for (int number = first; number <= last; ++number) pictures.push_back(SafeFormat::fill(pattern, number));
  return pictures;
}
