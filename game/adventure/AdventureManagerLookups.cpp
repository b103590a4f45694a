// Finds the guild's records. The lists are short, so nothing is indexed.

#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/core/tables/Records.h"

// Null when the key isn't among the settings. Callers that want a number should use getSettingInt,
// which handles that.
const InfoSetting* AdventureManager::getSetting(const std::string& key) const {
  return records::find(_settings, &InfoSetting::getKey, key);
}

// The fallback stands in for a missing key alone. A setting that exists with the value 0 is
// returned as 0.
int AdventureManager::getSettingInt(const std::string& key, int otherwise) const {
  const InfoSetting* setting = getSetting(key);
  return setting ? setting->getValueToInt() : otherwise;
}

// Three presets unless the settings say otherwise.
int AdventureManager::getPresetCount() const {
  return getSettingInt("party_ability_preset_count", 3);
}

InfoAdventurePropertyType* AdventureManager::getPropertyType(E_ADVENTURE_PROPERTY_TYPE type) const {
  return records::find(_propertyTypes, &InfoAdventurePropertyType::getType, type);
}

InfoTamrinContentLevel* AdventureManager::getInfoTamrinLevel(int level) const {
  return records::find(_levels, &InfoTamrinContentLevel::getLevel, level);
}

// Gives null for an idx without a party. The callers rely on that: effect sums turn it into 0,
// draws and upgrades into notFound.
InfoAdventureParty* AdventureManager::getInfoParty(int idx) const {
  return records::find(_parties, &InfoAdventureParty::getIdx, idx);
}

// Null for unknown furniture, which requestFurnitureUpgrade answers with notFound.
InfoAdventureFurniture* AdventureManager::getInfoFurniture(int idx) const {
  return records::find(_furniture, &InfoAdventureFurniture::getIdx, idx);
}

InfoAdventureMap* AdventureManager::getInfoMap(int area) const {
  return records::find(_areas, &InfoAdventureMap::getIdx, area);
}

// A stage is looked up within its area, so both numbers are needed. An unknown area gives null
// just as the caller must expect for an unknown stage.
InfoAdventureStage* AdventureManager::getInfoStage(int area, int stage) const {
  const InfoAdventureMap* map = getInfoMap(area);
  return map ? map->getStage(stage) : nullptr;
}

// --- Abilities ----------------------------------------------------------------------------------

Vector<InfoAdventurePartyAbilityOrigin*> AdventureManager::getListPartyAbilityOriginalFromGrade(
    int grade) const {
  // An ability belongs to a grade when it has an effect for it, so the same ability can appear
  // under several grades. The list may be empty, and drawPartyAbility then leaves its slot alone.
  Vector<InfoAdventurePartyAbilityOrigin*> ofGrade;
  for (InfoAdventurePartyAbilityOrigin* ability : _abilities) {
    if (ability->getInfoEffect(grade)) ofGrade.push(ability);
  }
  return ofGrade;
}

// Finds the ability's definition by type. The slots of a party hold drawn abilities instead;
// getListPartyAbility returns those.
InfoAdventurePartyAbilityOrigin* AdventureManager::getPartyAbility(E_ADVENTURE_PROPERTY_TYPE type) const {
  return records::find(_abilities, &InfoAdventurePartyAbilityOrigin::getType, type);
}

// An unknown party gives an empty list, so callers can loop over the result without a check.
Vector<InfoAdventurePartyAbility*> AdventureManager::getListPartyAbility(int partyIdx) const {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  return party ? party->getListAblity() : Vector<InfoAdventurePartyAbility*>();
}

InfoAdventurePartyAbilityGradeRate* AdventureManager::getInfoPartyAbilityGradeRate(int grade) const {
  return records::find(_grades, &InfoAdventurePartyAbilityGradeRate::getGrade, grade);
}

// Returns -1 for a grade without a row, which sets it apart from a grade listed with a rate of 0.
int AdventureManager::getPartyAbilityGradeRate(int grade) const {
  const InfoAdventurePartyAbilityGradeRate* row = getInfoPartyAbilityGradeRate(grade);
  return row ? truncated(row->getRate()) : -1;
}

// --- Friends ------------------------------------------------------------------------------------

InfoAdventureFriend* AdventureManager::getInfoFriendFromUserIdx(int useridx) const {
  return records::find(_friends, &InfoAdventureFriend::getUseridx, useridx);
}

// Finds the friend by the party they are tied to. describeFriendsRun uses this because a claim
// names the party, while sending a party names the friend's useridx.
InfoAdventureFriend* AdventureManager::getInfoFriendFromPartyIdx(int partyIdx) const {
  return records::find(_friends, &InfoAdventureFriend::getPartyIdx, partyIdx);
}

InfoAdventureFriendAbility* AdventureManager::getInfoFriendAbilityFromIdx(int idx) const {
  return records::find(_friendAbilities, &InfoAdventureFriendAbility::getIdx, idx);
}

// Returns the highest row whose minimum level has been reached, or null below the first. With
// minimums of 1, 10 and 20, level 15 passes 1 and 10, stops at 20 and gets the row for 10.
InfoAdventureFriendAbility* AdventureManager::getInfoFriendAbilityFromLevel(int level) const {
  InfoAdventureFriendAbility* reached = nullptr;
  for (InfoAdventureFriendAbility* row : _friendAbilities) {
    // Stopping at the first row out of reach is right only while the rows are sorted by rising
    // minimum level.
    if (row->getMinLv() > level) break;
    reached = row;
  }
  return reached;
}
