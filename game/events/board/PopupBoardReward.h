#pragma once

#include "game/events/dice/PopupTileReward.h"

// What a tile of the board game has paid. A touch beside the frame closes it too.
class PopupBoardReward : public PopupTileReward {
 public:
  static PopupBoardReward* create(const std::string& reward, bool isLastTile) {
    return make<PopupBoardReward>(reward, isLastTile);
  }
  bool init(const std::string& reward, bool isLastTile) {
    if (!PopupTileReward::init(reward, isLastTile)) return false;
    hideOnTouchOutside();
    return true;
  }
};
