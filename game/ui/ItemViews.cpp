/*
 * Builds the nodes that show items, counts and prices. The views rest on centredGroup, which sets
 * the middle as anchor and passes opacity and colour on to the children. itemRow places itemBox
 * nodes, which in turn hold an itemIcon; the amount for an item looks up its picture and passes it
 * to the amount that takes a path.
 */
#include "game/ui/ItemViews.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsString.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/ui/Ui.h"

namespace {

// It fades and darkens as one picture.
Node* centredGroup(Size size) {
  Node* node = ui::group(size);
  node->setAnchor({0.5f, 0.5f});
  node->setCascadesOpacity(true);
  node->setCascadesColor(true);
  return node;
}

Node* square(const std::string& picture, float side) {
  Node* node = centredGroup({side, side});
  // Without a picture the square keeps its full size, so what is laid out around it does not move.
  if (!picture.empty()) ui::fit(ui::put(node, ui::pixelArt(picture, 1), ui::middle(node)), side);
  return node;
}

}  // namespace

Node* ui::itemIcon(const InfoItems* item, float side) {
  return square(item ? item->getPath() : "", side);
}

Node* ui::itemBox(const InfoItems* item, const ItemBoxLook& look) {
  Node* box = centredGroup(look.size);
  put(box, NineSlice::create(look.picture, {}, look.size), middle(box));
  // The background is already in place, so an empty box still shows its frame.
  if (!item) return box;
  // With the default look the icon's middle is at 45 + 8 = 53, so it reaches from 25 to 81 and
  // leaves the lower edge to the count, whose middle is at 15.
  put(box, itemIcon(item, look.iconSide), middle(box) + Vec2(0, look.iconRise));
  const Look countLook{
      .size = look.countSize, .color = look.countColor, .box = {look.size.width - 6, 0}, .wraps = false};
  put(box, label(look.countPrefix + item->getCountText(), countLook), {box->width() / 2, look.countHeight});
  return box;
}

Node* ui::itemRow(const Vector<InfoItems*>& items, const ItemBoxLook& look, float gap, float maxWidth) {
  const float pitch = look.size.width + gap;
  // Three boxes of 90 with a gap of 10 take 3 * 100 - 10 = 290, as no gap follows the last. With
  // no items the sum would be -10, which is raised to 0.
  Node* row = centredGroup({std::max(0.0f, pitch * items.size() - gap), look.size.height});
  for (size_t index = 0; index < items.size(); ++index)
    put(row, itemBox(items[index], look), {pitch * index, 0}, {0, 0});
  if (row->width() > maxWidth) row->setScale(maxWidth / row->width());
  return row;
}

Node* ui::amount(const std::string& icon, const std::string& text, const AmountLook& look) {
  constexpr float gap = 6;
  // Made before the row, whose width depends on it: an icon of 32, the gap of 6 and a text 50 wide
  // make 88.
  CText* number = label(text, {.size = look.textSize, .color = look.color, .wraps = false});
  Node* row = centredGroup({look.iconSide + gap + number->width(), std::max(look.iconSide, look.textSize)});
  put(row, square(icon, look.iconSide), {look.iconSide / 2, row->height() / 2});
  put(row, number, {look.iconSide + gap, row->height() / 2}, {0, 0.5f});
  if (look.maxWidth > 0 && row->width() > look.maxWidth) row->setScale(look.maxWidth / row->width());
  return row;
}

Node* ui::amount(E_ITEMS item, long long count, const AmountLook& look) {
  const InfoItems* kind = ItemsManager::getInstance()->getItems(item);
  return amount(kind ? kind->getPath() : "", UtilsString::comma(count), look);
}

std::string ui::askPrice(const std::string& key, E_ITEMS currency, long long price) {
  // A price of 0 puts a text of its own into the question, without a number or a currency.
  if (price == 0) return text(key, text("t_ui_price_nothing"));
  const InfoItems* kind = ItemsManager::getInstance()->getItems(currency);
  return text(key, UtilsString::comma(price) + " " + (kind ? kind->getText() : ""));
}
