#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Tells for three seconds that the progress is on the server. Place it, then show it; a touch closes it, and
// the game beside it goes on.
class PopupToastAutoSave : public DelegatePopup {
 public:
  static PopupToastAutoSave* create() { return make<PopupToastAutoSave>(); }
  bool init() override;

  void show() override;
};
