#pragma once

#include <string>

#include "game/player/Kinds.h"
#include "game/ui/lists/DelegateListView.h"
#include "game/ui/popups/DelegatePopup.h"

namespace ModelCellDevil {
class CellDevilEquip;
}

// One slot of the devil equipment: its item, the steps of its options, and the button that reinforces the
// item or, after that, lets it evolve.
class PopupEquipDetail : public DelegatePopup, public DelegateListView {
 public:
  PopupEquipDetail();
  ~PopupEquipDetail() override;
  static PopupEquipDetail* create(ModelCellDevil::CellDevilEquip* row) { return make<PopupEquipDetail>(row); }
  bool init(ModelCellDevil::CellDevilEquip* row);
  using DelegatePopup::init;

  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;
  int64_t listviewNumberOfCells(CListView* view) override;

 private:
  int reinforceLevel() const;
  // Draws all that depends on the item anew.
  void redrawContents();
  void uiContents();
  void uiButton();
  void uiReinforceButton();
  void uiEvolutionButton();
  // The button at the bottom; it is grey while `isAffordable` says no.
  Node* addButton(const char* name, const std::string& caption, std::function<bool()> isAffordable,
                  std::function<void()> pressed);

  void onEquipReinforce();
  void requestEvolutionCostumeCoin();
  void onSuccessReinforceEvolution();

  RefPtr<ModelCellDevil::CellDevilEquip> _row;
  E_EQUIP_TYPE _slot = 0;
  Node* _contents = nullptr;
  CListView* _options = nullptr;
  Node* _menu = nullptr;
};
