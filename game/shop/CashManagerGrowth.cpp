// The growth passes. The goals of a track stand in the table level by level, with rising conditions.

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/growth/InfoProductGrowth.h"

void CashManager::setLoadGrowth() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::GROWTH_PACK_REWARD, true);
  // Without rows the goals already loaded stay in use.
  if (!rows) return;
  // The flags of what was taken go with the old goals. Until requestGrowthInfo has marked the new
  // ones, isGrowthReward may report rewards that the player already has.
  _growth.clear();
  for (const Json& row : *rows) _growth.push(InfoProductGrowth::create(row));
}

Vector<InfoProductGrowth*> CashManager::getGrowthGroup(const std::string& track) const {
  Vector<InfoProductGrowth*> goals;
  // Keeps the order of the table, on which getGrowthNowLevel relies.
  for (InfoProductGrowth* goal : _growth) {
    if (goal->getType() == track) goals.push(goal);
  }
  return goals;
}

Vector<InfoProductGrowth*> CashManager::getGrowthGroup(const std::string& track, int level) const {
  Vector<InfoProductGrowth*> goals;
  for (InfoProductGrowth* goal : getGrowthGroup(track)) {
    if (goal->getLevel() == level) goals.push(goal);
  }
  return goals;
}

InfoProductGrowth* CashManager::getGrowth(int idx, int pass) const {
  for (InfoProductGrowth* goal : _growth) {
    // Both numbers are needed: the goals are counted from 1 within each pass, so the same idx
    // occurs in several passes.
    if (goal->getIdx() == idx && goal->getIdxCash() == pass) return goal;
  }
  return nullptr;
}

int CashManager::getGrowthNowLevel(const std::string& track) const {
  int level = 1;
  for (const InfoProductGrowth* goal : getGrowthGroup(track)) {
    // As the conditions rise, no later goal can be reached once one isn't. With goals of the
    // levels 1, 1, 2, 2 and 3, of which the first three are reached, the result is 2; with none
    // reached it stays 1.
    if (!goal->isReached()) break;
    level = goal->getLevel();
  }
  return level;
}

int CashManager::getGrowthMaxLevel(const std::string& track) const {
  int level = 1;
  for (const InfoProductGrowth* goal : getGrowthGroup(track)) level = std::max(level, goal->getLevel());
  return level;
}

int CashManager::getGrowthToIdxCash(const std::string& track, int level) const {
  // The goals of one level share their pass, so the first of them will do. For a level without
  // goals, front gives null and the result is 0.
  const InfoProductGrowth* first = getGrowthGroup(track, level).front();
  return first ? first->getIdxCash() : 0;
}

bool CashManager::isGrowthReward(const InfoProductGrowth& goal) const {
  if (!goal.isReached() || goal.isDone()) return false;
  // A free reward that wasn't taken is enough. Once it is taken, only the paid one is left, and
  // that needs the pass in the purchase history: with a count of 0 the goal has nothing to offer,
  // after the purchase it has.
  return !goal.isRewardFree() || getHistoryProduct(goal.getIdxCash()) > 0;
}

bool CashManager::isGrowthReward(const std::string& track) const {
  const Vector<InfoProductGrowth*> goals = getGrowthGroup(track);
  return std::any_of(goals.begin(), goals.end(), [this](const auto* goal) { return isGrowthReward(*goal); });
}

bool CashManager::isGrowthFinish(const std::string& track) const {
  const Vector<InfoProductGrowth*> goals = getGrowthGroup(track);
  // A track without goals counts as finished, since all_of is true for an empty list.
  return std::all_of(goals.begin(), goals.end(), [](const auto* goal) { return goal->isDone(); });
}

// --- Requests -----------------------------------------------------------------------------------

void CashManager::requestGrowthInfo(int pass, std::function<void(bool, bool)> done) {
  _growthInfoDone = std::move(done);
  const int player = AccountManager::getInstance()->getUserIdx();
  TovHttpNew request(HttpRequest::Type::GET,
                     TovUtils::format("/v1/shop/user/growth/pass/%d/%d", player, pass));
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseGrowthInfo(reply); }));
}

void CashManager::responseGrowthInfo(const ServerReply& reply) {
  // After a failure the goals keep the marks they had.
  if (!reply.isSuccess()) return _growthInfoDone.callAndKeep(false, false);
  bool isBought = false;
  for (const Json entry : reply["_items"]) {
    const int pass = entry["itemidx"].toInt();
    // The server sends bare flags, and their position is the number of the goal, beginning with 1.
    // The flags 1, 0, 1 mark the goals 1 and 3 as taken and 2 as not taken. A flag beyond the last
    // goal finds none and is skipped.
    const auto mark = [&](const Json& flags, void (InfoProductGrowth::*setTaken)(bool)) {
      int idx = 0;
      for (const Json flag : flags) {
        if (InfoProductGrowth* goal = getGrowth(++idx, pass)) (goal->*setTaken)(flag.toInt() != 0);
      }
    };
    mark(entry["normal_reward"], &InfoProductGrowth::setRewardFree);
    mark(entry["pass_reward"], &InfoProductGrowth::setRewardCash);
    // Each entry overwrites this, so done gets the value of the last one. It speaks for a certain
    // pass only when just that pass was asked for.
    isBought = entry["buy_pass"].toBool();
    // The history decides whether the next level may be bought, and another device's is missing here.
    if (isBought && getHistoryProduct(pass) < 1) addHistoryProduct(pass);
  }
  _growthInfoDone.callAndKeep(true, isBought);
}

void CashManager::requestGrowthReceive(int pass, int idx, Done done) {
  _growthReceiveDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/v2/shop/user/growth/pass/receive");
  request.setData("_itemidx", pass);
  request.setData("_recvidx", idx);
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    // The items are applied before done is called, so the caller already sees the new balances.
    // After a failure nothing is applied.
    if (reply.isSuccess()) ItemsManager::getInstance()->applyReply(reply, true);
    _growthReceiveDone.callAndKeep(reply.isSuccess());
  }));
}
