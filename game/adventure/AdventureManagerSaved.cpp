// The levels of furniture and crew, and the parties' presets, as enciphered lists such as "3,0,12,".

#include <algorithm>
#include <functional>

#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/save/Saved.h"

namespace {

// Each list holds its values by position only, so the order of the furniture, parties and crew in
// memory decides whose value is whose. The parties' keys are filled with numbers that count from
// 1: preset 3 of the second party keeps its abilities under "advt_p_2_a_t_3".
constexpr const char* furnitureKey = "advt_o_v";
// These take the party's number, and the first three the preset's too.
constexpr const char* abilitiesKey = "advt_p_%d_a_t_%d";
constexpr const char* gradesKey = "advt_p_%d_a_g_%d";
constexpr const char* sealsKey = "advt_p_%d_a_s_%d";
constexpr const char* crewKey = "advt_p_%d_m_lv";
constexpr const char* presetKey = "advt_p_%d_a_p";

// Reads the values of a saved list in turn. What follows the last comma is read again and again.
class SavedList {
 public:
  explicit SavedList(const std::string& key) : _rest(Saved::text(key)) {}

  // The text that saveList writes ends in a comma, so this turns true only once the last value has
  // been taken. With "3,0," two calls of next() leave an empty rest.
  bool isAtLast() const { return _rest.find(',') == std::string::npos; }
  int next() {
    // The conversion is handed the whole rest, such as "3,0,12,", and has to stop at the first
    // comma. Negative numbers become 0.
    const int value = std::max(TovUtils::toInt(_rest), 0);
    if (!isAtLast()) _rest.erase(0, _rest.find(',') + 1);
    return value;
  }

 private:
  std::string _rest;
};

// Thanks to std::invoke the getter may be a member function or a lambda, and the entries may be
// pointers or plain values.
template <class List, class Getter>
void saveList(const std::string& key, const List& list, Getter getter) {
  std::string text;
  // The comma follows the last value too, as SavedList expects: levels 3, 0 and 12 become
  // "3,0,12,".
  for (const auto& entry : list) text += std::to_string(std::invoke(getter, entry)) + ',';
  Saved::set(key, text);
}

// Takes the seals from the party, not from a preset record, and writes 1 or 0 for each; loadPreset
// reads whatever isn't 0 as sealed.
void saveSeals(const InfoAdventureParty& party, int number, int preset) {
  saveList(SafeFormat::fill(sealsKey, number, preset), party.getListSeal(preset),
           [](bool isSealed) { return isSealed ? 1 : 0; });
}

void saveCrew(const InfoAdventureParty& party, int number) {
  saveList(SafeFormat::fill(crewKey, number), party.getListMemeber(), &InfoAdventureMember::getCurrentLv);
}

// Builds one slot and one seal for each crew member, reading the three lists in step. The crew
// therefore sets the number of slots, not the saved text: a list that is too short gives its
// remainder to the members left over.
InfoAdventurePartyAbilityPreset* loadPreset(const InfoAdventureParty& party, int number, int idx) {
  SavedList abilities(SafeFormat::fill(abilitiesKey, number, idx));
  SavedList grades(SafeFormat::fill(gradesKey, number, idx));
  SavedList savedSeals(SafeFormat::fill(sealsKey, number, idx));
  Vector<InfoAdventurePartyAbility*> slots;
  std::vector<bool> seals;
  for (InfoAdventureMember* member : party.getListMemeber()) {
    InfoAdventurePartyAbility* slot = InfoAdventurePartyAbility::create();
    slot->setMember(member);
    slot->setIdx(abilities.next());
    slot->setGrade(grades.next());
    slots.push(slot);
    seals.push_back(savedSeals.next() != 0);
  }
  InfoAdventurePartyAbilityPreset* preset = InfoAdventurePartyAbilityPreset::create();
  preset->setIdx(idx);
  preset->setListAblity(std::move(slots));
  preset->setListSeal(std::move(seals));
  return preset;
}

}  // namespace

void AdventureManager::loadFurnitureData() {
  // Without a saved list the furniture keeps the levels that it has, and the save at the end
  // writes those.
  if (!Store::text(furnitureKey).empty()) {
    SavedList levels(furnitureKey);
    for (InfoAdventureFurniture* furniture : _furniture) {
      // Asked before next(), which shortens the text. For "3,0," and four pieces, the first two
      // get 3 and 0, the third gets what the empty rest converts to, and the fourth keeps its
      // level.
      const bool isLast = levels.isAtLast();
      furniture->setCurrentLv(levels.next());
      if (isLast) break;
    }
  }
  saveFurnitureData();
}

void AdventureManager::saveFurnitureData() const {
  saveList(furnitureKey, _furniture, &InfoAdventureFurniture::getCurrentLv);
}

// The number in the keys is the party's place in the list counted from 1, which can differ from
// its idx.
int AdventureManager::savedNumberOf(const InfoAdventureParty* party) const {
  return static_cast<int>(_parties.indexOf(party)) + 1;
}

// Builds the presets and crew levels anew from what is saved, so it can run again whenever the
// settings or the parties are reloaded. While there are no parties it neither reads nor writes
// anything.
void AdventureManager::loadAdventurePartyAbilityData() {
  for (InfoAdventureParty* party : _parties) {
    const int number = savedNumberOf(party);
    Vector<InfoAdventurePartyAbilityPreset*> presets;
    for (int idx = 1; idx <= getPresetCount(); ++idx) presets.push(loadPreset(*party, number, idx));
    party->setListAblityPreset(std::move(presets));
    // Presets count from 1, so the first is the choice when none is saved.
    party->setPresetIdx(Store::integer(SafeFormat::fill(presetKey, number), 1));
    SavedList levels(SafeFormat::fill(crewKey, number));
    for (InfoAdventureMember* member : party->getListMemeber()) member->setCurrentLv(levels.next());
  }
  // Comes before the save, so that what is written is the state after the check.
  checkPartyAvilityError();
  saveAdventurePartyAbilityData();
}

void AdventureManager::saveAdventurePartyAbilityData() const {
  for (const InfoAdventureParty* party : _parties) {
    const int number = savedNumberOf(party);
    for (const InfoAdventurePartyAbilityPreset* preset : party->getListAblityPreset()) {
      const int idx = preset->getIdx();
      const auto& slots = preset->getListAblity();
      // The abilities and their grades go into two lists of the same order, which loadPreset joins
      // again by position.
      saveList(SafeFormat::fill(abilitiesKey, number, idx), slots, &InfoAdventurePartyAbility::getIdx);
      saveList(SafeFormat::fill(gradesKey, number, idx), slots, &InfoAdventurePartyAbility::getGrade);
      saveSeals(*party, number, idx);
    }
    saveCrew(*party, number);
    Store::setInteger(SafeFormat::fill(presetKey, number), party->getPresetIdx());
  }
}

void AdventureManager::saveAdventurePartyAbilitySeal(int partyIdx, int presetIdx) const {
  // The party is looked up by its idx, but the key takes its place in the list. An unknown idx
  // saves nothing.
  if (const auto* party = getInfoParty(partyIdx)) saveSeals(*party, savedNumberOf(party), presetIdx);
}

void AdventureManager::saveAdventurePartyMemberLv(int partyIdx) const {
  if (const auto* party = getInfoParty(partyIdx)) saveCrew(*party, savedNumberOf(party));
}

void AdventureManager::checkPartyAvilityError() {
  for (InfoAdventureParty* party : _parties) party->checkPresetError();
}
