#pragma once

#include "game/player/Kinds.h"
#include "server/base/Call.h"

namespace costumes {

// The costume's row of the catalogue; missing when there is none.
Json rowOf(Call& call, E_COSTUME part, E_COSTUME_IDX number);
// Pays an item text. For a costume that the player has already he gets its price in coins.
void payGift(Call& call, int player, const std::string& itemText);

}  // namespace costumes
