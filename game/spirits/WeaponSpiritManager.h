#pragma once

#include <map>
#include <string>

#include "engine/base/Ref.h"
#include "game/core/TovSingleton.h"

class InfoWeaponSpirit;
class InfoWeaponSpiritBuff;

// Spirits of the raid seasons, bound to the hero's weapon.
// TODO(spirits): spirits, summons and contracts; they keep the bonuses up to date.
class WeaponSpiritManager : public TovSingleton<WeaponSpiritManager> {
 public:
  enum class E_EFFECT_TYPE { DAMAGE = 1, GOLD, KEY };
  enum BuffState { NO_BUFF, BUFF_COOLING, BUFF_ACTIVE };

  WeaponSpiritManager();
  ~WeaponSpiritManager() override;

  // The big number with the bonus of all owned spirits.
  std::string getSpiritCalculation(std::string value, E_EFFECT_TYPE type, bool withoutSynergy) const;
  // Null for a number that the catalogue lacks.
  InfoWeaponSpirit* getInfoWeaponSpirit(int spirit) const;
  int getCurrentMileageLv() const { return mileageLevel; }
  int getBuffState() const { return buffState; }
  // A second of the worn spirit's buff, or of its wait, has passed.
  void scheduleSpiritBuff() {}
  // Whether there is news: a spirit that the player hasn't seen, or a contract to make.
  bool isReddotCondition() const { return false; }
  // Null when the worn spirit has none.
  InfoWeaponSpiritBuff* getInfoWeaponSpiritBuff() const { return buff; }

  std::map<int, RefPtr<InfoWeaponSpirit>> spirits;
  int getSpiritStonCount() const { return _spiritStones; }
  void setSpiritStonCount(int count) { _spiritStones = count; }
  // Tickets for one summon, and for eleven at once.
  int getSummonTicket_1() const { return _summonTickets; }
  void setSummonTicket_1(int count) { _summonTickets = count; }
  int getSummonTicket_11() const { return _summonTickets11; }
  void setSummonTicket_11(int count) { _summonTickets11 = count; }

  // The bonuses are in percent, synergies included.
  double damageBonus = 0;
  double goldBonus = 0;
  double keyBonus = 0;
  int mileageLevel = 0;
  BuffState buffState = NO_BUFF;
  RefPtr<InfoWeaponSpiritBuff> buff;

 private:
  int _spiritStones = 0;
  int _summonTickets = 0;
  int _summonTickets11 = 0;
};
