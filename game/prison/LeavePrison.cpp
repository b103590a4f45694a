#include "game/prison/LeavePrison.h"

#include "game/prison/PrisonManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

bool isInPrison() {
  const PrisonManager* prison = PrisonManager::getInstance();
  return prison->isDungeonPlay() || prison->getEnterAutoCount() >= 1;
}

void askToLeavePrison(std::function<void()> confirmed) {
  auto* box = PopupDefault::create(ui::text("t_ui_notice"), ui::text("t_ui_prison_close_check"));
  box->addButton(ui::text("t_ui_cancel"));
  box->addButton(ui::text("t_ui_confirm"), false,
                 [confirmed = std::move(confirmed)](PopupDefault*) { confirmed(); });
  box->show();
}
