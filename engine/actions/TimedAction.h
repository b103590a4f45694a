#pragma once

#include "engine/base/Ref.h"

class Node;

// Something that happens to a node over time; base of the game's own actions.
//
// Node::run calls start at once (the target is set); then comes step with the progress from 0 to 1, the
// last call exactly 1, then stop. An action taken off before its end is destroyed with its target still
// set, though the node may be gone by then, and without stop. A finished or stopped action can run again.
class TimedAction : public Ref {
 public:
  virtual bool initWithDuration(float seconds);

  float duration() const { return _duration; }
  // Below 0 and NaN become 0.
  void setDuration(float seconds) { _duration = seconds > 0 ? seconds : 0; }
  // Null while the action does not run.
  Node* target() const { return _target; }
  int tag() const { return _tag; }
  void setTag(int tag) { _tag = tag; }

  virtual void start(Node* target);
  virtual void step(float progress) = 0;
  virtual void stop();
  // The node says so when it takes the action off before its end: a group that is just running a
  // callback then runs nothing more.
  void takeOff() { ++_run; }

  // A new action that has not run, autoreleased.
  virtual TimedAction* clone() const = 0;
  // The way back; an action that has none gives a copy.
  virtual TimedAction* reverse() const { return clone(); }

  // Moves a run on by seconds, also by thousands at once, and gives back what was left over at its
  // end. Groups override it; others only need step.
  virtual float advance(float seconds);
  virtual bool isDone() const;

 protected:
  TimedAction() = default;

  Node* _target = nullptr;
  float _duration = 0;
  double _elapsed = 0;  // frames add up exactly, also over hours

 private:
  friend class ActionGroup;

  TimedAction* _whole = this;  // the action that the node runs, when this one is a part of it
  int _run = 0;                // changes with each start and when the action is taken off
  int _tag = -1;
};

// What the create functions of own actions do. The action comes also when initWithDuration says no.
template <class Action, class... Arguments>
Action* makeAction(Arguments&&... arguments) {
  auto* action = new Action();
  action->initWithDuration(std::forward<Arguments>(arguments)...);
  action->autorelease();
  return action;
}
