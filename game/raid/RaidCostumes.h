#pragma once

#include "game/costumes/CostumeManager.h"

// The costumes that help in the raid. But for the first, the server grants their bonuses.
namespace raid {

struct Costume {
  bool counts() const { return CostumeManager::getInstance()->isEquip(part, number); }
  // As the field "_costume" of a request says it.
  int field() const { return counts() ? 1 : 0; }

  E_COSTUME part;
  E_COSTUME_IDX number;
};

inline constexpr Costume doubledBonus{CostumeManager::BODY, 31};
inline constexpr Costume harderAttacks{CostumeManager::BODY, 38};
inline constexpr Costume richerLevels{CostumeManager::CAPE, 31};
inline constexpr Costume richerVideos{CostumeManager::HAND, 31};

}  // namespace raid
