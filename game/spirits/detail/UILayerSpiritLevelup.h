#pragma once

#include "game/spirits/detail/UILayerSpiritUpgrade.h"

// The page on which a spirit gains a level for costume coins.
class UILayerSpiritLevelup : public UILayerSpiritUpgrade {
 public:
  static UILayerSpiritLevelup* create(Size size, InfoWeaponSpirit* spirit) {
    return make<UILayerSpiritLevelup>(size, spirit);
  }

 private:
  void uiMain() override;
  void onClickBuy() override;
  void callbackLevelup(bool succeeded, int code);
};
