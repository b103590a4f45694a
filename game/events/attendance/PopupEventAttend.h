#pragma once

#include "game/ui/popups/DelegatePopup.h"

class EventAttendance;

// What the popups for new and for returning players share: a banner above the row of days. Opening one claims
// today's gift.
class PopupEventAttend : public DelegatePopup {
 public:
  void onEnter() override;

 protected:
  // A path and two text keys.
  struct Banner {
    const char* picture = "";
    const char* title = "";
    const char* message = "";
  };
  bool initFor(EventAttendance* event, Banner banner);

 private:
  void callbackInfo(bool success, int code);
  void callbackReward(bool success, int code);

  void initUI();
  void uiRefresh();
  void uiTopBanner();
  void uiPopupTable();
  void uiPopupBottom();

  // Managers go only together with the scene.
  EventAttendance* _event = nullptr;
  Banner _banner;
  // The days up to this one are ticked; 0 until the server has answered.
  int _today = 0;
  Node* _bannerArea = nullptr;
  Node* _tableArea = nullptr;
};
