#pragma once

#include "base/Pixmap.h"

// The six who run. Lanes and frames count from 1.
namespace racecourse {

constexpr int lanes = 6, strides = 6;

// That of its saddle cloth and of all its number plates.
Ink colourOf(int lane);
Pixmap horse(int lane, int frame);
// With a premium skin in the saddle, as the game puts them together.
Pixmap runner(int lane, int skin, int frame);

}  // namespace racecourse
