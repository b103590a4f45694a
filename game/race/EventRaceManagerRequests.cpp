/*
 * Sends the race's four requests and takes the replies into the manager. Each request stores the
 * caller's callback, and its response method first checks the result: a failure is passed on
 * before anything is taken over. On success the fields are set before the callback runs, so a
 * screen that redraws itself there reads the new state. Bets and granted videos each have one
 * reader, shared by the replies that carry them.
 */
#include <algorithm>

#include "game/core/calendar/EventManager.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/race/EventRaceManager.h"
#include "game/race/PopupEventRaceRankReward.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr int success = 1;

// The count may be written with a fraction.
int ticketsIn(const ServerReply& reply) {
  // Clamped before the cast, since a double outside the range of int has no defined result there.
  // So 2.7 gives 2 tickets and -1 gives none.
  constexpr double most = 1e9;
  return static_cast<int>(std::clamp(reply["_event_ticket"].toDouble(), 0.0, most));
}

TovHttpModelNew placingOf(const InfoEventRaceHorse& horse) {
  std::vector<TovHttpModelNew> members(2);
  members[0].setData("rank", horse.getFinalRank());
  // The horse is named to the server by its skin, as it is for a bet. Its lane number is given out
  // by the game in takeBets.
  members[1].setDataDouble("idx", horse.getSkinIdx());
  TovHttpModelNew placing;
  placing.setData("", members, true);
  return placing;
}

}  // namespace

void EventRaceManager::takeAds(const ServerReply& reply) {
  _isHiddenAds = reply["_is_ads"].toBool();
  _gameRewardMag = static_cast<float>(reply["_scale"].toDouble());
}

void EventRaceManager::takeBets(const ServerReply& reply) {
  _coin = reply["_event_coin"].toDouble();
  _horses.clear();
  for (const Json entry : reply["_player_list"]) {
    // Lanes follow the order of the server's list and start at 1, which leaves 0 free for noHorse.
    const int lane = static_cast<int>(_horses.size()) + 1;
    auto* horse = InfoEventRaceHorse::create(lane, entry["idx"].toInt(), entry["investment"].toDouble());
    for (const Json row : entry["state"]) {
      // A number that isn't in the stat table is left out, and the horse runs without that stat.
      // The table must therefore be loaded before the first reply.
      if (InfoEventRaceStat* stat = getInfoRaceStatByIdx(row.toInt())) horse->addInfoStat(stat);
    }
    _horses.push(horse);
  }
}

void EventRaceManager::requestInfo(Done done) {
  _infoDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/race/info");
  request.setData("_costume_list", getListRandomSkinIdx());
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void EventRaceManager::responseInfo(const ServerReply& reply) {
  if (reply.result() != success) return _infoDone.call(false, reply.result());
  // A race whose screen went with its scene was never closed, and would lock the next screen.
  _isGameRunning = false;
  _ticket = ticketsIn(reply);
  takeAds(reply);
  takeBets(reply);
  auto* items = ItemsManager::getInstance();
  items->applyReply(reply, false);

  const Vector<InfoItems*> seasonReward = items->getConvertArray(reply["_reward"].toText());
  if (!seasonReward.empty()) showPopup<PopupEventRaceRankReward>(seasonReward);
  // Without a reward, or with a season that is over by the calendar too, the screen can be told at
  // once. Otherwise the callback waits for the calendar, because the screen's buttons depend on
  // isEventEndSeason; it then runs even if the calendar's request failed.
  if (seasonReward.empty() || isEventEndSeason()) return _infoDone.call(true, success);
  // The server has ended a season that still runs by the game's calendar.
  EventManager::getInstance()->requestInfo(whileAlive(this, [this](bool) { _infoDone.call(true, success); }));
}

void EventRaceManager::requestAds(AdsDone done, E_RACE_ADS type) {
  _adsDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/race/update/ads");
  request.setData("_type", static_cast<int>(type));
  request.send(whileAlive(this, [this, type](const ServerReply& reply) { responseAds(reply, type); }));
}

void EventRaceManager::responseAds(const ServerReply& reply, E_RACE_ADS type) {
  if (reply.result() != success) return _adsDone.call(false, reply.result(), type);
  takeAds(reply);
  _adsDone.call(true, success, type);
}

void EventRaceManager::requestInvestment(Done done, int skinIdx, double count) {
  _investmentDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/race/update/investment");
  request.setData("_idx", skinIdx);
  request.setDataDouble("_count", count);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseInvestment(reply); }));
}

void EventRaceManager::responseInvestment(const ServerReply& reply) {
  if (reply.result() != success) return _investmentDone.call(false, reply.result());
  takeBets(reply);
  _investmentDone.call(true, success);
}

void EventRaceManager::requestGameStart(Done done) {
  _gameStartDone = std::move(done);
  // Has to come before the placings are built, since it gives the final ranks they contain.
  requestSimulatingRace();
  std::vector<TovHttpModelNew> placings;
  for (const InfoEventRaceHorse* horse : _horses) placings.push_back(placingOf(*horse));
  TovHttpNew request = TovHttpNew::ofPlayer("/event/race/reward");
  // These riders are for the race after this one.
  request.setData("_costume_list", getListRandomSkinIdx());
  request.setDataObjecArray("_rank_list", placings);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseGameStart(reply); }));
}

// The coins stay as they were after the bets, so that nothing gives the result away.
void EventRaceManager::responseGameStart(const ServerReply& reply) {
  if (reply.result() != success) return _gameStartDone.call(false, reply.result());
  // Set only after the server's yes and before the callback, which draws the buttons by this flag.
  _isGameRunning = true;
  _ticket = ticketsIn(reply);
  ItemsManager::getInstance()->applyReply(reply, false);
  _gameStartDone.call(true, success);
}
