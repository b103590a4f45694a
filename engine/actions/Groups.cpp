/*
 * Runs actions one after another, side by side or in rounds. ActionGroup::advance() calls
 * advanceParts(), which begins the parts that are due, hands them the frame's seconds and gets
 * back what they leave over. When a part reports over, advanceParts() returns without touching a
 * member again, as a callback ended or restarted the whole action.
 */
#include "engine/actions/ActionGroup.h"
#include "engine/actions/Actions.h"

namespace {

// Actions hold their own progress, so a copied group needs copies of its parts too.
Vector<TimedAction*> cloneAll(const Vector<TimedAction*>& actions) {
  Vector<TimedAction*> copies;
  copies.reserve(actions.size());
  for (const TimedAction* action : actions) copies.push(action->clone());
  return copies;
}

class Sequence : public ActionGroup {
 public:
  bool init(Vector<TimedAction*> steps) {
    double seconds = 0;
    for (const TimedAction* step : steps) seconds += step->duration();
    _steps = std::move(steps);
    return initWithDuration(static_cast<float>(seconds));
  }
  void start(Node* target) override {
    ActionGroup::start(target);
    _index = 0;
    _begun = false;
  }
  // Goes by the index and not by time, so that steps of no duration are run too. An empty sequence
  // is done at once.
  bool isDone() const override { return _index == _steps.size(); }
  TimedAction* clone() const override { return make<Sequence>(cloneAll(_steps)); }

 protected:
  float advanceParts(float seconds) override {
    // A frame of 0.5 s on steps of 0.2 s and 1 s ends the first and gives the second 0.3 s.
    while (!isDone()) {
      TimedAction* step = _steps[_index];
      if (!_begun) begin(step);
      _begun = true;
      if (advancePart(step, seconds) != Part::done) return 0;
      ++_index;
      _begun = false;
    }
    return seconds;
  }

 private:
  Vector<TimedAction*> _steps;
  size_t _index = 0;
  bool _begun = false;
};

class Together : public ActionGroup {
 public:
  bool init(Vector<TimedAction*> actions) {
    float longest = 0;
    for (const TimedAction* action : actions) longest = std::max(longest, action->duration());
    _actions = std::move(actions);
    return initWithDuration(longest);
  }
  void start(Node* target) override {
    ActionGroup::start(target);
    _begun = false;
    _left = _actions.size();
  }
  bool isDone() const override { return _left == 0; }
  TimedAction* clone() const override { return make<Together>(cloneAll(_actions)); }

 protected:
  float advanceParts(float seconds) override {
    if (!_begun) {
      // All are begun before one advances, so each reads the node as it was before the others
      // change it.
      for (TimedAction* action : _actions) begin(action);
    }
    _begun = true;
    float least = seconds;
    for (TimedAction* action : _actions) {
      if (!action->target()) continue;
      float rest = seconds;
      const Part part = advancePart(action, rest);
      if (part == Part::over) return 0;
      if (part == Part::running) continue;
      --_left;
      // The part that ends last decides: 0.1 s and 0.3 s in a frame of 0.5 s leave 0.4 and 0.2, so
      // 0.2 is passed on.
      least = std::min(least, rest);
    }
    return isDone() ? least : 0;
  }

 private:
  Vector<TimedAction*> _actions;
  size_t _left = 0;
  bool _begun = false;
};

class Repeat : public ActionGroup {
 public:
  static constexpr int endless = -1;

  bool init(TimedAction* round, int times) {
    _round = round;
    _times = times;
    return initWithDuration(times == endless ? HUGE_VALF : round->duration() * static_cast<float>(times));
  }
  void start(Node* target) override {
    ActionGroup::start(target);
    _ended = 0;
    _begun = false;
    _rest = 0;
  }
  // _ended stays 0 in an endless run and so never equals -1.
  bool isDone() const override { return _ended == _times; }
  TimedAction* clone() const override { return make<Repeat>(_round->clone(), _times); }

 protected:
  // A frame begins one round at most. Whole rounds that a long frame leaves over are not caught up.
  float advanceParts(float seconds) override {
    if (isDone()) return seconds;
    seconds += std::exchange(_rest, 0.0f);
    bool beganNow = false;
    while (true) {
      if (!_begun) {
        begin(_round);
        _begun = beganNow = true;
      }
      if (advancePart(_round, seconds) != Part::done) return 0;
      _begun = false;
      if (_times != endless && ++_ended == _times) return seconds;
      const float length = _round->duration();
      // After a round of 0.3 s in a frame of 1 s, 0.7 s are left, of which 0.1 s is kept. A length
      // of 0 is caught, as fmod would give NaN.
      seconds = length > 0 ? std::fmod(seconds, length) : 0;
      // A round from an earlier frame may be followed by a new one at once. Stopping after one
      // begun now also keeps rounds of no length from looping without end.
      if (beganNow) {
        _rest = seconds;
        return 0;
      }
    }
  }

 private:
  RefPtr<TimedAction> _round;
  int _times = 0;
  int _ended = 0;
  bool _begun = false;
  float _rest = 0;
};

}  // namespace

namespace action {

TimedAction* sequence(Vector<TimedAction*> steps) {
  return make<Sequence>(std::move(steps));
}

TimedAction* together(Vector<TimedAction*> actions) {
  return make<Together>(std::move(actions));
}

TimedAction* repeat(TimedAction* round, int times) {
  // Negative numbers become 0, as -1 would mean endless.
  return make<Repeat>(round, std::max(0, times));
}

TimedAction* forever(TimedAction* round) {
  return make<Repeat>(round, Repeat::endless);
}

}  // namespace action
