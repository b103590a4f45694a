#pragma once

#include "engine/base/Vector.h"
#include "game/ui/popups/DelegatePopup.h"

class InfoItems;

// Shows what the player's rank in a past season has earned. He has it already.
class PopupRaidReward : public DelegatePopup {
 public:
  static PopupRaidReward* create(const Vector<InfoItems*>& items) { return make<PopupRaidReward>(items); }
  bool init(const Vector<InfoItems*>& items);

 private:
  void initVar();
  void initTopUI();
  void initBottomUI(const Vector<InfoItems*>& items);
};
