#pragma once

#include <utility>
#include <vector>

#include "game/adventure/records/InfoAdventureMember.h"
#include "game/adventure/records/InfoAdventurePartyAbilityPreset.h"
#include "game/adventure/records/InfoAdventureStage.h"

// One party of the guild: its crew, its abilities and where it is.
class InfoAdventureParty : public Ref {
 public:
  // Stands for the preset in use, wherever a preset is asked for.
  static constexpr int currentPreset = -1;

  static InfoAdventureParty* create() { return make<InfoAdventureParty>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // A party can be sent once its first member has joined.
  bool isOpen() const;

  // --- Its run. A party at home has no stage, and the stage's values read as 0.
  InfoAdventureStage* getInfoStage() const { return _stage; }
  void setInfoStage(InfoAdventureStage* stage) { _stage = stage; }
  void resetStageData() { _stage = nullptr; }
  bool isRunning() const { return _stage && _stage->isRunning(); }
  int getArea() const { return _stage ? _stage->getArea() : 0; }
  int getStage() const { return _stage ? _stage->getIdx() : 0; }
  int64_t getEndTime() const { return _stage ? _stage->getEndTime() : 0; }
  int getExp() const { return _stage ? _stage->getExp() : 0; }
  Vector<InfoItems*> getReward() const { return _stage ? _stage->getListReward() : Vector<InfoItems*>(); }

  // --- Its crew
  const Vector<InfoAdventureMember*>& getListMemeber() const { return _members; }
  void setMember(Vector<InfoAdventureMember*> members) { _members = std::move(members); }
  void pushBackMember(InfoAdventureMember* member) { _members.push(member); }
  // Null when the party has none of that number.
  InfoAdventureMember* getMember(int idx) const;
  // Allows the next upgrade of each member.
  void checkLocalCompleteUpgrade();

  // --- Its abilities. A preset that doesn't exist is null and has no slots.
  int getPresetIdx() const { return _presetIdx; }
  void setPresetIdx(int idx) { _presetIdx = idx; }
  const Vector<InfoAdventurePartyAbilityPreset*>& getListAblityPreset() const { return _presets; }
  void setListAblityPreset(Vector<InfoAdventurePartyAbilityPreset*> presets) {
    _presets = std::move(presets);
  }
  InfoAdventurePartyAbilityPreset* getAblityPreset(int preset = currentPreset) const;
  Vector<InfoAdventurePartyAbility*> getListAblity(int preset = currentPreset) const;
  std::vector<bool> getListSeal(int preset = currentPreset) const;
  int getAbilityOpenCount(int preset = currentPreset) const;
  int getSealCount(int preset = currentPreset) const;
  // Mends the slots of all presets.
  void checkPresetError();

 private:
  int _idx = 0;
  int _presetIdx = 1;
  RefPtr<InfoAdventureStage> _stage;
  Vector<InfoAdventureMember*> _members;
  Vector<InfoAdventurePartyAbilityPreset*> _presets;
};
