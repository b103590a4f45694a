/*
 * Adds up the time a button is held, frame by frame, and calls the button's own callback each time
 * the shrinking interval is reached.
 */
#include "game/ui/trade/HoldToRepeat.h"

#include "engine/widgets/MenuItem.h"

namespace {
constexpr float firstInterval = 0.2f, quickening = 0.02f;
}  // namespace

void repeatWhileHeld(MenuItem* button) {
  const auto everyFrame = [button, held = 0.0f, interval = firstInterval](float seconds) mutable {
    if (!button->isSelected()) {
      held = 0;
      interval = firstInterval;
    } else if ((held += seconds) >= interval) {
      // Time beyond the interval is dropped, so one frame gives at most one click.
      held = 0;
      interval -= quickening;
      button->callback()(button);
    }
  };
  button->startTimer("repeatWhileHeld", everyFrame, 0);
}
