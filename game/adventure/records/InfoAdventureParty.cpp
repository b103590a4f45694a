/*
 * Answers questions about a party by finding the member or preset concerned and asking that. The
 * getters for abilities all go through getAblityPreset, so they share its meaning of currentPreset
 * and its null for an unknown number.
 */
#include "game/adventure/records/InfoAdventureParty.h"

#include "game/core/tables/Records.h"

bool InfoAdventureParty::isOpen() const {
  // The leader is the member numbered 1, wherever he stands in the list. A party without one stays
  // closed.
  const InfoAdventureMember* leader = getMember(1);
  return leader && leader->isOpen();
}

InfoAdventureMember* InfoAdventureParty::getMember(int idx) const {
  return records::find(_members, &InfoAdventureMember::getIdx, idx);
}

void InfoAdventureParty::checkLocalCompleteUpgrade() {
  for (InfoAdventureMember* member : _members) member->completeUpgrade();
}

InfoAdventurePartyAbilityPreset* InfoAdventureParty::getAblityPreset(int preset) const {
  // With _presetIdx at 2, both -1 and 2 find the preset numbered 2.
  return records::find(_presets, &InfoAdventurePartyAbilityPreset::getIdx,
                       preset == currentPreset ? _presetIdx : preset);
}

Vector<InfoAdventurePartyAbility*> InfoAdventureParty::getListAblity(int preset) const {
  const InfoAdventurePartyAbilityPreset* found = getAblityPreset(preset);
  return found ? found->getListAblity() : Vector<InfoAdventurePartyAbility*>();
}

// An unknown preset gives an empty list, so check the size before using an index.
std::vector<bool> InfoAdventureParty::getListSeal(int preset) const {
  const InfoAdventurePartyAbilityPreset* found = getAblityPreset(preset);
  return found ? found->getListSeal() : std::vector<bool>();
}

int InfoAdventureParty::getAbilityOpenCount(int preset) const {
  const InfoAdventurePartyAbilityPreset* found = getAblityPreset(preset);
  return found ? found->getAbilityOpenCount() : 0;
}

int InfoAdventureParty::getSealCount(int preset) const {
  const InfoAdventurePartyAbilityPreset* found = getAblityPreset(preset);
  return found ? found->getSealCount() : 0;
}

void InfoAdventureParty::checkPresetError() {
  for (InfoAdventurePartyAbilityPreset* preset : _presets) preset->checkAvilityError();
}
