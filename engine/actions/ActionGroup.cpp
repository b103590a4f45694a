/*
 * Hands a frame's time to the parts of a group and tells by the run number whether a callback
 * ended or restarted the whole action.
 */
#include "engine/actions/ActionGroup.h"

float ActionGroup::advance(float seconds) {
  const RefPtr<ActionGroup> keep(this);  // a callback may let go of it
  _elapsed += seconds;
  const float rest = advanceParts(seconds);
  // Only used time counts: of 0.5 s with 0.2 s left over, 0.3 s stay.
  _elapsed -= rest;
  return rest;
}

void ActionGroup::begin(TimedAction* part) {
  part->start(_target);
  part->_whole = _whole;
}

ActionGroup::Part ActionGroup::advancePart(TimedAction* part, float& seconds) {
  const int run = _whole->_run;
  seconds = part->advance(seconds);
  if (_whole->_run != run) return Part::over;
  if (!part->isDone()) return Part::running;
  part->stop();
  return _whole->_run == run ? Part::done : Part::over;
}
