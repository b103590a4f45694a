/*
 * Adds a spinner with a waiting text to the plain cover.
 */
#include "game/ui/popups/PopupLoading.h"

#include "game/ui/Ui.h"

bool PopupLoading::init() {
  if (!WaitingCover::init()) return false;
  addSpinner(ui::text("t_ui_msg_wait"));
  return true;
}
