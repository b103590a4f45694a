#pragma once

#include <functional>

#include "game/growth/Cell.h"

class InfoPetEquip;
class PetEquipScene;

// The row of one piece of pet equipment: its level, its spare copies and its effect, with buttons that level
// it and put it on.
class CellPetEquip : public ModelCell::Cell {
 public:
  enum State { WORN, OWNED, NOT_OWNED };

  CellPetEquip();
  ~CellPetEquip() override;
  static CellPetEquip* create(PetEquipScene* scene, Size size, InfoPetEquip* piece, E_PLACE place) {
    return make<CellPetEquip>(scene, size, piece, place);
  }
  bool init(PetEquipScene* scene, Size size, InfoPetEquip* piece, E_PLACE place);

  InfoPetEquip* getEquipInfo() const { return _piece; }
  // A piece counts as worn in any of the presets.
  State getEquipState() const;
  // Is called when a popup of this row has changed the piece.
  void setCallbackUIRedraw(std::function<void()> callback) { _redraw = std::move(callback); }

  void drawPetEquip();
  // Draws every row of the scene.
  void drawAllCell();
  // Puts the piece into its slot of the active preset, if that slot is open.
  void onEquip();

 private:
  void uiIcon();
  void uiButtons();
  // The last preset that has the piece; -1 for none.
  int wornPreset() const;
  template <class Popup>
  void showPopupOfPiece();
  void callbackUIRedraw();

  // The scene outlives its rows.
  PetEquipScene* _scene = nullptr;
  RefPtr<InfoPetEquip> _piece;
  std::function<void()> _redraw;

  Node* _infoMark = nullptr;
  Node* _copiesBar = nullptr;
  Node* _shade = nullptr;
  TovNode::TovMenuItemSprite* _wearButton = nullptr;
  CText* _wearLabel = nullptr;
  TovNode::TovMenuItemSprite* _levelUpButton = nullptr;
};
