#pragma once

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Reminds the player of the gift of the day, and goes by itself after some seconds.
class PopupAttendMini : public DelegatePopup {
 public:
  static PopupAttendMini* create() { return make<PopupAttendMini>(); }
  bool init() override;
  void onEnter() override;

 private:
  void initUi();
  void uiContents();
  void drawButton();
  // Counts one second down.
  void scheduleHide();
  void onClickClose();
  void onClickAttend();

  int _secondsLeft = 6;
  CText* _noLabel = nullptr;
};
