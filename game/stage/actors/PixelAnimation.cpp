#include "game/stage/actors/PixelAnimation.h"

#include "engine/actions/Animation.h"
#include "game/core/SafeFormat.h"

Animation* pixelAnimation(const std::string& pattern, float secondsPerFrame) {
  std::vector<std::string> files;
  for (int frame = 1; frame <= 4; ++frame) files.push_back(SafeFormat::fill(pattern, frame));
  Animation* animation = Animation::create(files, secondsPerFrame);
  animation->setPixelated(true);
  return animation;
}
