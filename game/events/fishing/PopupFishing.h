#pragma once

#include "game/core/DelegateRefresh.h"
#include "game/events/dice/PopupEventHub.h"

class Sprite;

// The first screen of the fishing: the pond with its casts, the sale of bait, the quests and the way to the
// board. Once the event is over, each of its buttons says so and closes it.
class PopupFishing : public PopupEventHub, public DelegateRefresh {
 public:
  static PopupFishing* create() { return make<PopupFishing>(); }
  bool init() override;
  void onEnter() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

 private:
  void uiFishing();
  void uiCasts();
  void uiFishKinds();
  void uiBalances();
  void drawFishing();
  void drawBait();
  void callbackRedraw();

  void callbackInfo(bool succeeded, int code);
  void onClickFishing(int casts);
  void callbackFishing(bool succeeded, int code, const std::string& list);
  void onClickBuyBait();
  void onClickBanner();

  Sprite* _pond = nullptr;
  CText* _baitLabel = nullptr;
  CText* _purchaseLabel = nullptr;
  CText* _pointLabel = nullptr;
};
