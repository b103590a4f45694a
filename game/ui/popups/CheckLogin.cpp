/*
 * Takes user index 0 as not logged in and shows a notice then.
 */
#include "game/ui/popups/CheckLogin.h"

#include "game/shell/account/AccountManager.h"
#include "game/ui/popups/PopupDefault.h"

bool checkLogin() {
  if (AccountManager::getInstance()->getUserIdx() != 0) return true;
  PopupDefault::showNotice("t_ui_error_1");
  return false;
}
