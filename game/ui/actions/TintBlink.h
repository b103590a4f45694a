#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Color.h"

// Switches a node's colour back and forth, faster and faster, and gives it back in the end.
class TintBlink : public TimedAction {
 public:
  static TintBlink* create(float duration, Rgb color);
  static TintBlink* create(float duration, Rgb startColor, Rgb blinkColor);
  bool initWithDuration(float duration, Rgb startColor, Rgb blinkColor);

  void start(Node* target) override;
  void step(float progress) override;
  void stop() override;
  TintBlink* clone() const override;
  TintBlink* reverse() const override;

 private:
  // That of the node, once the action has started.
  Rgb _startColor;
  Rgb _blinkColor;
  bool _blinks = false;
  // Sum of the progress since the last switch.
  float _accumulator = 0;
};
