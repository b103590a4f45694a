#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"
#include "game/adventure/records/InfoAdventurePartyAbilityEffect.h"

// An ability that can be drawn, with its grades.
class InfoAdventurePartyAbilityOrigin : public Ref {
 public:
  static InfoAdventurePartyAbilityOrigin* create() { return make<InfoAdventurePartyAbilityOrigin>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // Slots name an ability by this, not by its number.
  E_ADVENTURE_PROPERTY_TYPE getType() const { return _type; }
  void setType(E_ADVENTURE_PROPERTY_TYPE type) { _type = type; }

  const Vector<InfoAdventurePartyAbilityEffect*>& getListEffect() const { return _grades; }
  // Adds the grades of a JSON list of "grade", "min" and "max".
  void setListEffect(const std::string& text);
  // A grade that the ability doesn't have is null and gives 0.
  InfoAdventurePartyAbilityEffect* getInfoEffect(int grade) const;
  double getEffect(int partyLevel, int grade) const;

 private:
  int _idx = 0;
  E_ADVENTURE_PROPERTY_TYPE _type = guildProperty::none;
  Vector<InfoAdventurePartyAbilityEffect*> _grades;
};
