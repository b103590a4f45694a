#pragma once

#include "game/ui/hud/TutorialProgress.h"

// A screen that shows where the tutorial stands. TutorialManager tells the running one of each step.
class TutorialRedraw {
 public:
  virtual ~TutorialRedraw() = default;
  // Overrides call the base, then attach the finger to the button that the step needs.
  virtual void redrawTutorialObject();

 protected:
  // What was drawn last.
  TutorialProgress _tutorialProgress{};
};
