/*
 * Finds the rows of an upgradable thing by level and moves it up one level at a time against
 * payment.
 */
#include "game/adventure/records/InfoAdventureLocalUpgradeBase.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/tables/Records.h"

int InfoAdventureLocalUpgradeBase::getMaxLv() const {
  // Without rows the highest level is 0.
  int highest = 0;
  for (const InfoAdventureUpgradeAbility* row : _levels) highest = std::max(highest, row->getLv());
  return highest;
}

InfoAdventureUpgradeAbility* InfoAdventureLocalUpgradeBase::getInfoUpgradeAbility(int level) const {
  return records::find(_levels, &InfoAdventureUpgradeAbility::getLv, level == currentLevel ? _level : level);
}

InfoAdventurePropertyType* InfoAdventureLocalUpgradeBase::getInfoType(int level) const {
  const InfoAdventureUpgradeAbility* row = getInfoUpgradeAbility(level);
  return row ? row->getInfoType() : nullptr;
}

// Payment comes last, so a refusal for the other reasons costs nothing. At level 4 it pays by the
// row of level 5. The flag then blocks further upgrades until completeUpgrade.
int InfoAdventureLocalUpgradeBase::requestUpgrade() {
  InfoAdventureUpgradeAbility* next = getInfoUpgradeAbility(cappedSum(_level, 1));
  if (!next) return guildUpgrade::highestLevel;
  if (_isUpgrading) return guildUpgrade::busy;
  if (!next->tryUpgradePayment()) return guildUpgrade::tooDear;
  _level = next->getLv();
  _isUpgrading = true;
  return guildUpgrade::done;
}
