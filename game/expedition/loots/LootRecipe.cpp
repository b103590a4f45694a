/*
 * Keeps the counts of chosen pieces within the limit and the player's stock, and adds up the
 * chances that the rate table gives for them.
 */
#include "game/expedition/loots/LootRecipe.h"

#include <algorithm>
#include <numeric>

#include "game/core/tables/ParameterManager.h"
#include "game/expedition/loots/InfoLootSyntheticPer.h"
#include "game/expedition/loots/LootsManager.h"

int LootRecipe::getLootPieceTotalCount() const {
  return std::accumulate(_pieces.begin(), _pieces.end(), 0);
}

// With a limit of 10, 7 pieces of other grades and 5 owned, one less than 0 gives min(3, 5) = 3,
// and one more than 3 finds no room and gives 0.
void LootRecipe::setLootPieceCount(E_LOOT_PIECE_GRADE grade, int delta) {
  const int limit = ParameterManager::getInstance()->getParameterInteger("expedition_cat_loot_make");
  const int room = limit - getLootPieceTotalCount();
  const int owned = LootsManager::getInstance()->getLootPieceToGrade(grade);
  int count = _pieces[grade] + delta;
  if (delta > 0 && (room <= 0 || count > owned)) count = 0;
  if (count < 0) count = std::max(std::min(room, owned), 0);
  if (count - _pieces[grade] <= room) _pieces[grade] = count;
}

// Each piece adds its own rate, so two pieces at 3 percent give 6.
float LootRecipe::chanceOf(E_LOOT_PIECE_GRADE loot) const {
  float chance = 0;
  for (const auto piece : loots::grades) {
    if (const auto* rates = LootsManager::getInstance()->getInfoSyntheticPer(piece + 1))
      chance += rates->getRate(loot) * static_cast<float>(_pieces[piece]);
  }
  return chance;
}
