#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "game/seasonal/LevelProgress.h"

class Json;

// One level of the player's own ladder in the cooperative event.
class InfoEvent7thPerson : public Ref {
 public:
  // The level begins at `pointCountMin`, where the one before it ends.
  static InfoEvent7thPerson* create(const Json& row, int pointCountMin) {
    return make<InfoEvent7thPerson>(row, pointCountMin);
  }
  bool init(const Json& row, int pointCountMin);

  // Counted from 1.
  int getLevel() const { return _level; }
  int getPointCountMin() const { return _pointCountMin; }
  // The count that completes the level.
  int getPointCountMax() const { return _pointCountMax; }
  LevelProgress progressAt(int count) const { return {count, _pointCountMin, _pointCountMax}; }
  // The text of one item.
  const std::string& getReward() const { return _reward; }

 private:
  int _level = 0;
  int _pointCountMin = 0;
  int _pointCountMax = 0;
  std::string _reward;
};
