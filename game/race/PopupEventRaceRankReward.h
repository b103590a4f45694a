#pragma once

#include "game/core/items/InfoItems.h"
#include "game/ui/popups/DelegatePopup.h"

// The player's rank at the end of a season, and what he has been given for it.
class PopupEventRaceRankReward : public DelegatePopup {
 public:
  static PopupEventRaceRankReward* create(const Vector<InfoItems*>& rewards) {
    return make<PopupEventRaceRankReward>(rewards);
  }
  bool init(const Vector<InfoItems*>& rewards);
  void onEnter() override;

 private:
  void callbackInfo(bool succeeded);
  void initUI();
  void onClickClose();

  Vector<InfoItems*> _rewards;
};
