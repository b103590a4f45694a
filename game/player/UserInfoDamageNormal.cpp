/*
 * Builds the normal world's attack damage from the weapon and then applies one group of bonuses
 * after another to the same string. A single HeroStats carries the place and the offline flag
 * through the steps, and the tables of Bonus rows pair conditions with effects that are gathered
 * into one factor before the damage is scaled. The hero and the other characters share nearly all
 * steps and differ only in the table used for who attacks.
 */
#include <algorithm>

#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/home/town/TownManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/ArtifactSteps.h"
#include "game/player/formulas/AttackSteps.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

using enum CostumeManager::Part;

// --- Costumes --------------------------------------------------------------------------------------------

template <E_QUEST quest>
int questLevel(const HeroStats& hero) {
  return hero.user.getQuestLevel(E_PLACE::NORMAL, quest);
}

// Pays in two separate ranges of floors and nothing elsewhere. At quest level 50 it gives 1.5 on
// floor 1500, 0 on floor 4000 and 0.5 on floor 7000.
double quest22(const HeroStats& hero) {
  const int floor = hero.floor();
  const float level = static_cast<float>(questLevel<22>(hero));
  if (floor > 1000 && floor <= 2000) return 0.03f * level;
  return hero.floorFrom(6001) ? 0.01f * level : 0;
}

// Only full threes count, so 10 stones give 0.12. The limit of 3.2 is reached at 240 stones, and a
// negative count is taken as 0.
double stonesByThree(const HeroStats& hero) {
  const int threes = std::max(hero.user.getEnchantStoneAllCount(), 0) / 3;
  return std::min(0.04f * static_cast<float>(threes), 3.2f);
}

// Walks the numbers from secondAttack to secondTotalDamage, both included, so the artifacts
// between them must stay numbered without foreign ones in the range.
int fullSecondArtifacts(const HeroStats& hero) {
  int count = 0;
  for (E_ARTIFACT each = artifact::secondAttack; each <= artifact::secondTotalDamage; ++each)
    count += hero.isArtifactFull(each);
  return count;
}

// Two building levels are worth 0.01 and an odd one is dropped: a sum of 51 gives 0.25. The limit
// of 4 is reached at 800 levels.
double townLevels(const HeroStats& hero) {
  int sum = 0;
  for (E_TOWN building = TownManager::TOWER; building <= TownManager::SATELLITE; ++building)
    sum += hero.town.getTownLevel(building);
  return std::min<double>(0.01f * static_cast<float>(sum / 2), 4);
}

// Gives 4 even at mileage level 0, and 7 at level 6.
double spiritMileage(const HeroStats&) {
  return 4 + 0.5f * static_cast<float>(WeaponSpiritManager::getInstance()->getCurrentMileageLv());
}

int relicLevels(const HeroStats& hero) {
  int sum = 0;
  for (E_RELIC relic = 1; relic <= 9; ++relic) sum = cappedSum(sum, hero.relicLevel(relic));
  return sum;
}

// Counts the levels above 50, with ten extra levels while SETITEM 6 is worn: level 70 gives 20, or
// 30 with the set.
int artifact9Over50(const HeroStats& hero) {
  return cappedSum(hero.artifactLevel(artifact::keys), (hero.has(SETITEM, 6) ? 10 : 0) - 50);
}

// Up to floor 3000 an effect of 200 gives 2. Higher up it gives a tenth of that, 0.2, and only
// with BODY 39.
double lowFloorRelic(const HeroStats& hero) {
  if (hero.floor() <= 3000) return hero.relicEffect(5) / 100;
  return hero.has(BODY, 39) ? hero.relicEffect(5) / 1000 : 0;
}

// A row names a costume, sometimes a further condition, and then the effect. The last one names no
// costume because lowFloorRelic itself decides when it counts.
constexpr Bonus costumes[] = {
    {CAPE, 16, plus(0.05f, goldDigits)},
    {BODY, 4, floorFrom<1001>, times(3)},
    {BODY, 5, floorUpTo<1000>, times(1.75)},
    {BODY, 7, plus(0.01, questLevel<24>)},
    {BODY, 8, [](const HeroStats& hero) { return questLevel<25>(hero) >= 1; },
     plus(0.01, [](const HeroStats& hero) { return hero.stack.getQuest25Buff(); })},
    {HEAD, 11, plus(0.2, [](const HeroStats& hero) { return hero.stack.getRevivalAttackBuff(); })},
    {CAPE, 15, plus(0.5, [](const HeroStats& hero) { return hero.stack.getEnchantRevivalAttackBuff(); })},
    {FOOT, 12, plus(0.1, [](const HeroStats& hero) { return hero.stack.getDragonBuff(); })},
    {FOOT, 14, plus(0.1, [](const HeroStats& hero) { return hero.stack.getHellBuff(); })},
    {HAND, 14, floorFrom<1500>, times(3)},
    {HAND, 21, plus(quest22)},
    {SETITEM, 21,
     plus(0.075,
          [](const HeroStats& hero) { return cappedSum(hero.user.getEquipPermanent(E_PLACE::NORMAL), -1); })},
    {HAND, 23, floorUpTo<3000>, times(3.5)},
    {FOOT, 23, floorFrom<3001>, times(3.5)},
    {BODY, 22, plus(0.00005f, artifactLevel<15>)},
    {BODY, 25, [](const HeroStats& hero) { return hero.stack.getReviveSpecial() >= 1; }, times(4)},
    {BODY, 27, plus(stonesByThree)},
    {CAPE, 27, plus(0.5f, fullSecondArtifacts)},
    {HAND, 27, plus(0.12f, relicLevel<2>)},
    {CAPE, 28,
     plus(0.015f, [](const HeroStats& hero) { return hero.town.getTownLevel(TownManager::TOWER); })},
    {HAND, 28, [](const HeroStats& hero) { return questLevel<25>(hero) >= 999; }, times(3.5)},
    {HEAD, 29, floorUpTo<2000>, times(4)},
    {HAND, 29, floorUpTo<3000>, times(3.5)},
    {FOOT, 29, [](const HeroStats& hero) { return hero.costumes.isExistSet(29); }, times(4)},
    {HEAD, 30, plus(townLevels)},
    {HEAD, 31, plus(spiritMileage)},
    raidSet,
    {HEAD, 32, plus(0.1f, [](const HeroStats& hero) { return hero.user.getAttendDay(); })},
    {HEAD, 34, floorUpTo<5000>, times(3.5)},
    {HEAD, 35, plus(0.04f, relicLevels)},
    {BODY, 35, plus(0.15f, relicLevel<3>)},
    {CAPE, 35, plus(0.35f, artifact9Over50)},
    {FOOT, 35, plus(0.1f, costumeCount<CostumeManager::FOOT>)},
    {HEAD, 36, isBuffed<buff::gold>, times(3)},
    {FOOT, 37, [](const HeroStats& hero) { return hero.user.getFloorCount(E_PLACE::NORMAL) == 5; }, times(6)},
    {JEWEL, 5, plus(0.1f, costumeCount<CostumeManager::HEAD>)},
    {SETITEM, 10, [](const HeroStats& hero) { return hero.stack.getReviveKeyBooster() != 0; }, times(11)},
    plus(lowFloorRelic),
};

// --- Who attacks -----------------------------------------------------------------------------------------

constexpr Bonus heroes[] = {
    {HAND, 4, plus(0.01, [](const HeroStats& hero) { return hero.floor() / 5; })},
    {BODY, 29, [](const HeroStats& hero) { return hero.user.getHitCount(E_PLACE::NORMAL) == 1; }, times(11)},
};

// Taken for every character other than 0.
constexpr Bonus chicks[] = {
    {HEAD, 9, floorFrom<1200>, times(4.5)},
    {HAND, 26, floorFrom<3001>, times(5)},
    {FOOT, 26, floorUpTo<3000>, times(6)},
    {HEAD, 38, [](const HeroStats& hero) { return hero.stack.getTotalAttackChickBuffTime() >= 1; }, times(9)},
    runningBuffs,
    times([](const HeroStats&) {
      // The relic effect is in percent, so 40 gives a factor of 1.4 and 0 leaves the damage alone.
      return 1 + 0.01 * AdventureRelicManager::getInstance()->getRelicTotalEffect(21);
    }),
};

// Its level is the devil world's highest floor.
constexpr ArtifactStep floorArtifacts[] = {{45}};

// --- Steps of the normal world only ----------------------------------------------------------------------

std::string weaponAttack(const HeroStats& hero) {
  E_EQUIP weapon = hero.user.getEquip(E_PLACE::NORMAL);
  int level = hero.user.getEquipLevel(E_PLACE::NORMAL);
  // The buff lends levels, and with the sixth one the next weapon.
  if (const int lent = hero.buffTime(buff::stack); lent >= 1) {
    level = cappedSum(level, lent);
    if (level >= 6) {
      weapon = cappedSum(weapon, 1);
      // Level 6 becomes level 1 of the next weapon: weapon 12 at level 4 with 3 lent levels
      // reaches 7 and attacks as weapon 13 at level 2.
      level -= 5;
    }
  }
  return hero.data.GetEquipAttack(E_PLACE::NORMAL, weapon, level, hero.user.getHonorLevel(honor::weapon));
}

void applyPetEquipment(std::string& damage, const HeroStats& hero) {
  const auto effect = [&](int number) { return hero.pets.getPetEquipEffect(number, 1); };
  if (const double forOddDigits = effect(piece::oddFloorDamage); forOddDigits > 1) {
    int oddDigits = 0;
    for (int floor = hero.floor(); floor > 0; floor /= 10) oddDigits += floor % 2;
    // The effect counts once for each odd digit of the floor: 1.5 on floor 1234, with its 1 and 3,
    // triples the damage. Floor 2468 has none and is skipped, as a factor of 0 would erase the
    // damage.
    if (oddDigits > 0) scale(damage, forOddDigits * oddDigits);
  }
  if (const double factor = effect(piece::damage); factor > 1) scale(damage, factor);
  if (hero.user.getHongHitCount(E_PLACE::NORMAL) >= 1) scale(damage, effect(piece::damageAfterHong));
}

void applyAdventures(std::string& damage) {
  const AdventureRelicManager& relics = *AdventureRelicManager::getInstance();
  for (const double bonus : {
           relics.getRelicEffectBuffCalculator(E_ADVENTURE_PROPERTY_CALCULATE_TYPE::DAMAGE),
           relics.getRelicCollectEffect(17),
           AdventureManager::getInstance()->getPartyAbilityDamage(),
       }) {
    // Each bonus is an extra percentage, so 100 is added to keep the damage itself. They multiply
    // one another: 10, 20 and 0 percent make 1.32 times.
    damage = percentOf(std::move(damage), bonus + 100);
  }
}

void applySpirits(std::string& damage, const HeroStats& hero) {
  const WeaponSpiritManager& spirits = *WeaponSpiritManager::getInstance();
  // The spirits' lasting effect comes before the return below, so it counts offline as well.
  damage = spirits.getSpiritCalculation(std::move(damage), WeaponSpiritManager::E_EFFECT_TYPE::DAMAGE, false);
  // A buff of some seconds must not count for all the hours away.
  if (hero.offline || spirits.getBuffState() != WeaponSpiritManager::BUFF_ACTIVE) return;
  const InfoWeaponSpiritBuff* buff = spirits.getInfoWeaponSpiritBuff();
  // An active buff may have no row or raise something other than damage; then nothing changes.
  if (buff && buff->getType() == InfoWeaponSpiritBuff::damage) scale(damage, buff->getIncreases());
}

}  // namespace

std::string UserInfo::getAttackDamageNormal(E_CHARACTER character, bool offline) {
  const HeroStats hero(E_PLACE::NORMAL, offline);
  // Has to come first, since the later steps only change an amount that is already there.
  std::string damage = weaponAttack(hero);
  addAttackArtifacts(damage, hero);
  addArtifacts(damage, floorArtifacts, hero);
  applyCollections(damage, hero);
  addTower(damage, hero);
  // The town's effect is an extra percentage, and a building that gives nothing is passed over.
  if (const double effect = hero.townEffect(TownManager::APARTMENT); effect > 0) addPercent(damage, effect);
  applyPetEquipment(damage, hero);
  scale(damage, buffMultiplier(hero));
  // Starts from 1, so a hero without a matching costume keeps the damage unchanged.
  scale(damage, withBonuses(1, costumes, hero));
  // Character 0 is the hero; all others are counted as chicks and use their own table.
  scale(damage, character == 0 ? heroMultiplier(heroes, hero) : chickMultiplier(chicks, hero));
  scale(damage, lateMultiplier(hero));
  applySideModes(damage);
  applyAdventures(damage);
  // Needs the hero's offline flag to leave out the short spirit buff, which the adventure step
  // before it doesn't.
  applySpirits(damage, hero);
  return damage;
}
