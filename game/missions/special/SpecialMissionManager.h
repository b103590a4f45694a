#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/player/E_PLACE.h"

class InfoSpecialMission;
class ServerReply;

// The chain of missions that leads a player through the game. One step is open at a time: it is done when
// its goal is met, and the next one opens when its reward is taken.
class SpecialMissionManager : public TovSingleton<SpecialMissionManager> {
 public:
  // The steps whose goal the player's state doesn't show; their features report them to clearSpecialMission.
  enum EventStep : int {
    PRISON_ENTERED = 38,
    PRISON_3_RUNS = 50,
    PRISON_7_RUNS = 80,
    MAILBOX_OPENED = 84,
    ATTENDED = 85,
    RAID_ATTACKED = 91,
    BUFF_BOUGHT = 93,
    PRISON_10_RUNS = 96,
    VIP_REACHED = 165,
  };

  SpecialMissionManager();
  ~SpecialMissionManager() override;
  bool init() override;

  // Reads back how far the player is.
  void loadData();
  // Reads the steps anew, after a change of the tables.
  void setLoadMission();
  Vector<InfoSpecialMission*> getListSpecialMission() const;
  // Null for a number that the chain lacks.
  InfoSpecialMission* getInfoSpecialMission(int idx) const;
  // Null when the chain is finished.
  InfoSpecialMission* getOpenStep() const { return getInfoSpecialMission(_clear + 1); }

  // The last step that was rewarded; 0 before the first.
  int getSpecialMissionClear() const { return _clear; }
  void setSpecialMissionClear(int idx, bool save = false);
  // The steps up to that one whose reward comes from the server, each followed by a comma.
  std::string getStepsPaidByServer() const;
  // 1 while the open step is done and waits for its reward.
  int getSpecialMissionComplete() const { return _complete; }
  void setSpecialMissionComplete(int complete, bool save);

  // Whether the goal of the open step is met now (SpecialMissionGoals.cpp).
  bool isCompleteSpeicalMission(E_PLACE place) const;
  // Whether the open step's reward waits, also before the step is marked as done.
  bool isReward(E_PLACE place) const { return _complete != 0 || isCompleteSpeicalMission(place); }
  // Marks the open step as done when its goal is met; the main stage asks every two seconds.
  void checkSpeicalMission(E_PLACE place);
  // Marks the step as done, if it is the open one.
  void clearSpecialMission(int idx);

  // What the open step asks of the player now: its goal, or what has to be there before that can be worked
  // on. Empty when the chain is finished.
  std::string getOpenGoal() const;

  // Takes the player to where the step's goal is worked on, or tells him why that is still closed.
  void onShortCut(int idx);

  // Pays the step's reward and opens the next step. The callback may run before this returns.
  void requestMissionReward(std::function<void(bool succeeded, int result)> done, int idx);

 private:
  void responseMissionReward(const ServerReply& reply, int idx);
  void missionRewardAfter(int idx);

  Vector<InfoSpecialMission*> _steps;
  int _clear = 0;
  int _complete = 0;
  StoredCallback<bool, int> _rewardDone;
};
