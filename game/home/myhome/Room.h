#pragma once

#include <string>

#include "game/player/Kinds.h"
#include "game/shell/ads/E_ADS_WATCH.h"

// One of the five rooms of the player's home. It pays for a few videos a level, and once those are watched it
// can be raised; at the highest level it takes them anew each day. Its state stands in UserInfo.
class Room {
 public:
  static constexpr int count = 5;
  // What every level but the first costs.
  static constexpr int levelGems = 50;

  // What a room offers, and who lives in it.
  struct Kind {
    E_ADS_WATCH offer{};
    int amount = 0;
    const char* icon = "";
    const char* rewardKey = "";
    // 0 in the hero's own room.
    E_PET pet = 0;
  };

  // The number is its floor, from 1.
  explicit Room(int number) : _number(number) {}

  int number() const { return _number; }
  const Kind& kind() const;
  // Its name in the analytics.
  std::string adSlot() const { return "home_" + std::to_string(_number); }

  int level() const;
  bool isBuilt() const { return level() > 0; }
  bool isAtTop() const;
  // Until the room below is built.
  bool isLocked() const;

  // The videos of this level: those that were watched, and how many it takes.
  int watches() const;
  int getAdsWatchMax() const;
  bool isFull() const { return watches() >= getAdsWatchMax(); }
  // Until it takes the next video.
  int restSeconds() const;

  // Pays for a video, and counts it; a room that isn't built pays nothing.
  void reward() const;
  // Raises it by a level. The caller takes the gems.
  void upgrade() const;

  // Every fifth video in any room brings a boost. This is how many of them the player has, 0 to 4.
  static constexpr int videosPerBoost = 5;
  static int boostSteps();

 private:
  int _number = 0;
};
