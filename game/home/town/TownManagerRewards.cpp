// The rewards for the levels of the tower and the satellite, which the server pays.

#include <utility>

#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/home/town/InfoTownReward.h"
#include "game/home/town/TownManager.h"

void TownManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::TAMRIN_TOWN_REWARD, true);
  // Without rows the old list stays, together with its claimed marks.
  if (!rows) return;
  _rewards.clear();
  for (const Json& row : *rows) {
    InfoTownReward* reward = InfoTownReward::create();
    reward->setType(row["type"].toInt());
    reward->setCondition(row["condition"].toInt());
    reward->setItems(row["reward"].toText());
    _rewards.push(reward);
  }
}

Vector<InfoTownReward*> TownManager::getListTownReward() const {
  // The list is a copy, but its entries are the manager's own objects, so their claimed marks
  // change along with later replies.
  return _rewards;
}

InfoTownReward* TownManager::getObjectTownReward(int type, int condition) const {
  for (InfoTownReward* reward : _rewards) {
    if (reward->getType() == type && reward->getCondition() == condition) return reward;
  }
  return nullptr;
}

// Takes the first unclaimed entry in table order, so each type's rows must stand in ascending
// order of level. With 10, 20 and 30 in the table and 10 claimed, it returns 20.
InfoTownReward* TownManager::getObjectTownRewardLast(int type) const {
  for (InfoTownReward* reward : _rewards) {
    if (reward->getType() == type && !reward->isReward()) return reward;
  }
  return nullptr;
}

void TownManager::requestInfo(std::function<void(bool)> done) {
  // There is one place for the callback, so a second request before the answer replaces the first
  // one's callback.
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/user/town/info/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    responseInfo(reply);
  }));
}

void TownManager::responseInfo(const ServerReply& reply) {
  // A failed request leaves the marks as they were, but the caller is still told.
  if (reply) markClaimed(reply["_town_info_list"]);
  _infoDone.call(static_cast<bool>(reply));
}

void TownManager::requestReward(int type, int condition, std::function<void(bool, int)> done) {
  _rewardDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/user/town/reward");
  request.setData("_type", type);
  request.setData("_condition", condition);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseReward(reply); }));
}

void TownManager::responseReward(const ServerReply& reply) {
  // Any result but 1 counts as failed and is passed on, such as claimedBefore; a missing answer
  // becomes -1. Nothing is granted or marked then.
  if (reply.result() != 1) return _rewardDone.call(false, reply ? reply.result() : -1);
  ItemsManager::getInstance()->applyReply(reply, true);
  // Marks before the callback runs, so that the callback already finds the next reward through
  // getObjectTownRewardLast.
  markClaimed(reply["_town_info_list"]);
  _rewardDone.call(true, 1);
  // Saved last, since the callback counts the launch of a satellite.
  saveData();
}

void TownManager::markClaimed(const Json& claimed) {
  // The reply is taken as the full list: whatever it leaves out becomes unclaimed. Entries without
  // a matching reward are skipped.
  for (InfoTownReward* reward : _rewards) reward->setReward(false);
  for (const Json ofType : claimed) {
    for (const Json condition : ofType["rewards"]) {
      InfoTownReward* reward = getObjectTownReward(ofType["type"].toInt(), condition.toInt());
      if (reward) reward->setReward(true);
    }
  }
}
