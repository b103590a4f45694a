#pragma once

#include <algorithm>
#include <string>

#include "game/core/TovSingleton.h"

// The player's friends.
// TODO(social): the lists, points, lent pets and server requests, also to befriend who invited the player.
class FriendManager : public TovSingleton<FriendManager> {
 public:
  int getFriendListAmount() const { return std::max(_amount, 0); }
  void setFriendListAmount(int amount) { _amount = amount; }
  // Percent by which the friends speed the hero up.
  float getFriendBonusSpeed() const { return std::min(getFriendListAmount() * 0.5f, 10.0f); }

  // Who invited the player with a link.
  void setInviteFriendId(const std::string& id, const std::string& platform) {
    _inviteId = id;
    _invitePlatform = platform == "android" ? "aos" : platform;
  }
  const std::string& getInviteFriendId() const { return _inviteId; }
  const std::string& getInvitePlatform() const { return _invitePlatform; }
  // An invitation that came before a stage ran waits for one, which then asks for the inviter.
  bool isInvitePending() const { return false; }
  void requestFriendIdx() {}

 private:
  int _amount = 0;
  std::string _inviteId;
  std::string _invitePlatform;
};
