#include "game/raid/NewRaidManager.h"

#include "game/player/UserInfo.h"

bool NewRaidManager::isRaidEnterCondition() const {
  constexpr int firstFloor = 1000;
  constexpr E_PLACE place = E_PLACE::NORMAL;
  const UserInfo* user = UserInfo::getInstance();
  return user->getHighFloor(place) >= firstFloor || user->getFloor(place) >= firstFloor ||
         user->getRevival(place) > 1;
}
