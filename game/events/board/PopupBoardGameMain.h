#pragma once

#include "game/events/dice/PopupEventHub.h"

// The first screen of the board game: its skins, the ways to points, its quests and the way to the board. In
// the days after the event it can still be read.
class PopupBoardGameMain : public PopupEventHub {
 public:
  static PopupBoardGameMain* create() { return make<PopupBoardGameMain>(); }
  bool init() override;
  void onEnter() override;

 private:
  void uiTop();
  void uiSkinBanner(Node* menu);
  void uiAdsButton(Node* menu);
  void drawInfoAds();
  void drawStanding();

  void callbackInfo(bool succeeded, int code);
  void onClickAds();
  void callbackAdsReward(bool succeeded, int code);
  void onClickRaidEnter();
  void onClickBanner();
  void callbackRedraw();

  TovNode::TovMenuItemSprite* _adsButton = nullptr;
  CText* _adsCount = nullptr;
};
