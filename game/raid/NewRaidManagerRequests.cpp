/*
 * Sends the raid's requests and writes the server's answers into the manager's state. A request
 * first stores its caller's callback in a member; when the reply comes, a handler updates the
 * fields and then calls that callback, so the screens find the new values already in place.
 * Purchases share send(), while the info and attack requests have handlers of their own. The info
 * reply sets the season that later requests send back. The missions and stats it updates are the
 * objects loaded from the tables, so the tables have to be loaded first.
 */
#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/growth/InfoQuest.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidCostumes.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/RaidResults.h"
#include "game/raid/records/InfoRaidTamrinStat.h"
#include "game/save/Saved.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

using Achievement = E_NORMAL_ACHIEVE_MISSION;

// The seasons begin anew, so the device keeps the best of all for the achievements.
void keepRecord(const char* key, Achievement achievement, int value) {
  // An equal or lower value changes nothing. With 40 stored, 40 and 35 stop here, while 41 is
  // reported to the achievements and stored.
  if (Saved::integer(key) >= value) return;
  AchievementManager::getInstance()->setAchieveNormalMission(achievement, value, false);
  Saved::set(key, value);
}

// Goes through 64 bits, so a damage beyond the range of int keeps its size. A negative number
// becomes 0.
double toDamage(const Json& damage) {
  return static_cast<double>(std::max<int64_t>(0, damage.toInt64()));
}

Vector<InfoItems*> itemsOf(const Json& text) {
  return ItemsManager::getInstance()->getConvertArray(text.toText());
}

void tellSpirits(const ServerReply& reply) {
  auto* spirits = WeaponSpiritManager::getInstance();
  spirits->setTotalMileage(reply["_mileage"].toCount());
  spirits->setSummonTicket_1(reply["_draw_ticket_1"].toCount());
  spirits->setSummonTicket_11(reply["_draw_ticket_11"].toCount());
  spirits->setAdsSummonCooldown(reply["_spirit_draw_ads_cooltime"].toTime());
  spirits->setAdsSummonCount(reply["_spirit_draw_ads_count"].toCount());
  // The manager's index is one above the number in the reply: 0 becomes 1.
  spirits->setCurrentMileageRewardIdx(reply["_mileage_reward"].toCount() + 1);
}

}  // namespace

// Takes the season as it stands when the request is built, so an info reply must have set it
// before.
TovHttpNew NewRaidManager::seasonRequest(const std::string& path) const {
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_season", _season);
  return request;
}

// The reply comes after this method has returned, and the lambda holds "waiting" by reference, so
// it must be a member and not a local; both callers pass one. On success "apply" runs before the
// callback, which may therefore read the new state. On failure the state stays as it was, and the
// callback still gets the code.
void NewRaidManager::send(TovHttpNew request, Waiting& waiting, Apply apply) {
  request.send(whileAlive(this, [this, &waiting, apply](const ServerReply& reply) {
    if (reply.result() == raid::success) (this->*apply)(reply);
    waiting.call(reply.result() == raid::success, reply.result());
  }));
}

// --- The season ---------------------------------------------------------------------------------

void NewRaidManager::requestInfo(Done done, bool isFromStartUp) {
  _infoDone = std::move(done);
  // Carries no season, unlike an attack, because the reply is what tells it.
  TovHttpNew::aboutPlayer("/new/raid/info/%d")
      .send(whileAlive(
          this, [this, isFromStartUp](const ServerReply& reply) { responseInfo(reply, isFromStartUp); }));
}

void NewRaidManager::responseInfo(const ServerReply& reply, bool isFromStartUp) {
  const int code = reply.result();
  // The bonuses in the main world hold also while the raid is closed.
  if (code == raid::success || raid::isClosed(code)) {
    _totalAbilityPoints = reply["_total_ability_count"].toCount();
    _seasonBreak = reply["_break_time"].toTime();
  }
  // Here a closed raid ends as well. Code 8, for instance, has updated the two fields above and is
  // then passed on as a failure, while all the other fields keep their former values.
  if (code != raid::success) return _infoDone.call(false, code);

  applySeason(reply);
  applyAttackCounts(reply);
  AchievementManager::getInstance()->setAchieveNormalMission(Achievement::RAID_ABILITY_POINTS,
                                                             _totalAbilityPoints, false);
  applyGrowth(reply);
  applyTotalDamage(reply);
  applyMissions(reply);
  ItemsManager::getInstance()->applyReply(reply, !isFromStartUp);
  // Kept for the raid's window to show later. The window's own request passes false and adds
  // nothing here.
  if (isFromStartUp) _startUpRewards.append(itemsOf(reply["_reward"]));
  // These balances come after the rewards, which they already hold.
  if (reply["_dragon_ball"]) _dragonBalls = reply["_dragon_ball"].toCount();
  tellSpirits(reply);
  // Has to stay last: the callback draws from the fields set above.
  _infoDone.call(true, code);
}

void NewRaidManager::applySeason(const ServerReply& reply) {
  _season = reply["_season"].toInt();
  _seasonEnd = reply["_end_season_time"].toTime();
  _hasTicket = reply["_is_ticket"].toBool();
  _nextRefill = reply["_next_attack_time"].toTime();
  _dragonBallVideos = reply["_dragon_ball_ads_count"].toCount();
  // Without this field in the reply the former value stays.
  if (reply["_total_point"]) _cooperation = reply["_total_point"].toCount();
}

// --- Attacks ------------------------------------------------------------------------------------

void NewRaidManager::requestAttack(Attacked done, int count) {
  _attackDone = std::move(done);
  TovHttpNew request = seasonRequest("/new/raid/AttackRaid");
  request.setData("_count", count);
  // Says 1 or 0 for whether the costume is worn at this moment. The server grants the bonus, so
  // nothing is added to the damage here.
  request.setData("_costume", raid::harderAttacks.field());
  // Cannot go through send(), whose callback takes a success and a code: this one also hands over
  // the two flags and the rewards.
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseAttack(reply); }));
}

// A failed attack leaves the counts, the damage and the missions untouched and passes on its code
// with an empty list of rewards.
void NewRaidManager::responseAttack(const ServerReply& reply) {
  if (reply.result() != raid::success) return _attackDone.call(reply.result(), false, false, {});
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::RAID_ATT, 1);
  SpecialMissionManager::getInstance()->clearSpecialMission(SpecialMissionManager::RAID_ATTACKED);
  // Read alone, not through applyAttackCounts, so the numbers of videos and purchases stay as they
  // were.
  _attacks = reply["_count"].toCount();
  _cooperation = reply["_total_point"].toCount();
  _experience = reply["_exp"].toCount();
  _lastDamage = toDamage(reply["_damage"]);
  applyTotalDamage(reply);
  applyMissions(reply);
  ItemsManager::getInstance()->applyReply(reply, false);
  _attackDone.call(raid::success, reply["_is_critical"].toBool(), reply["_is_double_attack"].toBool(),
                   itemsOf(reply["_reward"]));
}

// --- Purchases ----------------------------------------------------------------------------------

void NewRaidManager::requestBuyAttackCount(Done done, AttackPayment payment) {
  _buyAttackDone = std::move(done);
  TovHttpNew request = seasonRequest("/new/raid/BuyRaidAttackCount");
  // The enum's number itself is sent, so renumbering AttackPayment would change what the server is
  // told.
  request.setData("_type", static_cast<int>(payment));
  send(std::move(request), _buyAttackDone, &NewRaidManager::responseBuyAttackCount);
}

// Reached through send(), hence after a success only. The caller's callback follows and can draw
// the new counts.
void NewRaidManager::responseBuyAttackCount(const ServerReply& reply) {
  applyAttackCounts(reply);
  applyMissions(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
}

void NewRaidManager::requestBuyDragonBall(Done done, bool isForAd) {
  _buyDragonBallDone = std::move(done);
  // Built without the season, unlike the purchase of attacks.
  TovHttpNew request = TovHttpNew::ofPlayer("/new/raid/BuyDragonBall");
  request.setData("_isADS", isForAd ? 1 : 0);
  request.setData("_costume", raid::richerVideos.field());
  send(std::move(request), _buyDragonBallDone, &NewRaidManager::responseBuyDragonBall);
}

void NewRaidManager::responseBuyDragonBall(const ServerReply& reply) {
  _dragonBallVideos = reply["_dragon_ball_ads_count"].toCount();
  ItemsManager::getInstance()->applyReply(reply, true);
}

// --- The parts that several replies have ----------------------------------------------------------

void NewRaidManager::applyAttackCounts(const ServerReply& reply) {
  // These three belong together: the info reply and the reply to a purchase of attacks both bring
  // them all.
  _attacks = reply["_count"].toCount();
  _videoAttacks = reply["_ads_count"].toCount();
  _boughtAttacks = reply["_buy_count"].toCount();
}

void NewRaidManager::applyGrowth(const ServerReply& reply) {
  _level = reply["_level"].toCount();
  _experience = reply["_exp"].toCount();
  _abilityPoints = reply["_ability_point"].toCount();
  keepRecord("r_m_l", Achievement::RAID_LEVEL, _level);
  // Entries are matched to the loaded stats by idx, not by position: an entry with idx 3 and level
  // 12 sets the stat whose idx is 3 to level 12. An entry without such a stat is passed over, and
  // a stat without an entry keeps its level.
  for (const Json entry : reply["_ability_list"]) {
    for (InfoRaidTamrinStat* stat : _stats) {
      if (stat->getIdx() == entry["idx"].toInt()) stat->setCurrentLv(entry["level"].toCount());
    }
  }
}

void NewRaidManager::applyTotalDamage(const ServerReply& reply) {
  _totalDamage = toDamage(reply["_total_damage"]);
  // The record is an int, so the damage is cut down for it; _totalDamage keeps the full number.
  keepRecord("r_m_d", Achievement::RAID_DAMAGE, truncated(_totalDamage));
}

// Overwrites the progress of the missions loaded from the table, matched by id. Their names and
// rewards stay those of the table, and a mission missing from the reply keeps its former progress.
void NewRaidManager::applyMissions(const ServerReply& reply) {
  for (const Json entry : reply["_quest_list"]) {
    for (ModelInfo::InfoQuest* mission : _missions) {
      if (mission->idx != entry["id"].toInt()) continue;
      mission->type = entry["task_type"].toInt();
      mission->targetCount = truncated(entry["task_count"].toDouble());
      mission->count = entry["cureent_task_count"].toCount();
      mission->isRewarded = entry["is_complete"].toBool();
    }
  }
}
