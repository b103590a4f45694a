#pragma once

#include <functional>

#include "game/shell/account/PopupOneWord.h"

// Asks the player for the name by which others know him. The first one is free, later ones cost coins.
class PopupUserNickname : public PopupOneWord {
 public:
  static PopupUserNickname* create() { return make<PopupUserNickname>(); }
  bool init() override;

  // Called once the player has a new name.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  void onClickNickChange();
  void callbackNick(bool succeeded, int result);

  std::function<void()> _callbackResult;
};
