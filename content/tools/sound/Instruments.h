#pragma once

#include <string>

struct Instrument {
  int program;      // in the soundfont, counted from 0
  int volume;       // 1 to 127, which makes all of them about equally loud
  int side;         // 0 is left, 64 the middle, 127 right
  double ring = 0;  // seconds that a note sounds at least, however short it is written
  int drum = 0;     // the drum's key, for one of the drum kit
};

// Throws std::runtime_error when nobody plays it.
const Instrument& instrumentOf(const std::string& name);
