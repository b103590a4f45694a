/*
 * Lays out what a product holds as one row of square slots, each with a background, an icon and a
 * count. The items of getItems come first and those of getItemsOther after them, with the daily
 * mark.
 */
#include "game/shop/ui/ProductItems.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/shop/InfoProduct.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr float slotSide = 63, gap = 5;

Node* slotOf(const InfoItems& item, bool isDaily, float scale) {
  const float side = slotSide * scale;
  Node* slot = ui::group({side, side});
  slot->setName("ITEM");
  ui::put(slot, ui::pixelArt("Assets/ui/purchase/shop_item.png", scale), ui::middle(slot));
  ui::put(slot, ui::itemIcon(&item, 38 * scale), ui::middle(slot) + Vec2(0, 8 * scale));
  if (isDaily) {
    Sprite* mark = ui::pixelArt("Assets/ui/purchase/shop_daily.png", scale);
    ui::put(slot, mark, {side, side - 8 * scale}, {1, 0})->setName("DAILY");
  }
  const ui::Look look{.size = 14 * scale, .box = {side - 4, 20 * scale}, .wraps = false};
  ui::put(slot, ui::label(item.getCountText(), look), {side / 2, 2 * scale}, {0.5f, 0});
  return slot;
}

}  // namespace

Node* productItemRow(const InfoProduct& product, float scale) {
  // A copy, so appending leaves the product's own list as it was; its length then tells at which
  // index the marked items begin.
  Vector<InfoItems*> items = product.getItems();
  items.append(product.getItemsOther());
  // Three items at scale 1 have a pitch of 68, stand at 0, 68 and 136, and make a row 199 wide.
  // With no items the width would be -5, hence the max.
  const float pitch = slotSide * scale + gap;
  Node* row = ui::group({std::max(0.f, pitch * items.size() - gap), slotSide * scale});
  row->setAnchor({0.5f, 0.5f});
  for (size_t index = 0; index < items.size(); ++index)
    ui::put(row, slotOf(*items[index], index >= product.getItems().size(), scale), {pitch * index, 0},
            {0, 0});
  return row;
}
