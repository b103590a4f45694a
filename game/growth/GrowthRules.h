#pragma once

#include <string>

#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

// The small rules that several growth tabs share.
namespace growth {

// What is left of a price in gold at the player's sale rate.
std::string withSale(E_PLACE place, std::string price);
bool hasGold(const std::string& price);

// The mine and its mole, the expedition and the guild all open with the same weapon.
bool hasLateWeapon(E_PLACE place);

}  // namespace growth
