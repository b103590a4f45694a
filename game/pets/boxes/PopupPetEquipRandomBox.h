#pragma once

#include "game/pets/boxes/PopupPetEquipBoxes.h"

class PopupPetEquipBoxShop;

// The screen of the boxes: the treasury with what the player has, the box shop below it, and the dates of the
// event above. It hands an opening over to PopupPetEquipBoxReward, and closes with that.
class PopupPetEquipRandomBox : public PopupPetEquipBoxes {
 public:
  PopupPetEquipRandomBox();
  ~PopupPetEquipRandomBox() override;
  static PopupPetEquipRandomBox* create() { return make<PopupPetEquipRandomBox>(); }
  bool init() override;

  void show() override;
  void hide() override;
  void onUseBox(int count, E_PET_BOX_TYPE type) override;
  void callbackUseBox(int count, E_PET_BOX_TYPE type) override;

 private:
  void uiCurrency();
  void uiContents() override;
  void uiEventTip();
  void onBoxShop() override;
  void showNewCounts() override;
  void callbackBoxShopHide();

  // Null while the shop is closed.
  RefPtr<PopupPetEquipBoxShop> _shop;
  Node* _shopButton = nullptr;
};
