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

 private:
  int _userIdx = 0;
  std::string _userId;
};
