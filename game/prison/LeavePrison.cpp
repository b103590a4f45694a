/*
 * Runs a step at once when no prison runs would be lost, and otherwise hands it to a popup that
 * asks first.
 */
#include "game/prison/LeavePrison.h"

#include "game/prison/PrisonManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

bool isInPrison() {
  const PrisonManager* prison = PrisonManager::getInstance();
  return prison->isDungeonPlay() || prison->getEnterAutoCount() >= 1;
}

void leavePrisonFor(std::function<void()> step) {
  if (!isInPrison()) return step();
  // The step may run after this function has returned, so whatever it captures must live until the
  // player answers.
  PopupDefault::offer(ui::text("t_ui_prison_close_check"), "t_ui_cancel", "t_ui_confirm", std::move(step));
}
