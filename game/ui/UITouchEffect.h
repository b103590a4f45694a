#pragma once

#include "engine/nodes/ColorLayer.h"

// An overlay that sparkles wherever the player touches, and leaves the touch to what lies below.
class UITouchEffect : public ColorLayer {
 public:
  static UITouchEffect* create();
  bool init() override;

 private:
  void initUi();
  void sparkle(Vec2 worldPoint);

  Layer* _effects = nullptr;
};
