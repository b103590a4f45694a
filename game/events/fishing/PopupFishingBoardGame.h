#pragma once

#include "game/events/dice/PopupDiceBoard.h"

// The board on which the points of the catches are spent.
class PopupFishingBoardGame : public PopupDiceBoard {
 public:
  static PopupFishingBoardGame* create() { return make<PopupFishingBoardGame>(); }
  bool init() override;

 private:
  void uiTile(const InfoBoard& tile, bool isLast) override;
  Standing standing() const override;
  void requestInfo(InfoDone done) override;
  void requestThrow(ThrowDone done) override;
  PopupDice* createDice(int dice) const override;
  void showReward(const std::string& reward, const InfoBoard* landed) override;
};
