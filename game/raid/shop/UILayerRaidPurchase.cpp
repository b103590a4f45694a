/*
 * Sets up the purchase tab for shop group 300, keeping 230 at the top for the banner that it then
 * adds.
 */
#include "game/raid/shop/UILayerRaidPurchase.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

bool UILayerRaidPurchase::init(Size size) {
  constexpr int shopGroup = 300;
  constexpr float topHeight = 230;
  if (!initTab(size, shopGroup, topHeight)) return false;
  ui::put(this, ui::pixelArt("Assets/ui/raid/raid_shop/purchase_bg.png", 4), {width() / 2, height() - 5},
          {0.5f, 1});
  return true;
}
