#pragma once

#include "game/core/TovSingleton.h"

// Leads new players from button to button.
// TODO(ui): the tutorial.
class TutorialManager : public TovSingleton<TutorialManager> {
 public:
  void drawTutorial(bool /*withScene*/) {}
};
