/*
 * Counts the open and sealed slots of a preset and brings each slot's ability, grade and seal into
 * agreement.
 */
#include "game/adventure/records/InfoAdventurePartyAbilityPreset.h"

#include <algorithm>

int InfoAdventurePartyAbilityPreset::getAbilityOpenCount() const {
  return static_cast<int>(
      std::count_if(_slots.begin(), _slots.end(), [](const auto* slot) { return slot->isOpen(); }));
}

std::vector<bool> InfoAdventurePartyAbilityPreset::getListSeal() const {
  std::vector<bool> seals = _seals;
  seals.resize(_slots.size());
  return seals;
}

int InfoAdventurePartyAbilityPreset::getSealCount() const {
  return static_cast<int>(std::count(_seals.begin(), _seals.end(), true));
}

void InfoAdventurePartyAbilityPreset::checkAvilityError() {
  // The flags must be as many as the slots before the loop, which writes them by slot index.
  _seals = getListSeal();
  for (size_t i = 0; i < _slots.size(); ++i) {
    InfoAdventurePartyAbility* slot = _slots[i];
    // A slot without an ability gets grade 0 and so fails the range check below, which unseals it
    // too.
    if (slot->getIdx() == guildProperty::none) slot->setGrade(0);
    if (slot->getGrade() >= 1 && slot->getGrade() <= InfoAdventurePartyAbility::highestGrade) continue;
    slot->setIdx(guildProperty::none);
    _seals[i] = false;
  }
}
