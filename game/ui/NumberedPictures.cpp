/*
 * Fills numbers into a path pattern and plays the resulting pictures as an animation.
 */
#include "game/ui/NumberedPictures.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "game/core/SafeFormat.h"

std::vector<std::string> numberedPictures(const std::string& pattern, int first, int last) {
  std::vector<std::string> pictures;
  // Both ends are included: 1 to 3 gives three paths. When first is above last, the list stays
  // empty.
  for (int number = first; number <= last; ++number) pictures.push_back(SafeFormat::fill(pattern, number));
  return pictures;
}

TimedAction* playPixelArt(const std::string& pattern, int first, int last, float secondsPerPicture) {
  Animation* animation = Animation::create(numberedPictures(pattern, first, last), secondsPerPicture);
  animation->setPixelated(true);
  return action::animate(animation);
}
