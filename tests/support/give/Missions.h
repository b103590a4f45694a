#pragma once

#include "game/missions/BadgeManager.h"
#include "game/missions/ServerMissionManager.h"

// Gives the player what missions and badges would, for the tests of other features.
namespace give {

inline void knownBadge(int number, const std::string& picture) {
  InfoBadge* badge = InfoBadge::create();
  badge->setPath(picture);
  BadgeManager::getInstance()->badges[number] = badge;
}

// It goes into the next free slot.
inline void wornBadge(int number) {
  BadgeManager::getInstance()->worn.push(InfoBadgeHave::create(number));
}

}  // namespace give

// Looks at what the game has told the missions.
namespace seen {

inline std::vector<int> ownedBadges() {
  return BadgeManager::getInstance()->ownedBadges;
}

inline int64_t missionCount(E_DAILY_QUEST kind) {
  return ServerMissionManager::getInstance()->counts[kind];
}

}  // namespace seen
