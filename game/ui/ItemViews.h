#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"

class InfoItems;
class Node;
enum class E_ITEMS;

// How rewards, prices and balances look on every screen.
namespace ui {

// The item's picture in a square of that side, anchored at its middle. Without an item the square is empty.
Node* itemIcon(const InfoItems* item, float side);

struct ItemBoxLook {
  // It is stretched to the size.
  std::string picture = "Assets/ui_common/box_item.png";
  Size size{90, 90};
  float iconSide = 56;
  // How far the icon's middle lies above the box's.
  float iconRise = 8;
  float countSize = 18;
  // How far the count's middle lies above the box's lower edge.
  float countHeight = 15;
  Rgb countColor = Rgb::white;
  // Stands before the count, such as "x".
  std::string countPrefix{};
};
// A box with the item's picture and count, anchored at its middle. Without an item it is empty.
Node* itemBox(const InfoItems* item, const ItemBoxLook& look = {});
// Such boxes side by side, anchored at their middle. A row that is wider than `maxWidth` shrinks to it.
Node* itemRow(const Vector<InfoItems*>& items, const ItemBoxLook& look, float gap, float maxWidth);

struct AmountLook {
  float iconSide = 32;
  float textSize = 24;
  Rgb color = Rgb::white;
  // A longer row shrinks to this width; 0 means any.
  float maxWidth = 0;
};
// An icon and a text beside it, anchored at their middle: a price on a button, or a balance.
Node* amount(const std::string& icon, const std::string& text, const AmountLook& look = {});
// The same for a count of an item: 1,200.
Node* amount(E_ITEMS item, long long count, const AmountLook& look = {});
// The question of that key with the price in it: "Do you want to buy this for 1,200 Gems?"
std::string askPrice(const std::string& key, E_ITEMS currency, long long price);

}  // namespace ui
