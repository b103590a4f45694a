#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Tells what a time jump has earned. Both of its buttons grant that and start the stage anew.
class PopupTimeTravelReward : public DelegatePopup {
 public:
  static PopupTimeTravelReward* create() { return make<PopupTimeTravelReward>(); }
  bool init() override;

 private:
  void uiFloors();
  void uiReward();
  void onClickClose();
};
