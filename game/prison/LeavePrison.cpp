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
  auto* box = PopupDefault::create(ui::text("t_ui_notice"), ui::text("t_ui_prison_close_check"));
  box->addButton(ui::text("t_ui_cancel"));
  box->addButton(ui::text("t_ui_confirm"), false, [step = std::move(step)](PopupDefault*) { step(); });
  box->show();
}
