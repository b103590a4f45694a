#pragma once

#include "game/player/Kinds.h"

// Those who can hit a monster, by name. Each has damage numbers of its own style.
namespace attacker {

inline constexpr E_CHARACTER hero = 0;
inline constexpr E_CHARACTER shadow = 1;
inline constexpr E_CHARACTER gavel = 2;
inline constexpr E_CHARACTER chick = 3;
// The second strike of the evolved chick.
inline constexpr E_CHARACTER chickStrike = 4;
inline constexpr E_CHARACTER dragon = 5;
inline constexpr E_CHARACTER hong = 6;
inline constexpr E_CHARACTER penguin = 7;
inline constexpr E_CHARACTER hedgehog = 8;
inline constexpr E_CHARACTER flash = 9;

}  // namespace attacker
