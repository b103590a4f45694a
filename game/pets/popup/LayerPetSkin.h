#pragma once

#include "game/pets/popup/LayerPetList.h"

class InfoPetSkin;

// The page on which a pet's skins are bought and worn. Their other colours are chosen on the popup's palette.
class LayerPetSkin : public LayerPetList {
 public:
  LayerPetSkin();
  ~LayerPetSkin() override;

  static LayerPetSkin* create(Size size, E_PLACE place, E_PET pet) {
    return make<LayerPetSkin>(size, place, pet);
  }

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_skins.size()); }
  Size tableCellSizeForIndex(TableView*, int) override { return {width(), 122}; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  void initUi() override;
  void uiIcon(Node* row, const InfoPetSkin& skin);
  void uiButton(Node* row, const InfoPetSkin& skin, bool isOfWornFamily);
  void onClickSkin(const InfoPetSkin& skin);
  void callbackSkinBuy(bool succeeded, int result);
  // Tells the popup and the fight that the pet wears something else.
  void showWornSkin();

  int wornSkin() const;
  bool isBought(const InfoPetSkin& skin) const;

  Vector<InfoPetSkin*> _skins;
};
