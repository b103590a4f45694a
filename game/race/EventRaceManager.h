#pragma once

#include <functional>
#include <vector>

#include "game/core/Json.h"
#include "game/core/TovDelegate.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/race/E_RACE_ADS.h"
#include "game/race/records/InfoEventRaceHorse.h"

class ServerReply;

// The horse race. The server deals six horses and keeps the bets; the game works the whole race out at its
// start, posts the order, and then plays it back. Its screens know each other only through the hubs here.
class EventRaceManager : public TovSingleton<EventRaceManager> {
 public:
  // The result is the server's, or 0 without one.
  using Done = std::function<void(bool succeeded, int result)>;
  using AdsDone = std::function<void(bool succeeded, int result, E_RACE_ADS type)>;

  bool init() override;
  void setLoadStat();
  // Null without such a row.
  InfoEventRaceStat* getInfoRaceStatByIdx(int idx) const;
  Vector<InfoEventRaceStat*> getListStatByTypeName(const std::string& typeName) const;

  // --- The season
  // What the calendar says besides its days: what the places pay, and how many lines the caster has.
  static Json getSettings();
  static bool isEventEndSeason();
  double getCoin() const { return _coin; }
  int getTicket() const { return _ticket; }

  // --- The race that is next, or runs
  // From the server's yes to the start until the result is closed.
  bool isGameRunning() const { return _isGameRunning; }
  // Whether a video has uncovered the hidden stats.
  bool isHiddenAds() const { return _isHiddenAds; }
  // By how much a video has multiplied what the winner pays.
  float getGameRewardMag() const { return _gameRewardMag; }
  bool isRewardRaised() const { return _gameRewardMag > 1; }
  // Each reply about bets brings new records, so screens keep a horse's number. Null when none fits.
  Vector<InfoEventRaceHorse*> getListHorse() const { return _horses; }
  InfoEventRaceHorse* getInfoHorse(int idx) const;
  InfoEventRaceHorse* getInfoHorseBySkinIdx(int skinIdx) const;
  InfoEventRaceHorse* getInfoHorseByCurrentRank(int rank) const;
  // The sum of all bets.
  double getInvestCount() const;
  // The one horse with the largest bet, which is nervous; 0 when there is no single one.
  int getPressureHorseIdx() const;
  // Different riders for the next race; fewer than six only when there are no more skins.
  static std::vector<int> getListRandomSkinIdx();

  // --- The simulation (EventRaceManagerSimulation.cpp)
  // Gives every horse its log and its final rank.
  void requestSimulatingRace();
  bool isSimulateAllComplete() const;
  // The running order, in the simulation and in the playback.
  void setCurrentSimulateRank();
  void setCurrentRank();

  // --- Requests (EventRaceManagerRequests.cpp)
  // After a season the reply may bring its reward, which is then shown.
  void requestInfo(Done done);
  void requestAds(AdsDone done, E_RACE_ADS type);
  void requestInvestment(Done done, int skinIdx, double count);
  // Simulates the race and posts its order; the server pays at once.
  void requestGameStart(Done done);

  // --- Hubs: subRaceStartEvent(listener(this, &Lane::onEventGameStart))
  template <class Screen, class... Arguments>
  static TovFunction<void(Arguments...)> listener(Screen* screen, void (Screen::*handler)(Arguments...)) {
    return {screen, whileAlive(screen, [=](Arguments... values) { (screen->*handler)(values...); })};
  }
  // Takes a screen out of all hubs; for its destructor.
  static void unSubAllEvents(const void* owner);
  // The server has agreed, and the countdown begins.
  void subRaceReadyEvent(TovFunction<void()> listener) { _raceReady += std::move(listener); }
  void invokeRaceReadyEvent() { _raceReady.invoke(); }
  // The countdown is over.
  void subRaceStartEvent(TovFunction<void()> listener) { _raceStart += std::move(listener); }
  void invokeRaceStartEvent() { _raceStart.invoke(); }
  // The result was closed.
  void subRaceGameOverEvent(TovFunction<void(bool)> listener) { _raceGameOver += std::move(listener); }
  void invokeRaceGameOverEvent(bool isBankrupt);
  // The player looks at that horse, or at none.
  static constexpr int noHorse = 0;
  void subStatusEvent(TovFunction<void(int)> listener) { _status += std::move(listener); }
  void invokeStatusEvent(int horse) { _status.invoke(horse); }
  // A bet on that horse has gone through.
  void subInvestmentEvent(TovFunction<void(int)> listener) { _investment += std::move(listener); }
  void invokeInvestmentEvent(int horse) { _investment.invoke(horse); }
  // The server has granted what a video was watched for.
  void subAdsEvent(TovFunction<void(E_RACE_ADS)> listener) { _ads += std::move(listener); }
  void invokeAdsEvent(E_RACE_ADS type) { _ads.invoke(type); }
  // A bet came after the season's end.
  void subEventOverEvent(TovFunction<void()> listener) { _eventOver += std::move(listener); }
  void invokeEventOverEvent() { _eventOver.invoke(); }

 private:
  void responseInfo(const ServerReply& reply);
  void responseAds(const ServerReply& reply, E_RACE_ADS type);
  void responseInvestment(const ServerReply& reply);
  void responseGameStart(const ServerReply& reply);
  void takeAds(const ServerReply& reply);
  void takeBets(const ServerReply& reply);

  bool _isGameRunning = false;
  bool _isHiddenAds = false;
  float _gameRewardMag = 0;
  double _coin = 0;
  int _ticket = 0;
  Vector<InfoEventRaceHorse*> _horses;
  Vector<InfoEventRaceStat*> _stats;
  TovDelegate<void()> _raceReady, _raceStart, _eventOver;
  TovDelegate<void(int)> _status, _investment;
  TovDelegate<void(E_RACE_ADS)> _ads;
  TovDelegate<void(bool)> _raceGameOver;
  StoredCallback<bool, int> _infoDone, _investmentDone, _gameStartDone;
  StoredCallback<bool, int, E_RACE_ADS> _adsDone;
};
