/*
 * Either asks for a rank update or sets the rank timer to 0, depending on the save's age.
 */
#include "game/social/RankingManager.h"

#include "game/player/UserInfoConfig.h"

void RankingManager::reportHighFloor() {
  if (UserInfoConfig::getInstance()->isSaveTooOldToRank()) {
    setRankUpdateTimer(0);
  } else {
    requestHighFloorRankUpdate(nullptr, false);
  }
}
