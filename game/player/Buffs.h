#pragma once

#include "game/player/Kinds.h"

// The buffs by name. What the player has of one is its seconds left, unless said otherwise.
namespace buff {

inline constexpr E_BUFF_TYPE attack = 0;
inline constexpr E_BUFF_TYPE gold = 1;
inline constexpr E_BUFF_TYPE speed = 2;
// Counts charges, of which each revival uses one.
inline constexpr E_BUFF_TYPE keyBooster = 3;
// Counts layers, and does not run out with time.
inline constexpr E_BUFF_TYPE stack = 4;
// The two stronger attack buffs, which only items bring.
inline constexpr E_BUFF_TYPE attack9 = 5;
inline constexpr E_BUFF_TYPE attack10 = 6;
inline constexpr E_BUFF_TYPE devilAttack = 7;
inline constexpr E_BUFF_TYPE devilGold = 8;
inline constexpr E_BUFF_TYPE devilSpeed = 9;
inline constexpr E_BUFF_TYPE devilAttackSpeed = 10;

// The slot that counts the wait until a buff's next video.
inline constexpr E_SHOP_ADS noAdSlot = -1;
constexpr E_SHOP_ADS adSlotOf(E_BUFF_TYPE kind) {
  constexpr E_SHOP_ADS slots[] = {12, 13, 14, noAdSlot, noAdSlot, noAdSlot, noAdSlot, 15, 17, 18, 16};
  return kind >= attack && kind <= devilAttackSpeed ? slots[kind] : noAdSlot;
}

}  // namespace buff
