#pragma once

#include <functional>
#include <string>

#include "game/ui/popups/DelegatePopup.h"

// Tells the player that a transfer to another account has been begun, and offers to complete it.
class PopupAccountTransferAutoCheck : public DelegatePopup {
 public:
  static PopupAccountTransferAutoCheck* create(const std::string& toUserId) {
    return make<PopupAccountTransferAutoCheck>(toUserId);
  }
  virtual bool init(const std::string& toUserId);

  // Called when the player wants to complete the transfer.
  void setCallback(std::function<void()> callback) { _callback = std::move(callback); }

 private:
  void onClickConfirm();

  std::function<void()> _callback;
};
