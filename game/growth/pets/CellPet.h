#pragma once

#include "game/growth/CellForGems.h"
#include "game/player/Kinds.h"

namespace ModelCell {

// The row of one pet of the normal world. Until the pet joins, it shows how far the player still has to
// climb.
class CellPet : public CellForGems {
 public:
  // Pet 0 gives an empty row.
  static CellPet* create(E_PLACE place, E_PET pet) { return make<CellPet>(place, pet); }
  bool init(E_PLACE place, E_PET pet);

  E_PET getPet() const { return _pet; }
  // Opens the pet's own popup.
  void onDetailView(Ref* sender) override;

 private:
  void addReddots();
  void addFloorHint();

  std::string title() const override;
  int storedLevel() const override;
  void storeLevel(int level) override;
  int maxLevel() const override;
  int price() const override;
  bool isOpen() const override;
  void drawTexts() override;
  void drawButton() override;
  void onTaken() override;
  void onBought() override;

  // The floors that are left until the pet joins; 0 or less once it does.
  int floorsToGo() const;
  std::string descriptionText() const;
  std::string effectText() const;
  void putOnStage() const;

  E_PET _pet = 0;
  CText* _floorHint = nullptr;
  Sprite* _remainingBadge = nullptr;
  CText* _remainingLabel = nullptr;
};

}  // namespace ModelCell
