#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class CText;
class Node;
class Sprite;
namespace TovNode {
class TovMenuItemSprite;
}

namespace ModelCell {

// Builds the button at the right end of a growth row: a coin with the price, and above it the gain.
class UpgradeBtn : public Ref {
 public:
  // The button is bright when the player can pay, and grey when he can't.
  static constexpr const char* brightPicture = "Assets/ui_common/btn_upgrade_bg_2.png";
  static constexpr const char* greyPicture = "Assets/ui_common/btn_upgrade_bg_2_max.png";

  // Puts the button, named "UPGRADE", into the menu of a background of that size.
  static UpgradeBtn* createQuestStyle(Size background, Node* menu);
  bool init(Size background, Node* menu);

  // Moves coin and price to the middle of a button that shows no gain.
  void setUpgradeLabelPositionCenter();

  TovNode::TovMenuItemSprite* getButton() const { return _button; }
  CText* getPriceLabel() const { return _priceLabel; }
  CText* getTopLabel() const { return _topLabel; }
  Sprite* getCoinIcon() const { return _coinIcon; }

 private:
  TovNode::TovMenuItemSprite* _button = nullptr;
  CText* _priceLabel = nullptr;
  CText* _topLabel = nullptr;
  Sprite* _coinIcon = nullptr;
};

}  // namespace ModelCell
