/*
 * Holds the player's expedition missions as the server last told them and sends the requests that
 * change them. Each request keeps its callback in a member of its own, and the reply's handler
 * takes over the new state before it calls that back, so a successful caller can read the getters
 * at once. A failed reply reports its code and leaves the missions as they were. The table's
 * mission kinds must be loaded before the first reply, since the player's missions are made from
 * them.
 */
#include "game/expedition/ExpeditionManager.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/UtilsRect.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/Records.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/cat/InfoExpedCatSkill.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

using expedition::code::noAnswer;
using expedition::code::success;

// Defined here and not in the header, which only declares the record types that its containers
// hold.
ExpeditionManager::ExpeditionManager() = default;
ExpeditionManager::~ExpeditionManager() = default;

bool ExpeditionManager::init() {
  _cat = InfoExpedCat::create();
  setLoadMission();
  setLoadCatSkill();
  return true;
}

void ExpeditionManager::setLoadMission() {
  records::load(_kinds, E_TABLE::EXPEDITION, InfoExpeditionMission::create, records::ofAllVersions);
}

// --- The player's missions ----------------------------------------------------------------------

InfoExpeditionMission* ExpeditionManager::getMission(int idx) const {
  return records::find(_kinds, &InfoExpeditionMission::getIdx, idx);
}

InfoExpeditionMission* ExpeditionManager::getMissionMy() const {
  // With the first mission collected and the second not, this gives the second; when all are
  // collected, or none has been dealt, it gives null.
  return records::find(_missions, &InfoExpeditionMission::isRewardFinsih, false);
}

bool ExpeditionManager::isMissionPetUse(E_PET pet) const {
  return std::ranges::count(_missions, pet, &InfoExpeditionMission::getPet) > 0;
}

bool ExpeditionManager::isMissionFriendUse(int friendIdx) const {
  return std::ranges::count(_missions, friendIdx, &InfoExpeditionMission::getFriendIdx) > 0;
}

bool ExpeditionManager::isMissionFinish() const {
  const InfoExpeditionMission* mission = getMissionMy();
  // The flag answers until a mission list has been loaded. setLoadMissionMy clears it, and from
  // then on the current mission's own end decides.
  return _isMissionFinish || (mission && mission->hasEnded());
}

void ExpeditionManager::setLoadMissionMy(const Json& list) {
  _isMissionFinish = false;
  // The whole list is replaced, so a mission got from getMissionMy before a reply is no longer the
  // current record after it. Fetch it again.
  _missions.clear();
  for (const Json entry : list) {
    // The table's kind serves as the pattern and stays unchanged; what dealt makes from it and the
    // entry is the player's mission. An entry whose number the table lacks is dropped.
    if (const InfoExpeditionMission* kind = getMission(entry["_idx"].toInt()))
      _missions.push(kind->dealt(entry));
  }
}

// --- What all requests share --------------------------------------------------------------------

bool ExpeditionManager::isInformation(const ServerReply& reply) {
  return reply && (!reply["_result"] || reply.isSuccess());
}

void ExpeditionManager::send(TovHttpNew request, Response response) {
  // The response uses this manager, so it is tied to the manager's life.
  request.send(whileAlive(this, std::move(response)));
}

void ExpeditionManager::applyItems(const ServerReply& reply) {
  ItemsManager::getInstance()->setItemsCurrency(reply["_items"].toText());
}

void ExpeditionManager::applyLives(const ServerReply& reply) {
  _lifeMax = reply["_max_mission_count"].toCount();
  _lifeNow = reply["_mission_count"].toCount();
}

void ExpeditionManager::applyMissionState(const ServerReply& reply) {
  applyLives(reply);
  // The day's allowance and how much of it is used. The tickets in hand are another number, set
  // through setKrakenTicketCount.
  _ticketsADay = reply["_max_e_ticket_count"].toCount();
  _ticketsUsed = reply["_e_ticket_count"].toCount();
  // A reply without an end time keeps the reset time known so far.
  if (reply["_end_time"]) _resetTime = reply["_end_time"].toTime();
  applyItems(reply);
  setLoadMissionMy(reply["_mission_list"]);
}

// --- Mission requests ---------------------------------------------------------------------------

void ExpeditionManager::requestExpeditionInfo(const Done& done) {
  _infoDone = done;
  send(TovHttpNew::aboutPlayer("/v1/expedition/info/%d"), [this](const ServerReply& reply) {
    if (isInformation(reply)) applyMissionState(reply);
    // Called on failure too, with false, so that a waiting screen gets its answer.
    _infoDone.call(isInformation(reply));
  });
}

void ExpeditionManager::requestExpeditionSearch(const Answered& answered) {
  _searchDone = answered;
  send(TovHttpNew::aboutPlayer("/v1/expedition/mission/read/%d"), [this](const ServerReply& reply) {
    // The caller gets the server's own number, or noAnswer when the reply holds none.
    if (!reply.isSuccess()) return _searchDone.call(false, reply["_result"].toInt(noAnswer));
    applyMissionState(reply);
    _searchDone.call(true, success);
  });
}

void ExpeditionManager::requestExpeditionStart(const Answered& answered) {
  const InfoExpeditionMission* mission = getMissionMy();
  // Without an uncollected mission nothing is sent, and the caller hears noAnswer before this
  // method returns. The check matters because calling an empty std::function throws.
  if (!mission) return answered ? answered(false, noAnswer) : void();
  _startDone = answered;
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/expedition/mission/update");
  request.setData("_idx", mission->getIdx());
  // The pet and the friend are read from the current mission, so they must be set on it before the
  // start is requested.
  request.setData("_pet", mission->getPet());
  request.setData("_friend", mission->getFriendIdx());
  request.setData("_friend_pet", mission->getFriendPet());
  request.setData("_friend_platform", mission->getFriendPlatform());
  request.setData("_friend_is_awakening", mission->getFriendPetEvolution());
  send(request, [this](const ServerReply& reply) { responseExpeditionStart(reply); });
}

void ExpeditionManager::responseExpeditionStart(const ServerReply& reply) {
  if (!reply.isSuccess()) return _startDone.call(false, reply["_result"].toInt(noAnswer));
  applyMissionState(reply);
  _startDone.call(true, success);
  // A refused start has returned above, so the push info is requested only once an expedition is
  // under way.
  GameData::getInstance()->requestPushInfo("expedition");
}

void ExpeditionManager::requestExpeditionReward(const Answered& answered) {
  const InfoExpeditionMission* mission = getMissionMy();
  if (!mission) return answered ? answered(false, noAnswer) : void();
  _rewardDone = answered;
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/expedition/mission/finish");
  request.setData("_idx", mission->getIdx());
  send(request, [this](const ServerReply& reply) { responseExpeditionReward(reply); });
}

void ExpeditionManager::responseExpeditionReward(const ServerReply& reply) {
  if (!reply.isSuccess()) return _rewardDone.call(false, reply["_result"].toInt(noAnswer));
  // The prize goes in before the state, so the currencies in the reply's "_items" are applied
  // last.
  ItemsManager::getInstance()->setReward(reply["_reward"].toText(), true);
  applyMissionState(reply);
  _rewardDone.call(true, success);
}

void ExpeditionManager::requestExpeditionKrakenTicket(const Answered& answered) {
  _ticketDone = answered;
  send(TovHttpNew::aboutPlayer("/expedition/mission/ticket/%d"),
       [this](const ServerReply& reply) { responseExpeditionKrakenTicket(reply); });
}

void ExpeditionManager::responseExpeditionKrakenTicket(const ServerReply& reply) {
  if (!reply.isSuccess()) return _ticketDone.call(false, reply.resultOr(noAnswer));
  // Converted once, because the list is granted and also tells whether the ticket brought
  // anything. When it is empty, the toast and the push request are skipped, but the state is still
  // applied and the call counts as a success.
  const Vector<InfoItems*> rewards = ItemsManager::getInstance()->getConvertArray(reply["_reward"].toText());
  ItemsManager::getInstance()->setReward(rewards, true);
  if (!rewards.empty()) {
    const Size screen = UtilsRect::getVisibleSize();
    // It stands above the heading of the reward's own toast.
    PopupToast::show(ui::text("t_ui_expedition_skip_1"), screen.width / 2, screen.height - 160);
  }
  applyMissionState(reply);
  _ticketDone.call(true, success);
  // Pets that are home already need no notification.
  if (!rewards.empty()) GameData::getInstance()->requestPushInfo("expedition");
}

// The claim counts as lost until its answer is there, so that the screen can send it again.
void ExpeditionManager::requestAdsInterstitial(E_ADS_INTERSTITIAL_TYPE type, const Answered& answered) {
  _videoDone = answered;
  // Noted before sending. The entry is removed by an answer, even a refusal, and stays if none
  // comes.
  AdsErrorManager::getInstance()->addAdsInterstitialErrorType(type, UtilsDate::getTime());
  const std::string path =
      TovUtils::format("/v1/user/advertisement/reward/%d/%d", AccountManager::getInstance()->getUserIdx(),
                       static_cast<int>(type));
  send({HttpRequest::Type::GET, path}, [this](const ServerReply& reply) { responseAdsInterstitial(reply); });
}

void ExpeditionManager::responseAdsInterstitial(const ServerReply& reply) {
  if (!reply) return _videoDone.call(false, noAnswer);
  // The type is taken from the reply, so the entry removed is that of the claim which the server
  // has answered.
  AdsErrorManager::getInstance()->removeAdsInterstitialErrorType(
      E_ADS_INTERSTITIAL_TYPE(reply["_ads_type"].toInt()));
  if (!reply.isSuccess()) return _videoDone.call(false, reply.result());
  // Takes over the lives, items and missions one by one instead of through applyMissionState, so
  // the ticket counts and the reset time stay as they are.
  applyLives(reply);
  ItemsManager::getInstance()->setItemsCurrency(reply["_items"].toText());
  setLoadMissionMy(reply["_mission_list"]);
  _videoDone.call(true, success);
  // The pets come home sooner than the notification was set for.
  if (reply["_ads_type"].toInt() == static_cast<int>(E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP))
    GameData::getInstance()->requestPushInfo("expedition");
}
