#pragma once

#include <functional>
#include <string>

#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/shell/account/E_BAN_TYPE.h"
#include "game/shell/account/E_REPORT_TYPE.h"

class ServerReply;

// Who the player is on the game server. Only the id is saved; all else comes with each login.
class AccountManager : public TovSingleton<AccountManager> {
 public:
  using Done = std::function<void(bool succeeded)>;
  // The result is the server's code, or `noAnswer`.
  using DoneWithResult = std::function<void(bool succeeded, int result)>;
  // The end of the ban is as the server writes it.
  using BanDone = std::function<void(bool isBanned, const std::string& end, E_BAN_TYPE kind)>;

  static constexpr int noAnswer = -1;
  // What every nickname but the first one costs, in costume coins.
  static constexpr int nickPrice = 120;
  // A nickname's length is counted in characters.
  static constexpr int longestNick = 8;
  static constexpr int reportsADay = 5;

  bool init() override;

  // The player's number, which is 0 before the login.
  int getUserIdx() const { return _userIdx; }
  // The player's id at the games service; "" before the first sign-in.
  const std::string& getUserID() const { return _userId; }
  std::string getUserPlatform() const { return "aos"; }
  // "" before the player has chosen one.
  const std::string& getUserNick() const { return _userNick; }
  // Whether the free first naming is still to come.
  bool isUserNickFirst() const { return _userNickFirst; }
  // The reports that the player has sent today.
  int getReportCount() const { return _reportCount; }
  int getReportCountMax() const { return reportsADay; }
  // Whether a cloud save waits for the player to load or refuse it.
  bool isLoadData() const { return _loadData; }

  // Signs in at the games service, if the player isn't known yet, and then at the game server.
  void login(Done done);
  // The same without the games service showing itself.
  void loginAgain(Done done);
  // The games service's answer to a sign-in; an id that is known already stays.
  void loginResult(bool signedIn, const std::string& playerId);
  void requestBan(BanDone done);

  // Asks for the count of reports.
  void requestCountInfo(Done done);
  void requestReport(E_REPORT_TYPE reason, const std::string& message, int targetIdx,
                     const std::string& targetPlatform, DoneWithResult done);
  // The server takes the price.
  void requestNickChange(const std::string& name, DoneWithResult done);

 private:
  void requestLogin();
  void responseLogin(const ServerReply& reply);
  void responseBan(const ServerReply& reply);
  void responseCountInfo(const ServerReply& reply);
  void responseReport(const ServerReply& reply);
  void responseNickChnage(const ServerReply& reply);

  int _userIdx = 0;
  std::string _userId;
  std::string _userNick;
  bool _userNickFirst = false;
  int _reportCount = 0;
  bool _loadData = false;

  StoredCallback<bool> _callbackLogin;
  StoredCallback<bool, const std::string&, E_BAN_TYPE> _callbackBan;
  StoredCallback<bool> _callbackCountInfo;
  StoredCallback<bool, int> _callbackReport;
  StoredCallback<bool, int> _callbackNickChange;
};
