#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "game/expedition/cat/E_EXPEDITION_CAT_SKILL.h"

// The ship's cat, as the server last described it.
class InfoExpedCat : public Ref {
 public:
  static InfoExpedCat* create() { return make<InfoExpedCat>(); }
  bool init() { return true; }

  // At level 0 it still hides in the cargo.
  int getLevel() const { return _level; }
  void setLevel(int level) { _level = level; }
  bool isFound() const { return _level > 0; }
  // The cans that it has eaten towards the next level.
  int getExp() const { return _exp; }
  void setExp(int exp) { _exp = exp; }

  int getLvTime() const { return _lvTime; }
  void setLvTime(int level) { _lvTime = level; }
  int getLvDoubleReward() const { return _lvDoubleReward; }
  void setLvDoubleReward(int level) { _lvDoubleReward = level; }
  int getLvExpand() const { return _lvExpand; }
  void setLvExpand(int level) { _lvExpand = level; }
  // What isn't bought follows the cat's own level.
  int levelOf(E_EXPEDITION_CAT_SKILL skill) const {
    if (skill == E_EXPEDITION_CAT_SKILL::TIME) return getLvTime();
    if (skill == E_EXPEDITION_CAT_SKILL::DOUBLE_REWARD) return getLvDoubleReward();
    return skill == E_EXPEDITION_CAT_SKILL::EXPAND ? getLvExpand() : getLevel();
  }

  // The seconds that one trip takes.
  int getExpendTime() const { return _time; }
  void setExpendTime(int seconds) { _time = seconds; }
  // The trips whose finds wait for the player.
  int getExplorationCount() const { return _explorationCount; }
  void setLExplorationCount(int count) { _explorationCount = count; }

  // Empty until the player has named it.
  const std::string& getCatName() const { return _name; }
  void setCatName(std::string name) { _name = std::move(name); }

 private:
  int _level = 0;
  int _exp = 0;
  int _lvTime = 0;
  int _lvDoubleReward = 0;
  int _lvExpand = 0;
  int _time = 0;
  int _explorationCount = 0;
  std::string _name;
};
