/*
 * Tests the state of the running game against a table of named conditions and prints a name when
 * its condition is first found to hold. look() notes the places of those rows, and printMissing()
 * names the rows that were not noted. What is noted stays so, even if the condition fails again
 * later. The printed time is that of the look, so it may lag behind the event by as long as the
 * caller waited between two looks.
 */
#include "tests/journey/Milestones.h"

#include <algorithm>
#include <cstdio>
#include <iterator>

#include "game/adventure/AdventureManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/mine/MineralManager.h"
#include "game/home/town/TownManager.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/lobby/PrisonSubMenu.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/save/DataManager.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

const UserInfo& user() {
  return *UserInfo::getInstance();
}

template <E_PET pet>
bool hasPet() {
  return user().getPet(normal, pet);
}

bool hasReinforcedPet() {
  // Both ends of the range count, and the first pet with a level above 0 settles it.
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    if (user().getPetReinforceLevel(normal, pet) > 0) return true;
  }
  return false;
}

bool hasSmelted() {
  return std::ranges::any_of(WeaponSpiritManager::getInstance()->getListWeaponSpirit(),
                             [](const InfoWeaponSpirit* spirit) { return spirit->getCurrentSmelting() > 0; });
}

bool hasPremiumSkin() {
  const CostumeSkinManager& skins = *CostumeSkinManager::getInstance();
  // Being in the list isn't enough; the manager is asked by index whether the skin has been
  // bought.
  return std::ranges::any_of(skins.getListCostumeSkin(), [&](const InfoCostumeSkin* skin) {
    return skins.isCostumeSkinBuy(skin->getIdx());
  });
}

bool hasTown() {
  // The levels are added up, so one building at level 1 is enough, whichever it is.
  int levels = 0;
  for (E_TOWN building = TownManager::TOWER; building <= TownManager::SATELLITE; ++building)
    levels += TownManager::getInstance()->getTownLevel(building);
  return levels > 0;
}

// Lambdas without captures and the functions above both convert to a plain function pointer, so a
// new row needs no change elsewhere. The order of the rows is the order in which one look prints
// what it finds.
constexpr struct {
  const char* name;
  bool (*isReached)();
} milestones[] = {
    {"second life", [] { return user().getRevival(normal) > 1; }},
    {"first pet", hasPet<pet::chick>},
    {"first costume", [] { return CostumeManager::getInstance()->getExistCount() > 0; }},
    {"prison", [] { return DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_COUNT) > 0; }},
    {"raid", [] { return NewRaidManager::getInstance()->isRaidEnterCondition(); }},
    {"weapon spirits", [] { return WeaponSpiritManager::getInstance()->getTotalMileage() > 0; }},
    {"smelting", hasSmelted},
    {"permanent weapon", [] { return user().getEquipPermanent(normal) > 1; }},
    {"town", hasTown},
    {"pet equipment", [] { return PetManager::getInstance()->getPetEquipCollectLevelTotal() > 0; }},
    {"jelly", [] { return PrisonManager::getInstance()->isJelly(); }},
    {"Baphomet", [] { return user().getPetBafometzHave(); }},
    {"hell", [] { return PrisonSubMenu::isHellOpen(); }},
    {"premium skin", hasPremiumSkin},
    {"mine and legends", [] { return user().getEquipHigh(normal) >= MineralManager::openingWeapon; }},
    {"guild", [] { return AdventureManager::getInstance()->getLevel() > 0; }},
    {"relics", [] { return AdventureRelicManager::getInstance()->getTotalRelicLv() > 0; }},
    {"expedition", hasPet<pet::mole>},
    {"ship's cat", [] { return ExpeditionManager::getInstance()->getCatInfo()->isFound(); }},
    {"loots", [] { return LootsManager::getInstance()->getLootDmgEffect() > 0; }},
    {"soul levels", [] { return user().getMonsterSoulLevel1Count() > 0; }},
    {"reinforced pet", hasReinforcedPet},
    {"devil domain", [] { return user().getHighFloor(E_PLACE::DEVIL) > 1; }},
    {"infinite artifacts", [] { return InfiniteArtifactManager::getInstance()->isActive(); }},
};

}  // namespace

void Milestones::look(int day, int minutesPlayed) {
  for (size_t i = 0; i < std::size(milestones); ++i) {
    // The noted places come first, so a condition that has held once isn't asked again, and its
    // line is printed once.
    if (_reached.contains(i) || !milestones[i].isReached()) continue;
    _reached.insert(i);
    // 135 minutes print as 2 h 15 min.
    std::printf("on day %d, after %d h %d min of play: %s\n", day, minutesPlayed / 60, minutesPlayed % 60,
                milestones[i].name);
  }
}

void Milestones::printMissing() const {
  for (size_t i = 0; i < std::size(milestones); ++i) {
    if (!_reached.contains(i)) std::printf("not reached: %s\n", milestones[i].name);
  }
}
