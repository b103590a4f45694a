/*
 * Keeps the player's floor records in the normal world and passes milestones on to outside
 * services. The two entry points are independent, but report reads the highest floor that count
 * raises, so count has to run first if a new record is to be seen as a milestone.
 */
#include "game/stage/floors/FloorRecords.h"

#include "game/core/SafeFormat.h"
#include "game/core/Settings.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/ParameterManager.h"
#include "game/player/UserInfo.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/social/ranking/RankingManager.h"
#include "game/stage/floors/IsOneOf.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// The record is reported only once the player has climbed a good deal since the last time.
void updateRank(int highFloor) {
  RankingManager* ranking = RankingManager::getInstance();
  const RankInfo* rank = ranking->getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE::HIGH_FLOOR);
  // Without a known rank there is no score to compare with, so nothing is reported.
  if (!rank) return;
  const int interval = ParameterManager::getInstance()->getParameterInteger("high_floor_rank_interval");
  // With an interval of 50 and a reported score of 480, floor 529 is still held back and floor 530
  // goes out.
  if (highFloor - rank->getScore() < interval) return;
  ranking->reportHighFloor();
}

}  // namespace

void floorRecords::count(int floor) {
  UserInfo* user = UserInfo::getInstance();
  if (floor > user->getHighFloor(place)) {
    // Stored before the ranking is told, because reportHighFloor is given no floor from here.
    user->setHighFloor(place, floor);
    TovGooglePlay::UpdateLeaderBoardScore(Settings::text("leaderboard_floor"), floor);
    updateRank(floor);
    TimingPackageManager::getInstance()->invokeEventTimingPackage({});
  }
  // Stands outside the condition, so floors climbed again count as well.
  user->setTotalFloor(user->getTotalFloor() + 1);
}

void floorRecords::report(int floor) {
  // Asked at floor 100 exactly; a player who has no quest then but passes it later gets nothing
  // from this line at 101.
  if (floor == 100 && UserInfo::getInstance()->getHighestQuest(place) == 0)
    TovGooglePlay::award("achievement_floor_100_without_quests");
  if (isOneOf(floor, {200, 300, 500, 700, 1000, 1200, 1400, 1600, 1800, 2000, 2500, 3000}))
    TovGooglePlay::award(TovUtils::format("achievement_floor_%d", floor));

  // The milestones go by the record, not by the floor just reached. Above 250 each multiple of 50
  // counts up to 2000, so 300 logs m_dungeon_0300.
  const int high = UserInfo::getInstance()->getHighFloor(place);
  if (isOneOf(high, {10, 25, 40, 50, 60, 75, 100, 120, 150, 200}) ||
      (high > 250 && high <= 2000 && high % 50 == 0))
    TovAnalyticsManager::LogEvent(SafeFormat::fill("m_dungeon_%04d", high), true);
}
