/*
 * Joins two sources: the levels, which come from the tables, and the counts and claimed levels,
 * which come from the server. Questions about a level compare the two by the mission's type. Only
 * the answer to requestInfo changes the counts and claimed levels; an update or a claim leaves
 * them as they were, so a caller asks for the info again to see the effect. Each kind of request
 * keeps its callback in a field of its own until tell passes the reply on.
 */
#include "game/seasonal/cooperation/Event7thManager.h"

#include <algorithm>

#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/seasonal/cooperation/CooperationRules.h"

namespace {

// Looks up without inserting, so a type that the server hasn't listed reads as 0 and doesn't
// appear in the map.
int valueOf(const std::map<int, int>& values, int type) {
  const auto found = values.find(type);
  return found == values.end() ? 0 : found->second;
}

// The level after the claimed one, or the last when all are claimed.
template <class Level>
Level* levelToShow(const Vector<Level*>& levels, int claimed) {
  // With 5 levels and 2 claimed the target is 3; with all 5 claimed it stays 5. This needs levels
  // numbered from 1 without holes and in rising order, as the first one that reaches the target is
  // taken. An empty list gives null.
  const int target = std::min(claimed + 1, static_cast<int>(levels.size()));
  for (Level* level : levels) {
    if (level->getLevel() >= target) return level;
  }
  return nullptr;
}

// A callback that no answer has reached stays for the next reply.
template <class Callback, class... More>
void tell(Callback& done, const ServerReply& reply, const More&... more) {
  // A refusal is an answer too: it takes the first branch and brings the server's code along.
  reply ? done.call(reply.isSuccess(), reply.result(), more...) : done.callAndKeep(false, 0, more...);
}

}  // namespace

bool Event7thManager::init() {
  setLoad();
  setLoadPerson();
  return true;
}

void Event7thManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_CO_MISSION, true);
  // Without rows, the levels of an earlier load stay in place.
  if (!rows) return;
  _missions.clear();
  for (const Json& row : *rows) {
    const InfoEvent7th* before = _missions.back();
    // A level begins where the row before it ends, if that row has the same type, and otherwise at
    // 0. Maxima of 100 and 300 give the ranges 0 to 100 and 100 to 300, so the rows of one type
    // must stand together and rise.
    const bool goesOn = before && before->getType() == row["type"].toInt();
    _missions.push(InfoEvent7th::create(row, goesOn ? before->getPointCountMax() : 0));
  }
}

void Event7thManager::setLoadPerson() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_CO_M_PERSON, true);
  if (!rows) return;
  _personalRows.clear();
  for (const Json& row : *rows) {
    // All these rows form a single ladder, so no type is compared; only the first begins at 0.
    const int begin = _personalRows.empty() ? 0 : _personalRows.back()->getPointCountMax();
    _personalRows.push(InfoEvent7thPerson::create(row, begin));
  }
}

// --- The two kinds of ladder --------------------------------------------------------------------

Vector<InfoEvent7th*> Event7thManager::getListCoopInfo() const {
  Vector<InfoEvent7th*> shown;
  // The server's counts decide which missions appear, so the list is empty before the first info.
  // A type without levels in the table is left out.
  for (const auto& [type, count] : _sharedCounts) {
    if (InfoEvent7th* level = levelToShow(getListCoopInfo(type), getCoopLevel(type))) shown.push(level);
  }
  return shown;
}

Vector<InfoEvent7th*> Event7thManager::getListCoopInfo(int type) const {
  Vector<InfoEvent7th*> levels;
  for (InfoEvent7th* level : _missions) {
    if (level->getType() == type) levels.push(level);
  }
  return levels;
}

int Event7thManager::getCoopCount(int type) const {
  return valueOf(_sharedCounts, type);
}

int Event7thManager::getCoopPersonalCount(int type) const {
  return valueOf(_ownCounts, type);
}

int Event7thManager::getCoopLevel(int type) const {
  return valueOf(_claimedLevels, type);
}

bool Event7thManager::isCoopReached(const InfoEvent7th& level) const {
  // If level 3 ends at 300, a count of 300 with level 2 claimed makes it reached; once level 3 is
  // claimed, it no longer is.
  return getCoopCount(level.getType()) >= level.getPointCountMax() &&
         getCoopLevel(level.getType()) < level.getLevel();
}

bool Event7thManager::isCoopClaimable(const InfoEvent7th& level) const {
  return isCoopReached(level) && _personalLevel >= level.getConditionPersonLevel();
}

InfoEvent7thPerson* Event7thManager::getPersonalInfoCurrent() const {
  return levelToShow(_personalRows, _personalLevel);
}

bool Event7thManager::isPersonalClaimable() const {
  const InfoEvent7thPerson* level = getPersonalInfoCurrent();
  // After the last claim the current level is still the last one and its count is still met, so
  // only the comparison of levels stops a second claim.
  return level && _personalCount >= level->getPointCountMax() && _personalLevel < level->getLevel();
}

// --- The server ---------------------------------------------------------------------------------

void Event7thManager::requestInfo(Done done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/cooperative/info/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void Event7thManager::responseInfo(const ServerReply& reply) {
  // readState only adds or overwrites the types it finds, so the maps are emptied first, or a type
  // that is no longer listed would linger. Without an answer the old values stay.
  if (reply) {
    _sharedCounts.clear();
    _claimedLevels.clear();
    _ownCounts.clear();
  }
  // The state is read before the callback is told, because the callback fetches the new lists from
  // here.
  if (reply.isSuccess()) readState(reply);
  tell(_infoDone, reply);
}

void Event7thManager::readState(const ServerReply& reply) {
  _personalCount = reply["_total_count"].toCount();
  for (const Json entry : reply["_mission_info_list"])
    _sharedCounts[entry["type"].toInt()] = entry["count"].toCount();
  for (const Json entry : reply["_reward_info_list"]) {
    // The list mixes both kinds of ladder: an entry of type 101 sets the personal level, and other
    // types go into the map.
    const int type = entry["type"].toInt();
    (type == cooperation::personalLadder ? _personalLevel : _claimedLevels[type]) = entry["level"].toCount();
  }
  for (const Json entry : reply["_update_count_list"])
    _ownCounts[entry["type"].toInt()] = entry["count"].toCount();
}

void Event7thManager::requestUpdate(int type, Done done) {
  _updateDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/cooperative/update");
  request.setData("_type", type);
  request.send(whileAlive(this, [this](const ServerReply& reply) { tell(_updateDone, reply); }));
}

void Event7thManager::requestReward(int type, int level, RewardDone done) {
  _rewardDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/cooperative/reward");
  request.setData("_type", type);
  request.setData("_level", level);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseReward(reply); }));
}

void Event7thManager::responseReward(const ServerReply& reply) {
  // The items take in the reply before the callback runs, so a caller that reacts to the claim
  // comes after them.
  if (reply.isSuccess()) ItemsManager::getInstance()->applyReply(reply, true);
  tell(_rewardDone, reply, reply.isSuccess() ? reply["_reward"].toText() : "");
}
