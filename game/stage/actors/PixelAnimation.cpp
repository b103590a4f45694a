/*
 * Turns a path pattern into an animation with pixelated drawing. The frame count is either given
 * or found by probing for files, and a motion's frame time is then derived from its beat.
 */
#include "game/stage/actors/PixelAnimation.h"

#include <algorithm>

#include "engine/actions/Animation.h"
#include "engine/files/Files.h"
#include "game/core/SafeFormat.h"

Animation* pixelAnimation(const std::string& pattern, float secondsPerFrame, int frames) {
  std::vector<std::string> files;
  for (int frame = 1; frame <= frames; ++frame) files.push_back(SafeFormat::fill(pattern, frame));
  Animation* animation = Animation::create(files, secondsPerFrame);
  animation->setPixelated(true);
  return animation;
}

Animation* pixelAnimationOfAll(const std::string& pattern, float secondsPerFrame) {
  // Bounds the probing. It stops at the first gap, so with files 1, 2 and 4 only two frames are
  // used.
  constexpr int mostFrames = 100;
  int frames = 0;
  while (frames < mostFrames && Files::exists(SafeFormat::fill(pattern, frames + 1))) ++frames;
  return frames > 0 ? pixelAnimation(pattern, secondsPerFrame, frames) : nullptr;
}

Animation* getMotionDefault(const std::string& pattern, float secondsPerBeat) {
  Animation* motion = pixelAnimationOfAll(pattern, secondsPerBeat);
  if (motion) setBeat(*motion, secondsPerBeat);
  return motion;
}

void setBeat(Animation& motion, float seconds) {
  // Eight frames make two per beat, so a beat of 0.2 seconds gives 0.1 per frame. The division
  // drops the remainder, and the minimum of 1 keeps short motions from dividing by zero.
  const size_t framesPerBeat = std::max<size_t>(1, motion.frames().size() / 4);
  motion.setSecondsPerFrame(seconds / static_cast<float>(framesPerBeat));
}
