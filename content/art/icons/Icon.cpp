#include "icons/Icon.h"

#include "monsters/Sculptor.h"

Pixmap modelIcon(const std::vector<std::string>& words, int size) {
  // An icon's figure reaches this far from its middle.
  constexpr float reach = 9;
  // With an odd size, a row and a column of pixels run through the middle.
  const int middle = (size - 1) / 2, side = 2 * middle + 1;
  return monsters::Sculptor(words, side, side).sculptAround(middle, middle, (middle - 1) / reach);
}
