#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The two packages for a player who has come back, side by side, and how long they are on offer.
class PopupPurchaseReturn : public DelegatePopup {
 public:
  static PopupPurchaseReturn* create() { return make<PopupPurchaseReturn>(DelegatePopupType::FRAMELESS); }
  void onEnter() override;

 private:
  struct Package;

  void uiTop(Node* page);
  void uiMiddle();
  Node* uiPackage(const Package& package);
  void uiBuyButton(Node* box, int product);

  // Fetches how often each may still be taken, and shows that.
  void requestRemaining();
  void onClickPurchase(int product);
  void callbackGrant(bool succeeded, int code, int product);

  Node* _middle = nullptr;
};
