#pragma once

// One tick of one horse's run.
struct InfoEventRaceSimulateLog {
  bool isBoost = false;
  // The first is 1.
  int tick = 0;
  // The sections that it covered in this tick.
  float speed = 0;
  // What it has left after the tick, and where it is then.
  float stamina = 0;
  double section = 0;
};
