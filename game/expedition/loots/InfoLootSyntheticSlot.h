#pragma once

#include "engine/base/Ref.h"

// A synthesis of loots that is under way.
// TODO(expedition): the number of its slot.
class InfoLootSyntheticSlot : public Ref {
 public:
  static InfoLootSyntheticSlot* create() { return make<InfoLootSyntheticSlot>(); }
  bool init() { return true; }

  // Seconds that are left; at 0 or less it is finished.
  float getTime() const { return _time; }
  void setTime(float seconds) { _time = seconds; }

 private:
  float _time = 0;
};
