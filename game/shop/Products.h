#pragma once

#include "game/player/Kinds.h"

// The products that the game and the server know by name; the catalogue has more.
namespace product {

// A daily product that also brings time without ads.
inline constexpr int adFreeDaily = 203;
// Time without ads, and more of it while it runs.
inline constexpr int adFree = 204;
inline constexpr int adFreeLonger = 205;
// The paid column of the running season's dungeon pass, and its benefits.
inline constexpr int dungeonPass = 700000;

// The pack that is offered to a player who is short of a mineral.
constexpr int ofMineral(E_MINERAL mineral) {
  if (mineral >= 2 && mineral <= 6) return 804 + mineral;
  if (mineral >= 7 && mineral <= 11) return 793 + mineral;
  return 805;
}

}  // namespace product
