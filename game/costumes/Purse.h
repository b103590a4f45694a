#pragma once

enum class E_ITEMS;

// What the dressing room is paid with: costume coins, gems, material and honor points.
namespace purse {

bool holds(E_ITEMS currency, long long price);
// The same, and a player who has too little is shown where to earn more.
bool holdsOrExplain(E_ITEMS currency, long long price);

}  // namespace purse
