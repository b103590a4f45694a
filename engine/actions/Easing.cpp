#include "engine/actions/ActionGroup.h"
#include "engine/actions/Actions.h"

namespace {

// Runs an action at a changed pace, so that a whole sequence can be eased too.
class Ease : public ActionGroup {
 public:
  // Turns the progress in time, 0 to 1, into that of the action.
  using Curve = double (*)(double progress, double rate);

  bool init(TimedAction* action, Curve curve, float rate) {
    _action = action;
    _curve = curve;
    _rate = rate;
    return initWithDuration(action->duration());
  }
  void start(Node* target) override {
    ActionGroup::start(target);
    _begun = false;
    _given = 0;
  }
  bool isDone() const override { return _begun && !_action->target() && TimedAction::isDone(); }
  TimedAction* clone() const override { return make<Ease>(_action->clone(), _curve, _rate); }
  TimedAction* reverse() const override { return make<Ease>(_action->reverse(), _curve, _rate); }

 protected:
  float advanceParts(float seconds) override {
    if (!_begun) begin(_action);
    _begun = true;
    if (_action->target()) {
      // At the end more than is missing, so that rounding leaves nothing undone.
      float part = _duration;
      if (!TimedAction::isDone()) {
        part = static_cast<float>(_duration * _curve(_elapsed / _duration, _rate) - _given);
        _given += part;
      }
      if (advancePart(_action, part) == Part::over) return 0;
    }
    return isDone() ? std::clamp(static_cast<float>(_elapsed - _duration), 0.0f, seconds) : 0;
  }

 private:
  RefPtr<TimedAction> _action;
  Curve _curve = nullptr;
  double _rate = 1;
  double _given = 0;
  bool _begun = false;
};

double powerIn(double progress, double rate) {
  return std::pow(progress, rate);
}

double powerOut(double progress, double rate) {
  return std::pow(progress, 1 / rate);
}

double powerInOut(double progress, double rate) {
  if (progress < 0.5) return std::pow(2 * progress, rate) / 2;
  return 1 - std::pow(2 - 2 * progress, rate) / 2;
}

double sineOut(double progress, double) {
  return std::sin(progress * M_PI_2);
}

// What never ends has no progress that could be eased.
TimedAction* ease(TimedAction* action, Ease::Curve curve, float rate = 1) {
  return std::isfinite(action->duration()) ? make<Ease>(action, curve, rate) : action;
}

}  // namespace

namespace action {

TimedAction* easeIn(TimedAction* action, float rate) {
  return ease(action, powerIn, rate);
}

TimedAction* easeOut(TimedAction* action, float rate) {
  return ease(action, powerOut, rate);
}

TimedAction* easeInOut(TimedAction* action, float rate) {
  return ease(action, powerInOut, rate);
}

TimedAction* easeSineOut(TimedAction* action) {
  return ease(action, sineOut);
}

}  // namespace action
