#pragma once

#include "game/home/ListTab.h"
#include "game/player/Kinds.h"

class Sprite;

// The mole with his pickaxe, above a row for each slot of the mine.
class UILayoutMine : public ListTab {
 public:
  static UILayoutMine* create() { return make<UILayoutMine>(); }
  bool init() override;
  // The first visit brings a story and the mole.
  void onEnter() override;

  int64_t listviewNumberOfCells(CListView* view) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;

 private:
  // --- The slots (UILayoutMine.cpp)
  // The button for the mineral's pack from the shop.
  void uiPack(const home::OfferRow& row, E_MINERAL mineral);
  void onClickMineBuyPurchase(E_MINERAL mineral);
  void onClickMineSpecialChange();
  void onClickMineBuy(E_MINERAL mineral, const Node* button, const Node* ownedLabel);

  // --- The mole and the pickaxe (UILayoutMinePickaxe.cpp)
  void uiMineInfo(Layout* strip);
  void drawMinePet();
  void drawMineInfo();
  void onClickUpgradeArtifactAsk();
  void onClickUpgradeArtifact();

  Sprite* _mole = nullptr;
  Button* _pickaxeButton = nullptr;
  CText* _levelLabel = nullptr;
  CText* _speedLabel = nullptr;
};
