#pragma once

#include "engine/base/Ref.h"

class Node;

// Something that happens to a node over time; base of the game's own actions.
//
// A run starts with start (the target is set), then step with the progress from 0 to 1, the last call
// exactly 1, then stop. An action taken off before its end is destroyed with its target still set and
// without stop. A finished or stopped action can run again.
class TimedAction : public Ref {
 public:
  virtual bool initWithDuration(float seconds);

  float duration() const { return _duration; }
  void setDuration(float seconds) { _duration = seconds; }
  // Null while the action does not run.
  Node* target() const { return _target; }
  int tag() const { return _tag; }
  void setTag(int tag) { _tag = tag; }

  virtual void start(Node* target);
  virtual void step(float progress) = 0;
  virtual void stop();

  // A new action that has not run, autoreleased.
  virtual TimedAction* clone() const = 0;
  // The way back; an action that has none gives a copy.
  virtual TimedAction* reverse() const { return clone(); }

  // Moves a run on by seconds, also by thousands at once, and gives back what was left over at its
  // end. Groups override it; others only need step.
  virtual float advance(float seconds);
  virtual bool isDone() const { return _elapsed >= _duration; }
  float elapsed() const { return _elapsed; }

 protected:
  TimedAction() = default;

  Node* _target = nullptr;
  float _duration = 0;
  float _elapsed = 0;

 private:
  int _tag = -1;
};
