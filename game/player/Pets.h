#pragma once

#include "game/player/Kinds.h"

// The pets by name. The first eight follow the hero in the normal world, the others in the devil world.
namespace pet {

inline constexpr E_PET chick = 1;
inline constexpr E_PET hamster = 2;
inline constexpr E_PET dragon = 3;
inline constexpr E_PET princess = 4;
inline constexpr E_PET puriring = 5;
inline constexpr E_PET hong = 6;
inline constexpr E_PET mole = 7;
inline constexpr E_PET handsome = 8;
inline constexpr E_PET penguin = 9;
inline constexpr E_PET hedgehog = 10;
inline constexpr E_PET gatekeeper = 11;
inline constexpr E_PET flash = 12;

inline constexpr E_PET firstNormal = chick;
inline constexpr E_PET lastNormal = handsome;
inline constexpr E_PET firstDevil = penguin;
inline constexpr E_PET lastDevil = flash;

}  // namespace pet
