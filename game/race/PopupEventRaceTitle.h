#pragma once

#include "game/ui/popups/DelegatePopup.h"

class CText;

// The entrance of the horse race. Its one button leads to the track.
class PopupEventRaceTitle : public DelegatePopup {
 public:
  static PopupEventRaceTitle* create() { return make<PopupEventRaceTitle>(); }
  bool init() override;
  void show() override;
  void onExit() override;

 private:
  void initUI();
  void uiPicture(Node* content);
  void updateTimer();
  void onClickStart();

  CText* _timer = nullptr;
  // The race's screen has taken the music over.
  bool _hasStarted = false;
};
