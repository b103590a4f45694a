/*
 * Builds the actions that wait or do a single thing. Showing, hiding, removing and placing are
 * small functions given to CallWithNode, which passes them its node; the calls set no duration and
 * do their work in step().
 */
#include "engine/actions/Actions.h"
#include "engine/nodes/Node.h"

namespace {

class Wait : public TimedAction {
 public:
  bool init(float seconds) { return initWithDuration(seconds); }
  void step(float) override {}
  TimedAction* clone() const override { return action::wait(_duration); }
};

class Call : public TimedAction {
 public:
  bool init(std::function<void()> function) {
    _function = std::move(function);
    return true;
  }
  void step(float) override {
    // Calling an empty std::function would throw.
    if (_function) _function();
  }
  // The copy has its own function object, but what that captured by pointer or reference is
  // shared.
  TimedAction* clone() const override { return action::call(_function); }

 private:
  std::function<void()> _function;
};

class CallWithNode : public TimedAction {
 public:
  bool init(std::function<void(Node*)> function) {
    _function = std::move(function);
    return true;
  }
  void step(float) override {
    if (_function) _function(_target);
  }
  TimedAction* clone() const override { return action::callWithNode(_function); }

 private:
  std::function<void(Node*)> _function;
};

}  // namespace

namespace action {

TimedAction* wait(float seconds) {
  return make<Wait>(seconds);
}

TimedAction* call(std::function<void()> function) {
  return make<Call>(std::move(function));
}

TimedAction* callWithNode(std::function<void(Node*)> function) {
  return make<CallWithNode>(std::move(function));
}

TimedAction* show() {
  return callWithNode([](Node* node) { node->setVisible(true); });
}

TimedAction* hide() {
  return callWithNode([](Node* node) { node->setVisible(false); });
}

TimedAction* removeSelf() {
  return callWithNode([](Node* node) { node->removeFromParent(); });
}

TimedAction* placeAt(Vec2 position) {
  // Captured by value, since the function runs in a later frame, when the argument is gone.
  return callWithNode([position](Node* node) { node->setPosition(position); });
}

}  // namespace action
