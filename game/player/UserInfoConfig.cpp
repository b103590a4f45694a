/*
 * Holds the player's on and off options and the time of the last cloud save, backed by the
 * key-value store. init copies the stored switches into two arrays, so it must run before they are
 * read; later changes go to memory and store together. The key tables are indexed by enum value,
 * so their order must match the enums in the header.
 */
#include "game/player/UserInfoConfig.h"

#include <cstdlib>

#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/player/OneInstance.h"

namespace {

struct Switch {
  const char* key;
  // The value taken when the store has none for the key.
  bool otherwise = true;
};

constexpr Switch functions[] = {{"speech_bubble"},      {"BATTERY_AUTO"},         {"DAMAGE"},
                                {"SKIN_ATTACK_EFFECT"}, {"WEAPON_ATTACK_EFFECT"}, {"OFFLINE"}};
constexpr Switch alarms[] = {
    {"PUSH_ALL"},         {"PUSH_PRISON_ENTER"}, {"PUSH_PRISON_JELLY"},  {"PUSH_RAID_TAMRINGIOK", false},
    {"PUSH_RAID", false}, {"PUSH_EXPEDITION"},   {"PUSH_EXPEDITION_CAT"}};

// The size is deduced from both the array and the table, so a switch added to only one of them
// fails to compile.
template <size_t count>
void load(std::array<bool, count>& values, const Switch (&switches)[count]) {
  for (size_t i = 0; i < count; ++i) values[i] = Store::boolean(switches[i].key, switches[i].otherwise);
}

template <size_t count, class Kind>
bool get(const std::array<bool, count>& values, Kind kind) {
  // A negative kind becomes a huge index here, so the one comparison below catches it too and the
  // switch reads as off.
  const auto index = static_cast<size_t>(kind);
  return index < count && values[index];
}

template <size_t count, class Kind>
void set(std::array<bool, count>& values, const Switch (&switches)[count], Kind kind, bool on) {
  const auto index = static_cast<size_t>(kind);
  if (index >= count) return;
  values[index] = on;
  Store::setBoolean(switches[index].key, on);
}

}  // namespace

UserInfoConfig* UserInfoConfig::getInstance() {
  return OneInstance<UserInfoConfig>::get();
}

void UserInfoConfig::destroyInstance() {
  OneInstance<UserInfoConfig>::destroy();
}

bool UserInfoConfig::init() {
  load(_functions, functions);
  load(_alarms, alarms);
  return true;
}

bool UserInfoConfig::isFunction(E_FUNCTION_ACTIVE function) const {
  return get(_functions, function);
}

void UserInfoConfig::setFunction(E_FUNCTION_ACTIVE function, bool on) {
  set(_functions, functions, function, on);
}

bool UserInfoConfig::isAlarm(E_ALARM_ACTIVE alarm) const {
  return isAlarmOriginal(E_ALARM_ACTIVE::PUSH_ALL) && isAlarmOriginal(alarm);
}

bool UserInfoConfig::isAlarmOriginal(E_ALARM_ACTIVE alarm) const {
  return get(_alarms, alarm);
}

void UserInfoConfig::setAlarm(E_ALARM_ACTIVE alarm, bool on) {
  set(_alarms, alarms, alarm, on);
}

long UserInfoConfig::getSaveTime() {
  // atol gives 0 for text that isn't a number, so a time never saved falls through to the
  // first-use case below.
  const long saved = std::atol(Store::text("k_ke").c_str());
  if (saved > 0) return saved;
  const long now = UtilsDate::getTime();
  setSaveTime(now);
  return now;
}

void UserInfoConfig::setSaveTime(long seconds) {
  Store::setText("k_ke", std::to_string(seconds));
}

int UserInfoConfig::getSaveTimeDiff() {
  constexpr int day = 24 * 60 * 60;
  // Integer division drops the unfinished day: 47 hours count as 1.
  return static_cast<int>((UtilsDate::getTime() - getSaveTime()) / day);
}
