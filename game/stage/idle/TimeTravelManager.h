#pragma once

#include "game/core/TovSingleton.h"

// Jumps in time, which pay at once what hours of play would earn.
// TODO(stage): the jumps with their levels and waits, and what is saved of them.
class TimeTravelManager : public TovSingleton<TimeTravelManager> {
 public:
  void saveData() {}
  void loadData() {}
};
