#pragma once

#include <string>

#include "game/core/TovSingleton.h"

// Who the player is on the game server.
// TODO(shell): the login, the nickname, bans and reports.
class AccountManager : public TovSingleton<AccountManager> {
 public:
  // 0 before the login.
  int getUserIdx() const { return _userIdx; }
  // The player's id at the games service; "" before the first sign-in.
  const std::string& getUserID() const { return _userId; }

  // The games service's answer to a sign-in; an id that is known already stays.
  void loginResult(bool signedIn, const std::string& playerId) {
    if (signedIn && _userId.empty()) _userId = playerId;
  }

 private:
  int _userIdx = 0;
  std::string _userId;
};
