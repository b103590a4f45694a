#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"

class InfoAdventurePropertyType;
class InfoItems;
class Json;

// A relic of the guild: it raises one property, and spare copies of itself raise its level.
class InfoAdventureRelic : public Ref {
 public:
  // Stands for the level that the relic has now.
  static constexpr int currentLevel = -1;

  InfoAdventureRelic();
  ~InfoAdventureRelic() override;
  static InfoAdventureRelic* create(const Json& row);
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The area of the map whose cores it is made of.
  int getArea() const { return _area; }
  void setArea(int area) { _area = area; }
  // Its stars, 1 to 5.
  int getGrade() const { return _grade; }
  // What grinding one copy gives.
  const Vector<InfoItems*>& getListGrindReward() const { return _grindReward; }

  E_ADVENTURE_PROPERTY_TYPE getType() const { return _type; }
  void setType(E_ADVENTURE_PROPERTY_TYPE type) { _type = type; }
  InfoAdventurePropertyType* getInfoType() const;
  // What it adds at a level, before the coefficient of its property.
  double getAbilityEffect(int level = currentLevel) const {
    return _baseEffect + _effectPerLevel * (level == currentLevel ? _level : level);
  }
  void setAbilityEffectDefault(double effect) { _baseEffect = effect; }

  // Whether the player owns it.
  bool isActive() const { return _isOwned; }
  void setIsActive(bool isOwned) { _isOwned = isOwned; }
  int getCurrentLv() const { return _level; }
  void setCurrentLv(int level) { _level = level; }
  // His spare copies.
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }
  // Whether they pay for the next level.
  bool isReddotCondition() const;

 private:
  int _idx = 0;
  int _area = 0;
  int _grade = 0;
  Vector<InfoItems*> _grindReward;
  E_ADVENTURE_PROPERTY_TYPE _type = 0;
  double _baseEffect = 0;
  double _effectPerLevel = 0;
  bool _isOwned = false;
  int _level = 0;
  int _count = 0;
};
