#pragma once

#include "engine/base/Ref.h"

// The cores that one area of the adventure map gives; relics are made of them.
class InfoAdventureCore : public Ref {
 public:
  static InfoAdventureCore* create(int idx = 0) { return make<InfoAdventureCore>(idx); }
  bool init(int idx) {
    _idx = idx;
    return true;
  }

  // The area's number.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // Whether the player has found it.
  bool isActive() const { return _active; }
  void setIsActice(bool active) { _active = active; }
  // How well he crafts with it.
  int getCurrentLv() const { return _level; }
  void setCurrentLv(int level) { _level = level; }
  int getExp() const { return _exp; }
  void setExp(int exp) { _exp = exp; }
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }

 private:
  int _idx = 0;
  bool _active = false;
  int _level = 0;
  int _exp = 0;
  int _count = 0;
};
