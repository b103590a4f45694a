#pragma once

#include "engine/nodes/NineSlice.h"
#include "game/core/DelegateRefresh.h"

class CText;
class ProgressBar;

// The player's hearts, and the time until the next one. When that is up it asks the server for it.
class PrisonHeartBox : public NineSlice, public DelegateRefresh {
 public:
  static PrisonHeartBox* create() { return make<PrisonHeartBox>(); }
  bool init() override;
  // Takes up what the manager knows now.
  void redraw();
  // The popups over the lobby bring hearts too.
  void refresh(E_REFRESH topic, const ValueMap& values) override;

 private:
  void tick();

  int _shownHearts = 0;
  ProgressBar* _bar = nullptr;
  CText* _time = nullptr;
  CText* _count = nullptr;
};
