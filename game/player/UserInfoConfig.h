#pragma once

#include <array>

template <class T>
class OneInstance;

// The switches of the settings page.
enum class E_FUNCTION_ACTIVE {
  SPEECH_BUBBLE,
  BATTERY_AUTO,
  DAMAGE,
  SKIN_ATTACK_EFFECT,
  WEAPON_ATTACK_EFFECT,
  OFFLINE
};

// The switches of the notifications; the first one rules all others.
enum class E_ALARM_ACTIVE {
  PUSH_ALL,
  PUSH_PRISON_ENTER,
  PUSH_PRISON_JELLY,
  PUSH_RAID_TAMRINGIOK,
  PUSH_RAID,
  PUSH_EXPEDITION,
  PUSH_EXPEDITION_CAT
};

using E_NEWBIE_STEP = int;  // help for new players: 1 the strongest, 3 the weakest, 0 and 4 none

// The player's options, when progress was last saved to the cloud, and how new the player is.
class UserInfoConfig {
 public:
  static UserInfoConfig* getInstance();
  static void destroyInstance();
  virtual ~UserInfoConfig() = default;
  virtual bool init();

  bool isFunction(E_FUNCTION_ACTIVE function) const;
  void setFunction(E_FUNCTION_ACTIVE function, bool on);

  // Off for every notification while PUSH_ALL is off.
  bool isAlarm(E_ALARM_ACTIVE alarm) const;
  // The notification's own switch.
  bool isAlarmOriginal(E_ALARM_ACTIVE alarm) const;
  void setAlarm(E_ALARM_ACTIVE alarm, bool on);

  // When the last cloud save was, in seconds since the epoch. A player who never saved counts from the first
  // question on.
  long getSaveTime();
  void setSaveTime(long seconds);
  // The whole days since the last cloud save.
  int getSaveTimeDiff();
  // A rank counts only for a player whose progress the server has seen within a month.
  bool isSaveTooOldToRank() { return getSaveTimeDiff() >= 30; }

  E_NEWBIE_STEP getNewbieStep() const { return _newbieStep; }
  void setNewbieStep(E_NEWBIE_STEP step) { _newbieStep = step; }

 private:
  friend class OneInstance<UserInfoConfig>;

  UserInfoConfig() = default;

  std::array<bool, 6> _functions{};
  std::array<bool, 7> _alarms{};
  E_NEWBIE_STEP _newbieStep = 0;
};
