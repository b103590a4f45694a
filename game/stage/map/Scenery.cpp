/*
 * Chooses the background tiles and the music for a floor. Both follow from the floor number alone:
 * a theme covers a range of floors, and the kind of floor picks the pictures within it.
 */
#include "game/stage/map/Scenery.h"

#include <algorithm>
#include <iterator>

#include "game/core/SafeFormat.h"

namespace {

struct Theme {
  int firstFloor;
  // The numbers are the kind of floor and the tile.
  const char* pictures;
  int tiles = 3;
};
// Must ascend by firstFloor. The number in a path is not always that floor: 10001 and 12001 share
// pictures, as do 1 and 11001.
constexpr Theme themes[] = {
    {1, "Assets/battle_bg/normal/bg_1_%d_%d.png", 4},
    {1001, "Assets/battle_bg/normal/bg_1000_%d_%d.png"},
    {2001, "Assets/battle_bg/normal/bg_2000_%d_%d.png"},
    {3001, "Assets/battle_bg/normal/bg_3000_%d_%d.png"},
    {4001, "Assets/battle_bg/normal/bg_4000_%d_%d.png"},
    {5001, "Assets/battle_bg/normal/bg_5000_%d_%d.png"},
    {6001, "Assets/battle_bg/normal/bg_6000_%d_%d.png"},
    {7001, "Assets/battle_bg/normal/bg_7000_%d_%d.png"},
    {8001, "Assets/battle_bg/normal/bg_8000_%d_%d.png"},
    {9001, "Assets/battle_bg/normal/bg_9000_%d_%d.png"},
    {10001, "Assets/battle_bg/normal/bg_12000_%d_%d.png"},
    {11001, "Assets/battle_bg/normal/bg_1_%d_%d.png", 4},
    {12001, "Assets/battle_bg/normal/bg_12000_%d_%d.png"},
    {14001, "Assets/battle_bg/normal/bg_14000_%d_%d.png"},
    {16001, "Assets/battle_bg/normal/bg_16000_%d_%d.png"},
    {18001, "Assets/battle_bg/normal/bg_18000_%d_%d.png"},
    {20001, "Assets/battle_bg/normal/bg_20000_%d_%d.png"},
};

// The values become part of the picture names, so they must not be renumbered.
enum FloorKind { PLAIN = 1, TENTH, BOSS, GATE_OF_HELL };
constexpr int lastFloorBeforeHell = 1000;

const Theme& themeOf(int floor) {
  // The search skips the first theme, so there is always one before the result. Floor 1500 stops
  // at 2001 and gets 1001; a floor past the last start gets the last theme.
  const auto* next = std::find_if(std::begin(themes) + 1, std::end(themes),
                                  [floor](const Theme& theme) { return theme.firstFloor > floor; });
  return *std::prev(next);
}

bool isBossFloor(int floor) {
  return floor % 100 == 0;
}

int kindOf(int floor) {
  // Floor 1000 is also a multiple of 100 and 10, so the rarest kind is tested first.
  if (floor == lastFloorBeforeHell) return GATE_OF_HELL;
  if (isBossFloor(floor)) return BOSS;
  return floor % 10 == 0 ? TENTH : PLAIN;
}

}  // namespace

std::vector<std::string> scenery::tilesOf(int floor) {
  const Theme& theme = themeOf(floor);
  std::vector<std::string> tiles;
  for (int tile = 1; tile <= theme.tiles; ++tile)
    tiles.push_back(SafeFormat::fill(theme.pictures, kindOf(floor), tile));
  return tiles;
}

const char* scenery::musicOf(int floor) {
  // Boss floors come first, so floor 1000 has boss music and the hell music begins at 1001.
  if (isBossFloor(floor)) return "Sound/bgm_boss.mp3";
  return floor <= lastFloorBeforeHell ? "Sound/bgm_96.mp3" : "Sound/bgm_hell.mp3";
}
