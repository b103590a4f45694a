#pragma once

#include "game/core/TovSingleton.h"
#include "game/player/Slots.h"
#include "game/stage/idle/IdleRewards.h"

// A place of the mine: 1 to 6 dig the minerals of these numbers, 7 the special one that the player chose.
using E_MINE = int;

// Rewards the time that the player was away. That time stays owed until `reward` pays it, so a game that ends
// before loses nothing.
//
//   offline->setCallbackCalculation(whileAlive(this, [this] { callbackOffline(); }));
//   offline->rewardCalculation();
class OfflineRewardManager : public TovSingleton<OfflineRewardManager>, public IdleRewards {
 public:
  static constexpr E_MINE specialMine = 7;
  static E_MINERAL mineralOf(E_MINE slot);
  // Whether the player has reached the weapon that opens the mine.
  static bool isMineOpen();
  // How much faster the hero walks while the player is away, in percent.
  static double haste();

  // --- The time away, in seconds
  // The player is here now; the time away counts from the last call.
  void setOfflineLastTime();
  // The seconds away: 0 below ten minutes, and a day at most.
  int getOfflineLastTimeDiff() const;
  // The player is back in a game that has kept running. An absence that is long enough stays owed, although
  // setOfflineLastTime goes on being called.
  void addAbsence(long long seconds);
  bool isAbsenceOwed() const { return _owed > 0; }
  // A guest leaves the time away for a later start, usually at home. What he plays in between doesn't count.
  void keepForHome();

  // --- The reward
  // Starts the job itself: call it on the engine thread. The floor must stay as it is until `reward`.
  void rewardCalculation();
  // What the last calculation has counted: the time away, and the half of it in which the hero fought.
  bool isOfflineTime() const { return getOfflineTime() > 0; }
  int getOfflineTime() const { return _offlineSeconds; }
  int getRewardTime() const { return _offlineSeconds / 2; }
  int getRewardMine(E_MINE slot) const { return _minerals.get(slot); }
  // Whether the climb evolves the pet, and whether it passes the floor of a story that is not open yet.
  bool isRewardPetEvolution(E_PET pet) const;
  bool isRewardStory() const;
  // Grants and saves what was calculated.
  void reward(bool doubled);

 private:
  // The seconds away, and those that a guest has left; a day at most.
  int timeToPay() const;
  void digMinerals();

  int _offlineSeconds = 0;
  Slots<int, 1, specialMine> _minerals;
  // Seconds of addAbsence that are not paid yet, and those of them that the last calculation has counted.
  long long _owed = 0;
  long long _owedInReward = 0;
};
