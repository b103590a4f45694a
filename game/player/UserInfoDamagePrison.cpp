/*
 * Works out the attack damage in the prison as a number held in text. It starts from the equipped
 * weapon's attack, lets artifacts, collections and the tower change that text in turn, then scales
 * it by buffs, costumes, the character's own multiplier and a last common one. The helpers read
 * kills and time from PrisonManager at each call, so the result changes during a run.
 */
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/AttackSteps.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/prison/PrisonManager.h"

namespace {

using enum CostumeManager::Part;

// The limit itself counts: killsFrom<2000> already holds at exactly 2000 kills.
template <int first>
bool killsFrom(const HeroStats&) {
  return PrisonManager::getInstance()->getDungeonKill() >= first;
}

// Integer division counts full hundreds only, so 250 kills give 2 and 99 give 0.
int killsInHundreds(const HeroStats&) {
  return PrisonManager::getInstance()->getDungeonKill() / 100;
}

// Time used so far, with the fraction cut off: 30 at the start and 12.5 now give 17.
int secondsOfRun(const HeroStats&) {
  const PrisonManager& prison = *PrisonManager::getInstance();
  return static_cast<int>(prison.getDungeonTimeDefault() - prison.getDungeonTimeNow());
}

constexpr Bonus costumes[] = {
    {FOOT, 7, isBuffed<buff::speed>, times(2.5)},
    {HEAD, 8, times(4)},
    {CAPE, 8, plus(0.03, [](const HeroStats&) { return PrisonManager::getInstance()->getDungeonCount(); })},
    {FOOT, 8, plus(0.12, killsInHundreds)},
    {CAPE, 11, plus(0.15, killsInHundreds)},
    {HAND, 13, killsUpTo<1000>, times(2.5)},
    {SETITEM, 13, killsUpTo<700>, times(3.5)},
    {BODY, 14, times(3)},
    {HAND, 19, plus(0.2f, secondsOfRun)},
    {BODY, 30,
     plus(0.01f, [](const HeroStats& hero) { return hero.town.getTownLevel(TownManager::APARTMENT); })},
    {FOOT, 33, plus(0.2f, relicLevel<2>)},
    {HAND, 34, killsUpTo<5000>, times(4)},
    {JEWEL, 9, plus(0.15f, costumeCount<CostumeManager::FOOT>)},
};

constexpr Bonus chicks[] = {
    {BODY, 9, times(3.5)},
    {CAPE, 26, killsFrom<2000>, times(5)},
    runningBuffs,
};

}  // namespace

std::string UserInfo::getAttackDamagePrison(E_CHARACTER character) {
  const HeroStats hero(E_PLACE::PRISON);
  std::string damage = hero.data.GetEquipAttack(
      E_PLACE::PRISON, 1, hero.artifactLevel(artifact::prisonWeapon), hero.user.getHonorLevel(honor::weapon));
  addAttackArtifacts(damage, hero);
  applyCollections(damage, hero);
  addTower(damage, hero);
  scale(damage, raidSet.apply(buffMultiplier(hero), hero));
  scale(damage, withBonuses(1, costumes, hero));
  // Character 0 gets the hero's multiplier with an empty list of extra bonuses; every other
  // character gets the chicks table.
  scale(damage, character == 0 ? heroMultiplier({}, hero) : chickMultiplier(chicks, hero));
  scale(damage, lateMultiplier(hero));
  applySideModes(damage);
  return damage;
}
