#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovDelegate.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/prison/JellyRules.h"

class ServerReply;
namespace ModelInfo {
class InfoQuest;
}

// The prison, a dungeon that is played in runs of half a minute. Each run goes on where the last one ended,
// until the day turns. The server keeps all of it; this is what it has last said, and the run in progress.
class PrisonManager : public TovSingleton<PrisonManager> {
 public:
  enum PrisonType : int { DEFAULT = 1, FIRE = 2 };
  using Quests = Vector<ModelInfo::InfoQuest*>;

  PrisonManager();
  ~PrisonManager() override;
  bool init() override;

  // --- The prison that is open (PrisonManager.cpp) ------------------------------------------------------
  PrisonType getPrisonType() const { return _type; }
  void setPrisonType(PrisonType type) { _type = type; }
  bool isHell() const { return _type == FIRE; }
  // Seconds until its day ends: below 0 once it has, and 0 before the server has told.
  int getResetTime() const;
  // Today's runs, as the server counts them.
  int getDungeonCount() const { return _count; }
  void setDungeonCount(int count) { _count = count; }
  // Today's kills, those of the current run included.
  int getDungeonKill() const { return _kill + _killAdd; }
  void setDungeonKill(int kill) { _kill = kill; }
  // The number by which the formulas know the monster that is next; hell goes on far below the prison.
  int getMonsterIndex() const;
  // How many monsters the keeper clears before the day's first run: those that one hit would kill.
  int getAuthorityCount() const;

  // Read the quests anew, without their progress.
  void setLoadQuestDefault();
  void setLoadQuestHell();
  Quests getListQuestDefault() const;
  Quests getListQuestHell() const;

  // --- Hearts, which pay for runs; gifts may bring them above the most that grow back --------------------
  int getHeart() const { return _heart; }
  void setHeart(int count);
  int getHeartMax() const { return _heartMax; }
  // The moment at which the next one comes.
  int64_t getHeartTime() const { return _heartTime; }
  // Also once they have grown back since the server last told of them.
  bool areHeartsFull() const;
  // Whether a video still pays hearts today.
  bool isAds() const { return _adsCount > 0; }

  // --- The run ------------------------------------------------------------------------------------------
  bool isDungeonPlay() const { return _playing; }
  void setDungeonPlay(bool playing) { _playing = playing; }
  // Kills and keys that the server hasn't been told of yet.
  int getDungeonKillAdd() const { return _killAdd; }
  void setDungeonKillAdd(int kills) { _killAdd = kills; }
  std::string getDungeonEarnKey() const { return _earnKey; }
  void setDungeonEarnKey(std::string keys) { _earnKey = std::move(keys); }
  // What is left of the monster that is being fought; "0" when there is none.
  std::string getDungeonHp() const { return _hp.empty() ? "0" : _hp; }
  void setDungeonHp(std::string hp) { _hp = std::move(hp); }
  // Seconds of a run, and those that are left of the current one.
  double getDungeonTimeDefault() const { return 30; }
  double getDungeonTimeNow() const { return _timeNow; }
  void setDungeonTimeNow(double seconds);

  // Runs that are left of those that the player has ordered, the current one included.
  int getEnterAutoCount() const { return _autoCount; }
  void setEnterAutoCount(int count) { _autoCount = count < 0 ? 0 : count; }
  int getEnterAutoCountMax() const { return _autoCountMax; }
  void setEnterAutoCountMax(int count) { _autoCountMax = count; }
  // Off when he wants no more of them.
  bool isEnterAuto() const { return _isAuto; }
  void setEnterAuto(bool isOn) { _isAuto = isOn; }

  // --- Tickets, which multiply today's quest rewards, and Baphomet's gift of them ------------------------
  int getTicketCount() const { return _ticket; }
  void setTicketCount(int count) { _ticket = count; }
  // The multiplier in force; above 1 once a ticket was used.
  double getTicketUseRatio() const { return _ticketRatio; }
  // The multipliers for one ticket, for two and so on; the highest that counts; and the place of the one in
  // force, or -1.
  std::vector<double> getTicketRatios() const;
  double getTicketUseMax() const;
  int getTicketUseIdx() const;
  int getBafometzCount() const { return _bafometzCount; }

  // --- The jelly, which makes hearts --------------------------------------------------------------------
  bool isJelly() const { return _jelly.isOwned; }
  bool isGummy() const { return _gummy == 1; }
  void setGummy(int gummy) { _gummy = gummy; }
  int getJellyPrice() const { return jellyRules::price; }
  int getJellyLvTime() const { return _jelly.levelTime; }
  int getJellyLvDouble() const { return _jelly.levelDouble; }
  int getJellyLvExpand() const { return _jelly.levelExpand; }
  // The hearts that it holds, and the most that it can.
  int getJellyReward() const { return _jelly.reward; }
  int getJellyRewardMax() const;
  // Counts what it must have made since the server last told. Twins can fill it sooner.
  bool isJellyRewardMax() const;
  // The seconds for which it has been at work.
  int64_t getJellyRewardTime() const { return _jelly.rewardTime; }

  // --- The server (PrisonManagerRequests.cpp) -----------------------------------------------------------
  // With `loading` a request shows the spinner until its own reply is there. These answer through the hubs.
  // Fetches all about a prison, which is the open one from then on.
  void requestInfo(int type, bool loading = false);
  // Fetches the hearts and the times alone.
  void requestInfoTime(int type);
  // Report a run, or runs that Baphomet settles without a fight.
  void requestDefaultResult(bool loading);
  void requestDefaultResultSkip(bool loading, int runs);
  void requestFireResult(bool loading);

  using Done = std::function<void(bool succeeded)>;
  // The code is the server's, or -1 without an answer.
  using Answered = std::function<void(bool succeeded, int code)>;
  // Claim the hearts for a video, and the extra after the day's first run.
  void requestAds(Done done);
  void requestAdsInterstitial(Answered done);
  // Succeeds with the code 1, or with 0 when the server has only named the multiplier in force.
  void requestTicketUse(Answered done);
  void requestJellyInfo(Done done);

  // --- The hubs. Who subscribes unsubscribes before he goes ---------------------------------------------
  using InfoListener = TovFunction<void(bool succeeded, bool isAvailable, int type)>;
  void subEventInfo(InfoListener listener) { _infoHub += std::move(listener); }
  void subEventInfoTime(TovFunction<void()> listener) { _infoTimeHub += std::move(listener); }
  void subEventResult(TovFunction<void(bool succeeded)> listener) { _resultHub += std::move(listener); }
  void unSubEventInfo(const void* owner) { _infoHub.remove(owner); }
  void unSubEventInfoTime(const void* owner) { _infoTimeHub.remove(owner); }
  void unSubEventResult(const void* owner) { _resultHub.remove(owner); }
  void invokeEventInfo(bool succeeded, bool isAvailable, int type) {
    _infoHub.invoke(succeeded, isAvailable, type);
  }
  void invokeEventInfoTime() { _infoTimeHub.invoke(); }
  void invokeEventResult(bool succeeded) { _resultHub.invoke(succeeded); }

 private:
  struct Jelly {
    bool isOwned = false;
    int levelTime = 0;
    int levelDouble = 0;
    int levelExpand = 0;
    int reward = 0;
    int64_t rewardTime = 0;
    // When the server has told all this.
    int64_t knownSince = 0;
  };

  void responseInfo(const ServerReply& reply, PrisonType type);
  void responseInfoDefault(const ServerReply& reply);
  void responseInfoFire(const ServerReply& reply);
  void responseInfoTime(const ServerReply& reply);
  void readHearts(const ServerReply& reply);
  void readQuests(const ServerReply& reply, const Quests& quests, const std::string& prefix) const;
  // `runs` is how far the quests that count runs have come with this result.
  void requestResult(PrisonType type, bool loading, int skipped, int runs);
  void responseResult(const ServerReply& reply);
  void responseAds(const ServerReply& reply);
  void responseAdsInterstitial(const ServerReply& reply);
  void responseTicketUse(const ServerReply& reply);
  void responseJellyInfo(const ServerReply& reply);

  PrisonType _type = DEFAULT;
  int64_t _resetTime = 0;
  int _count = 0;
  int _kill = 0;
  Quests _questsDefault;
  Quests _questsHell;

  int _heart = 0;
  int _heartMax = 0;
  int64_t _heartTime = 0;
  int _adsCount = 0;

  bool _playing = false;
  int _killAdd = 0;
  std::string _earnKey = "0";
  std::string _hp = "0";
  double _timeNow = 0;
  int _autoCount = 0;
  int _autoCountMax = 0;
  bool _isAuto = false;

  int _ticket = 0;
  double _ticketRatio = 0;
  int _bafometzCount = 0;
  Jelly _jelly;
  int _gummy = 0;

  TovDelegate<void(bool, bool, int)> _infoHub;
  TovDelegate<void()> _infoTimeHub;
  TovDelegate<void(bool)> _resultHub;
  StoredCallback<bool> _adsDone, _jellyDone;
  StoredCallback<bool, int> _interstitialDone, _ticketDone;
};
