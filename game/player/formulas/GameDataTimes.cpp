/*
 * Answers time questions for GameData and keeps the phone's local notifications in step with waits
 * that end on the server. Both requestPushInfo overloads lead to one list of kinds: those the
 * player has switched off are cancelled at once, the others are asked from the server, and
 * responsePushInfo plans them anew from the end times in the reply. One table ties a kind to its
 * alarm setting, notification number and texts.
 */
#include <algorithm>
#include <limits>

#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/ServerReply.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/platform/TovRemoteConfig.h"

namespace {

// A wait that ends on the server, and how the phone tells the player.
struct Wait {
  const char* kind;
  E_ALARM_ACTIVE alarm;
  int notification;
  const char* title;
  const char* text;
};
constexpr Wait waits[] = {
    {"prison", E_ALARM_ACTIVE::PUSH_PRISON_ENTER, 1003, "t_ui_push_prison_enter_title",
     "t_ui_push_prison_enter_contents"},
    {"jelly", E_ALARM_ACTIVE::PUSH_PRISON_JELLY, 1004, "t_ui_push_prison_jelly_title",
     "t_ui_push_prison_jelly_contents"},
    {"expedition", E_ALARM_ACTIVE::PUSH_EXPEDITION, 1005, "t_ui_push_expedition_title",
     "t_ui_push_expedition_contents"},
    {"expedition_cat", E_ALARM_ACTIVE::PUSH_EXPEDITION_CAT, 1006, "t_ui_push_expedition_cat_title",
     "t_ui_push_expedition_cat_contents"},
};

void cancelNotification(const std::string& kind) {
  for (const Wait& wait : waits) {
    if (kind == wait.kind) TovNative::CancelLocalNotification(wait.notification);
  }
}

bool isWanted(const std::string& kind) {
  for (const Wait& wait : waits) {
    if (kind == wait.kind) return UserInfoConfig::getInstance()->isAlarm(wait.alarm);
  }
  // A kind that is not in the table counts as unwanted, so it is never asked from the server.
  return false;
}

}  // namespace

bool GameData::isEventChristmas() const {
  return UtilsDate::getTime() < 1640908801;
}

bool GameData::isNewYear() const {
  return UtilsDate::getTime() < 1644364801;
}

bool GameData::isEventFoolsDay() const {
  // Counting from the start makes the day a half-open range: 1648857599 gives 86399 and still
  // holds, 1648857600 gives 86400 and does not.
  const long long time = UtilsDate::getTime() - 1648771200;
  return time >= 0 && time < 86400;
}

int GameData::GetNewbieStep(int highFloor, int totalFloor, int cleared) const {
  if (TovRemoteConfig::GetRemoteValueInt("newbie_start_mission") > cleared) return 0;
  if (highFloor < 2000 && totalFloor < 200000) return highFloor > 9 ? 1 : 0;
  // Both values must stay below a step's bounds, so the one further ahead decides: highFloor 1500
  // with totalFloor 450000 fails here and gives 3 on the next line.
  if (highFloor < 4000 && totalFloor < 400000) return 2;
  if (highFloor < 6000 && totalFloor < 600000) return 3;
  return 4;
}

void GameData::requestPushInfo(const std::string& kind) {
  std::vector<std::string> kinds;
  for (const Wait& wait : waits) {
    // An empty kind selects the whole table, while an unknown one leaves the list empty, and then
    // nothing is sent.
    if (kind.empty() || kind == wait.kind) kinds.push_back(wait.kind);
  }
  requestPushInfo(kinds);
}

void GameData::requestPushInfo(const std::vector<std::string>& kinds) {
  std::vector<std::string> wanted;
  for (const std::string& kind : kinds) isWanted(kind) ? wanted.push_back(kind) : cancelNotification(kind);
  if (wanted.empty()) return;
  TovHttpNew request = TovHttpNew::ofPlayer("/push/info");
  request.setData("_push_list", wanted);
  request.send(
      whileAlive(this, [this, wanted](const ServerReply& reply) { responsePushInfo(reply, wanted); }));
}

void GameData::responsePushInfo(const ServerReply& reply, const std::vector<std::string>& asked) {
  // Without a usable reply the notifications already planned stay as they are.
  if (!reply) return;
  // Cancelling comes before planning, so a wait that has ended or vanished on the server does not
  // keep its old notification.
  for (const std::string& kind : asked) cancelNotification(kind);
  const TextManager* texts = TextManager::getInstance();
  const int64_t now = UtilsDate::getTime();
  for (const Wait& wait : waits) {
    const int64_t end = reply[wait.kind].toTime();
    // The player may have switched it off while the request was on its way.
    if (end <= now || !isWanted(wait.kind)) continue;
    // The limit is applied in 64 bits, before the cast, so that a very distant end cannot overflow
    // the int.
    const int64_t seconds = std::min<int64_t>(end - now, std::numeric_limits<int>::max());
    TovNative::SendLocalNotification(wait.notification, static_cast<int>(seconds), texts->text(wait.title),
                                     texts->text(wait.text));
  }
}

void GameData::requestPushTopic(const std::string& topic, bool subscribe) {
  TovHttpNew request = TovHttpNew::ofPlayer("/push/subscribe");
  request.setData("_push_list", std::vector<std::string>{topic});
  request.setData("_subscribe", subscribe ? 1 : 0);
  request.send();
}
