/*
 * Sends the spirit requests to the server and takes the answers into the manager's state. Each
 * request stores its callback in a member and goes out through send, or through sendAction, which
 * hands a successful answer to one apply method before it calls back. Apart from the contract's,
 * the successful answers bring the list of owned spirits, which applySpirits puts in place of the
 * old state. The send method raises _isDispatching until the answer comes but refuses nothing
 * itself, so callers have to ask beforehand whether a request is under way.
 */
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/raid/NewRaidManager.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritResults.h"
#include "game/spirits/WeaponSpiritManager.h"

using spirits::success;

namespace {

TovHttpNew indexRequest(const std::string& path, int idx) {
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_index", idx);
  return request;
}

}  // namespace

// --- Sending ------------------------------------------------------------------------------------

void WeaponSpiritManager::requestInfo(Done done) {
  _infoDone = std::move(done);
  send(TovHttpNew::aboutPlayer("/new/raid/weapon/info/%d"),
       [this](const ServerReply& reply) { responseInfo(reply); });
}

void WeaponSpiritManager::requestSpiritCompose(Done done, int idx, int rankUps) {
  _composeDone = std::move(done);
  TovHttpNew request = indexRequest("/new/raid/ComposeWeaponSpirit", idx);
  request.setData("_count", rankUps);
  sendAction(std::move(request), _composeDone, &WeaponSpiritManager::applySpirits);
}

void WeaponSpiritManager::requestSpiritLevelup(Done done, int idx) {
  _levelUpDone = std::move(done);
  sendAction(indexRequest("/new/raid/ReinforcementWeaponSpirit", idx), _levelUpDone,
             &WeaponSpiritManager::applyUpgrade);
}

void WeaponSpiritManager::requestSpiritSmelting(Done done, int idx) {
  _smeltingDone = std::move(done);
  sendAction(indexRequest("/new/raid/SmeltingWeaponSpirit", idx), _smeltingDone,
             &WeaponSpiritManager::applyUpgrade);
}

void WeaponSpiritManager::requestSpiritWear(Done done, int idx) {
  _wearDone = std::move(done);
  sendAction(indexRequest("/new/raid/WearWeaponSpirit", idx), _wearDone, &WeaponSpiritManager::applySpirits);
}

// Goes through send and not sendAction because its callback takes a third argument, the rewards.
void WeaponSpiritManager::requestSpiritSummon(Summoned done, int count, bool isForAd) {
  _summonDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/new/raid/SummonWeaponSpirit");
  request.setData("_count", count);
  request.setData("_isADS", isForAd ? 1 : 0);
  send(std::move(request), [this](const ServerReply& reply) { responseSpiritSummon(reply); });
}

void WeaponSpiritManager::requestMileageReward(Done done) {
  _mileageDone = std::move(done);
  sendAction(indexRequest("/new/raid/WeaponSpiritMileageReward", _mileageRewardIdx), _mileageDone,
             &WeaponSpiritManager::applyMileageReward);
}

void WeaponSpiritManager::requestContract(Done done) {
  _contractDone = std::move(done);
  sendAction(TovHttpNew::ofPlayer("/new/raid/UpdateSpiritContract"), _contractDone,
             &WeaponSpiritManager::applyContract);
}

void WeaponSpiritManager::send(TovHttpNew request, std::function<void(const ServerReply&)> response) {
  _isDispatching = true;
  request.send(whileAlive(this, [this, response = std::move(response)](const ServerReply& reply) {
    // Lowered before the response runs. If a callback sent the next request at once, lowering it
    // afterwards would wipe out the mark of that new request.
    _isDispatching = false;
    response(reply);
  }));
}

void WeaponSpiritManager::sendAction(TovHttpNew request, Waiting& waiting, Apply apply) {
  // The callback holder is captured by reference and used when the answer arrives, so it must be a
  // member of the manager; a local one would be gone by then.
  send(std::move(request), [this, &waiting, apply](const ServerReply& reply) {
    // The new state has to be in place before the callback, since screens redraw themselves from
    // it there. On a failure nothing is applied, and the callback gets the code.
    if (reply.result() == success) (this->*apply)(reply);
    waiting.call(reply.result() == success, reply.result());
  });
}

// --- Replies ------------------------------------------------------------------------------------

void WeaponSpiritManager::responseInfo(const ServerReply& reply) {
  // This one needs no code to be sound.
  if (!reply || (reply["_result"] && !reply.isSuccess())) return _infoDone.call(false, reply.result());
  _spiritStones = reply["_spirit_stone"].toCount();
  _contractLevel = reply["_sprit_contract"].toCount();
  setTotalMileage(reply["_mileage"].toCount());
  applySummonCounters(reply);
  // The index to ask for next is one past the server's number: an answer of 3 makes
  // requestMileageReward send 4.
  _mileageRewardIdx = reply["_mileage_reward"].toCount() + 1;
  auto* raid = NewRaidManager::getInstance();
  raid->setDragonBall(reply["_dragon_ball"].toCount());
  raid->setAdsDragonBallCount(reply["_dragon_ball_ads_count"].toCount());
  applySpirits(reply);
  _infoDone.call(true, success);
}

void WeaponSpiritManager::responseSpiritSummon(const ServerReply& reply) {
  // A failure leaves the state as it was and calls back with an empty list of rewards.
  if (reply.result() != success) return _summonDone.call(false, reply.result(), {});
  // The total has another key here than in the info reply, where it is _mileage.
  setTotalMileage(reply["_total_mileage"].toCount());
  applySummonCounters(reply);
  applySpirits(reply);
  // The summon's own screen shows what came of it.
  ItemsManager::getInstance()->applyReply(reply, false);
  NewRaidManager::getInstance()->setDragonBall(reply["_dragon_ball"].toCount());
  _summonDone.call(true, success, ItemsManager::getInstance()->getConvertArray(reply["_reward"].toText()));
}

void WeaponSpiritManager::applySpirits(const ServerReply& reply) {
  // The loop below only sets things and never takes back a possession or a worn mark, so it has to
  // start from a reset. Without it, a spirit missing from the new list would keep its old values.
  resetSpiritInfo();
  for (const Json entry : reply["_weapon_list"]) {
    InfoWeaponSpirit* spirit = getInfoWeaponSpirit(entry["idx"].toInt());
    // An index that the manager has no spirit for is skipped, and the rest of the list still
    // counts.
    if (!spirit) continue;
    spirit->setHas(true);
    spirit->setCurrentCount(entry["count"].toCount());
    spirit->setCurrentLv(entry["level"].toCount());
    spirit->setCurrentSmelting(entry["smelting"].toCount());
    if (entry["wear"].toInt() != 0) setWearSpirit(*spirit);
  }
}

// Levelling and smelting change the player's items as well as the spirits, so both parts of the
// reply are applied. The mileage reward uses it too.
void WeaponSpiritManager::applyUpgrade(const ServerReply& reply) {
  applySpirits(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
}

void WeaponSpiritManager::applyMileageReward(const ServerReply& reply) {
  // Moves on to the next reward, so that another request doesn't ask for the same one again.
  _mileageRewardIdx = reply["_mileage_reward"].toCount() + 1;
  applyUpgrade(reply);
}

void WeaponSpiritManager::applyContract(const ServerReply& reply) {
  _contractLevel = reply["_sprit_contract"].toCount();
  ItemsManager::getInstance()->applyReply(reply, true);
}

// Shared by the info and summon replies, so tickets and the count and time of the ad summons are
// always replaced together.
void WeaponSpiritManager::applySummonCounters(const ServerReply& reply) {
  _summonTickets = reply["_draw_ticket_1"].toCount();
  _summonTickets11 = reply["_draw_ticket_11"].toCount();
  _adSummons = reply["_spirit_draw_ads_count"].toCount();
  _nextAdSummon = reply["_spirit_draw_ads_cooltime"].toTime();
}
