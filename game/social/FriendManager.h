#pragma once

#include <algorithm>

#include "game/core/TovSingleton.h"

// The player's friends.
// TODO(social): the lists, points, lent pets and server requests.
class FriendManager : public TovSingleton<FriendManager> {
 public:
  int getFriendListAmount() const { return std::max(_amount, 0); }
  void setFriendListAmount(int amount) { _amount = amount; }
  // Percent by which the friends speed the hero up.
  float getFriendBonusSpeed() const { return std::min(getFriendListAmount() * 0.5f, 10.0f); }

 private:
  int _amount = 0;
};
