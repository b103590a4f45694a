#pragma once

#include <functional>

#include "game/pets/PetManager.h"
#include "game/ui/popups/DelegatePopup.h"

class CellPetEquip;

// Base of the two popups of one piece of pet equipment. Both can have the server raise its level.
class PopupPetEquipPiece : public DelegatePopup {
 public:
  PopupPetEquipPiece();
  ~PopupPetEquipPiece() override;

  // Is called each time the piece has gained a level, and redraws its row.
  void setCallback(std::function<void()> callback) { _onRaised = std::move(callback); }

 protected:
  // The frame hangs from the top of the screen, with the piece's name as its title.
  bool initPiece(CellPetEquip* cell, float frameHeight);
  const InfoPetEquip& piece() const;
  int copiesNeeded() const;
  // Whether the spare copies pay for the next level. A player who has too few is told so.
  bool checkCopies() const;
  void requestLevelUp();
  // What the popup does once the piece has its new level.
  virtual void showNewLevel() = 0;

  RefPtr<CellPetEquip> _cell;

 private:
  void responseLevelUp(PetManager::Outcome outcome);
  void responsePetEquipData(PetManager::Outcome outcome);

  std::function<void()> _onRaised;
};
