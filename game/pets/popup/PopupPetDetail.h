#pragma once

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

namespace ModelCellDevil {
class CellDevilPet;
}

// A pet of the devil domain: its story, its skill and its grade. The domain's stage sells the next grade.
// TODO(pets): the popup; until then there is none to show.
class PopupPetDetail : public DelegatePopup {
 public:
  static PopupPetDetail* create(ModelCellDevil::CellDevilPet* /*row*/) { return nullptr; }
};
