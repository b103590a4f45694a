#pragma once

#include <functional>
#include <utility>

#include "game/ui/popups/DelegatePopup.h"

// Offers one more attack on the dragon, for a video or for costume coins.
class PopupRaidBuyAttackCount : public DelegatePopup {
 public:
  static PopupRaidBuyAttackCount* create() { return make<PopupRaidBuyAttackCount>(); }
  bool init() override;

  // Is called when the popup closes.
  void setCallbackResult(std::function<void()> callback) { _onClosed = std::move(callback); }
  void hide() override;

 private:
  void uiButtons();
  void uiAdButton(Node* menu);
  void uiBuyButton(Node* menu);

  void onClickAds();
  void onClickBuy();
  void callbackBuy(bool succeeded, int code);

  Node* _buttons = nullptr;
  std::function<void()> _onClosed;
};
