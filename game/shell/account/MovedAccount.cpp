/*
 * Stops the game first, then shows a notice whose callback restarts it.
 */
#include "game/shell/account/MovedAccount.h"

#include "game/shell/GameApplication.h"
#include "game/ui/popups/PopupDefault.h"

void movedAccount::leave() {
  GameApplication::stopGame();
  PopupDefault::showNotice("t_ui_transfer_msg_15", [](PopupDefault*) { GameApplication::restart(); });
}
