#pragma once

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

namespace ModelCellDevil {
class CellDevilPet;
}

// A pet of the devil domain: its story, its skill and its grade. The domain's stage sells the next grade.
class PopupPetDetail : public DelegatePopup {
 public:
  static PopupPetDetail* create(ModelCellDevil::CellDevilPet* row) { return make<PopupPetDetail>(row); }
  virtual bool init(ModelCellDevil::CellDevilPet* row);

 private:
  void uiPet();
  void initBottomUi();
  void uiGrade(Node* box);
  // Whether the pet has the last level of a grade that isn't its last.
  bool canBePromoted() const;
  Node* createGradeButton();
  void showPopupPetGrade();

  int grade() const;

  E_PET _pet = 0;
};
