/*
 * Works out the steps of an attack's damage that places share. The damage is a big number in a
 * string, which the artifact, collection, tower and side mode steps change in place; the
 * multiplier functions instead run tables of bonus rows over a double and return it. Rows apply in
 * table order, each to the result of those before it, so plus rows multiply with one another and
 * do not add up. Several counts come from the normal world whichever place is worked out.
 */
#include "game/player/formulas/AttackSteps.h"

#include <algorithm>
#include <cmath>

#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/ArtifactSteps.h"
#include "game/player/formulas/BuffFactors.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/raid/NewRaidManager.h"
#include "game/save/DataManager.h"

namespace {

using enum CostumeManager::Part;

int stones(const HeroStats& hero) {
  return hero.user.getEnchantStoneAllCount();
}

int artifactCount(const HeroStats& hero) {
  return hero.user.getArtifactExistCount(E_PLACE::NORMAL);
}

bool princessAttacks(const HeroStats& hero) {
  return hero.princessGives(1);
}

// --- Artifacts -------------------------------------------------------------------------------------------

constexpr Bonus artifact1[] = {
    {HAND, 2, times(1.5)},
    {HEAD, 12, times(2.5)},
    {BODY, 24, [](const HeroStats& hero) { return hero.isArtifactFull(artifact::totalDamage); }, times(2.2)},
};
constexpr Bonus artifact13[] = {{HAND, 20, times(2)}, {HEAD, 24, floorFrom<3001>, times(3.5)}};
constexpr Bonus artifact18[] = {{FOOT, 24, times(1.7)}};
constexpr Bonus artifact23[] = {plus(relicShare<8>)};
// The bonuses in these rows raise the artifact's effect, not the damage: an effect of 100 with
// HAND 2 and HEAD 12 becomes 100 * 1.5 * 2.5 = 375.
constexpr ArtifactStep attackArtifacts[] = {
    {1, artifact1}, {13, artifact13}, {18, artifact18}, {23, artifact23}};

constexpr Bonus artifact12[] = {{BODY, 21, times(3)}};
constexpr Bonus artifact17[] = {{CAPE, 24, times(3.5)}};
constexpr ArtifactStep crossArtifacts[] = {{12, artifact12}, {17, artifact17}, {22}};

// --- Buffs and what is owned -----------------------------------------------------------------------------

// The attack buffs that only the normal world knows.
template <E_BUFF_TYPE buff>
bool isBuffedOutside(const HeroStats& hero) {
  return hero.place == E_PLACE::NORMAL && !hero.offline && hero.buffTime(buff) >= 1;
}

double fullPets(const HeroStats& hero) {
  // The chick counts as full from level 20 on, while the other pets have to reach the maximum that
  // the pet manager gives for the place. A full chick and two more full pets make a factor of 1 +
  // 3 * 0.3 = 1.9.
  double share = hero.petLevel(pet::chick) >= 20 ? 0.3f : 0;
  for (E_PET pet = pet::hamster; pet <= pet::handsome; ++pet) {
    if (hero.petLevel(pet) >= hero.pets.getPetMaxLevel(hero.place, pet, 1)) share += 0.3f;
  }
  return 1 + share;
}

int petReinforceSum(const HeroStats& hero) {
  int sum = 0;
  for (E_PET pet = pet::chick; pet <= pet::handsome; ++pet)
    sum = cappedSum(sum, hero.user.getPetReinforceLevel(E_PLACE::NORMAL, pet));
  return sum;
}

// A dungeon pass counts twice while the attack buff runs: attackFactor doubles 6 to 12, and the
// pass's own row makes that 30. The newbie rows exclude each other, since each asks for a
// different step. Counts are whole numbers, so SETITEM 12 at a highFloor of 4999 counts 4 and
// multiplies by 5.
constexpr Bonus buffs[] = {
    {[](const HeroStats& hero) { return !hero.offline && hero.buffTime(buff::attack) >= 1; },
     times(buff::attackFactor)},
    {isBuffedOutside<5>, times(9)},
    {isBuffedOutside<6>, times(10)},
    {[](const HeroStats& hero) { return hero.hasDungeonPass(); }, times(2.5)},
    {isNewbie<1>, times(6)},
    {isNewbie<2>, times(4)},
    {isNewbie<3>, times(2)},
    {FOOT, 4, times(2)},
    {CAPE, 6, plus(0.05, artifactLevel<artifact::keys>)},
    {BODY, 13, times(fullPets)},
    {HEAD, 16,
     [](const HeroStats& hero) {
       return hero.buffTime(buff::attack) >= 1 && hero.buffTime(buff::gold) >= 1 &&
              hero.buffTime(buff::speed) >= 1;
     },
     times(4)},
    {BODY, 16, plus(0.2f, keyDigits)},
    {FOOT, 16, plus(0.5f, gemDigits)},
    {HEAD, 18, plus(0.13, costumeCount<CostumeManager::HEAD>)},
    {FOOT, 19, times(2)},
    {HEAD, 20, plus(0.01f, stones)},
    {BODY, 20, plus(0.15f, artifactCount)},
    {CAPE, 23, [](const HeroStats& hero) { return hero.princessGives(3); }, times(8)},
    {HAND, 24, plus(0.15f, relicLevel<1>)},
    {FOOT, 25,
     plus(0.04f,
          [](const HeroStats&) { return SpecialMissionManager::getInstance()->getSpecialMissionClear(); })},
    {BODY, 33, [](const HeroStats& hero) { return hero.user.getHitCount(hero.place) >= 2; }, times(4)},
    {BODY, 37, times(3.5)},
    {FOOT, 39, times(5.86)},
    {SETITEM, 4, plus(0.4, [](const HeroStats& hero) { return hero.costumes.getExistAuraCount(); })},
    {SETITEM, 12, plus(1.0, [](const HeroStats& hero) { return hero.highFloor() / 1000; })},
    {SETITEM, 17, plus(0.3, petReinforceSum)},
    {SETITEM, 18, plus(0.03, [](const HeroStats& hero) { return hero.costumes.getExistCount(); })},
    {SETITEM, 35,
     plus(0.25f, [](const HeroStats& hero) { return hero.user.getArtifactMaxLevelCount(E_PLACE::NORMAL); })},
};

// --- Who attacks -----------------------------------------------------------------------------------------

constexpr Bonus princessHelp[] = {
    times([](const HeroStats& hero) { return hero.has(HAND, 9) ? 20.0 : 8.0; }),
    plus(relicShare<3>),
    {[](const HeroStats& hero) { return hero.petReinforce(pet::princess) > 0; },
     times([](const HeroStats& hero) { return hero.petReinforce(pet::princess); })},
};

// A sum of 4 gives 4^4.5 / 100 = 5.12, which plus turns into a factor of 6.12. A sum of 0 gives no
// bonus.
double legendLevels(const HeroStats& hero) {
  int sum = 0;
  for (E_COSTUME part = HEAD; part <= FOOT; ++part) sum += hero.costumes.getLegendLevel(part);
  return std::pow(sum, 4.5) / 100;
}

// A hit counter at its top of 40 gives CAPE 14 a share of 0.2 * 40 = 8, so a factor of 9. The last
// row needs its condition because times, unlike plus, would let an effect of 0 wipe out the
// multiplier.
constexpr Bonus heroes[] = {
    {CAPE, 14, plus(0.2, [](const HeroStats& hero) { return hero.stack.getHitBuff(); })},
    {CAPE, 20, plus(0.4f, artifactCount)},
    {SETITEM, 37, times(4)},
    {SETITEM, 40, plus(legendLevels)},
    {SETITEM, 40, [](const HeroStats& hero) { return hero.pets.getPetEquipCollectEffectTamrin() > 0; },
     times([](const HeroStats& hero) { return hero.pets.getPetEquipCollectEffectTamrin(); })},
};

// HEAD 26 counts the chick's levels beyond 20: level 30 gives 0.3 * 10 = 3, a factor of 4. Up to
// level 20 the share is not positive, and plus leaves the value alone.
constexpr Bonus chicks[] = {
    {CAPE, 18, plus(0.2, costumeCount<CostumeManager::CAPE>)},
    {HEAD, 26, plus(0.3, [](const HeroStats& hero) { return cappedSum(hero.petLevel(pet::chick), -20); })},
    {HAND, 32, plus(0.5f, [](const HeroStats& hero) { return hero.user.getAttendVip(); })},
    {SETITEM, 9, plus(relicShare<2>)},
};

constexpr Bonus legends[] = {
    {HEAD, 40, plus(legendEffect<CostumeManager::HEAD>)},
    {FOOT, 40, plus([](const HeroStats& hero) {
       return hero.legendEffect(FOOT) * hero.user.getEquipLegendExistCount(E_PLACE::NORMAL);
     })},
    {JEWEL, 40,
     plus([](const HeroStats& hero) { return hero.legendEffect(JEWEL) * std::max(0, stones(hero)); })},
    {[](const HeroStats& hero) { return hero.costumes.getLegendCount() >= 3; },
     times([](const HeroStats& hero) { return 1 + hero.data.GetCostumeLegendSetEffect(3); })},
};

// --- What comes after the attacker -----------------------------------------------------------------------

constexpr Bonus late[] = {
    {[](const HeroStats& hero) { return hero.place == E_PLACE::NORMAL && hero.has(JEWEL, 16); },
     plus(0.01, [](const HeroStats& hero) { return hero.highFloor(); })},
    {SETITEM, 25, plus(0.1, [](const HeroStats& hero) { return hero.stack.getSetItemEffectIdx25Count(); })},
    {SETITEM, 29,
     plus([](const HeroStats& hero) { return std::min(0.01 * hero.user.getRevival(hero.place), 10.0); })},
    {SETITEM, 24, plus(0.1, [](const HeroStats& hero) { return hero.user.getEquipHigh(E_PLACE::NORMAL); })},
    {SETITEM, 36,
     plus(0.1,
          [](const HeroStats&) {
            // Counts above 100 bring no more, so the share ends at 0.1 * 100 = 10, a factor of 11.
            return std::min(DataManager::getHistoryDataInt(E_HISTORY_DATA::VIP_COUNT), 100);
          })},
};

// The bonuses of some managers are added to 1 in single precision.
double singlePercent(double share) {
  // A share of 0.25 becomes 125 percent, and a share of 0 becomes 100, which leaves the damage as
  // it is.
  return (static_cast<float>(share) + 1) * 100;
}

}  // namespace

void addAttackArtifacts(std::string& damage, const HeroStats& hero) {
  const InfiniteArtifactManager& infinite = *InfiniteArtifactManager::getInstance();
  addArtifacts(damage, attackArtifacts, hero);
  // The ranges start above the artifacts listed by hand, here 28 after 23 and below 27 after 22. A
  // listed artifact that also fell into its range would count twice.
  addArtifactsFrom(damage, 28, 1, 5, hero);
  damage = infinite.getInfiniteArtiCalculation(std::move(damage), INFINITE_ARTIFACT_TYPE::ATTACK);
  addArtifacts(damage, crossArtifacts, hero);
  addArtifactsFrom(damage, 27, 5, 4, hero);
  damage = infinite.getInfiniteArtiCalculation(std::move(damage), INFINITE_ARTIFACT_TYPE::CROSS);
}

void applyCollections(std::string& damage, const HeroStats& hero) {
  // These effects are percentages of the whole damage, not additions to it: 150 turns 1000 into
  // 1500, and 100 changes nothing.
  damage = percentOf(std::move(damage), hero.data.GetEnchantStoneEffect(1, 0, false));
  damage = percentOf(std::move(damage), hero.data.GetEnchantStoneEffectNew(4, 0, false));
  damage = percentOf(std::move(damage), hero.data.GetDexEffect(false));
  damage = percentOf(std::move(damage), hero.data.GetDexMonsterEffect(false));
  // This one is a plain factor, left out at 0 because multiplying by it would wipe out the damage.
  if (const double equipment = hero.pets.getPetEquipCollectEffect(); equipment > 0) {
    damage = TovUtils::bigMulNum(std::move(damage), TovUtils::doubleToString(equipment));
  }
}

void addTower(std::string& damage, const HeroStats& hero) {
  constexpr Bonus bonuses[] = {
      {HEAD, 28, plus(0.15f, [](const HeroStats& hero) { return hero.petLevel(pet::hamster); })}};
  const double effect = hero.townEffect(TownManager::TOWER);
  if (effect <= 0) return;
  addPercent(damage, effect);
  // This scales the whole damage, not just the tower's part: 100 with a tower effect of 50 is 150,
  // and HEAD 28 with a hamster at level 10 makes that 150 * 2.5 = 375. Without a tower effect,
  // HEAD 28 brings nothing.
  scale(damage, withBonuses(1, bonuses, hero));
}

double buffMultiplier(const HeroStats& hero) {
  return withBonuses(1, buffs, hero);
}

double heroMultiplier(std::span<const Bonus> ofPlace, const HeroStats& hero) {
  double multiplier = princessAttacks(hero) ? withBonuses(1, princessHelp, hero) : 1;
  multiplier = withBonuses(multiplier, ofPlace, hero);
  multiplier = withBonuses(multiplier, heroes, hero);
  return withBonuses(multiplier, legends, hero);
}

double chickMultiplier(std::span<const Bonus> ofPlace, const HeroStats& hero) {
  // The steps that follow only multiply, so a pet effect of 0 keeps the result at 0 whatever
  // costumes are worn.
  double multiplier = hero.pets.getPetEffect(hero.place, pet::chick, hero.petLevel(pet::chick));
  if (const double reinforce = hero.petReinforce(pet::chick); reinforce > 0) multiplier *= reinforce;
  if (hero.place == E_PLACE::NORMAL) multiplier *= hero.pets.getPetEquipEffect(piece::chickDamage, 1);
  // The chick needs HEAD 7 to get the princess's help, which the hero gets without it. Both use
  // the same rows, so HAND 9 raises the help from 8 to 20 here too.
  if (hero.has(HEAD, 7) && princessAttacks(hero)) multiplier = withBonuses(multiplier, princessHelp, hero);
  multiplier = withBonuses(multiplier, chicks, hero);
  multiplier = withBonuses(multiplier, ofPlace, hero);
  return withBonuses(multiplier, legends, hero);
}

double lateMultiplier(const HeroStats& hero) {
  const double multiplier = withBonuses(1, late, hero);
  const double evolution = hero.pets.getPetEvolutionEffect1(
      hero.place, pet::handsome, hero.user.getPetEvolutionLevel(E_PLACE::NORMAL, pet::handsome));
  // An effect of 0 or less is left out, as it would otherwise take away the whole multiplier.
  return evolution > 0 ? multiplier * evolution : multiplier;
}

void applySideModes(std::string& damage) {
  const CostumeSkinManager& skins = *CostumeSkinManager::getInstance();
  const double raid = NewRaidManager::getInstance()->getAccrueEffect(E_RAID_ACCRUE_EFFECT_TYPE::DAMAGE);
  // Each percentage applies to what the one before it left, so 1000 with 125 and then 130 becomes
  // 1250 and then 1625. The raid effect is in percent already and only gets 100 added, whereas the
  // others come as shares.
  for (const double percent : {
           singlePercent(skins.getEffectBuff()),
           singlePercent(skins.getEffectOwned()),
           singlePercent(BadgeManager::getInstance()->getBadgeBuffCount(E_BADGE_BUFF::ATTACK, 0)),
           singlePercent(LootsManager::getInstance()->getLootDmgEffect()),
           static_cast<double>(static_cast<float>(raid) + 100),
       }) {
    damage = percentOf(std::move(damage), percent);
  }
}

double raidSetFactor(const HeroStats&) {
  // The factor grows with the length of the written total, not with its value: five characters
  // give 6.
  return 1.0 + TovUtils::toString(NewRaidManager::getInstance()->getTotalAbilityPoint()).size();
}

double runningBuffsFactor(const HeroStats& hero) {
  double seconds = 0;
  for (const E_BUFF_TYPE buff : {0, 1, 2}) seconds += hero.buffTime(buff);
  // 27500 seconds in all give 100 percent, a factor of 2. The cap of 1500 is reached at 412500
  // seconds, and from there the factor stays at 16.
  return 1 + std::clamp(seconds / 275, 0.0, 1500.0) / 100;
}
