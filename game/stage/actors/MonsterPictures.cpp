/*
 * Chooses the picture paths of monsters for the normal world, the devil world and the prison. The
 * normal world takes two steps, from floor to number through the region table and from number to
 * path, so a caller can keep the number and ask for the path later. The other two go straight to a
 * path, and the prison also asks which event is on. Random draws are not remembered here, so
 * whoever wants the same monster again must keep the result.
 */
#include "game/stage/actors/MonsterPictures.h"

#include <algorithm>
#include <climits>

#include "engine/base/Random.h"
#include "game/core/SafeFormat.h"
#include "game/player/formulas/GameData.h"

namespace {

using monster_pictures::Region;

// The rows must stay in rising order of lastFloor, since the first one that reaches the floor is
// taken: floor 1000 is in the first row, floor 1001 in the second. Pictures may return higher up,
// as 1 to 15 do on floors 10001 to 12000.
constexpr Region allRegions[] = {
    {1000, 1, 15, 1},      {2000, 16, 30, 2},     {3000, 31, 45, 3},     {4000, 61, 75, 4},
    {5000, 61, 75, 5},     {6000, 46, 75, 6},     {7000, 76, 90, 7},     {8000, 91, 105, 8},
    {9000, 106, 120, 9},   {10000, 121, 135, 10}, {12000, 1, 15, 10},    {14000, 136, 150, 11},
    {16000, 151, 165, 12}, {18000, 166, 180, 13}, {20000, 181, 195, 14}, {INT_MAX, 196, 210, 15},
};

// The result of the search is used without a test for the end. The INT_MAX in the last row makes
// that valid for every floor; 0 and below fall into the first row.
const Region& regionOf(int floor) {
  return *std::find_if(std::begin(allRegions), std::end(allRegions),
                       [=](const Region& region) { return floor <= region.lastFloor; });
}

struct Season {
  bool (GameData::*isOn)() const;
  // A pattern whose open number runs from 1 to guardCount.
  const char* guards;
  int guardCount;
  const char* chest;
};
// The first one that is on counts.
constexpr Season seasons[] = {
    {&GameData::isEventChristmas, "Assets/character_mon/prison/event_boss_%d.png", 5,
     "Assets/character_mon/prison/event_treasure.png"},
    {&GameData::isEvent5th, "Assets/character_mon/prison/4th_boss_%d.png", 6,
     "Assets/character_mon/prison/4th_treasure.png"},
    {&GameData::isEventSummer, "Assets/character_mon/prison/19summer_boss_%02d.png", 7,
     "Assets/character_mon/prison/19summer_treasure.png"},
    {&GameData::isEventThanksgiving, "Assets/character_mon/prison/21moon_boss_%d.png", 5,
     "Assets/character_mon/prison/21moon_treasure.png"},
    {&GameData::isEventHalloween, "Assets/character_mon/prison/20halloween_boss_%02d.png", 8,
     "Assets/character_mon/prison/20halloween_treasure.png"},
    {&GameData::isNewYear, "Assets/character_mon/prison/22new_boss_%d.png", 7,
     "Assets/character_mon/prison/21new_treasure.png"},
};
// Has no isOn, so it must stay out of the seasons table, where each row's isOn is called.
constexpr Season noSeason{nullptr, "Assets/character_mon/prison/boss_%d.png", 6,
                          "Assets/character_mon/prison/treasure_1.png"};

const Season& currentSeason() {
  for (const Season& season : seasons) {
    if ((GameData::getInstance()->*season.isOn)()) return season;
  }
  return noSeason;
}

}  // namespace

namespace monster_pictures {

std::span<const Region> regions() {
  return allRegions;
}

int normalNumber(int floor) {
  const Region& region = regionOf(floor);
  return Random::between(region.firstMonster, region.lastMonster);
}

int bossNumber(int floor) {
  return regionOf(floor).boss;
}

std::string normal(int number, bool isBoss) {
  return SafeFormat::fill(isBoss ? "Assets/character_mon/normal_boss/monster_boss_%d.png"
                                 : "Assets/character_mon/normal/monster_%d.png",
                          number);
}

std::string devil(int floor, bool isFloorEnd) {
  constexpr int monstersPerArea = 15;
  constexpr int lastArea = 9;
  // Subtracting 1 puts the round floor into the area it ends: 1000 gives area 0 and 1001 gives
  // area 1. Floors above 10000 stay in area 9.
  const int area = std::clamp((floor - 1) / 1000, 0, lastArea);
  if (isFloorEnd && floor % 1000 == 0)
    return SafeFormat::fill("Assets/character_mon/devil_boss/boss_%02d.png", area + 1);
  // Each area owns 15 pictures in a row; area 2 draws from 31 to 45.
  return SafeFormat::fill("Assets/character_mon/devil/monster_%03d.png",
                          area * monstersPerArea + Random::between(1, monstersPerArea));
}

std::string prison(Model::Monster::E_BOSS kind) {
  using Model::Monster;
  // Both hell kinds are answered before the season is looked up, so no event changes them. The
  // hell boss shares the plain guards' pattern but takes numbers 7 to 11, above the 1 to 6 of the
  // guards.
  if (kind == Monster::HELL_BOSS) return SafeFormat::fill(noSeason.guards, Random::between(7, 11));
  if (kind == Monster::HELL_TREASURE) return "Assets/character_mon/prison/treasure_2.png";
  const Season& season = currentSeason();
  if (kind == Monster::PRISON_TREASURE) return season.chest;
  return SafeFormat::fill(season.guards, Random::between(1, season.guardCount));
}

}  // namespace monster_pictures
