#pragma once

#include <string>

#include "hero/Pieces.h"

namespace hero {

// The skeleton in one frame. Every part follows it, so that any mix of parts fits together.
struct Pose {
  static constexpr int frames = 8;

  // The motion is "walk", "attack" or "run", which is the ride on the wolf. Frames count from 1.
  static Pose of(const std::string& motion, int frame);

  Point neck;
  // The hands are counted from the neck.
  Point weaponHand;
  Point freeHand;
  // The soles, under the ankles.
  Point nearFoot;
  Point farFoot;
  // Degrees above the right.
  float weaponAngle = 0;
  // Pixels by which the wind lifts the cape's end.
  float capeLift = 0;
  // Degrees of the arc that the weapon leaves behind.
  float smear = 0;
  // The share of the motion that has passed.
  float phase = 0;
};

}  // namespace hero
