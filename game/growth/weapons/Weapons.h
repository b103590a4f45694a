#pragma once

#include <string>

#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

// The rules by which the hero's weapons are bought: level by level, and one weapon after the other.
namespace weapons {

inline constexpr int maxLevel = 5;

// The gold that leads from the level to the next, after all discounts. Level 0 buys the weapon.
std::string price(E_EQUIP weapon, int level);
// A legend can't be bought before it has been made of minerals once.
bool needsCraft(E_PLACE place, E_EQUIP weapon);
// Whether the weapon is the one after the hero's, and his is at its last level.
bool isNext(E_PLACE place, E_EQUIP weapon);

// A weapon at a level.
struct Rank {
  E_EQUIP weapon = 0;
  int level = 0;
  bool operator==(const Rank&) const = default;
};
Rank currentRank(E_PLACE place);

// The way from one rank to a better one, and what all its steps cost.
struct Purchase {
  Rank from;
  Rank to;
  std::string price = "0";
};
// The furthest that the gold leads. It changes nothing, so that it can run as a job.
Purchase furthestPurchase(E_PLACE place, const std::string& gold);
// Takes the gold and gives the rank. False, with nothing changed, when the purchase leads nowhere or no
// longer fits the player's weapon and gold.
bool buy(E_PLACE place, const Purchase& purchase);

// Puts the weapon into the hero's hand after a purchase that began with the weapon `before`.
void takeUp(E_PLACE place, E_EQUIP weapon, E_EQUIP before);
// Ends the weapon tab's hint that a better one can be paid for.
void clearTabMark();

}  // namespace weapons
