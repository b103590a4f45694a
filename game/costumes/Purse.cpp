#include "game/costumes/Purse.h"

#include <cstdlib>

#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

bool purse::holds(E_ITEMS currency, long long price) {
  return std::atoll(ItemsManager::getInstance()->BALANCE(currency).c_str()) >= price;
}

bool purse::holdsOrExplain(E_ITEMS currency, long long price) {
  if (holds(currency, price)) return true;
  showPopup<PopupCurrencyDetail>(currency);
  return false;
}
