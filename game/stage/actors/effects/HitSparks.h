#pragma once

#include <array>

#include "engine/nodes/Node.h"

class EffectSprite;

// The sparks that the hero's weapon strikes from a monster, each with a flash of some colour.
class HitSparks : public Node {
 public:
  static HitSparks* create() { return make<HitSparks>(); }
  bool init() override;

  // One of the three kinds, somewhere in the area; none when that kind is still to be seen.
  void strike(const Rect& area);

 private:
  struct Kind {
    EffectSprite* spark = nullptr;
    EffectSprite* flash = nullptr;
  };

  EffectSprite* addEffect(int kind, int layer);

  std::array<Kind, 3> _kinds;
};
