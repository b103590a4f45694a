/*
 * Chooses the attack formula for a place and adds what a critical hit brings. getAttackDamage gets
 * the plain damage from the normal, prison or devil formula and passes it through
 * getAttackCriDamage if the caller says the hit is critical; getCriticalRate is the roll that can
 * decide this. The devil world relies on its own equipment, while the other places share the
 * artifact, costume and relic steps. Damage travels between the steps as a string.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/core/CappedSum.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/ArtifactSteps.h"
#include "game/player/formulas/DevilArtifacts.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/relics/AdventureRelicManager.h"

// Who attacks where, and what a critical hit adds.
namespace {

using enum CostumeManager::Part;

constexpr E_EQUIP_TYPE weaponSlot = 0;
constexpr E_EQUIP_TYPE criticalSlot = 3;

bool isOutside(const HeroStats& hero) {
  return hero.place == E_PLACE::NORMAL;
}

// --- Chance ----------------------------------------------------------------------------------------------

struct Chance {
  E_COSTUME part;
  E_COSTUME_IDX number;
  // Points added to the chance, not a factor. CAPE, HAND and FOOT 37 together add 30, just what
  // HEAD and BODY 37 take away.
  int percent;
};
constexpr Chance chances[] = {
    {CAPE, 2, 25},  {CAPE, 22, 25}, {SETITEM, 37, -20}, {HEAD, 37, -15},   {BODY, 37, -15},
    {CAPE, 37, 10}, {HAND, 37, 10}, {FOOT, 37, 10},     {SETITEM, 20, 20},
};

// --- Damage ----------------------------------------------------------------------------------------------

constexpr Bonus artifact3[] = {
    {HEAD, 2, times(2)},
    {BODY, 12, plus(0.05f, artifactLevel<artifact::keys>)},
    {HEAD, 14, times(2.5)},
    {CAPE, 17, plus(0.06f, artifactLevel<artifact::extraFloors>)},
    {HEAD, 22, isOutside, plus(0.06f, goldDigits)},
    {isOutside,
     times([](const HeroStats& hero) { return hero.pets.getPetEquipEffect(piece::criticalDamage, 1); })},
};
constexpr Bonus artifact14[] = {{HAND, 20, times(2)}};
constexpr Bonus artifact19[] = {{FOOT, 24, times(1.7)}};
constexpr Bonus artifact24[] = {plus(relicShare<8>)};
// The first four artifacts of the chain that begins with 3; getAttackCriDamage carries on from 29
// through addArtifactsFrom.
constexpr ArtifactStep criticalArtifacts[] = {
    {3, artifact3}, {14, artifact14}, {19, artifact19}, {24, artifact24}};

constexpr Bonus criticals[] = {
    {BODY, 36, isBuffed<buff::attack>, times(3)},
    {CAPE, 36, [](const HeroStats& hero) { return hero.place == E_PLACE::PRISON; }, times(4)},
    {HEAD, 37, times(3.5)},
    {SETITEM, 20, times(4)},
    {JEWEL, 8, plus(0.07f, costumeCount<CostumeManager::HAND>)},
    {CAPE, 40, plus(legendEffect<CostumeManager::CAPE>)},
    {[](const HeroStats& hero) { return hero.costumes.getLegendCount() >= 2; },
     times([](const HeroStats& hero) { return 1 + hero.data.GetCostumeLegendSetEffect(2); })},
};

}  // namespace

std::string UserInfo::getAttackDamage(E_PLACE place, E_CHARACTER character, bool critical, bool offline) {
  constexpr E_CHARACTER penguin = 7;
  // Remains the result for a place without a formula.
  std::string damage = "0";
  switch (place) {
    case E_PLACE::NORMAL:
      damage = getAttackDamageNormal(character, offline);
      break;
    case E_PLACE::PRISON:
      damage = getAttackDamagePrison(character);
      break;
    case E_PLACE::DEVIL:
      damage = getAttackDamageDevil();
      if (character == penguin) {
        const int level = getPetLevel(E_PLACE::DEVIL, pet::penguin);
        // The pet's effect is the percentage of the whole, not an extra: 250 means two and a half
        // times the damage.
        damage = percentOf(std::move(damage),
                           PetManager::getInstance()->getPetEffect(E_PLACE::DEVIL, pet::penguin, level));
      }
      break;
    default:
      break;
  }
  return critical ? getAttackCriDamage(place, damage) : damage;
}

int UserInfo::getCriticalRatePercent(E_PLACE place, bool isHero, bool offline) {
  const HeroStats hero(place, offline);
  if (place == E_PLACE::DEVIL) {
    constexpr E_EQUIP_OPTION chance = 0;
    // The devil world starts from 5 percent and adds the chance options of two slots: options of
    // 12 and 8 make 25, or 55 with the gatekeeper's fourth buff.
    int percent = 5;
    for (const E_EQUIP_TYPE slot : {weaponSlot, criticalSlot}) {
      percent +=
          hero.data.GetEquipOptionTotalRateDevil(slot, getEquipDevil(slot), getEquipLevelDevil(slot), chance);
    }
    return getPetBuffGatekeeper(place) == 4 ? percent + 30 : percent;
  }
  int percent = text::toInt(hero.artifactEffect(artifact::criticalChance));
  for (const Chance& chance : chances) {
    if (hero.has(chance.part, chance.number)) percent = cappedSum(percent, chance.percent);
  }
  // The hero gets these 25 points directly, while other characters need HEAD 7 as well.
  if (hero.princessGives(3) && (isHero || hero.has(HEAD, 7))) percent = cappedSum(percent, 25);
  // Limits the sum only at the end, because costumes can push it below 0 on the way: 10 - 20 + 25
  // gives 15, where an earlier limit would give 25.
  return std::clamp(percent, 0, 100);
}

bool UserInfo::getCriticalRate(E_PLACE place, bool hero, bool offline) {
  const int percent = getCriticalRatePercent(place, hero, offline);
  // The lowest roll is 1, so 25 percent wins on 1 to 25 and 0 percent never wins. From 100 on no
  // roll is made.
  return percent >= 100 || percent >= Random::between(1, 100);
}

std::string UserInfo::getAttackCriDamage(E_PLACE place, const std::string& attack) {
  std::string damage = attack;
  const HeroStats hero(place);
  if (place == E_PLACE::DEVIL) {
    constexpr E_EQUIP_OPTION criticalDamage = 6;
    if (const double effect = getEquipTotalEffectPercentDevil(criticalSlot); effect > 0)
      addPercent(damage, effect);
    const int option = hero.data.GetEquipOptionTotalRateDevil(
        criticalSlot, getEquipDevil(criticalSlot), getEquipLevelDevil(criticalSlot), criticalDamage);
    // Each percentage works on the damage already raised by the one before: 100 raised by 50 and
    // then 20 percent becomes 180, not 170.
    if (option >= 1) addPercent(damage, option);
    // withDevilArtifacts gives a factor but addPercent wants the extra part, so 1.5 is turned into
    // 50.
    addPercent(damage, (withDevilArtifacts(1, 1) - 1) * 100);
    return damage;
  }
  addArtifacts(damage, criticalArtifacts, hero);
  addArtifactsFrom(damage, 29, 2, 5, hero);
  damage = InfiniteArtifactManager::getInstance()->getInfiniteArtiCalculation(
      std::move(damage), INFINITE_ARTIFACT_TYPE::CRITICAL);
  // The bonuses are first gathered into one factor starting at 1, so with none active the damage
  // stays as it is.
  scale(damage, withBonuses(1, criticals, hero));
  const double relics = AdventureRelicManager::getInstance()->getRelicEffectBuffCalculator(
      E_ADVENTURE_PROPERTY_CALCULATE_TYPE::CRITICAL);
  // The relics give only the extra percent; the 100 stands for the damage itself, so 30 leads to
  // 130 percent.
  return percentOf(std::move(damage), relics + 100);
}
