#pragma once

#include "game/spirits/SpiritPopup.h"

class InfoWeaponSpiritBuff;

// Explains a spirit's timed buff: how often it comes, what it does and what it takes.
class PopupSpiritBuffInfo : public SpiritPopup {
 public:
  static PopupSpiritBuffInfo* create(int spirit) { return make<PopupSpiritBuffInfo>(spirit); }
  bool init(int spirit);

 private:
  void uiTop(const InfoWeaponSpiritBuff& buff);
  void uiBottom(const InfoWeaponSpiritBuff& buff);
};
