/*
 * Sends the requests about cores, relics and collections, and writes the replies into the
 * manager's lists. Each request first stores its callback in a member of its own, then goes out
 * through requestList for the lists, sendAction for most actions, or its own handler for crafting.
 * When the reply comes, the data is applied first and the callback is called after that, so the
 * callback sees the new state. On failure nothing is applied, but the callback still gets the
 * code.
 */
#include <algorithm>

#include "game/adventure/AdventureManager.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/InfoAdventureRelicCollect.h"

namespace {

constexpr int success = 1;
// These are the gold properties: the four of the gold group in the effects, and the two that count
// artifact grades for gold. A new gold property must be added here too, or the kept gold per
// second won't follow it.
constexpr E_ADVENTURE_PROPERTY_TYPE goldProperties[] = {28, 29, 35, 38, 41, 44};

TovHttpNew actionRequest(const std::string& path, int idx) {
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_idx", idx);
  return request;
}

TovHttpNew actionRequest(const std::string& path, int idx, int count) {
  TovHttpNew request = actionRequest(path, idx);
  request.setData("_count", count);
  return request;
}

}  // namespace

// --- What the player has ------------------------------------------------------------------------

void AdventureRelicManager::requestInfoCore(Done done) {
  // The callback has to be stored before sending, since the reply's handler reaches it through the
  // member. A second request of the same kind before the answer replaces the first one's callback.
  _coresDone = std::move(done);
  requestList("/adventure/core/list/%d", _coresDone, &AdventureRelicManager::applyCores);
}

void AdventureRelicManager::requestInfoRelic(Done done) {
  _relicsDone = std::move(done);
  requestList("/adventure/relic/list/%d", _relicsDone, &AdventureRelicManager::applyRelics);
}

void AdventureRelicManager::requestInfoRelicCollect(Done done) {
  _collectionsDone = std::move(done);
  requestList("/adventure/relic/collection/list/%d", _collectionsDone,
              &AdventureRelicManager::applyCollections);
}

// The handler holds a reference to the waiting member, so that must belong to this manager, and
// whileAlive ties the handler to the manager's lifetime.
void AdventureRelicManager::requestList(const char* path, Waiting& waiting, Apply apply) {
  TovHttpNew::aboutPlayer(path).send(whileAlive(this, [this, &waiting, apply](const ServerReply& reply) {
    // Lists check only that an answer came, not its result code, so the callback gets either 0 or
    // success.
    if (!reply) return waiting.call(false, 0);
    (this->*apply)(reply);
    waiting.call(true, success);
  }));
}

// Values are set, not added, so applying the same reply twice changes nothing. Cores that the
// reply doesn't name keep what they have, which lets the short list after a craft go through here
// like the full one.
void AdventureRelicManager::applyCores(const ServerReply& reply) {
  for (const Json entry : reply["_core_list"]) {
    const int idx = entry["idx"].toInt();
    // A core that the manager doesn't know is added first, so the lookup below finds it.
    if (!getInfoCore(idx)) _cores.push(InfoAdventureCore::create(idx));
    InfoAdventureCore* core = getInfoCore(idx);
    core->setIsActice(true);
    core->setExp(entry["exp"].toCount());
    core->setCurrentLv(entry["level"].toCount());
    core->setCount(entry["count"].toCount());
  }
}

// Serves the full list as well as the replies to crafting, levelling and grinding. The relics must
// all be updated before the gold is worked out below, because coefficients add up levels across
// relics.
void AdventureRelicManager::applyRelics(const ServerReply& reply) {
  for (const Json entry : reply["_relic_list"]) {
    InfoAdventureRelic& relic = getOrAddRelic(entry["idx"].toInt());
    relic.setIsActive(true);
    relic.setCurrentLv(entry["level"].toCount());
    relic.setCount(entry["count"].toCount());
  }
  // Gold per second is kept between changes, and the level of any relic can raise a relic of gold.
  if (std::any_of(std::begin(goldProperties), std::end(goldProperties),
                  [this](E_ADVENTURE_PROPERTY_TYPE property) { return isActivateRelicEffect(property); }))
    UserInfo::getInstance()->getSecondEarnGoldNormal(true);
}

void AdventureRelicManager::applyCollections(const ServerReply& reply) {
  // The entries are bare numbers, not objects. One that the catalogue lacks is skipped, whereas
  // cores and relics are added.
  for (const Json idx : reply["_relic_collection_list"]) {
    if (InfoAdventureRelicCollect* collection = getInfoCollect(idx.toInt())) collection->setIsActive(true);
  }
}

// --- What he does with it -----------------------------------------------------------------------

void AdventureRelicManager::requestCraftRelic(Crafted done, int core, int count) {
  _craftDone = std::move(done);
  actionRequest("/adventure/MakeAdventureRelic", core, count)
      .send(whileAlive(this, [this](const ServerReply& reply) { responseCraftRelic(reply); }));
}

// Crafting has its own handler because its callback also gets the relics made. Cores, relics and
// items are all brought up to date before that call, and the missions are asked for last. A failed
// craft passes an empty list and leaves the missions alone.
void AdventureRelicManager::responseCraftRelic(const ServerReply& reply) {
  if (reply.result() != success) return _craftDone.call(false, reply.result(), {});
  applyCores(reply);
  applyRelics(reply);
  auto* items = ItemsManager::getInstance();
  items->applyReply(reply, false);
  _craftDone.call(true, success, items->getConvertArray(reply["_reward"].toText()));
  // Some of the guild's missions count crafts.
  AdventureManager::getInstance()->requestMissionInfo(nullptr);
}

void AdventureRelicManager::requestRelicLevelUp(Done done, int relic, int levels) {
  _levelUpDone = std::move(done);
  sendAction(actionRequest("/adventure/UpdateAdventureRelicLevel", relic, levels), _levelUpDone,
             &AdventureRelicManager::applyRelics);
}

void AdventureRelicManager::requestRelicGrind(Done done, int relic, int copies) {
  _grindDone = std::move(done);
  sendAction(actionRequest("/adventure/DecompositionAdventureRelic", relic, copies), _grindDone,
             &AdventureRelicManager::applyGrinding);
}

void AdventureRelicManager::requestRewardRelicCollect(Done done, int collection) {
  _rewardDone = std::move(done);
  sendAction(actionRequest("/adventure/RewardAdventureRelicCollection", collection), _rewardDone,
             &AdventureRelicManager::applyCollectionReward);
}

// Unlike requestList, this passes the server's result code on, so the caller can tell one refusal
// from another. Only success lets the reply change anything.
void AdventureRelicManager::sendAction(TovHttpNew request, Waiting& waiting, Apply apply) {
  request.send(whileAlive(this, [this, &waiting, apply](const ServerReply& reply) {
    if (reply.result() == success) (this->*apply)(reply);
    waiting.call(reply.result() == success, reply.result());
  }));
}

// Grinding changes the relic's copies and the player's items, and both are applied before the
// callback runs.
void AdventureRelicManager::applyGrinding(const ServerReply& reply) {
  applyRelics(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
}

// The reply names collections under the same key as the full list does, so claiming a reward marks
// them active in the same way and their effect counts from then on.
void AdventureRelicManager::applyCollectionReward(const ServerReply& reply) {
  applyCollections(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
}
