#pragma once

#include "engine/nodes/ColorLayer.h"
#include "game/core/DelegateRefresh.h"
#include "game/player/E_PLACE.h"

class CText;
class ImageView;
class Layout;

// The player's box on the main stage: portrait, nickname and rank.
class UIUserInfo : public ColorLayer, public DelegateRefresh {
 public:
  static UIUserInfo* create(E_PLACE place) { return make<UIUserInfo>(place); }
  virtual bool init(E_PLACE place);
  using ColorLayer::init;

  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // The rank has changed.
  void callbackRank(bool succeeded);

  void onClickStat(Ref* sender);

 private:
  void uiContainer();
  void drawContainer();

  E_PLACE _place = E_PLACE::NONE;
  Layout* _container = nullptr;
  ImageView* _portrait = nullptr;
  CText* _rank = nullptr;
};
