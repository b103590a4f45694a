/*
 * Adds up the progress of the steps and switches the colour whenever the sum passes a limit, so
 * the pace depends on the frame rate as well as on the duration.
 */
#include "game/ui/actions/TintBlink.h"

#include "engine/nodes/Node.h"

TintBlink* TintBlink::create(float duration, Rgb color) {
  return create(duration, Rgb::white, color);
}

TintBlink* TintBlink::create(float duration, Rgb startColor, Rgb blinkColor) {
  return makeAction<TintBlink>(duration, startColor, blinkColor);
}

bool TintBlink::initWithDuration(float duration, Rgb startColor, Rgb blinkColor) {
  _startColor = startColor;
  _blinkColor = blinkColor;
  return TimedAction::initWithDuration(duration);
}

void TintBlink::start(Node* target) {
  TimedAction::start(target);
  // Replaces the start colour given to create, so that stop gives back what the node really had.
  _startColor = target->color();
}

void TintBlink::step(float progress) {
  _accumulator += progress;
  // Around a progress of 0.5 it takes six steps to pass the limit, near 1 only three.
  if (_accumulator <= 2.5f) return;
  _accumulator = 0;
  _blinks = !_blinks;
  _target->setColor(_blinks ? _blinkColor : _startColor);
}

void TintBlink::stop() {
  if (_target) _target->setColor(_startColor);
  TimedAction::stop();
}

TintBlink* TintBlink::clone() const {
  return create(_duration, _startColor, _blinkColor);
}

TintBlink* TintBlink::reverse() const {
  return create(_duration, _blinkColor, _startColor);
}
