#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class PassInfo;

// Sells the season's pass, and shows what it brings.
class PopupPurchaseDungeonPass : public DelegatePopup {
 public:
  PopupPurchaseDungeonPass();
  ~PopupPurchaseDungeonPass() override;

  static PopupPurchaseDungeonPass* create() { return make<PopupPurchaseDungeonPass>(); }
  bool init() override;

  // Called once the pass is bought and the manager has its new record.
  void setCallback(std::function<void()> callback) { _callback = std::move(callback); }

 private:
  void uiTitle(Node* frame);
  void uiReward(Node* frame);
  void uiBuff(Node* frame);
  void uiBuyButton(Node* frame);

  void onClickPurchase();
  void callbackGrant(bool succeeded, int code, int product);
  void callbackInfo(bool succeeded);

  // As it was when the popup opened; null when the server hasn't sent one.
  RefPtr<PassInfo> _pass;
  std::function<void()> _callback;
};
