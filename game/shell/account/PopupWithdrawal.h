#pragma once

#include "game/shell/account/PopupOneWord.h"

// Deletes the player's account and all progress, once he has typed a word to confirm it. The game then ends.
class PopupWithdrawal : public PopupOneWord {
 public:
  static PopupWithdrawal* create() { return make<PopupWithdrawal>(); }
  bool init() override;

 private:
  void onClickWithdrawal();
  void callbackWithdrawal(int result);
  void deleteProgress();
};
