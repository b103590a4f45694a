#pragma once

#include <utility>
#include <vector>

#include "game/adventure/records/InfoAdventurePropertyType.h"

// What the party of a friend brings along, from a level of his guild on.
class InfoAdventureFriendAbility : public Ref {
 public:
  using Effects = std::vector<std::pair<E_ADVENTURE_PROPERTY_TYPE, double>>;

  static InfoAdventureFriendAbility* create() { return make<InfoAdventureFriendAbility>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  int getMinLv() const { return _minLevel; }
  void setMinLv(int level) { _minLevel = level; }
  int getAdventurePoint() const { return _points; }
  void setAdventurePoint(int points) { _points = points; }

  const Effects& getListEffect() const { return _effects; }
  void setListEffect(Effects effects) { _effects = std::move(effects); }
  // 0 for a property that he doesn't bring.
  double getAbilityEffect(E_ADVENTURE_PROPERTY_TYPE type) const;
  InfoAdventurePropertyType* getInfoType(E_ADVENTURE_PROPERTY_TYPE type) const;

 private:
  int _idx = 0;
  int _minLevel = 0;
  int _points = 0;
  Effects _effects;
};
