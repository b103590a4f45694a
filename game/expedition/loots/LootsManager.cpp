/*
 * Loads the tables of loots, levels and rates, and answers questions about them and about what the
 * player has. The tables give the fixed rows, while the replies of the server write levels, copies
 * and slots into the same object. The lookups walk the lists and give null when nothing fits, so
 * callers must check.
 */
#include "game/expedition/loots/LootsManager.h"

#include <algorithm>

#include "game/core/tables/Records.h"
#include "game/expedition/loots/InfoLoot.h"
#include "game/expedition/loots/InfoLootLevel.h"
#include "game/expedition/loots/InfoLootSyntheticPer.h"

namespace {

// Gives the pointer itself or null, which lets the yes-or-no questions below return it directly as
// a bool.
template <class Record, class Test>
Record* first(const Vector<Record*>& list, Test fits) {
  const auto found = std::find_if(list.begin(), list.end(), fits);
  return found == list.end() ? nullptr : *found;
}

}  // namespace

// Both are defined here, where the record classes that the header merely declares are complete.
LootsManager::LootsManager() = default;
LootsManager::~LootsManager() = default;

bool LootsManager::init() {
  setLoadLoots();
  setLoadLootLevel();
  setLoadLootSyntheticPer();
  return true;
}

// --- The catalogue ------------------------------------------------------------------------------

void LootsManager::setLoadLoots() {
  records::load(_loots, E_TABLE::EXPEDITION_CAT_LOOT, InfoLoot::create);
}

void LootsManager::setLoadLootLevel() {
  records::load(_levels, E_TABLE::EXPEDITION_CAT_LOOT_LEVEL, InfoLootLevel::create, records::ofAllVersions);
}

void LootsManager::setLoadLootSyntheticPer() {
  records::load(_rates, E_TABLE::EXPEDITION_CAT_LOOT_PIECE, InfoLootSyntheticPer::create,
                records::ofAllVersions);
}

Vector<InfoLootLevel*> LootsManager::getListInfoLootsLevel(int idx) const {
  Vector<InfoLootLevel*> levels;
  for (InfoLootLevel* row : _levels) {
    if (row->getIdx() == idx) levels.push(row);
  }
  return levels;
}

InfoLoot* LootsManager::getInfoLoot(int idx) const {
  return records::find(_loots, &InfoLoot::getIdx, idx);
}

// Level rows of all loots share one list, so a row is known by loot and level together.
InfoLootLevel* LootsManager::getInfoLootLevel(int idx, int level) const {
  return first(_levels,
               [=](const InfoLootLevel* row) { return row->getIdx() == idx && row->getLevel() == level; });
}

InfoLootSyntheticPer* LootsManager::getInfoSyntheticPer(int grade) const {
  return records::find(_rates, &InfoLootSyntheticPer::getGrade, grade);
}

// --- What the player has ------------------------------------------------------------------------

InfoLootSyntheticSlot* LootsManager::getInfoSyntheticSlot(int idx) const {
  return records::find(_slots, &InfoLootSyntheticSlot::getIdx, idx);
}

// The bounds are checked because the grade comes as a plain int. std::ssize is signed, so a
// negative grade compares properly.
int LootsManager::getLootPieceToGrade(int grade) const {
  return grade >= 0 && grade < std::ssize(_pieces) ? _pieces[grade] : 0;
}

double LootsManager::getLootDmgEffect() const {
  double sum = 0;
  for (const InfoLoot* loot : _loots) sum += loot->getEffect();
  return sum;
}

// If the row of the next level says 5, then 5 copies are not enough and 6 are. At the highest
// level there is no next row, so the loot doesn't count.
bool LootsManager::isLootLevelupPossible() const {
  return first(_loots, [this](const InfoLoot* loot) {
    const InfoLootLevel* next = getInfoLootLevel(loot->getIdx(), loot->getLevel() + 1);
    return next && loot->getCount() > next->getCount();
  });
}

bool LootsManager::isSynthesizeEnd() const {
  return first(_slots, [](const InfoLootSyntheticSlot* slot) { return slot->isFinished(); });
}
