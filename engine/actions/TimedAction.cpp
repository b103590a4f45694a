/*
 * Counts a run's seconds and turns them into step calls.
 */
#include "engine/actions/TimedAction.h"

bool TimedAction::initWithDuration(float seconds) {
  setDuration(seconds);
  return true;
}

void TimedAction::start(Node* target) {
  _target = target;
  _elapsed = 0;
  _whole = this;
  ++_run;
}

void TimedAction::stop() {
  _target = nullptr;
}

bool TimedAction::isDone() const {
  // Frames that add up to the duration but for rounding end it.
  constexpr double rounding = 1e-6;
  return _elapsed + rounding >= _duration;
}

float TimedAction::advance(float seconds) {
  _elapsed += seconds;
  // A duration of 0 is already done here, so nothing divides by it.
  if (!TimedAction::isDone()) {
    step(static_cast<float>(_elapsed / _duration));
    return 0;
  }
  // From 0.4 of a 0.5 second action, 0.25 more leaves 0.15.
  const double rest = std::max(0.0, _elapsed - _duration);
  _elapsed = _duration;
  step(1);
  return static_cast<float>(rest);
}
