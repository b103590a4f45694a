#pragma once

#include <functional>

#include "engine/nodes/ColorLayer.h"
#include "game/raid/shop/PopupRaidShopDefault.h"

class InfoItems;

// The tab of the raid's shop on which spirits are summoned, with the mileage that this has earned.
class UILayerSpiritSummon : public ColorLayer {
 public:
  using ShopTab = PopupRaidShopDefault::E_TYPE;

  static UILayerSpiritSummon* create(Size size) { return make<UILayerSpiritSummon>(size); }
  bool init(Size size);
  void refreshUI();

  // How the shop is sent to another of its tabs.
  void setCallbackTransferShop(std::function<void(ShopTab)> transfer) { _transferShop = std::move(transfer); }

 private:
  void uiTop();
  void uiMiddle();
  void uiShortcuts();
  void uiBottom();
  static void onClickSpiritList();
  void callbackTransferShop();

  void onClickSummon(int count);
  void requestSummon(int count, bool isForAd);
  void callbackSummon(bool succeeded, int code, const Vector<InfoItems*>& rewards);
  void onClickMileageReward();
  void callbackMileageReward(bool succeeded, int code);

  // --- What videos pay for
  void uiAdSummon(Vec2 place, Size size);
  void uiAdDragonBalls(Vec2 corner);
  void onClickSummonAds();
  void onClickAdsDragonBall();
  void callbackAdsDragonBallBuy(bool succeeded, int code);

  std::function<void(ShopTab)> _transferShop;
  Node* _top = nullptr;
  Node* _middle = nullptr;
  Node* _bottom = nullptr;
};
