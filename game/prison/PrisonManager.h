#pragma once

#include <algorithm>

#include "game/core/TovSingleton.h"

// The prison, a dungeon that is played in runs of half a minute.
// TODO(prison): runs, keys, the jelly and the server requests.
class PrisonManager : public TovSingleton<PrisonManager> {
 public:
  // What a run costs, and the tickets that skip it.
  int getHeart() const { return _heart; }
  void setHeart(int count) { _heart = count; }
  int getTicketCount() const { return _ticket; }
  void setTicketCount(int count) { _ticket = count; }
  int getHeartMax() const { return 5; }
  // Whether the jelly has gathered all that it can hold.
  bool isJellyRewardMax() const { return false; }

  // Whether a run is being played.
  bool isDungeonPlay() const { return _playing; }
  void setDungeonPlay(bool playing) { _playing = playing; }

  // Runs that are still to begin by themselves.
  int getEnterAutoCount() const { return 0; }
  // Runs, as the server counts them.
  int getDungeonCount() const { return _count; }
  void setDungeonCount(int count) { _count = count; }
  // Kills, those of the current run included.
  int getDungeonKill() const { return _kill; }
  void setDungeonKill(int kill) { _kill = kill; }
  // Seconds of a run, and those that are left of the current one.
  double getDungeonTimeDefault() const { return 30; }
  double getDungeonTimeNow() const { return _timeNow; }
  void setDungeonTimeNow(double seconds) { _timeNow = std::clamp(seconds, 0.0, getDungeonTimeDefault()); }

 private:
  int _count = 0;
  int _kill = 0;
  double _timeNow = 0;
  int _heart = 0;
  int _ticket = 0;
  bool _playing = false;
};
