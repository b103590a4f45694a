#pragma once

#include "base/Pixmap.h"

namespace places {

// His feet stand on the lower edge, this far from the left one.
constexpr int knightFeet = 15;
// The hero in his first clothes, in a frame of his walk. Frames count from 0 and go round.
Pixmap walkingKnight(int frame);

}  // namespace places
