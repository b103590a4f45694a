/*
 * Compares, checks and takes amounts of devil keys held as strings, with pay built on check and
 * check on cover.
 */
#include "game/devil/DevilKeys.h"

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

bool devilKeys::cover(const std::string& price) {
  return TovUtils::compareStr(UserInfoMoney::getInstance()->getDevilKey(), price);
}

bool devilKeys::check(const std::string& price) {
  if (cover(price)) return true;
  showPopup<PopupCurrencyDetail>(E_ITEMS::DEVIL_KEY);
  return false;
}

bool devilKeys::pay(const std::string& price) {
  if (!check(price)) return false;
  // setDevilKey takes a change and not a new balance, so the minus sign makes the price a
  // deduction.
  UserInfoMoney::getInstance()->setDevilKey("-" + price, true);
  return true;
}
