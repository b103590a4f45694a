#pragma once

#include "game/player/Kinds.h"

// The slots that several features name. A slot counts the wait until its next video.
namespace adSlot {

inline constexpr E_SHOP_ADS goldAtHome = 1;
// Gold for a quest that the player can't pay.
inline constexpr E_SHOP_ADS goldForQuest = 19;

}  // namespace adSlot
