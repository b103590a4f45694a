#include "game/raid/shop/UILayerRaidPurchase.h"

bool UILayerRaidPurchase::init(Size size) {
  constexpr int shopGroup = 300;
  constexpr float topHeight = 230;
  return initTab(size, shopGroup, topHeight);
}
