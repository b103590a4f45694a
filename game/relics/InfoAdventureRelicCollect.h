#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"

class InfoAdventurePropertyType;
class InfoItems;
class Json;

// A set of relics at certain levels. Who has them all takes its reward once, and its bonus for good.
class InfoAdventureRelicCollect : public Ref {
 public:
  struct Condition {
    int relic = 1;
    int level = 1;
  };

  InfoAdventureRelicCollect();
  ~InfoAdventureRelicCollect() override;
  static InfoAdventureRelicCollect* create(const Json& row);
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  const std::vector<Condition>& getListCondition() const { return _conditions; }
  // What it asks of that relic; relic 1 at level 1 when it asks nothing.
  Condition getCondition(int relic) const;
  const Vector<InfoItems*>& getListReward() const { return _reward; }

  // The bonus.
  E_ADVENTURE_PROPERTY_TYPE getType() const { return _type; }
  InfoAdventurePropertyType* getInfoType() const;
  double getAbilityEffect() const { return _effect; }

  // Whether all its relics have their levels.
  bool isReward() const;
  // Whether the reward was taken.
  bool isActive() const { return _isTaken; }
  void setIsActive(bool isTaken) { _isTaken = isTaken; }
  // Whether the reward waits for the player.
  bool isReady() const { return !_isTaken && isReward(); }

 private:
  int _idx = 0;
  std::vector<Condition> _conditions;
  Vector<InfoItems*> _reward;
  E_ADVENTURE_PROPERTY_TYPE _type = 0;
  double _effect = 0;
  bool _isTaken = false;
};
