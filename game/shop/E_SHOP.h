#pragma once

// The goods that gems buy, in the item shop and in the buff shop.
enum class E_SHOP {
  STACK_BUFF = 1,
  FEVER = 2,
  ATTACK_BUFF = 3,
  SPEED_BUFF = 4,
  GOLD_BUFF = 5,
  GOLD = 6,
  GOLD_BIG = 7,

  DEVIL_SPEED_BUFF = 8,
  DEVIL_ATTACK_SPEED_BUFF = 9,
  DEVIL_ATTACK_BUFF = 10,
  DEVIL_GOLD_BUFF = 11,
  DEVIL_GOLD = 12,
};
