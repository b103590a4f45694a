#pragma once

#include "engine/base/Ref.h"

// The kinds of cores. Those up to `lastArea` come from the areas of the guild's map, and are numbered like
// them.
namespace cores {
inline constexpr int firstArea = 1;
inline constexpr int lastArea = 4;
// Makes relics of any area, and better ones.
inline constexpr int mystic = 5;
// What is left of relics that were ground.
inline constexpr int bonus = 6;
// What the parties of friends bring home.
inline constexpr int friends = 7;

// The key of the guild's setting that says how many of them one craft takes.
constexpr const char* priceSetting(int core) {
  return core == friends ? "relic_cost_friend" : core == bonus ? "relic_cost_bonus" : "relic_cost";
}
}  // namespace cores

// One kind of core, of which relics are made: how many the player has, and how well he crafts with them.
class InfoAdventureCore : public Ref {
 public:
  static InfoAdventureCore* create(int idx) { return make<InfoAdventureCore>(idx); }
  bool init(int idx) {
    _idx = idx;
    return true;
  }

  int getIdx() const { return _idx; }
  bool isOfArea() const { return _idx < cores::mystic || _idx > cores::friends; }
  // Whether the player has found it.
  bool isActive() const { return _active; }
  void setIsActice(bool active) { _active = active; }
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }

  // The craft level, and the crafts that were made towards the next one.
  int getCurrentLv() const { return _level; }
  void setCurrentLv(int level) { _level = level; }
  int getExp() const { return _exp; }
  void setExp(int exp) { _exp = exp; }

 private:
  int _idx = 0;
  bool _active = false;
  int _count = 0;
  int _level = 0;
  int _exp = 0;
};
