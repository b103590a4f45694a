#pragma once

#include "game/events/dice/PopupDiceBoard.h"

// The board of the board game. Some of its tiles hold a box with a prize of chance.
class PopupBoardGame : public PopupDiceBoard {
 public:
  static PopupBoardGame* create() { return make<PopupBoardGame>(); }
  bool init() override;

 private:
  void uiTile(const InfoBoard& tile, bool isLast) override;
  Standing standing() const override;
  void requestInfo(InfoDone done) override;
  void requestThrow(ThrowDone done) override;
  PopupDice* createDice(int dice) const override;
  void showReward(const std::string& reward, const InfoBoard* landed) override;

  void callbackRandBox();
};
