#include "game/shell/account/AccountManager.h"

#include "engine/store/Store.h"
#include "game/core/TovAes256.h"
#include "game/core/net/TovHttpNew.h"
#include "game/save/Saved.h"
#include "game/shell/platform/TovGooglePlay.h"

namespace {
constexpr const char* savedId = "k_gce";
}

bool AccountManager::init() {
  _userId = Saved::text(savedId);
  return true;
}

// --- Login --------------------------------------------------------------------------------------

void AccountManager::loginAgain(LoginDone done) {
  _loginDone = std::move(done);
  TovGooglePlay::ReLoginGameCenter();
  if (!_userId.empty()) requestLogin();
}

void AccountManager::loginResult(bool signedIn, const std::string& playerId) {
  if (!_userId.empty()) return;
  if (!signedIn) return finishLogin(false);
  _userId = playerId;
  Saved::set(savedId, _userId);
  Store::setText("k_gcd", "");
  requestLogin();
}

void AccountManager::requestLogin() {
  TovHttpNew request(HttpRequest::Type::POST, "/v3/user/info");
  request.setData("_userid", _userId);
  request.setData("_platform", "aos");
  const std::string pushKey = Store::text("token");
  if (!pushKey.empty()) request.setData("_push_key", pushKey);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseLogin(reply); }));
}

void AccountManager::responseLogin(const ServerReply& reply) {
  const Json idx = reply["_useridx"];
  if (idx) {
    _userIdx = idx.toInt();
    _userNick = reply["_nick"].toText(_userNick);
  }
  finishLogin(static_cast<bool>(idx));
}

void AccountManager::finishLogin(bool succeeded) {
  if (const auto done = std::exchange(_loginDone, nullptr)) done(succeeded);
}

// --- Bans ---------------------------------------------------------------------------------------

void AccountManager::requestBan(BanDone done) {
  _banDone = std::move(done);
  TovHttpNew request(HttpRequest::Type::GET, "/ban/" + TovAes256::URLEncode(_userId));
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    const auto done = std::exchange(_banDone, nullptr);
    if (!done) return;
    if (reply["_ban"]) {
      done(reply["_ban"].toBool(), reply["_end_data"].toText(),
           static_cast<E_BAN_TYPE>(reply["_ban_type"].toInt()));
    } else {
      done(false, "0", E_BAN_TYPE::NOT_CHECKED);
    }
  }));
}
