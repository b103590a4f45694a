#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The entrance of the horse race.
// TODO(race): the popup; until then there is none to show.
class PopupEventRaceTitle : public DelegatePopup {
 public:
  static PopupEventRaceTitle* create() { return nullptr; }
};
