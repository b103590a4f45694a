#pragma once

#include <functional>
#include <string>

#include "game/ui/popups/DelegatePopup.h"

// Offers a pet's Christmas skin for snowflakes. It only asks: the purchase is up to whoever opens it.
class PopupChristmasPetPrice : public DelegatePopup {
 public:
  // The name is that of the pet's pictures, such as "hamster".
  static PopupChristmasPetPrice* create(const std::string& petName) {
    return make<PopupChristmasPetPrice>(petName);
  }
  bool init(const std::string& petName);
  using DelegatePopup::init;

  // Called when the player wants the skin.
  void setCallbackResult(std::function<void()> callback) { _buy = std::move(callback); }

 private:
  void uiContents(const std::string& petName);
  void uiButton();
  void onClickBuy();

  std::function<void()> _buy;
};
