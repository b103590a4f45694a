#pragma once

#include "game/spirits/detail/UILayerSpiritUpgrade.h"

// The page on which a spirit gains a smelting step for spirit stones and copies of itself.
class UILayerSpiritSmelting : public UILayerSpiritUpgrade {
 public:
  static UILayerSpiritSmelting* create(Size size, InfoWeaponSpirit* spirit) {
    return make<UILayerSpiritSmelting>(size, spirit);
  }

 private:
  void uiMain() override;
  void uiCopies(float top, bool isOpen);
  int copiesNeeded() const;
  void onClickBuy() override;
  void callbackSmelting(bool succeeded, int code);
};
