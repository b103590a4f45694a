#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class InfoItems;

// Uncovers what a summon has brought, and offers the next one.
class PopupSpiritSummon : public DelegatePopup {
 public:
  PopupSpiritSummon();
  ~PopupSpiritSummon() override;
  static PopupSpiritSummon* create() { return make<PopupSpiritSummon>(); }
  bool init() override;

  // Before it is shown.
  void setReward(const Vector<InfoItems*>& rewards);
  // The callbacks come after each further summon, and when the player wants more dragon balls.
  void setCallback(std::function<void()> summoned) { _summoned = std::move(summoned); }
  void setCallbackTransferShop(std::function<void()> transfer) { _transferShop = std::move(transfer); }

  void show() override;

 private:
  void uiMiddle();
  void uiBottom();
  void onClickSummon(int count);
  void callbackSummon(bool succeeded, int code, const Vector<InfoItems*>& rewards);
  void callbackTranferShop();

  Vector<InfoItems*> _rewards;
  std::function<void()> _summoned, _transferShop;
  Node* _middle = nullptr;
  Node* _bottom = nullptr;
};
