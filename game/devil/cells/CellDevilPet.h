#pragma once

#include "game/growth/CellForGems.h"
#include "game/player/Kinds.h"

namespace ModelCellDevil {

// The row of one devil pet. A floor brings the pet, gems buy its levels, and its grade limits them.
class CellDevilPet : public ModelCell::CellForGems {
 public:
  static CellDevilPet* create(E_PLACE place, E_PET pet) { return make<CellDevilPet>(place, pet); }
  bool init(E_PLACE place, E_PET pet);

  E_PLACE getPlace() const { return _place; }
  E_PET getPet() const { return _pet; }
  // The pet's name.
  std::string title() const override;
  // Reads level and grade anew; a higher grade brings the button back.
  void follow();
  // Opens the pet's own popup.
  void onDetailView(Ref* sender) override;

 private:
  int grade() const;
  int storedLevel() const override;
  void storeLevel(int level) override;
  int maxLevel() const override;
  int price() const override;
  bool isOpen() const override { return false; }
  void drawTexts() override;
  std::string gainText() const;

  E_PET _pet = 0;
};

}  // namespace ModelCellDevil
