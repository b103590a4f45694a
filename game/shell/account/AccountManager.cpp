/*
 * Signs the player in and trades account data with the game server. A request method keeps the
 * caller's callback and sends the request; the matching response method copies the reply into the
 * fields and then runs that callback. A first login goes through the games service, whose answer
 * comes to loginResult, and from there to the server. The player number that the server gives back
 * becomes part of the path in requestCountInfo, so a login has to come before it.
 */
#include "game/shell/account/AccountManager.h"

#include "engine/store/Store.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/save/Saved.h"
#include "game/shell/platform/TovGooglePlay.h"

namespace {
constexpr const char* savedId = "k_gce";
}

// An id that an earlier sign-in has saved is read back here. It lets login go to the server
// without waiting for the games service.
bool AccountManager::init() {
  TovGooglePlay::SetupGooglePlus();
  _userId = Saved::text(savedId);
  return true;
}

// --- Login --------------------------------------------------------------------------------------

void AccountManager::login(Done done) {
  _callbackLogin = std::move(done);
  TovGooglePlay::LoginGameCenter();
  // Without an id the request has to wait, and loginResult sends it.
  if (!_userId.empty()) requestLogin();
}

void AccountManager::loginAgain(Done done) {
  _callbackLogin = std::move(done);
  TovGooglePlay::ReLoginGameCenter();
  if (!_userId.empty()) requestLogin();
}

void AccountManager::loginResult(bool signedIn, const std::string& playerId) {
  // With a known id login sends the request itself, so this answer changes nothing, not even when
  // the sign-in has failed.
  if (!_userId.empty()) return;
  if (!signedIn) return _callbackLogin.call(false);
  _userId = playerId;
  Saved::set(savedId, _userId);
  Store::setText("k_gcd", "");
  requestLogin();
}

void AccountManager::requestLogin() {
  TovHttpNew request(HttpRequest::Type::POST, "/v3/user/info");
  request.setData("_userid", _userId);
  request.setData("_platform", getUserPlatform());
  const std::string pushKey = Store::text("token");
  // The push key is left out, not sent empty, as long as none is stored.
  if (!pushKey.empty()) request.setData("_push_key", pushKey);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseLogin(reply); }));
}

void AccountManager::responseLogin(const ServerReply& reply) {
  // Only a number above 0 counts as a login. Any other reply leaves the fields as they were.
  if (reply["_useridx"].toInt() <= 0) return _callbackLogin.call(false);
  _userIdx = reply["_useridx"].toInt();
  _loadData = reply["_isSaveData"].toBool();
  _userNick = reply["_nick"].toText(_userNick);
  _userNickFirst = reply["_is_first"].toBool(_userNickFirst);
  _callbackLogin.call(true);
}

// --- Bans ---------------------------------------------------------------------------------------

void AccountManager::requestBan(BanDone done) {
  _callbackBan = std::move(done);
  // The id becomes a part of the path, so characters with a meaning in an address have to be
  // encoded.
  TovHttpNew request(HttpRequest::Type::GET, "/ban/" + TovAes256::URLEncode(_userId));
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseBan(reply); }));
}

void AccountManager::responseBan(const ServerReply& reply) {
  // A reply without the field counts as not banned, but NOT_CHECKED lets the caller tell it from a
  // real no.
  if (!reply["_ban"]) return _callbackBan.call(false, "0", E_BAN_TYPE::NOT_CHECKED);
  _callbackBan.call(reply["_ban"].toBool(), reply["_end_data"].toText(),
                    static_cast<E_BAN_TYPE>(reply["_ban_type"].toInt()));
}

// --- Reports ------------------------------------------------------------------------------------

void AccountManager::requestCountInfo(Done done) {
  _callbackCountInfo = std::move(done);
  TovHttpNew request(HttpRequest::Type::GET, TovUtils::format("/user/count/info/%d", _userIdx));
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseCountInfo(reply); }));
}

void AccountManager::responseCountInfo(const ServerReply& reply) {
  if (!reply.json().isObject()) return _callbackCountInfo.call(false);
  _reportCount = reply["_report_count"].toInt();
  _callbackCountInfo.call(true);
}

void AccountManager::requestReport(E_REPORT_TYPE reason, const std::string& message, int targetIdx,
                                   const std::string& targetPlatform, DoneWithResult done) {
  _callbackReport = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/user/report");
  request.setData("_type", static_cast<int>(reason));
  request.setData("_message", message);
  request.setData("_t_useridx", targetIdx);
  request.setData("_t_platform", targetPlatform);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseReport(reply); }));
}

void AccountManager::responseReport(const ServerReply& reply) {
  if (!reply.json().isObject()) return _callbackReport.call(false, noAnswer);
  // The count is taken over even if the server refuses the report; the callback learns of the
  // refusal separately.
  _reportCount = reply["_report_count"].toInt();
  _callbackReport.call(reply.isSuccess(), reply.result());
}

// --- The nickname -------------------------------------------------------------------------------

void AccountManager::requestNickChange(const std::string& name, DoneWithResult done) {
  _callbackNickChange = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/v3/change/name");
  request.setData("_name", name);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseNickChnage(reply); }));
}

void AccountManager::responseNickChnage(const ServerReply& reply) {
  if (!reply.json().isObject()) return _callbackNickChange.call(false, noAnswer);
  if (reply.isSuccess()) {
    // The server has taken the price by now, so the balances come from its reply and nothing is
    // subtracted here.
    ItemsManager::getInstance()->setItemsCurrency(reply["_items"].toText());
    _userNick = reply["_nick"].toText(_userNick);
    _userNickFirst = false;
  }
  // Runs after the fields are set, so the callback can already read the new nickname.
  _callbackNickChange.call(reply.isSuccess(), reply.result());
}
