#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Tells for a moment which help a new player gets at his step. Any touch closes it sooner.
class PopupBuffNewbie : public DelegatePopup {
 public:
  static PopupBuffNewbie* create() { return make<PopupBuffNewbie>(); }
  bool init() override;

 private:
  void uiContent();
  void scheduleClose(float seconds);

  float _secondsLeft = 2;
};
