#pragma once

#include <array>

#include "game/stage/overlays/FightCover.h"

// Lies over the fight during a time jump: the world rushes by, and a clock runs down the time that is jumped.
class TimeTravelOverlay : public FightCover {
 public:
  // How long the clock takes.
  static constexpr float duration = 3;

  static TimeTravelOverlay* create(Size size, int jumpedSeconds) {
    return make<TimeTravelOverlay>(size, jumpedSeconds);
  }
  bool init(Size size, int jumpedSeconds);
  void update(float seconds) override;

 private:
  // The background, twice, side by side.
  std::array<Sprite*, 2> _strips{};
};
