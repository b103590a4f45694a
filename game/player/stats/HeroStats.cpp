/*
 * Collects what the stat formulas need from the user, money, costume, pet and town singletons, and
 * works in the costumes and relics that change those readings. An object is made for one place,
 * yet artifact, relic and pet levels come from the normal world whatever that place is. Floors are
 * remembered after the first reading while the rest is read afresh, so an object should not be
 * kept across a change of floor.
 */
#include "game/player/stats/HeroStats.h"

#include "engine/base/Text.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/growth/InfoArtifact.h"
#include "game/home/town/TownManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/shop/pass/PassManager.h"

HeroStats::HeroStats(E_PLACE place, bool offline)
    : place(place),
      offline(offline),
      user(*UserInfo::getInstance()),
      money(*UserInfoMoney::getInstance()),
      stack(*UserInfoStack::getInstance()),
      data(*GameData::getInstance()),
      costumes(*CostumeManager::getInstance()),
      pets(*PetManager::getInstance()),
      town(*TownManager::getInstance()) {}

int HeroStats::floor() const {
  // A negative value marks a floor that has not been read yet.
  if (_floor < 0) _floor = user.getFloor(E_PLACE::NORMAL);
  return _floor;
}

bool HeroStats::killsUpTo(int last) const {
  return has(CAPE, 39) || PrisonManager::getInstance()->getDungeonKill() <= last;
}

int HeroStats::highFloor() const {
  if (_highFloor < 0) _highFloor = user.getHighFloor(place);
  return _highFloor;
}

int HeroStats::artifactLevel(E_ARTIFACT artifact) const {
  return user.getArtifactLevel(E_PLACE::NORMAL, artifact);
}

bool HeroStats::isArtifactFull(E_ARTIFACT artifact) const {
  const ModelInfo::InfoArtifact* info = data.GetArtifactInfo(artifact);
  // An artifact without info never counts as full.
  return info && artifactLevel(artifact) >= info->levelMax;
}

double HeroStats::artifactEffect(E_ARTIFACT artifact) const {
  return data.GetArtifactEffect(artifact, artifactLevel(artifact),
                                user.getArtifactReinforce(E_PLACE::NORMAL, artifact));
}

int HeroStats::relicLevel(E_RELIC relic) const {
  return user.getRelicLevel(E_PLACE::NORMAL, relic);
}

double HeroStats::relicEffect(E_RELIC relic) const {
  return data.GetRelicEffect(relic, relicLevel(relic));
}

int HeroStats::petLevel(E_PET pet) const {
  return user.getPetLevel(E_PLACE::NORMAL, pet);
}

double HeroStats::petReinforce(E_PET pet) const {
  // The level is the normal world's, but the effect is asked for the place of this object.
  return pets.getPetReinforceEffect(place, pet, user.getPetReinforceLevel(E_PLACE::NORMAL, pet));
}

int HeroStats::buffTime(E_BUFF_TYPE buff) const {
  return user.getBuffTime(buff);
}

int HeroStats::newbieStep() const {
  return UserInfoConfig::getInstance()->getNewbieStep();
}

double HeroStats::legendEffect(E_COSTUME part) const {
  return data.GetCostumeLegendEffect(part, costumes.getLegendLevel(part));
}

bool HeroStats::princessGives(E_PRINCESS_BUFF buff) const {
  constexpr E_PRINCESS_BUFF all = 4;
  const E_PRINCESS_BUFF chosen = user.getPetBuffPriencess(place);
  // The choice is something of the moment, so offline no princess buff counts, not even the one
  // that covers all.
  return !offline && (chosen == buff || chosen == all);
}

bool HeroStats::hasDungeonPass() const {
  return PassManager::getInstance()->isBuyPass(E_PASS_TYPE::DUNGEON);
}

int HeroStats::goldDigits() const {
  return has(JEWEL, 23) ? money.getGoldLength() : static_cast<int>(money.getGold().size());
}

int HeroStats::keyDigits() const {
  return has(JEWEL, 23) ? money.getKeyLength() : static_cast<int>(money.getKey().size());
}

int HeroStats::gemDigits() const {
  // Gems are a plain number, unlike gold and keys, and must become text before their digits can be
  // counted: 12500 has 5.
  return has(JEWEL, 23) ? money.getGemLength() : static_cast<int>(TovUtils::toString(money.getGem()).size());
}

double HeroStats::townEffect(E_TOWN building) const {
  constexpr E_RELIC townRelic = 9;
  // Bonuses pile up on the level, and the effect is looked up once at the end. The hamster can
  // count twice for the tower: level 10 with a hamster of 4 and all three costumes goes to 14, 21
  // and 25, and a satellite of level 3 without the relic makes it 28.
  int level = town.getTownLevel(building);
  if (building == TownManager::TOWER && has(FOOT, 28)) level = cappedSum(level, petLevel(pet::hamster));
  if (has(SETITEM, 5)) level = cappedSum(level, 7);
  if (has(SETITEM, 28)) level = cappedSum(level, petLevel(pet::hamster));
  // Here the relic's effect is a number of levels and not a percentage. It may have a fraction, so
  // the sum is made as a double.
  if (const double relic = relicEffect(townRelic); relic > 0) level = text::toInt(relic + level);
  // The satellite lends its bare level, without the bonuses that this method would add for the
  // satellite itself.
  if (building == TownManager::TOWER) level = cappedSum(level, town.getTownLevel(TownManager::SATELLITE));
  return town.getTownEffect(building, level);
}
