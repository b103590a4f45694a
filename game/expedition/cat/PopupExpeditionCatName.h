#pragma once

#include <functional>

#include "game/shell/account/PopupOneWord.h"

// Asks for the cat's name. The first one is free, later ones cost coins.
class PopupExpeditionCatName : public PopupOneWord {
 public:
  static PopupExpeditionCatName* create() { return make<PopupExpeditionCatName>(); }
  bool init() override;

  // Called once the cat has its new name.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  void onClickNickChange();
  void callbackNick(bool succeeded, int code);

  std::function<void()> _callbackResult;
};
