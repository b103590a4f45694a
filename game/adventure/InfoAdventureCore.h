#pragma once

#include "engine/base/Ref.h"

// The cores that one area of the adventure map gives; relics are made of them.
// TODO(adventure): its craft level and experience.
class InfoAdventureCore : public Ref {
 public:
  static InfoAdventureCore* create(int idx) { return make<InfoAdventureCore>(idx); }
  bool init(int idx) {
    _idx = idx;
    return true;
  }

  // The area's number.
  int getIdx() const { return _idx; }
  // Whether the player has found it.
  bool isActice() const { return _active; }
  void setIsActice(bool active) { _active = active; }
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }

 private:
  int _idx = 0;
  bool _active = false;
  int _count = 0;
};
