#pragma once

#include <string>

#include "game/player/E_PLACE.h"

// What a revival costs and brings: the popups announce it, the stage carries it out.
namespace revive {

enum Kind : int { PLAIN = 0, GREAT = 1, GRAND = 2 };

// The lowest floor from which the hero can be revived.
inline constexpr int firstFloor = 100;
// So many revivals with a video earn a great one for free.
inline constexpr int adsForFree = 5;
// Revivals a day that bring a fever, and cubes.
inline constexpr int feversADay = 3;
inline constexpr int cubesADay = 3;

int gemPrice(int kind);
// By how much the kind multiplies the keys.
int keyFactor(E_PLACE place, int kind);
// By how much a blessing of revival multiplies keys and cubes; 1 without one.
int blessingFactor();
// The devil world's keys with the bonus of its equipment.
std::string withDevilEquipment(const std::string& keys);
// The store's key of the world's switch that sends a cloud save with each revival.
const char* autoSaveKey(E_PLACE place);

// --- Of the normal world
// The keys with the bonuses of the pets' equipment and of the relics.
std::string withEquipment(std::string keys);
// The keys of a plain revival on that floor, as they are announced.
std::string announcedKeys(int floor);
// What a video and a key booster add to the keys, in percent.
int adKeyPercent();
int boosterPercent();
// The cubes of a revival on the present floor; a video doubles them.
int cubes();
// Where the awakened princess lets the hero begin after that floor; 0 when he begins at the bottom.
int awakenedStartFloor(int floor);
double feverSeconds();

struct Points {
  // The points for a revival on that floor; none without the artifact that brings them.
  int gain = 0;
  // The points that earlier revivals have brought, and how many that can be at most.
  int gained = 0;
  int limit = 0;
};
Points artifactPoints(int floor);

}  // namespace revive
