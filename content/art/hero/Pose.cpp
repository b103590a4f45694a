#include "hero/Pose.h"

#include <array>

namespace hero {
namespace {

using Motion = std::array<Pose, Pose::frames>;

// Two strides: the heel comes down, he sinks, the other foot passes, he rises.
constexpr Motion walk = {{
    {{15, 39}, {10, 6}, {-4, 7}, {11, 56}, {19, 56}, 45, 1},
    {{15, 40}, {10, 6}, {-4, 7}, {10, 54}, {17, 56}, 45, 2},
    {{15, 39}, {10, 7}, {-5, 7}, {13, 54}, {15, 56}, 45, 3},
    {{15, 38}, {11, 7}, {-6, 7}, {18, 54}, {13, 56}, 45, 2},
    {{15, 39}, {11, 6}, {-7, 6}, {19, 56}, {10, 56}, 45, 1},
    {{15, 40}, {11, 6}, {-6, 6}, {16, 56}, {10, 54}, 45, 2},
    {{15, 39}, {10, 7}, {-5, 7}, {14, 56}, {15, 54}, 45, 3},
    {{15, 38}, {10, 7}, {-4, 7}, {12, 56}, {19, 54}, 45, 2},
}};

// The damage is dealt as the motion starts, so it starts with the strike and ends with the next wind-up.
constexpr Motion attack = {{
    {{18, 41}, {10, 4}, {-7, 4}, {11, 56}, {22, 56}, 0, 5, 95},
    {{18, 42}, {10, 4}, {-7, 4}, {11, 56}, {22, 56}, -18.4f, 4, 60},
    {{17, 41}, {10, 6}, {-6, 6}, {11, 56}, {22, 56}, 0, 2},
    {{16, 40}, {10, 6}, {-5, 7}, {11, 56}, {20, 56}, 45, 1},
    {{15, 39}, {13, 1}, {-4, 7}, {11, 56}, {19, 56}, 90, 0},
    {{15, 39}, {12, -6}, {-3, 6}, {11, 56}, {19, 55}, 116.6f, 0},
    {{15, 38}, {11, -8}, {-2, 5}, {11, 56}, {20, 53}, 135, 0},
    {{17, 39}, {12, -3}, {-5, 6}, {11, 56}, {21, 55}, 63.4f, 2, 60},
}};

// Head and cape move as in the walk, so only the limbs may differ.
Pose seated(Pose pose) {
  pose.weaponHand = {9, 7};
  pose.freeHand = {3, 7};
  pose.nearFoot = pose.farFoot = pose.neck + Point{3, 16};
  return pose;
}

}  // namespace

Pose Pose::of(const std::string& motion, int frame) {
  Pose pose = (motion == "attack" ? attack : walk).at(frame - 1);
  pose.phase = static_cast<float>(frame - 1) / frames;
  return motion == "run" ? seated(pose) : pose;
}

}  // namespace hero
