#pragma once

#include "game/player/Kinds.h"

// What a normal achievement counts, which is also its number in the table.
enum class E_NORMAL_ACHIEVE_MISSION : int {
  // The first four are sums over the pets of the normal world.
  PETS = 1,
  PET_LEVELS,
  PET_EVOLUTIONS,
  PET_REINFORCEMENTS,
  PET_EQUIP_COLLECTION,
  // The costumes that the player owns of each part.
  COSTUME_HEAD,
  COSTUME_BODY,
  COSTUME_CAPE,
  COSTUME_HAND,
  COSTUME_FOOT,
  COSTUME_SETS,
  // The levels of four chains of artifacts; AchievementManager::getObjAchieveNormal finds an artifact's goal.
  FIRST_ARTIFACT = 12,
  LAST_ARTIFACT = 71,
  FIRST_TOWN_BUILDING = 72,
  LAST_TOWN_BUILDING = 76,
  FIRST_MY_HOME_FLOOR = 77,
  LAST_MY_HOME_FLOOR = 81,
  RAID_ABILITY_POINTS = 84,
  RAID_LEVEL,
  RAID_DAMAGE,
};

// The goals that stand in a row, by what they are about. Parts, buildings and floors count from 1.
namespace achievement {

constexpr E_NORMAL_ACHIEVE_MISSION nth(E_NORMAL_ACHIEVE_MISSION first, int number) {
  return static_cast<E_NORMAL_ACHIEVE_MISSION>(static_cast<int>(first) + number - 1);
}
constexpr E_NORMAL_ACHIEVE_MISSION ofWearPart(E_COSTUME part) {
  return nth(E_NORMAL_ACHIEVE_MISSION::COSTUME_HEAD, part);
}
constexpr E_NORMAL_ACHIEVE_MISSION ofTownBuilding(E_TOWN building) {
  return nth(E_NORMAL_ACHIEVE_MISSION::FIRST_TOWN_BUILDING, building);
}
constexpr E_NORMAL_ACHIEVE_MISSION ofMyHomeFloor(int floor) {
  return nth(E_NORMAL_ACHIEVE_MISSION::FIRST_MY_HOME_FLOOR, floor);
}

}  // namespace achievement
