#pragma once

#include <functional>
#include <string>

#include "game/core/TovSingleton.h"
#include "game/shell/account/E_BAN_TYPE.h"

class ServerReply;

// Who the player is on the game server.
// TODO(shell): the login at the start, reports and the change of the nickname.
class AccountManager : public TovSingleton<AccountManager> {
 public:
  using LoginDone = std::function<void(bool succeeded)>;
  // The end of the ban is as the server writes it.
  using BanDone = std::function<void(bool isBanned, const std::string& end, E_BAN_TYPE kind)>;

  bool init() override;

  // 0 before the login.
  int getUserIdx() const { return _userIdx; }
  // The player's id at the games service; "" before the first sign-in.
  const std::string& getUserID() const { return _userId; }
  // "" before the player has chosen one.
  const std::string& getUserNick() const { return _userNick; }

  // At the games service, if the player isn't known yet, and then at the game server.
  void loginAgain(LoginDone done);
  // The games service's answer to a sign-in; an id that is known already stays.
  void loginResult(bool signedIn, const std::string& playerId);
  void requestBan(BanDone done);

 private:
  void requestLogin();
  void responseLogin(const ServerReply& reply);
  void finishLogin(bool succeeded);

  int _userIdx = 0;
  std::string _userId;
  std::string _userNick;
  LoginDone _loginDone;
  BanDone _banDone;
};
