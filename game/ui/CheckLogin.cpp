/*
 * Gives true for a user index other than 0; otherwise shows a notice and gives false.
 */
#include "game/ui/CheckLogin.h"

#include "game/shell/AccountManager.h"
#include "game/ui/PopupDefault.h"

bool checkLogin() {
  if (AccountManager::getInstance()->getUserIdx() != 0) return true;
  PopupDefault::showNotice("t_ui_error_1");
  return false;
}
