#pragma once

#include "game/ui/popups/DelegatePopup.h"

// Shows the two badges of the season, and leads to the dungeon pass that earns them.
class PopupDungeonPassBadgeInfo : public DelegatePopup {
 public:
  static PopupDungeonPassBadgeInfo* create() { return make<PopupDungeonPassBadgeInfo>(); }
  bool init() override;

 private:
  void uiBadge(int badge, float x);
  void onClickDungeonPass();
};
