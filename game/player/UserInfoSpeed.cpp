/*
 * Works out the hero's attack and walking times, the gold rate of a monster and the price rate
 * after discounts. Most effects stand in constant Bonus tables that pair conditions with a factor
 * or an addition, and withBonuses runs a value through one table. The public methods choose which
 * tables apply to the place, to offline play or to a kill. Times are in seconds, so a factor below
 * 1 makes the hero faster.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/ParameterManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/ArtifactSteps.h"
#include "game/player/formulas/BuffFactors.h"
#include "game/player/formulas/DevilArtifacts.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/social/friends/FriendManager.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

using enum CostumeManager::Part;

// --- Movement --------------------------------------------------------------------------------------------

bool isOneKill(const HeroStats& hero) {
  return hero.user.getOneKill(E_PLACE::PRISON);
}

// Every second ten of the kills, beginning with the 21st.
bool isSecondTen(const HeroStats&) {
  const int kills = PrisonManager::getInstance()->getDungeonKill();
  // Kills 21 to 30 and 41 to 50 pass, 31 to 40 don't. The first test is needed because the
  // remainder alone would let 1 to 10 through.
  return kills >= 21 && (kills - 1) % 20 < 10;
}

// These depend on what is going on right now, so getUserSpeed leaves them out for offline play.
constexpr Bonus moments[] = {
    {isBuffed<buff::speed>, times(buff::strideFactor)},
    {isNewbie<1>, times(0.5)},
    {isNewbie<2>, times(0.7f)},
    {isNewbie<3>, times(0.9f)},
    {[](const HeroStats& hero) { return hero.princessGives(2); }, times(0.5)},
};

// Used in the normal place and the prison alike, offline too.
constexpr Bonus speeds[] = {
    times([](const HeroStats&) -> double {
      return 1 - FriendManager::getInstance()->getFriendBonusSpeed() / 100;
    }),
    {BODY, 2, times(0.9f)},
    {FOOT, 15, times(0.9f)},
    {[](const HeroStats& hero) { return hero.costumes.getLegendCount() >= 5; },
     times([](const HeroStats& hero) { return hero.data.GetCostumeLegendSetEffect(5); })},
};

// Applied on top of the shared speeds. FOOT 32 takes one percent per VIP attendance from 1 to 10,
// so 10 gives 0.9, while 0 or 11 gives nothing.
constexpr Bonus prisonSpeeds[] = {
    {FOOT, 2, times(0.85f)},
    {FOOT, 20, times(0.85f)},
    {FOOT, 32,
     [](const HeroStats& hero) { return hero.user.getAttendVip() > 0 && hero.user.getAttendVip() <= 10; },
     times([](const HeroStats& hero) { return 1 - 0.01 * hero.user.getAttendVip(); })},
    {HEAD, 23, isOneKill, times(0.7f)},
    {SETITEM, 14, isSecondTen, times(0.5)},
};

// Running fever wins over item fever, and the two don't multiply.
double feverFactor(const UserInfo& user) {
  if (user.getFeverTime() > 0) return 0.25;
  if (user.getItemFeverTime() <= 0) return 1;
  const double factor = ParameterManager::getInstance()->getParameterDouble("item_fever_effect");
  // A parameter of 0 would turn the walking time into 0, so it counts as no change.
  return factor != 0 ? factor : 1;
}

// --- Gold of a monster -----------------------------------------------------------------------------------

constexpr Bonus artifact16[] = {{HAND, 20, times(2)}};
constexpr Bonus artifact21[] = {{FOOT, 24, times(1.7)}};
constexpr Bonus artifact26[] = {plus(relicShare<8>)};
// Artifacts 16, 21 and 26 bring a small bonus table of their own; the others are listed by number
// alone.
constexpr ArtifactStep goldArtifacts[] = {{16, artifact16},
                                          {21, artifact21},
                                          {26, artifact26},
                                          {31},
                                          {38},
                                          {43},
                                          {49},
                                          {57},
                                          {62},
                                          {67},
                                          {72},
                                          {77},
                                          {82},
                                          {87}};

int hamsterLevel(const HeroStats& hero) {
  return hero.petLevel(pet::hamster);
}

int handsAndFeet(const HeroStats& hero) {
  return costumeCount<CostumeManager::HAND>(hero) + costumeCount<CostumeManager::FOOT>(hero);
}

// The factor is 4 while the equipped weapon is also the reborn one, otherwise 3.
double rebornFactor(const HeroStats& hero) {
  return hero.user.getEquip(E_PLACE::NORMAL) == hero.user.getEquipReborn(E_PLACE::NORMAL) ? 4 : 3;
}

// These count for every gold rate, the ones in killGolds only when a monster is killed.
constexpr Bonus golds[] = {
    {FOOT, 9, plus(0.1f, hamsterLevel)},
    {HEAD, 14, times(2.5)},
    {HAND, 17, plus(0.06f, artifactLevel<artifact::keyOfKeys>)},
    {HAND, 18, plus(0.07, handsAndFeet)},
    {JEWEL, 3, isBuffed<buff::speed>, times(2)},
    {FOOT, 30,
     plus(0.02f, [](const HeroStats& hero) { return hero.town.getTownLevel(TownManager::BUILDING); })},
    {CAPE, 3, times(2)},
};

constexpr Bonus killGolds[] = {
    {HAND, 37, times(4)},
    {HAND, 7, times(rebornFactor)},
    {HAND, 8, floorFrom<815>, times(2.5)},
    {SETITEM, 3, plus(0.56, [](const HeroStats& hero) { return hero.user.getAttendVip(); })},
};

}  // namespace

// Outside the devil place the time is the artifact's effect less that of relic 1. In the devil
// place it starts from 0.5 and the two buffs multiply: without artifact changes both together give
// 0.5 * 0.5 * 0.8 = 0.2.
double UserInfo::getAttackSpeed(E_PLACE place) {
  const HeroStats hero(place);
  if (place != E_PLACE::DEVIL) return hero.artifactEffect(artifact::attackSpeed) - hero.relicEffect(1);
  double seconds = withDevilArtifacts(0.5, 3);
  if (getBuffTime(buff::devilAttackSpeed) >= 1) seconds *= 0.5;
  if (getPetBuffGatekeeper(place) == 3) seconds *= 0.8;
  return seconds;
}

// The devil place has its own calculation and returns early, without using the tables. Places
// other than that, normal and prison get the plain 0.125.
double UserInfo::getUserSpeed(E_PLACE place, bool offline) {
  constexpr double walk = 0.125;
  const HeroStats hero(place, offline);
  if (place == E_PLACE::DEVIL) {
    constexpr E_EQUIP_TYPE slot = 2;
    constexpr E_EQUIP_OPTION movement = 4;
    const int option =
        hero.data.GetEquipOptionTotalRateDevil(slot, getEquipDevil(slot), getEquipLevelDevil(slot), movement);
    // With the buff and an option of 20 the start value is 0.0625 * 0.8 = 0.05. Dividing by 100.0
    // keeps the fraction that a whole-number division would drop.
    const double seconds =
        withDevilArtifacts((getBuffTime(buff::devilSpeed) >= 1 ? walk / 2 : walk) * (1 - option / 100.0), 4);
    return getPetBuffGatekeeper(place) == 2 ? seconds * 0.7 : seconds;
  }
  if (place != E_PLACE::NORMAL && place != E_PLACE::PRISON) return walk;
  double seconds = offline ? walk : withBonuses(walk, moments, hero);
  seconds = withBonuses(seconds, speeds, hero);
  // Returns before the fever factor, so fever doesn't speed up the prison.
  if (place == E_PLACE::PRISON) return withBonuses(seconds, prisonSpeeds, hero);
  return offline ? seconds : seconds * feverFactor(*this);
}

// The rate is a percentage held as decimal text, so it isn't bound to the range of a double. It
// starts at 100 plus the kill gold artifact, whatever place is passed. The steps mix additions and
// multiplications, so moving one changes the result.
std::string UserInfo::getMonsterBonusRate(E_PLACE, bool kill) {
  const HeroStats hero(E_PLACE::NORMAL);
  std::string rate =
      TovUtils::bigAddNum("100", TovUtils::doubleToString(hero.artifactEffect(artifact::killGold)));
  addArtifacts(rate, goldArtifacts, hero);
  rate = InfiniteArtifactManager::getInstance()->getInfiniteArtiCalculation(std::move(rate),
                                                                            INFINITE_ARTIFACT_TYPE::KILL);
  rate = WeaponSpiritManager::getInstance()->getSpiritCalculation(
      std::move(rate), WeaponSpiritManager::E_EFFECT_TYPE::GOLD, false);
  // The table factors are gathered in one number starting from 1 and applied to the text once.
  double factor = withBonuses(1, golds, hero);
  if (kill) factor = withBonuses(factor, killGolds, hero);
  scale(rate, factor);
  // The town share is added only for a kill and only when it is positive.
  if (const double town = kill ? hero.townEffect(TownManager::BUILDING) : 0; town > 0) addPercent(rate, town);
  const double raid = NewRaidManager::getInstance()->getAccrueEffect(E_RAID_ACCRUE_EFFECT_TYPE::GOLD);
  // The effect is a percentage on top of the whole: 25 scales the rate to 125 percent.
  rate = percentOf(std::move(rate), static_cast<float>(raid) + 100);
  return percentOf(std::move(rate), AdventureRelicManager::getInstance()->getRelicTotalEffect(28) + 100);
}

// The percentage of the price still to be paid: a discount of 30 gives 70, and one above 100 stops
// at 0. Discounts apply in the normal place only.
int UserInfo::getBuySaleRate(E_PLACE place) {
  if (place != E_PLACE::NORMAL) return 100;
  return std::max(text::toInt(100 - HeroStats(place).artifactEffect(artifact::discount)), 0);
}
