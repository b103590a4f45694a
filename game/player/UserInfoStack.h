#pragma once

#include "game/player/E_PLACE.h"

template <class T>
class OneInstance;

// Counters that grow as the hero fights and revives, and that costumes turn into bonuses. Only with `save`
// does a setter write to the store.
class UserInfoStack {
 public:
  static UserInfoStack* getInstance();
  static void destroyInstance();
  virtual ~UserInfoStack() = default;
  void loadLocalData();

  // These counts have an upper limit, see below.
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

  int getDragonSkillCheck() const { return _dragonSkillCheck; }
  void setDragonSkillCheck(int value, bool save);
  int getReviveSpecial() const { return _reviveSpecial; }
  void setReviveSpecial(int count, bool save);
  int getReviveKeyBooster() const { return _reviveKeyBooster; }
  void setReviveKeyBooster(int count, bool save);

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

  // A counter that starts again at 1 when it goes over its top, or stays there.
  struct Stack {
    const char* key;
    int top;
    bool startsAgain = true;
    // Full while the jewel costume 11 counts.
    bool filledByJewel = true;
    int count = 0;
  };

  UserInfoStack() = default;
  static int get(Stack& stack);
  static void set(Stack& stack, int count, bool save);

  Stack _revivalAttackBuff{"k_az", 15};
  Stack _revivalQuestBuff{"k_ay", 30};
  Stack _revivalKeyBuff1{"k_au", 10};
  Stack _revivalKeyBuff2{"k_ai", 80, false, false};
  Stack _enchantRevivalAttackBuff{"k_ax", 10};
  Stack _dragonBuff{"k_aq", 30};
  Stack _hellBuff{"k_aw", 30};
  Stack _hitBuff{"k_av", 40};
  Stack _quest25Buff{"k_at", 300, false};

  int _dragonSkillCheck = 0;
  int _reviveSpecial = 0;
  int _reviveKeyBooster = 0;
  int _setItemEffectIdx25Count = 0;
  bool _princessEvolutionActive = false;
  int _heroHitCount = 0;
  int _totalAttackCount = 0;
  int _totalAttackChickBuffTime = 0;
};
