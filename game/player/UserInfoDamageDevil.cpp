/*
 * Computes the devil world's attack in a double, multiplying the weapon's effect by one factor
 * after another, and converts it to text at the end. Most factors are skipped unless they exceed
 * their neutral value, so an absent bonus of 0 can't wipe out the damage.
 * getEquipTotalEffectPercentDevil does the same for one slot, and getAttackCriDamage adds its
 * result as a percentage.
 */
#include "game/core/TovUtils.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/DevilArtifacts.h"
#include "game/player/formulas/GameData.h"

std::string UserInfo::getAttackDamageDevil() {
  constexpr E_EQUIP_TYPE weapon = 0;
  GameData& data = *GameData::getInstance();
  const E_EQUIP_IDX item = getEquipDevil(weapon);
  const int level = getEquipLevelDevil(weapon);

  // The 10 gives an attack without any weapon effect something to multiply.
  double damage = data.GetEquipEffectRateDevil(weapon, item, level) + 10;
  // From floor 10100 of the normal world on, each hundred floors give ten percent.
  const int hundreds = (getHighFloor(E_PLACE::NORMAL) - 10000) / 100;
  // Floor 10250 has two full hundreds, which gives 1.2; dividing by 100.0 keeps the fraction that
  // integers would lose.
  if (hundreds > 0) damage *= 1 + hundreds * 10 / 100.0;
  if (getBuffTime(buff::devilAttack) >= 1) damage *= 3;
  if (const double evolution = data.GetEquipEvolutionRateDevil(item); evolution > 1) damage *= evolution;
  const double reinforce = data.GetEquipReinforceRateDevil(getEquipReinforceLevelDevil(weapon));
  if (reinforce > 0) damage *= reinforce;
  const int option = data.GetEquipOptionTotalRateDevil(weapon, item, level, 1);
  if (option > 0) damage *= 1 + option / 100.0;
  if (const double artifacts = withDevilArtifacts(1, 0); artifacts > 1) damage *= artifacts;
  if (getPetBuffGatekeeper(E_PLACE::DEVIL) == 1) damage *= 3;
  return TovUtils::doubleToString(damage);
}

double UserInfo::getEquipTotalEffectPercentDevil(E_EQUIP_TYPE slot) {
  const GameData& data = *GameData::getInstance();
  const E_EQUIP_IDX item = getEquipDevil(slot);
  double effect = data.GetEquipEffectRateDevil(slot, item, getEquipLevelDevil(slot));
  if (const double evolution = data.GetEquipEvolutionRateDevil(item); evolution > 1) effect *= evolution;
  const double reinforce = data.GetEquipReinforceRateDevil(getEquipReinforceLevelDevil(slot));
  return reinforce > 0 ? effect * reinforce : effect;
}
