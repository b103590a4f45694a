#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

// A random number from a to b.
float fgRangeRand(float a, float b);

// Jitters a node around the place where it stands.
class Shake : public TimedAction {
 public:
  static Shake* create(float duration, float strength);
  static Shake* create(float duration, float strengthX, float strengthY);
  bool initWithDuration(float duration, float strengthX, float strengthY);

  void start(Node* target) override;
  void step(float progress) override;
  void stop() override;
  Shake* clone() const override;
  Shake* reverse() const override { return clone(); }

 private:
  Vec2 _start;
  // The largest way off on each axis.
  Vec2 _strength;
};
