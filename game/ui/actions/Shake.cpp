/*
 * Remembers where the node stands at the start, throws it to a random place around that point at
 * each step, and puts it back at the stop. Whatever else moves the node meanwhile is overwritten.
 */
#include "game/ui/actions/Shake.h"

#include <cstdlib>

#include "engine/nodes/Node.h"

float fgRangeRand(float a, float b) {
  // lrand48 gives 0 to 2147483647, so the share runs from 0 to about 1.
  const auto random = static_cast<float>(static_cast<double>(lrand48()) / 2147483648.0);
  return a + (b - a) * random;
}

Shake* Shake::create(float duration, float strength) {
  return create(duration, strength, strength);
}

Shake* Shake::create(float duration, float strengthX, float strengthY) {
  return makeAction<Shake>(duration, strengthX, strengthY);
}

bool Shake::initWithDuration(float duration, float strengthX, float strengthY) {
  _strength = {strengthX, strengthY};
  return TimedAction::initWithDuration(duration);
}

void Shake::start(Node* target) {
  TimedAction::start(target);
  _start = target->position();
}

void Shake::step(float) {
  const float x = fgRangeRand(-_strength.x, _strength.x);
  const float y = fgRangeRand(-_strength.y, _strength.y);
  // Counted from the start and not from the last place, or the node would wander off.
  _target->setPosition(_start + Vec2(x, y));
}

void Shake::stop() {
  _target->setPosition(_start);
  TimedAction::stop();
}

Shake* Shake::clone() const {
  return create(_duration, _strength.x, _strength.y);
}
