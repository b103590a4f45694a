#pragma once

#include <utility>
#include <vector>

#include "game/adventure/records/InfoAdventureLocalUpgradeBase.h"
#include "game/adventure/records/PictureGrade.h"

// A piece of furniture in the guild's office.
class InfoAdventureFurniture : public InfoAdventureLocalUpgradeBase {
 public:
  static constexpr int imageGrades = 5;
  static constexpr int noCondition = -1;

  static InfoAdventureFurniture* create() { return make<InfoAdventureFurniture>(); }

  int getImageGrade() const override { return pictureGrade(getCurrentLv(), getMaxLv(), imageGrades); }

  // The guild level that a level of the furniture asks for. The list begins with level 1.
  int getLevelupCondition(int level) const {
    return level >= 1 && level <= std::ssize(_conditions) ? _conditions[level - 1] : noCondition;
  }
  void setLevelupCondition(std::vector<int> guildLevels) { _conditions = std::move(guildLevels); }

 private:
  std::vector<int> _conditions;
};
