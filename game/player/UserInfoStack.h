#pragma once

#include <deque>
#include <limits>
#include <string>
#include <vector>

#include "game/player/E_PLACE.h"

template <class T>
class OneInstance;

// Counters that grow as the hero fights and revives, and that costumes turn into bonuses. Only with `save`
// does a setter write to the store.
//
// A new one is a line among the saved counters at the end, with its getter and setter here. By that it is
// loaded when the game starts, and travels with the cloud save.
class UserInfoStack {
 public:
  static UserInfoStack* getInstance();
  static void destroyInstance();
  virtual ~UserInfoStack() = default;
  // Reads back what was saved.
  void loadLocalData();
  // The keys of the saved counters.
  std::vector<std::string> savedKeys() const;

  int getRevivalAttackBuff() { return get(_revivalAttackBuff); }
  void setRevivalAttackBuff(int count, bool save) { set(_revivalAttackBuff, count, save); }
  int getRevivalQuestBuff() { return get(_revivalQuestBuff); }
  void setRevivalQuestBuff(int count, bool save) { set(_revivalQuestBuff, count, save); }
  int getRevivalKeyBuff1() { return get(_revivalKeyBuff1); }
  void setRevivalKeyBuff1(int count, bool save) { set(_revivalKeyBuff1, count, save); }
  int getRevivalKeyBuff2() { return get(_revivalKeyBuff2); }
  void setRevivalKeyBuff2(int count, bool save) { set(_revivalKeyBuff2, count, save); }
  int getEnchantRevivalAttackBuff() { return get(_enchantRevivalAttackBuff); }
  void setEnchantRevivalAttackBuff(int count, bool save) { set(_enchantRevivalAttackBuff, count, save); }
  int getDragonBuff() { return get(_dragonBuff); }
  void setDragonBuff(int count, bool save) { set(_dragonBuff, count, save); }
  int getHellBuff() { return get(_hellBuff); }
  void setHellBuff(int count, bool save) { set(_hellBuff, count, save); }
  int getHitBuff() { return get(_hitBuff); }
  void setHitBuff(int count, bool save) { set(_hitBuff, count, save); }
  int getQuest25Buff() { return get(_quest25Buff); }
  void setQuest25Buff(int count, bool save) { set(_quest25Buff, count, save); }

  int getDragonSkillCheck() const { return get(_dragonSkillCheck); }
  void setDragonSkillCheck(int value, bool save) { set(_dragonSkillCheck, value, save); }
  int getReviveSpecial() const { return get(_reviveSpecial); }
  void setReviveSpecial(int count, bool save) { set(_reviveSpecial, count, save); }
  int getReviveKeyBooster() const { return get(_reviveKeyBooster); }
  void setReviveKeyBooster(int count, bool save) { set(_reviveKeyBooster, count, save); }

  // This count is at most 100, and lives only as long as the game runs, whatever the flag says.
  int getSetItemEffectIdx25Count() const { return _setItemEffectIdx25Count; }
  void setSetItemEffectIdx25Count(int count, bool save);

  // Whether the princess pet shows its evolved form; it needs to have evolved.
  bool getPrincessEvolutionActive(E_PLACE place) const;
  void setPrincessEvolutionActive(E_PLACE place, bool on);

  // Every 50th hit raises the hit counter.
  void addHeroHitCount();
  // Attacks in the normal world. Some numbers of them bring a bonus.
  int getTotalAttackCount() const { return _totalAttackCount; }
  void setTotalAttackCount(int count);
  // Seconds that are left of such a bonus.
  virtual int getTotalAttackChickBuffTime() const { return _totalAttackChickBuffTime; }
  virtual void setTotalAttackChickBuffTime(int seconds) { _totalAttackChickBuffTime = seconds; }

 private:
  friend class OneInstance<UserInfoStack>;

  // A saved counter. It starts again at 1 when it goes over its top, or stays there.
  struct Stack {
    const char* key;
    int top = std::numeric_limits<int>::max();
    bool startsAgain = true;
    // Full while the jewel costume 11 counts.
    bool filledByJewel = true;
    int count = 0;
  };

  UserInfoStack() = default;
  Stack& saved(const Stack& stack) { return _saved.emplace_back(stack); }
  static int get(Stack& stack);
  static void set(Stack& stack, int count, bool save);

  // All of the following, in the order of the cloud save.
  std::deque<Stack> _saved;
  Stack& _dragonSkillCheck = saved({.key = "k_dsk", .filledByJewel = false});
  Stack& _revivalAttackBuff = saved({.key = "k_az", .top = 15});
  Stack& _revivalQuestBuff = saved({.key = "k_ay", .top = 30});
  Stack& _revivalKeyBuff1 = saved({.key = "k_au", .top = 10});
  Stack& _revivalKeyBuff2 = saved({.key = "k_ai", .top = 80, .startsAgain = false, .filledByJewel = false});
  Stack& _enchantRevivalAttackBuff = saved({.key = "k_ax", .top = 10});
  Stack& _hitBuff = saved({.key = "k_av", .top = 40});
  Stack& _dragonBuff = saved({.key = "k_aq", .top = 30});
  Stack& _hellBuff = saved({.key = "k_aw", .top = 30});
  Stack& _quest25Buff = saved({.key = "k_at", .top = 300, .startsAgain = false});
  Stack& _reviveSpecial = saved({.key = "k_bq", .filledByJewel = false});
  Stack& _reviveKeyBooster = saved({.key = "k_bw", .filledByJewel = false});

  int _setItemEffectIdx25Count = 0;
  bool _princessEvolutionActive = true;
  int _heroHitCount = 0;
  int _totalAttackCount = 0;
  int _totalAttackChickBuffTime = 0;
};
