#pragma once

#include <vector>

#include "Score.h"

namespace orchestra {

constexpr int rate = 44100;

// Plays the notes: left and right in turn. What still rings at the end of a loop is heard at its start.
std::vector<float> play(const Sound& sound);

}  // namespace orchestra
