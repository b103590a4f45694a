/*
 * Sends the loot requests and writes the replies into the manager's lists. Every request first
 * stores its callback. Those that change something go through send, which checks the result,
 * applies the reply, then the balances, and calls back last. The request for information has a
 * path of its own, since its reply marks success differently. Listeners therefore find the new
 * state already in place when they are called.
 */
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/expedition/loots/InfoLoot.h"
#include "game/expedition/loots/LootsManager.h"

namespace {

// A reply without a result gets a code that differs from success, so it counts as failed.
constexpr int success = 1, noResult = -1;

TovHttpNew slotRequest(const std::string& path, int slot) {
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_slotidx", slot);
  return request;
}

}  // namespace

// --- Requests -----------------------------------------------------------------------------------

void LootsManager::requestLootsInfo(std::function<void(bool)> done) {
  // There is one place for each kind of callback, so a second request of the same kind puts its
  // own there.
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/expedition/cat/loot/info/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseLootsInfo(reply); }));
}

void LootsManager::requestLootsLevelUp(Done done, int idx, int level) {
  _levelUpDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/expedition/cat/loot/levelup");
  request.setData("_idx", idx);
  request.setData("_level", level);
  send(request, _levelUpDone, &LootsManager::applyLevel);
}

void LootsManager::requestLootsSynthesize(Done done, int slot, const loots::ByGrade<int>& pieces) {
  _synthesizeDone = std::move(done);
  TovHttpNew request = slotRequest("/expedition/cat/loot/making", slot);
  // The grade is the index of both arrays, so the field names must stay in the order of the enum.
  for (const auto grade : loots::grades) request.setData(loots::countFields[grade], pieces[grade]);
  send(request, _synthesizeDone, &LootsManager::applySlots);
}

void LootsManager::requestLootsSynthesizeReward(Done done, int slot) {
  _rewardDone = std::move(done);
  send(slotRequest("/expedition/cat/loot/make/complete", slot), _rewardDone, &LootsManager::applyReward);
}

void LootsManager::requestLootsSynthesizeTimeReduction(Done done, int slot, int count, int cost) {
  _reductionDone = std::move(done);
  TovHttpNew request = slotRequest("/expedition/cat/loot/making/savetime", slot);
  request.setData("_count", count);
  request.setData("_cost", cost);
  send(request, _reductionDone, &LootsManager::applySlots);
}

// `waiting` is captured by reference and must be a member of the manager: the reply comes after
// this call has returned, and whileAlive guards the manager's life alone.
void LootsManager::send(TovHttpNew request, Waiting& waiting, Apply apply) {
  request.send(whileAlive(this, [this, &waiting, apply](const ServerReply& reply) {
    const int code = reply["_result"].toInt(noResult);
    if (code == success) {
      (this->*apply)(reply);
      applyBalances(reply);
    }
    // Called after a failure too, with nothing applied, so that whoever waits always hears of a
    // reply.
    waiting.call(code == success, code);
  }));
}

// --- Replies ------------------------------------------------------------------------------------

void LootsManager::responseLootsInfo(const ServerReply& reply) {
  // This reply carries a result only when it has failed.
  if (!reply || reply["_result"].toInt(success) != success) return _infoDone.call(false);
  // Loots that the reply doesn't name keep the level and count they had.
  for (const Json loot : reply["_catlootdata"])
    setProgress(loot["idx"].toInt(), loot["level"].toCount(), loot["count"].toCount());
  applySlots(reply);
  applyBalances(reply);
  _infoDone.call(true);
}

void LootsManager::applyLevel(const ServerReply& reply) {
  setProgress(reply["_idx"].toInt(), reply["_level"].toCount(), reply["_count"].toCount());
}

// An idx that the catalogue doesn't know is passed over, so a server with newer loots does no harm
// here.
void LootsManager::setProgress(int idx, int level, int count) {
  InfoLoot* loot = getInfoLoot(idx);
  if (!loot) return;
  loot->setLevel(level);
  loot->setCount(count);
}

void LootsManager::applySlots(const ServerReply& reply) {
  // The list is made anew from the reply, and one without slots leaves it empty. Pointers to slots
  // from before must not be kept, which is why the views look theirs up each time.
  _slots.clear();
  for (const Json slot : reply["_slotdata"]) {
    const auto seconds = static_cast<float>(slot["total_seconds"].toCount());
    _slots.push(InfoLootSyntheticSlot::create(slot["slotidx"].toInt(), seconds));
  }
}

void LootsManager::applyReward(const ServerReply& reply) {
  ItemsManager::getInstance()->setReward(reply["_reward"].toText(), true);
}

void LootsManager::applyBalances(const ServerReply& reply) {
  ItemsManager::getInstance()->setItemsCurrency(reply["_items"].toText());
}
