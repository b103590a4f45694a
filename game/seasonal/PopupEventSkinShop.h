#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Shows the premium skins that the board game offers, and leads to their shop.
class PopupEventSkinShop : public DelegatePopup {
 public:
  static PopupEventSkinShop* create() { return make<PopupEventSkinShop>(); }
  bool init() override;
  using DelegatePopup::init;

 private:
  void initUI();
  void initUIContents();
  void onClickShop();
};
