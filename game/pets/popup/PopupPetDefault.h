#pragma once

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

// All about one pet: its skill, evolution, reinforcement and skins.
// TODO(pets): the popup; until then there is none to show.
class PopupPetDefault : public DelegatePopup {
 public:
  static PopupPetDefault* create(E_PET /*pet*/) { return nullptr; }
};
