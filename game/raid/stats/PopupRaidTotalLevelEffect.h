#pragma once

#include "game/ui/popups/DelegatePopup.h"

// What the raid's ability points are worth in the main world.
class PopupRaidTotalLevelEffect : public DelegatePopup {
 public:
  static PopupRaidTotalLevelEffect* create() { return make<PopupRaidTotalLevelEffect>(); }
  bool init() override;

 private:
  void uiTotalLevel();
  void uiEffect();
};
