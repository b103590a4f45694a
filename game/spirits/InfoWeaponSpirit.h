#pragma once

#include <array>
#include <string>

#include "engine/base/Ref.h"
#include "game/spirits/E_SPIRIT_EFFECT.h"

// One weapon spirit: its row of the catalogue, how far the player has brought it, and its bonuses.
class InfoWeaponSpirit : public Ref {
 public:
  // In place of a level or a smelting step: the one that the spirit has.
  static constexpr int current = -1;
  // Only spirits of this grade have a timed buff.
  static constexpr int highestGrade = 6;

  static InfoWeaponSpirit* create() { return make<InfoWeaponSpirit>(); }
  bool init() { return true; }

  // --- The catalogue
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The spirit that a rank-up of this one makes.
  int getIdxNextComb() const { return _nextIdx; }
  void setIdxNextComb(int idx) { _nextIdx = idx; }
  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = grade; }
  // Costume coins, the same for each level.
  int getLvUpCost() const { return _levelUpCost; }
  void setLvUpCost(int coins) { _levelUpCost = coins; }
  // The spirit stones of the next smelting step, which grow from those of the first.
  int getSmeltingCost() const;
  void setSmeltingCost(int first) { _firstSmeltingCost = first; }
  void setEffectDmg(double percent) { _bases[0] = percent; }
  void setEffectGold(double percent) { _bases[1] = percent; }
  void setEffectKey(double percent) { _bases[2] = percent; }

  std::string getText() const;
  std::string getResourcePath() const { return resourcePathOf(_idx); }
  std::string getIconPath() const;
  // The large picture of the spirit with that number.
  static std::string resourcePathOf(int idx);

  // --- The player's progress
  bool isHas() const { return _isOwned; }
  void setHas(bool isOwned) { _isOwned = isOwned; }
  bool isWear() const { return _isWorn; }
  void setWear(bool isWorn) { _isWorn = isWorn; }
  // Copies, which rank-ups and smelting use up. The spirit stays when the last one is gone.
  int getCurrentCount() const { return _count; }
  void setCurrentCount(int count) { _count = count; }
  int getCurrentLv() const { return _level; }
  void setCurrentLv(int level) { _level = level; }
  int getCurrentSmelting() const { return _smelting; }
  void setCurrentSmelting(int step) { _smelting = step; }
  // Whether it is strong enough to give its buff when it is worn.
  bool isBuffReady() const;

  // --- Bonuses, in percent
  double getEffect(E_SPIRIT_EFFECT type, int level = current, int smelting = current) const;
  double getEffectDmg(int level, int smelting) const {
    return getEffect(E_SPIRIT_EFFECT::DAMAGE, level, smelting);
  }
  double getEffectGold(int level, int smelting) const {
    return getEffect(E_SPIRIT_EFFECT::GOLD, level, smelting);
  }
  double getEffectKey(int level, int smelting) const {
    return getEffect(E_SPIRIT_EFFECT::KEY, level, smelting);
  }
  // The two halves of getEffect, so that a sum over all spirits asks the relics only once.
  double getOwnEffect(E_SPIRIT_EFFECT type, int level = current, int smelting = current) const;
  static double withRelics(E_SPIRIT_EFFECT type, double effect);

  // The catalogue's values, weakened only by missing contracts.
  double getOriginEffectDmg() const { return getCalculationContract(_bases[0]); }
  double getOriginEffectGold() const { return getCalculationContract(_bases[1]); }
  double getOriginEffectKey() const { return getCalculationContract(_bases[2]); }
  // Each contract that the grade needs and the player lacks divides the value.
  double getCalculationContract(double value) const;
  // By how much; 0 for a contract that no grade needs.
  static double contractDivisor(int contract);

 private:
  int _idx = 0;
  int _nextIdx = 0;
  int _grade = 0;
  int _levelUpCost = 0;
  int _firstSmeltingCost = 0;
  // In the order of E_SPIRIT_EFFECT.
  std::array<double, 3> _bases{};

  bool _isOwned = false;
  bool _isWorn = false;
  int _count = 0;
  int _level = 0;
  int _smelting = 0;
};
