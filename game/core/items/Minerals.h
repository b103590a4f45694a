#pragma once

#include "game/core/items/E_ITEMS.h"
#include "game/player/Kinds.h"

// The minerals of the mine, which count from 1.
namespace minerals {

inline constexpr E_MINERAL last = 11;

constexpr E_ITEMS itemOf(E_MINERAL mineral) {
  return static_cast<E_ITEMS>(static_cast<int>(E_ITEMS::MINERAL_1) + mineral - 1);
}

}  // namespace minerals
