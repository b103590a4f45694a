#pragma once

#include <utility>

#include "game/adventure/records/InfoAdventureUpgradeAbility.h"

// What comes of an upgrade.
namespace guildUpgrade {

constexpr int done = 1;
// The last one's result is still being shown.
constexpr int busy = 2;
constexpr int highestLevel = 3;
// Furniture alone asks for a level of the guild.
constexpr int guildTooLow = 4;
constexpr int tooDear = 5;

}  // namespace guildUpgrade

// What crew and furniture share: they rise on the device, one level at a time.
class InfoAdventureLocalUpgradeBase : public Ref {
 public:
  // Stands for the level that is reached, wherever a level is asked for.
  static constexpr int currentLevel = -1;

  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  E_ADVENTURE_PROPERTY_TYPE getType() const { return _type; }
  void setType(E_ADVENTURE_PROPERTY_TYPE type) { _type = type; }
  int getCurrentLv() const { return _level; }
  void setCurrentLv(int level) { _level = level; }
  int getMaxLv() const;
  // Which of its pictures shows it now, from 1.
  virtual int getImageGrade() const { return 0; }

  // Both are null for a level without a row.
  InfoAdventureUpgradeAbility* getInfoUpgradeAbility(int level) const;
  InfoAdventurePropertyType* getInfoType(int level) const;
  void setInfoUpgradeAbility(Vector<InfoAdventureUpgradeAbility*> levels) { _levels = std::move(levels); }

  // Pays for the next level and answers a code of guildUpgrade. Saving the level is left to the caller.
  int requestUpgrade();
  // Allows the next upgrade.
  void completeUpgrade() { _isUpgrading = false; }

 private:
  bool _isUpgrading = false;
  int _idx = 0;
  int _level = 0;
  E_ADVENTURE_PROPERTY_TYPE _type = guildProperty::none;
  Vector<InfoAdventureUpgradeAbility*> _levels;
};
