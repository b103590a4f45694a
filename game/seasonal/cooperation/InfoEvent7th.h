#pragma once

#include <string>

#include "game/seasonal/cooperation/InfoEvent7thPerson.h"

// One level of a mission that all players share. It has the range and the reward of a personal level.
class InfoEvent7th : public InfoEvent7thPerson {
 public:
  static InfoEvent7th* create(const Json& row, int pointCountMin) {
    return make<InfoEvent7th>(row, pointCountMin);
  }
  bool init(const Json& row, int pointCountMin);

  int getType() const { return _type; }
  // The player's own count that earns him the mission's stamp.
  int getPointCountPersonalLimit() const { return _personalLimit; }
  // The personal level that he needs to claim this one.
  int getConditionPersonLevel() const { return _conditionPersonLevel; }
  std::string getName() const;
  std::string getDesc() const;

 private:
  int _type = 0;
  int _personalLimit = 0;
  int _conditionPersonLevel = 0;
  std::string _nameKey;
  std::string _descKey;
};
