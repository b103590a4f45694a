#pragma once

#include "engine/actions/TimedAction.h"

// Base of the actions that run other ones, their parts, one after another or side by side.
class ActionGroup : public TimedAction {
 public:
  void step(float) final {}
  float advance(float seconds) final;

 protected:
  // Moves the parts on and gives back what was left over at the end of the last one.
  virtual float advanceParts(float seconds) = 0;

  enum class Part {
    running,
    done,
    // A callback took the whole action off or started it anew: nothing of it may be touched any more.
    over,
  };
  void begin(TimedAction* part);
  // Stops the part at its end; `seconds` is then what it left over.
  Part advancePart(TimedAction* part, float& seconds);
};
