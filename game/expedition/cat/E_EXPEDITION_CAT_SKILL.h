#pragma once

// What a row of the cat's table is about.
enum class E_EXPEDITION_CAT_SKILL {
  // The row's cost is the experience that its level takes.
  LEVEL = 1,
  // The skills that are bought: the seconds of a trip, the chance of two finds, and how many trips can wait.
  TIME = 2,
  DOUBLE_REWARD = 3,
  EXPAND = 4,
  // What the cat's own level adds to each of them.
  TIME_BONUS = 5,
  DOUBLE_REWARD_BONUS = 6,
  EXPAND_BONUS = 7,
};

constexpr bool isBought(E_EXPEDITION_CAT_SKILL skill) {
  return skill >= E_EXPEDITION_CAT_SKILL::TIME && skill <= E_EXPEDITION_CAT_SKILL::EXPAND;
}

constexpr E_EXPEDITION_CAT_SKILL levelBonusOf(E_EXPEDITION_CAT_SKILL bought) {
  return static_cast<E_EXPEDITION_CAT_SKILL>(static_cast<int>(bought) + 3);
}
