#pragma once

#include <utility>
#include <vector>

#include "game/adventure/records/InfoAdventurePartyAbility.h"

// One set of abilities that a party can switch to, with a slot for each of its crew.
class InfoAdventurePartyAbilityPreset : public Ref {
 public:
  static InfoAdventurePartyAbilityPreset* create() { return make<InfoAdventurePartyAbilityPreset>(); }
  bool init() { return true; }

  // From 1.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  const Vector<InfoAdventurePartyAbility*>& getListAblity() const { return _slots; }
  void setListAblity(Vector<InfoAdventurePartyAbility*> slots) { _slots = std::move(slots); }
  int getAbilityOpenCount() const;

  // A draw leaves sealed slots as they are. There is one flag for each slot; a missing one is no seal.
  std::vector<bool> getListSeal() const;
  void setListSeal(std::vector<bool> seals) { _seals = std::move(seals); }
  int getSealCount() const;

  // Empties and unseals the slots that lack an ability or a sound grade.
  void checkAvilityError();

 private:
  int _idx = 0;
  Vector<InfoAdventurePartyAbility*> _slots;
  std::vector<bool> _seals;
};
