#pragma once

#include "game/player/Kinds.h"

// The honors, named by what they add levels to.
namespace honor {

inline constexpr E_HONOR weapon = 1001;
inline constexpr E_HONOR quests = 1002;
// This honor adds levels to the artifact of keys.
inline constexpr E_HONOR keys = 1003;

// Honors stand in the list of jewels, with numbers above those of all jewels.
constexpr bool isHonor(E_COSTUME_IDX jewel) {
  return jewel >= weapon;
}

}  // namespace honor
