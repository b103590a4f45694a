#pragma once

#include "game/player/E_PLACE.h"

template <class T>
class OneInstance;

// Counters that grow as the hero fights and revives, and that costumes turn into bonuses. Most of them start
// again at 1 when they are pushed over their top, and read as full while the jewel costume 11 counts.
class UserInfoStack {
 public:
  static UserInfoStack* getInstance();
  static void destroyInstance();
  virtual ~UserInfoStack() = default;
  void loadLocalData();

  int getRevivalAttackBuff();
  void setRevivalAttackBuff(int count, bool save);
  int getRevivalQuestBuff();
  void setRevivalQuestBuff(int count, bool save);
  int getRevivalKeyBuff1();
  void setRevivalKeyBuff1(int count, bool save);
  int getRevivalKeyBuff2();
  void setRevivalKeyBuff2(int count, bool save);
  int getEnchantRevivalAttackBuff();
  void setEnchantRevivalAttackBuff(int count, bool save);
  int getDragonBuff();
  void setDragonBuff(int count, bool save);
  int getHellBuff();
  void setHellBuff(int count, bool save);
  int getHitBuff();
  void setHitBuff(int count, bool save);
  int getQuest25Buff();
  void setQuest25Buff(int count, bool save);

  int getDragonSkillCheck() const { return _dragonSkillCheck; }
  void setDragonSkillCheck(int value, bool save);
  int getReviveSpecial() const { return _reviveSpecial; }
  void setReviveSpecial(int count, bool save);
  int getReviveKeyBooster() const { return _reviveKeyBooster; }
  void setReviveKeyBooster(int count, bool save);

  // Never saved, whatever the flag says.
  int getSetItemEffectIdx25Count() const { return _setItemEffectIdx25Count; }
  void setSetItemEffectIdx25Count(int count, bool save);

  // Only a princess pet that has evolved can have its evolved form switched on.
  bool getPrincessEvolutionActive(E_PLACE place) const;
  void setPrincessEvolutionActive(E_PLACE place, bool on);

  // Every 50th hit adds to the hit counter.
  void addHeroHitCount();
  int getTotalAttackCount() const { return _totalAttackCount; }
  void setTotalAttackCount(int count);
  // Seconds.
  virtual int getTotalAttackChickBuffTime() const { return _totalAttackChickBuffTime; }
  virtual void setTotalAttackChickBuffTime(int seconds) { _totalAttackChickBuffTime = seconds; }

 private:
  friend class OneInstance<UserInfoStack>;

  UserInfoStack() = default;

  bool _princessEvolutionActive = false;
  int _revivalAttackBuff = 0;
  int _revivalQuestBuff = 0;
  int _revivalKeyBuff1 = 0;
  int _revivalKeyBuff2 = 0;
  int _enchantRevivalAttackBuff = 0;
  int _dragonBuff = 0;
  int _hellBuff = 0;
  int _hitBuff = 0;
  int _quest25Buff = 0;
  int _dragonSkillCheck = 0;
  int _reviveSpecial = 0;
  int _reviveKeyBooster = 0;
  int _setItemEffectIdx25Count = 0;
  int _heroHitCount = 0;
  int _totalAttackCount = 0;
  int _totalAttackChickBuffTime = 0;
};
