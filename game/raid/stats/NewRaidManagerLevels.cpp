/*
 * Sends a request to raise the raid level or one of the stats, and applies the answer. One path
 * serves both, and type tells them apart up to the final callback.
 */
#include <algorithm>

#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidCostumes.h"
#include "game/raid/RaidResults.h"

void NewRaidManager::requestLevelup(LevelledUp done, int type) {
  _levelupDone = std::move(done);
  // Set before sending and cleared first thing in the reply, ahead of the check for failure, so a
  // refusal does not leave it set.
  _isDispatching = true;
  TovHttpNew request = seasonRequest("/new/raid/UpdateRaidAbility");
  request.setData("_type", type);
  request.setData("_costume", type == raidLevel ? raid::richerLevels.field() : 0);
  request.send(whileAlive(this, [this, type](const ServerReply& reply) { responseLevelup(reply, type); }));
}

// A failure changes no levels and reports -1 as the type. On success the total of points can't
// fall: a held 120 stays 120 if the reply says 0.
void NewRaidManager::responseLevelup(const ServerReply& reply, int type) {
  constexpr int nothing = -1;
  _isDispatching = false;
  if (reply.result() != raid::success) return _levelupDone.call(false, reply.result(), nothing);
  applyGrowth(reply);
  // A level's point counts for the bonuses at once, and some missions ask for a level.
  _totalAbilityPoints = std::max(_totalAbilityPoints, reply["_total_ability_count"].toCount());
  AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::RAID_ABILITY_POINTS,
                                                             _totalAbilityPoints, false);
  applyMissions(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
  _levelupDone.call(true, raid::success, type);
}
