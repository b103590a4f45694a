#pragma once

#include <functional>
#include <string>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

class Button;
class CText;
class Layout;
class Node;

// What the screens of the home menu are built of.
namespace home {

inline constexpr float tabWidth = 750;
// The colour of names and prices.
inline constexpr const char* gemIcon = "Assets/icon/icon_jewel.png";
inline constexpr const char* goldIcon = "Assets/icon/menu_coin.png";

// The dark ground of a cell or a strip.
Layout* panel(Size size);
// A button that swells a little under the finger.
Button* button(const std::string& name, const std::string& picture, std::function<void()> onClick,
               const std::string& disabledPicture = "");
// A gem and the price beside it, at that share of the button's height.
void addGemPrice(Node* button, long long price, float heightShare);
// What a purchase brings, above its price.
void addGain(Node* button, const std::string& gain);
// Shows a toast at once, a little above a button's point at that share of its height.
void toastOver(const Node* button, float heightShare, const std::string& text);

// A row of the mine or the item shop: an icon in a box, a name, and at its right end a button for gems.
struct OfferRow {
  static constexpr float height = 135;
  // Where the texts begin, and how far they keep from the row's upper and lower edge.
  static constexpr float textLeft = 125, textMargin = 7;

  // Builds the row into a list's cell. The buttons are named "ICON_" and "BUY_" with the number.
  OfferRow(Node* cell, int number, const std::string& title, std::function<void()> onClickIcon,
           std::function<void(const Node* button)> onClickBuy);
  // From now on the button is grey whenever there is nothing to buy.
  void greyUnless(std::function<bool()> canBuy) const;

  Node* background = nullptr;
  Button* iconButton = nullptr;
  CText* name = nullptr;
  Button* buyButton = nullptr;
};

}  // namespace home
