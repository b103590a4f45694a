#pragma once

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

namespace ModelInfo {
class InfoEquipWeapon;
}

// Makes a legend weapon of minerals. After that its row sells it for gold like any other.
class PopupWeaponCraft : public DelegatePopup {
 public:
  PopupWeaponCraft();
  ~PopupWeaponCraft() override;
  // Null for a weapon that the table lacks.
  static PopupWeaponCraft* create(E_EQUIP weapon) { return make<PopupWeaponCraft>(weapon); }
  bool init(E_EQUIP weapon);

  // Shows anew how many minerals the player has.
  void drawMine() { uiMine(); }
  void onClickEquipReinforce(Ref* sender);

 private:
  void initUi();
  void uiContents();
  void uiMine();
  void uiButton();
  void onClickMine(E_MINERAL mineral);

  RefPtr<ModelInfo::InfoEquipWeapon> _weapon;
  Node* _contentsArea = nullptr;
  Node* _mineArea = nullptr;
  Node* _buttonArea = nullptr;
};
