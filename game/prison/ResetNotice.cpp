/*
 * Puts up a box with a single button once the manager's reset time has fallen below 1; that button
 * requests the information for the prison type then current.
 */
#include "game/prison/ResetNotice.h"

#include "game/prison/PrisonManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

bool noticePrisonReset() {
  if (PrisonManager::getInstance()->getResetTime() >= 1) return false;
  auto* box = PopupDefault::create(ui::text("t_ui_notice"), ui::text("t_ui_prison_error_reset"));
  box->addButton(ui::text("t_ui_confirm"), false, [](PopupDefault*) {
    PrisonManager* prison = PrisonManager::getInstance();
    prison->requestInfo(prison->getPrisonType(), true);
  });
  box->showInescapable();
  return true;
}
