#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Tells of the bonus for the first purchase.
// TODO(shop): the popup; until then there is none to show.
class PopupPurchaseFirst : public DelegatePopup {
 public:
  static PopupPurchaseFirst* create() { return nullptr; }

  // The result with which the player asks for the shop.
  static constexpr int toShop = 0;
  void setCallbackResult(std::function<void(int result)> /*callback*/) {}
};
