#pragma once

#include <algorithm>
#include <magic_enum.hpp>
#include <map>
#include <vector>

#include "game/missions/badges/BadgeManager.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "tests/support/FakeHttp.h"
#include "tests/support/give/Tables.h"

// Gives the player what missions and badges would, for the tests of other features.
namespace give {

// The catalogue has just these badges, by number and picture.
inline void knownBadges(const std::map<int, std::string>& pictures) {
  JsonText rows = JsonText::list();
  for (const auto& [idx, path] : pictures) rows.add(JsonText::object({{"idx", idx}, {"path", path}}));
  table(E_TABLE::BADGE, rows.text());
  BadgeManager::getInstance()->setLoad();
}

// From the next frame on he owns and wears them. For tests that answer requests by hand.
inline void wornBadges(FakeHttp& http, const std::vector<int>& badges) {
  JsonText awards = JsonText::list(), slots = JsonText::object();
  for (size_t idx = 1; idx <= badges.size(); ++idx) {
    awards.add(JsonText::object({{"idx", idx}, {"badgeidx", badges[idx - 1]}}));
    slots.add("slot" + std::to_string(idx), idx);
  }
  BadgeManager::getInstance()->requestInfo(nullptr);
  http.answer(http.requests.size() - 1,
              JsonText::object({{"_badge_list", awards}, {"_badge_slot", slots}}).text());
}

// In place of the game's missions there is one of each kind, which is never done.
inline void endlessMissions() {
  JsonText rows = JsonText::list();
  for (const auto& [kind, name] : magic_enum::enum_entries<E_DAILY_QUEST>()) {
    rows.add(JsonText::object(
        {{"idx", static_cast<int>(kind)}, {"mission_type", name}, {"mission_complete_count", 1'000'000}}));
  }
  table(E_TABLE::DAILY_WEEKLY_MISSION, rows.text());
  ServerMissionManager::getInstance()->setLoadMission();
}

}  // namespace give

// Looks at what the game has told the missions.
namespace seen {

inline std::vector<int> ownedBadges() {
  std::vector<int> badges;
  for (const InfoBadgeHave* award : BadgeManager::getInstance()->getListHave())
    badges.push_back(award->getIdxBadge());
  return badges;
}

// The game's own missions stop at their targets; give::endlessMissions count everything.
inline int missionCount(E_DAILY_QUEST kind) {
  int count = 0;
  for (const E_MISSION_RESET_TYPE type : missionResetTypes) {
    for (const InfoServerMission* mission :
         ServerMissionManager::getInstance()->getListServerMissionInfo(type)) {
      if (mission->getMissionType() == kind) count = std::max(count, mission->getCurrentCount());
    }
  }
  return count;
}

}  // namespace seen
