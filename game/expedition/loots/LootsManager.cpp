#include "game/expedition/loots/LootsManager.h"

#include <algorithm>

#include "game/core/tables/TableManager.h"
#include "game/expedition/loots/InfoLoot.h"
#include "game/expedition/loots/InfoLootLevel.h"
#include "game/expedition/loots/InfoLootSyntheticPer.h"

namespace {

template <class Record>
void load(Vector<Record*>& records, E_TABLE table, bool ofAllVersions) {
  const auto rows = TableManager::getInstance()->getRows(table, ofAllVersions);
  if (!rows) return;
  records.clear();
  for (const Json& row : *rows) records.push(Record::create(row));
}

template <class Record, class Test>
Record* first(const Vector<Record*>& records, Test fits) {
  const auto found = std::find_if(records.begin(), records.end(), fits);
  return found == records.end() ? nullptr : *found;
}

}  // namespace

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
  load(_loots, E_TABLE::EXPEDITION_CAT_LOOT, false);
}

void LootsManager::setLoadLootLevel() {
  load(_levels, E_TABLE::EXPEDITION_CAT_LOOT_LEVEL, true);
}

void LootsManager::setLoadLootSyntheticPer() {
  load(_rates, E_TABLE::EXPEDITION_CAT_LOOT_PIECE, true);
}

Vector<InfoLootLevel*> LootsManager::getListInfoLootsLevel(int idx) const {
  Vector<InfoLootLevel*> levels;
  for (InfoLootLevel* row : _levels) {
    if (row->getIdx() == idx) levels.push(row);
  }
  return levels;
}

InfoLoot* LootsManager::getInfoLoot(int idx) const {
  return first(_loots, [=](const InfoLoot* loot) { return loot->getIdx() == idx; });
}

InfoLootLevel* LootsManager::getInfoLootLevel(int idx, int level) const {
  return first(_levels,
               [=](const InfoLootLevel* row) { return row->getIdx() == idx && row->getLevel() == level; });
}

InfoLootSyntheticPer* LootsManager::getInfoSyntheticPer(int grade) const {
  return first(_rates, [=](const InfoLootSyntheticPer* row) { return row->getGrade() == grade; });
}

// --- What the player has ------------------------------------------------------------------------

InfoLootSyntheticSlot* LootsManager::getInfoSyntheticSlot(int idx) const {
  return first(_slots, [=](const InfoLootSyntheticSlot* slot) { return slot->getIdx() == idx; });
}

int LootsManager::getLootPieceToGrade(int grade) const {
  return grade >= 0 && grade < std::ssize(_pieces) ? _pieces[grade] : 0;
}

double LootsManager::getLootDmgEffect() const {
  double sum = 0;
  for (const InfoLoot* loot : _loots) sum += loot->getEffect();
  return sum;
}

bool LootsManager::isLootLevelupPossible() const {
  return first(_loots, [this](const InfoLoot* loot) {
    const InfoLootLevel* next = getInfoLootLevel(loot->getIdx(), loot->getLevel() + 1);
    return next && loot->getCount() > next->getCount();
  });
}

bool LootsManager::isSynthesizeEnd() const {
  return first(_slots, [](const InfoLootSyntheticSlot* slot) { return slot->isFinished(); });
}
