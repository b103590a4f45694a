#pragma once

#include "engine/nodes/NineSlice.h"

class CText;
class ProgressBar;

// The player's hearts, and the time until the next one. When that is up it asks the server for it.
class PrisonHeartBox : public NineSlice {
 public:
  static PrisonHeartBox* create() { return make<PrisonHeartBox>(); }
  bool init() override;
  // Takes up what the manager knows now.
  void redraw();

 private:
  void tick();

  ProgressBar* _bar = nullptr;
  CText* _time = nullptr;
  CText* _count = nullptr;
};
