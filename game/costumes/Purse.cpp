/*
 * Compares a price with the player's balance, which is read as text, and opens the currency's
 * detail popup when the balance falls short.
 */
#include "game/costumes/Purse.h"

#include <cstdlib>

#include "game/core/items/Currency.h"
#include "game/core/items/E_ITEMS.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

bool purse::holds(E_ITEMS currency, long long price) {
  return std::atoll(Currency::of(currency)->read(0).c_str()) >= price;
}

bool purse::holdsOrExplain(E_ITEMS currency, long long price) {
  if (holds(currency, price)) return true;
  showPopup<PopupCurrencyDetail>(currency);
  return false;
}
