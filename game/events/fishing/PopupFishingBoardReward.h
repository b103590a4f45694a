#pragma once

#include "game/events/dice/PopupTileReward.h"

// What a tile of the fishing board has paid.
class PopupFishingBoardReward : public PopupTileReward {
 public:
  static PopupFishingBoardReward* create(const std::string& reward, bool isLastTile) {
    return make<PopupFishingBoardReward>(reward, isLastTile);
  }
};
