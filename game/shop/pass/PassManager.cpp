/*
 * Keeps the dungeon pass that was loaded last and sends the requests for it and its rewards. Each
 * request stores its callback before it is sent, and the matching response method calls it with
 * the outcome. A new reply replaces the whole PassInfo, so code that still holds the earlier
 * object goes on seeing the old state.
 */
#include "game/shop/pass/PassManager.h"

#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shop/pass/PassInfo.h"

PassManager::PassManager() = default;
PassManager::~PassManager() = default;

PassInfo* PassManager::getPassInfo(E_PASS_TYPE type) const {
  // Null for other types, and for the dungeon as long as no pass is set.
  return type == E_PASS_TYPE::DUNGEON ? _dungeonPass.get() : nullptr;
}

void PassManager::setDungeonPass(PassInfo* pass) {
  _dungeonPass = pass;
}

bool PassManager::isBuyPass(E_PASS_TYPE type) const {
  const PassInfo* pass = getPassInfo(type);
  // Unlike PassInfo::isBuyPass(), this turns false when the benefits end.
  return pass && pass->isBuyPass() && pass->getResetTime() > UtilsDate::getTime();
}

void PassManager::requestDungeonPassInfo(InfoDone done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/seasonpass/info/list/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    responseDungeonPassInfo(reply);
  }));
}

void PassManager::responseDungeonPassInfo(const ServerReply& reply) {
  // A failure leaves the pass that was loaded before in place.
  if (!reply) return _infoDone.call(false);
  setDungeonPass(PassInfo::create(reply.json()));
  _infoDone.call(true);
}

void PassManager::requestDungeonPassReward(int season, int step, E_PASS_REWARD_TYPE column, RewardDone done) {
  _rewardDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/seasonpass/CompleteSeasonPass");
  request.setData("_season", season);
  request.setData("_index", step);
  request.setData("_type", static_cast<int>(column));
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseDungeonPassReward(reply); }));
}

void PassManager::responseDungeonPassReward(const ServerReply& reply) {
  if (!reply.isSuccess()) return _rewardDone.call(false, false, false);
  auto* items = ItemsManager::getInstance();
  // The items are applied before the callback runs, so it can already count on them.
  items->applyReply(reply, true);

  bool gotFreeBadge = false, gotPaidBadge = false;
  for (const InfoItems* item : items->getConvertArray(reply["_reward"].toText())) {
    // Without a loaded pass there are no badges to compare with, and both flags stay false.
    if (!_dungeonPass || item->getIdx() != static_cast<int>(E_ITEMS::BADGE)) continue;
    // If both columns had the same badge, it would count as the free one.
    if (item->getTypeParams() == _dungeonPass->getBadgeFree()) {
      gotFreeBadge = true;
    } else if (item->getTypeParams() == _dungeonPass->getBadgePur()) {
      gotPaidBadge = true;
    }
  }
  _rewardDone.call(true, gotFreeBadge, gotPaidBadge);
}
