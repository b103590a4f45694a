#pragma once

#include "game/growth/Cell.h"

enum class E_ITEMS;

namespace ModelCell {

// What the rows of ordinary and infinite artifacts share: the shining frame, the way to a calculator, the
// second button that sells levels for points, and what happens when the player can't pay.
class CellArtifactBase : public Cell {
 protected:
  // Rows follow the player's balances this often, in seconds.
  static constexpr float refreshInterval = 0.5f;

  // The background and the turning rays of all that comes with the ascension.
  void addShine(float raysScale);
  void addCalculator(std::function<void()> open);
  // A price of 0 hides the button. The description gets the room that is left.
  void drawPointButton(int price, bool isAffordable, bool repeats = true);
  // What a level adds: in the short form from 1000 on.
  static std::string gainText(double gain);

  // Each click buys a level. Held, a button that repeats buys again and again.
  void sellWith(TovNode::TovMenuItemSprite* button, std::function<void()> buy, bool repeats = true);
  virtual void onUpgradePoint() = 0;
  // Whether the click is one of many, since the button is held. Those are silent, also when the money ends.
  bool isRepeated() const;
  static bool hasKeys(double price);
  // Explains which currency is missing; a hold only ends.
  void refuse(TovNode::TovMenuItemSprite* button, E_ITEMS currency);

  // Null until it is first shown.
  TovNode::TovMenuItemSprite* _pointButton = nullptr;

 private:
  void addPointButton(bool repeats);

  CText* _pointLabel = nullptr;
};

}  // namespace ModelCell
