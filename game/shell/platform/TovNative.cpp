/*
 * Turns the game's requests to the phone into calls by method name through TovActivity, with a
 * fallback value where an answer is needed. Answers that come later enter through the CBReceive
 * methods, which pass an ads id on to the game server and an invitation on to FriendManager. Only
 * the last reported ads id is kept, in Store.
 */
#include "game/shell/platform/TovNative.h"

#include "engine/app/Engine.h"
#include "engine/store/Store.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shell/platform/TovActivity.h"
#include "game/social/friends/FriendManager.h"

void TovNative::OpenUrl(const std::string& url) {
  Engine::openAddress(TovHttpNew::addressOf(url));
}

void TovNative::SendEmail(const std::string& to, const std::string& subject, const std::string& body) {
  TovActivity::call("SendEmail", to, subject, body);
}

void TovNative::SendEmail(const std::string& to) {
  TovActivity::call("SendEmail", to);
}

void TovNative::copyString(const std::string& text) {
  TovActivity::call("addClippboard", text);
}

void TovNative::shareString(const std::string& text) {
  TovActivity::call("showSendIntent", text);
}

std::string TovNative::GetGameVersion() {
  return TovActivity::get<std::string>("GetGameVersion", "0");
}

// Compares part by part as numbers, from the left, and the first difference decides. If the game
// is 1.10, version 1.9 gives true because 9 is less than 10, though as text "1.9" would come after
// "1.10".
bool TovNative::IsLessThanCurrVersion(const std::string& version) {
  if (version.empty()) return true;
  const std::string current = GetGameVersion();
  if (version == current) return true;
  std::vector<std::string> own = TovUtils::split(current, '.');
  const std::vector<std::string> parts = TovUtils::split(version, '.');
  // The loop reads own[i] for each part of the given version, so a game version of "1.2" needs a
  // third entry when compared with "1.2.1". The max keeps a longer own version from being cut.
  own.resize(std::max(own.size(), parts.size()));
  for (size_t i = 0; i < parts.size(); ++i) {
    const int part = TovUtils::toInt(parts[i]);
    const int ownPart = TovUtils::toInt(own[i]);
    if (part != ownPart) return part < ownPart;
  }
  // All given parts are equal, as with 1.2 in a game of version 1.2.5, so the given version isn't
  // newer.
  return true;
}

void TovNative::ShowUpdateAlert(const std::string& title, const std::string& text, const std::string& yes,
                                const std::string& no) {
  TovActivity::call("ShowUpdateAlert", title, text, yes, no);
}

std::string TovNative::GetDeviceID() {
  return TovActivity::get<std::string>("getDeviceID", "");
}

std::string TovNative::getDeviceModel() {
  return TovActivity::get<std::string>("GetDeviceModel", "");
}

std::string TovNative::getDeviceSystemVersion() {
  return TovActivity::get<std::string>("GetOSVersion", "");
}

void TovNative::CheckPermission(const std::vector<int>& codes, const std::string& text) {
  // The numbers are wrapped one by one into Value, so that the whole list travels as a single
  // argument.
  TovActivity::call("CheckPermission", std::vector<Value>(codes.begin(), codes.end()), text);
}

bool TovNative::IsPermission(int code) {
  return TovActivity::get("IsPermission", false, code);
}

// The delay comes second here but last in the call.
void TovNative::SendLocalNotification(int id, int seconds, const std::string& title,
                                      const std::string& text) {
  // The Java side spells it like this.
  TovActivity::call("SendLocalNotifiaction", id, title, text, seconds);
}

void TovNative::CancelLocalNotification(int id) {
  TovActivity::call("deleteNotification", id);
}

void TovNative::SetLocalAlarm() {
  TovActivity::call("SetLocalAlarm");
}

void TovNative::GetAdsID() {
  TovActivity::call("getAdsID");
}

void TovNative::CBReceiveAdsId(const std::string& id) {
  // An id that was already reported ends here, so the server hears only of a change.
  if (id.empty() || id == Store::text("ADS_ID")) return;
  // The id becomes part of the path and has to be encoded for it.
  TovHttpNew request(HttpRequest::Type::GET, "/advertisingid/" + TovAes256::URLEncode(id));
  // Told once, whatever the server makes of it.
  request.send([id](const ServerReply&) { Store::setText("ADS_ID", id); });
}

void TovNative::CreateDeepLink(const std::string& key, const std::string& value) {
  TovActivity::call("createDeepLink", key, value);
}

void TovNative::ReceiveDeepLink() {
  TovActivity::call("receiveDeepLink");
}

// For "user_id=42&os=1" the map holds "42" and "1". Pieces without a value are skipped, and of two
// with the same key the first one stays.
void TovNative::CBReceiveDeepLink(const std::string& text) {
  std::map<std::string, std::string> values;
  for (const std::string& pair : TovUtils::split(text, '&')) {
    const std::vector<std::string> parts = TovUtils::split(pair, '=');
    if (parts.size() > 1) values.emplace(parts[0], parts[1]);
  }
  // A key that the link lacks reads as an empty text, and FriendManager is called even then.
  FriendManager::getInstance()->setInviteFriendId(values["user_id"], values["os"]);
}
