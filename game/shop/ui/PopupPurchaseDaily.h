#pragma once

#include <string>

#include "game/ui/popups/DelegatePopup.h"

// Says that today's reward of a daily product has come. Any touch closes it.
class PopupPurchaseDaily : public DelegatePopup {
 public:
  static PopupPurchaseDaily* create(const std::string& productName) {
    return make<PopupPurchaseDaily>(productName);
  }
  virtual bool init(const std::string& productName);
};
