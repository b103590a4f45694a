#pragma once

#include <algorithm>
#include <string_view>

#include "game/player/Kinds.h"

// The enchant stones, named by what they raise, and the rules by which they are sold.
namespace stone {

inline constexpr E_ENCHANT_STONE attack = 1;
inline constexpr E_ENCHANT_STONE gold = 2;
inline constexpr E_ENCHANT_STONE keys = 3;
// Raises the damage further once the stones of attack are full. It is bought and counted in steps.
inline constexpr E_ENCHANT_STONE force = 4;
inline constexpr int stepsOfForce = 6;

// Which count of a stone is meant: all that the player has, or those that the server has sold or given.
inline constexpr E_STONE_TYPE all = 0;
inline constexpr E_STONE_TYPE bought = 2;

enum E_COIN_TYPE : int { COINS = 0, MATERIAL = 1 };

constexpr bool exists(E_ENCHANT_STONE stone) {
  return stone >= attack && stone <= force;
}

// The stone that the item table calls so; 0 for any other name.
constexpr E_ENCHANT_STONE named(std::string_view name) {
  return name == "ATK" ? attack : name == "GOLD" ? gold : name == "KEY" ? keys : name == "FORCE" ? force : 0;
}

// The most that a player can buy.
constexpr int limit(E_ENCHANT_STONE stone) {
  return stone == force ? 3999 : 4300;
}

// What the next one is paid in: the step that completes a stone of force costs material.
constexpr E_COIN_TYPE coinType(E_ENCHANT_STONE stone, int owned) {
  return stone == force && owned % stepsOfForce == stepsOfForce - 1 ? MATERIAL : COINS;
}

// The price of the next one; 0 for an unknown stone.
constexpr int price(E_ENCHANT_STONE stone, int owned) {
  if (stone != force) return exists(stone) ? 70 : 0;
  return coinType(stone, owned) == MATERIAL ? 5 : 10 + std::min(owned / stepsOfForce, 190);
}

}  // namespace stone
