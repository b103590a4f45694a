#pragma once

#include "game/prison/PrisonManager.h"
#include "game/ui/popups/DelegatePopup.h"

// Explains what the keeper of a prison does for the player: Baphomet in the upper one, Beelzebub in hell.
class PopupAuthority : public DelegatePopup {
 public:
  static PopupAuthority* create(PrisonManager::PrisonType type) { return make<PopupAuthority>(type); }
  virtual bool init(PrisonManager::PrisonType type);
  using DelegatePopup::init;
};
