/*
 * Carries the manager's talk with the server. Each request method sends its data with a reply step
 * tied to the manager, and the matching response method stores what came before it tells anyone.
 * Information and results go out through the hubs, which may have several listeners; videos,
 * tickets and the jelly answer through a stored callback, which a later request of the same kind
 * replaces. requestResult settles the run's kills and keys on this side before it sends, so a
 * failed answer doesn't bring them back.
 */
#include <algorithm>

#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoQuest.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/PrisonRules.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr int noAnswer = -1;
// The server is told whether the player has these.
constexpr E_COSTUME_IDX reportedJewels[] = {10, 12, 15, 17};
constexpr int milestones[] = {50, 100, 250, 300, 600, 700, 1000, 1250, 1500, 1750, 2000, 2250};
// The special missions that ask for so many runs. The first is done as soon as a run starts, or by one that
// was skipped.
constexpr std::pair<int, int> missionsOfRuns[] = {{SpecialMissionManager::PRISON_ENTERED, 1},
                                                  {SpecialMissionManager::PRISON_3_RUNS, 3},
                                                  {SpecialMissionManager::PRISON_7_RUNS, 7},
                                                  {SpecialMissionManager::PRISON_10_RUNS, 10}};

// Counts a jewel only while it is equipped; owning it isn't enough, unlike in authorityCap.
bool hasJewel(E_COSTUME_IDX jewel) {
  return CostumeManager::getInstance()->isEquip(CostumeManager::JEWEL, jewel);
}

// Shared by requestInfo and requestInfoTime, so the server gets the same picture of the player
// from both. The floor, revivals and artifacts are those of the normal place, not of the prison.
TovHttpNew infoRequest(int type) {
  const UserInfo* user = UserInfo::getInstance();
  TovHttpNew request(HttpRequest::Type::POST, "/game/info");
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  request.setData("_prison_type", type);
  request.setData("_gem", UserInfoMoney::getInstance()->getGem());
  request.setData("_revival", user->getRevival(E_PLACE::NORMAL));
  request.setData("_floor", user->getFloor(E_PLACE::NORMAL));
  for (const E_ARTIFACT number : {1, 3, 4, 8, 9, 10, 11, 12})
    request.setData("_art" + std::to_string(number), user->getArtifactLevel(E_PLACE::NORMAL, number));
  request.setData("_art13", user->getArtifactLevel(E_PLACE::NORMAL, artifact::secondTotalDamage));
  // Numbers the fields from 1 in the order of reportedJewels, so moving an entry there would
  // report a jewel under another's name.
  int number = 0;
  for (const E_COSTUME_IDX jewel : reportedJewels)
    request.setData("_costume" + std::to_string(++number), hasJewel(jewel) ? 1 : 0);
  return request;
}

// Sends a request of the manager, under the spinner if `loading` says so.
template <class Step>
void send(TovHttpNew& request, PrisonManager* manager, bool loading, Step step) {
  // Both wrappers run the same step. The return matters, as without it the request would go out
  // twice.
  if (loading) return request.send(PopupLoading::whenAnswered(manager, step));
  request.send(whileAlive(manager, step));
}

std::string balanceOf(const Json& member) {
  return std::to_string(member.toInt64());
}

void showNewHearts() {
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

}  // namespace

// --- Information --------------------------------------------------------------------------------

void PrisonManager::requestInfo(int type, bool loading) {
  TovHttpNew request = infoRequest(type);
  // The type is captured with the step, so the reply is filed under the prison that was asked for
  // even if another has opened since. Any type other than FIRE is treated as DEFAULT.
  send(request, this, loading,
       [this, type](const ServerReply& reply) { responseInfo(reply, type == FIRE ? FIRE : DEFAULT); });
}

void PrisonManager::responseInfo(const ServerReply& reply, PrisonType type) {
  // Nothing is stored in this case, and the open prison stays open. Listeners can tell a closed
  // prison, which gives true and false, from a missing answer, which gives false twice.
  if (!reply["_available"].toBool()) return invokeEventInfo(static_cast<bool>(reply), false, type);
  // Must be set before the branch on isHell below, which picks the fields to read.
  _type = type;
  _timeNow = 0;
  readHearts(reply);
  _resetTime = reply["_reset_time"].toTime();
  // These end with the day, also while he stays in hell.
  _ticketRatio = reply["_event"].toDouble();
  _adsCount = reply["_ads_count"].toCount();
  DataManager::setHistoryData(E_HISTORY_DATA::START_DAY, reply["_startday"].toText());
  isHell() ? responseInfoFire(reply) : responseInfoDefault(reply);
  // Comes last, so that listeners find the hearts, kills and quests of the new prison already in
  // place.
  invokeEventInfo(true, true, type);
}

void PrisonManager::responseInfoDefault(const ServerReply& reply) {
  _ticket = reply["_ticket"].toCount();
  _bafometzCount = reply["_returnCount"].toCount();
  _kill = reply["_kill"].toCount();
  _count = reply["_count"].toCount();
  _hp = reply["_hp"].toText();

  for (const auto& [mission, runs] : missionsOfRuns) {
    // Clears every mission up to the count: 7 runs clear those for 1, 3 and 7.
    if (_count >= runs) SpecialMissionManager::getInstance()->clearSpecialMission(mission);
  }
  auto* packages = TimingPackageManager::getInstance();
  if (DataManager::raiseHistoryData(E_HISTORY_DATA::PRISON_KILL, _kill))
    packages->invokeEventTimingPackage({});
  DataManager::raiseHistoryData(E_HISTORY_DATA::PRISON_COUNT, _count);
  UserInfoMoney::getInstance()->setCostumeCoin(balanceOf(reply["_coin"]));
  UserInfoMoney::getInstance()->setMaterial(balanceOf(reply["_material"]));
  // Needs _kill and _count from above, as it copies them into the quests.
  readQuests(reply, _questsDefault, "_q");
  // Told once more in any case, now that the balances and the quests are up to date.
  packages->invokeEventTimingPackage({});
}

// Fills the same members as responseInfoDefault from hell's own fields, so they describe one
// prison at a time. The tickets and Baphomet's count keep what the last reply for the normal
// prison said.
void PrisonManager::responseInfoFire(const ServerReply& reply) {
  _kill = reply["_kill_h"].toCount();
  _count = reply["_count_h"].toCount();
  _hp = reply["_hp_h"].toText();
  DataManager::raiseHistoryData(E_HISTORY_DATA::PRISON_HELL_KILL, _kill);
  DataManager::raiseHistoryData(E_HISTORY_DATA::PRISON_COUNT, _count);
  UserInfoMoney::getInstance()->setHelltrium(balanceOf(reply["_helltrium"]));
  readQuests(reply, _questsHell, "_qh");
}

void PrisonManager::requestInfoTime(int type) {
  // The type goes to the server only; unlike requestInfo, this leaves the open prison as it is.
  infoRequest(type).send(whileAlive(this, [this](const ServerReply& reply) { responseInfoTime(reply); }));
}

void PrisonManager::responseInfoTime(const ServerReply& reply) {
  // Ends silently: the listeners of this hub hear of good answers alone.
  if (!reply["_available"].toBool()) return;
  readHearts(reply);
  // A day that has ended stays so until the new one's kills are here, or a run would go on from yesterday's.
  if (_resetTime == 0 || getResetTime() >= 1) _resetTime = reply["_reset_time"].toTime();
  showNewHearts();
  invokeEventInfoTime();
}

void PrisonManager::readHearts(const ServerReply& reply) {
  _heart = reply["_heart"].toCount();
  _heartMax = reply["_heart_max"].toCount();
  // The server sends the seconds that are left. Kept as a moment they stay right while time
  // passes: 90 seconds told at 1000 become 1090.
  _heartTime = UtilsDate::getTime() + reply["_heart_time"].toInt();
}

// Here the server counts the quests by their place in the list, from 1.
void PrisonManager::readQuests(const ServerReply& reply, const Quests& quests,
                               const std::string& prefix) const {
  int place = 0;
  for (ModelInfo::InfoQuest* quest : quests) {
    const Json state = reply[prefix + std::to_string(++place)];
    // A quest that the reply doesn't mention keeps its state. Its place has been counted all the
    // same, so those after it still find their own fields.
    if (!state) continue;
    quest->isRewarded = state.toInt() != 0;
    quest->count = quest->type == prisonRules::questOfRuns ? _count : _kill;
  }
}

// --- Results ------------------------------------------------------------------------------------

void PrisonManager::requestDefaultResult(bool loading) {
  // Must run before requestResult, which moves the new kills into _kill and so closes the span
  // that is tested here. With 80 kills reported and 40 new ones, the span is 80 to 120 and the
  // milestone 100 is logged.
  for (const int milestone : milestones) {
    if (_kill <= milestone && milestone <= getDungeonKill())
      TovAnalyticsManager::LogEvent(TovUtils::format("z_prison_%04d", milestone), false);
  }
  // The run that is being reported isn't in _count yet, hence the 1.
  requestResult(DEFAULT, loading, 0, _count + 1);
}

void PrisonManager::requestDefaultResultSkip(bool loading, int runs) {
  requestResult(DEFAULT, loading, runs, _count + runs);
}

void PrisonManager::requestFireResult(bool loading) {
  requestResult(FIRE, loading, 0, getDungeonKill() + 1);
}

void PrisonManager::requestResult(PrisonType type, bool loading, int skipped, int runs) {
  constexpr int open = 0, reached = 1, received = 2;
  // Moves the new kills over and empties their field in one step. The total stays the same, 80 +
  // 40 becoming 120 + 0, and a second report can't add them again.
  _kill += std::exchange(_killAdd, 0);
  // The server has no part in the keys, so they don't wait for its answer.
  if (const std::string keys = std::exchange(_earnKey, "0"); keys != "0")
    ItemsManager::getInstance()->setReward(E_ITEMS::KEY, 0, keys, true);

  TovHttpNew request(HttpRequest::Type::POST, "/v16/result");
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  request.setData("_useridx", AccountManager::getInstance()->getUserIdx());
  request.setData("_prison_type", static_cast<int>(type));
  request.setData("_kill", _kill);
  // Still the count before this run; only the progress of the quests below looks ahead.
  request.setData("_count", _count);
  request.setData("_hp", getDungeonHp());
  // The same jewels in the same order as in infoRequest, but here the first field has no number
  // and the values are text.
  const char* const jewelFields[] = {"_costume", "_costume2", "_costume3", "_costume4"};
  for (size_t i = 0; i < std::size(jewelFields); ++i)
    request.setData(jewelFields[i], hasJewel(reportedJewels[i]) ? "1" : "0");
  // Carries the number of runs settled without a fight, and 0 for one that was fought.
  request.setData("_heart", skipped);
  for (const ModelInfo::InfoQuest* quest : type == FIRE ? _questsHell : _questsDefault) {
    const int progress = quest->type == prisonRules::questOfRuns ? runs : _kill;
    const int state = progress >= quest->targetCount ? reached : open;
    // Named by the quest's idx, not by its place as in readQuests. With a target of 100, a
    // progress of 120 sends 1 and one of 99 sends 0, while a rewarded quest sends 2 whatever its
    // progress.
    request.setData("_q" + std::to_string(quest->idx), quest->isRewarded ? received : state);
  }
  send(request, this, loading, [this](const ServerReply& reply) { responseResult(reply); });
}

void PrisonManager::responseResult(const ServerReply& reply) {
  // The ordered runs aren't counted down here, so their number still includes the one that failed.
  if (!reply["_resultsuc"].toBool()) return invokeEventResult(false);
  ItemsManager* items = ItemsManager::getInstance();
  // Gives nothing to the player: it only passes the helltrium of this reward on to the daily
  // mission.
  for (const InfoItems* item : items->getConvertArray(reply["_reward"].toText())) {
    if (E_ITEMS(item->getIdx()) != E_ITEMS::HELLTRIUM) continue;
    ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::HELLTRIUM_GET,
                                                          TovUtils::toInt(item->getCount()));
  }
  items->applyReply(reply, true);
  showNewHearts();
  // Counted down before the hub is told, so listeners see the runs that remain: 3 become 2. The
  // setter stops at 0, which covers a result without ordered runs.
  setEnterAutoCount(_autoCount - 1);
  invokeEventResult(true);
  GameData::getInstance()->requestPushInfo("prison");
}

// --- Videos, tickets and the jelly --------------------------------------------------------------

void PrisonManager::requestAds(Done done) {
  // Stored before the request goes out, so the reply finds whom to tell.
  _adsDone = std::move(done);
  TovHttpNew::ofPlayer("/freeticket").send(whileAlive(this, [this](const ServerReply& reply) {
    responseAds(reply);
  }));
}

void PrisonManager::responseAds(const ServerReply& reply) {
  // A reply that lacks either member fails as a whole, and the hearts and the videos left stay as
  // they were.
  if (!reply["_heart"] || !reply["_ads_count"]) return _adsDone.callAndKeep(false);
  _heart = reply["_heart"].toCount();
  _adsCount = reply["_ads_count"].toCount();
  showNewHearts();
  // The toast shows the fixed gift of a video, while the balance above is the server's own number.
  InfoItems* hearts =
      ItemsManager::getInstance()->getItems(E_ITEMS::PRISON_HEART, prisonRules::heartsPerVideo);
  if (hearts) PopupToastItems::show({hearts});
  _adsDone.callAndKeep(true);
}

// The claim counts as lost until its answer is there, so that the lobby can send it again.
void PrisonManager::requestAdsInterstitial(Answered done) {
  _interstitialDone = std::move(done);
  AdsErrorManager::getInstance()->addAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE::PRISON_PLUS,
                                                              UtilsDate::getTime());
  TovHttpNew::aboutPlayer("/v1/user/advertisement/reward/%d/1")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseAdsInterstitial(reply); }));
}

void PrisonManager::responseAdsInterstitial(const ServerReply& reply) {
  // Leaves the claim noted as lost, which is what allows it to be sent again.
  if (!reply) return _interstitialDone.callAndKeep(false, noAnswer);
  // Any real answer settles the claim, a refusal included. The type comes from the reply, not from
  // the request.
  AdsErrorManager::getInstance()->removeAdsInterstitialErrorType(
      E_ADS_INTERSTITIAL_TYPE(reply["_ads_type"].toInt()));
  const bool isPaid = reply.result() == 1;
  if (isPaid) {
    ItemsManager::getInstance()->applyReply(reply, true);
    showNewHearts();
  }
  _interstitialDone.callAndKeep(isPaid, reply.result());
}

void PrisonManager::requestTicketUse(Answered done) {
  _ticketDone = std::move(done);
  TovHttpNew request(HttpRequest::Type::POST, "/v1/useticket");
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  request.setData("_useridx", AccountManager::getInstance()->getUserIdx());
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseTicketUse(reply); }));
}

void PrisonManager::responseTicketUse(const ServerReply& reply) {
  // A reply without the member reads as -1 and so fails like a missing answer.
  const int code = reply["_result"].toInt(noAnswer);
  if (code == 1) {
    _ticket = reply["_ticket"].toCount();
    _ticketRatio = reply["_event"].toDouble();
    ItemsManager::getInstance()->applyReply(reply, true);
  }
  // A code of 0 counts as success although the branch above has stored nothing for it.
  _ticketDone.callAndKeep(code == 1 || code == 0, code);
}

void PrisonManager::requestJellyInfo(Done done) {
  _jellyDone = std::move(done);
  TovHttpNew::aboutPlayer("/jelly/info/%d").send(whileAlive(this, [this](const ServerReply& reply) {
    responseJellyInfo(reply);
  }));
}

void PrisonManager::responseJellyInfo(const ServerReply& reply) {
  // The jelly as last known stays in place when no answer comes.
  if (!reply) return _jellyDone.callAndKeep(false);
  const auto levelOf = [&](E_JELLY skill, const char* member) {
    // Keeps a level within what the formulas know, as getJellyRewardMax and isJellyRewardMax look
    // up their effects by it.
    return std::clamp(reply[member].toInt(), 0, GameData::getInstance()->GetJellyMaxLevel(skill));
  };
  _gummy = reply["_gummie"].toCount();
  // Wiped first, so a reply without a jelly leaves none owned and no old levels or hearts behind.
  _jelly = {};
  if (reply["_jelly"].toInt() == 1) {
    // The time at work and the moment of the reply are set together, because isJellyRewardMax adds
    // what has passed since that moment to the time told.
    _jelly = {.isOwned = true,
              .levelTime = levelOf(0, "_lv_time"),
              .levelDouble = levelOf(1, "_lv_double"),
              .levelExpand = levelOf(2, "_lv_expand"),
              .reward = reply["_new"].toCount(),
              .rewardTime = reply["_time"].toTime(),
              .knownSince = UtilsDate::getTime()};
  }
  _jellyDone.callAndKeep(true);
}
