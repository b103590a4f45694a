#pragma once

#include "game/core/TovSingleton.h"

// The pets' expeditions and the cat that helps them.
// TODO(expedition): missions, the cat and the server requests, which bring its food.
class ExpeditionManager : public TovSingleton<ExpeditionManager> {
 public:
  int getCatFood() const { return 0; }
};
