#pragma once

#include <array>

#include "engine/scroll/TableView.h"
#include "game/core/DelegateRefresh.h"
#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

class Pet;

// All about the pets of the normal world, one at a time. Below a strip to choose from, the pet stands on a
// small stage; four pages tell of its skill, evolution, reinforcement and skins.
class PopupPetDefault : public DelegatePopup, public DelegateRefresh, public TableViewDataSource {
 public:
  static PopupPetDefault* create(E_PET pet) { return make<PopupPetDefault>(pet); }
  virtual bool init(E_PET pet);

  void refresh(E_REFRESH topic, const ValueMap& values) override;

  int numberOfCellsInTableView(TableView*) override;
  Size tableCellSizeForIndex(TableView*, int) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  enum Tab { CAPABILITY = 1, EVOLUTION, UPGRADE, SKIN };

  // --- The strip and the tabs (PopupPetDefault.cpp)
  void initUi();
  void uiPetList(Node* strip);
  // Brings the chosen pet into view.
  void drawPetList();
  void drawMenu();
  Node* createPage() const;
  void onClickPet(E_PET pet);
  void onClickPetArrow(int direction);
  void onClickMenu(Tab tab);

  // --- The stage (PopupPetDefaultStage.cpp)
  void uiContents();
  void uiStoryButton(Node* menu);
  void uiEvolutionSwitch(Node* menu);
  // Shows the pet in a skin, which it need not wear.
  void drawPetSkin(int skin);
  // Offers the palette on the page of skins, while the pet wears one that comes in several colours.
  void drawCustomizeUI();
  void drawCustomPalette();
  void onClickStory();
  void onClickReinforceSwitch();
  void onClickPalette();
  void onClickCustomSkin(int skin);

  int wornSkin() const;

  E_PET _pet = 0;
  Tab _tab = CAPABILITY;
  // The skin that the stage shows: the worn one, or a colour that is being tried on.
  int _selectedSkin = 0;

  TableView* _petTable = nullptr;
  // One a tab, each made when it is first needed for the pet.
  std::array<Node*, SKIN> _pages{};

  Node* _stage = nullptr;
  Node* _tabStrip = nullptr;
  Pet* _actor = nullptr;
  // Null for all but the evolved princess.
  TovNode::TovMenuItemSprite* _evolutionSwitch = nullptr;
  Node* _paletteButton = nullptr;
  Node* _paletteBoard = nullptr;
};
