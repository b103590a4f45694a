#include "engine/app/Timers.h"

#include "engine/app/Engine.h"
#include "engine/base/CallList.h"
#include "engine/nodes/Node.h"

namespace {

// Frame times don't add up exactly.
constexpr float tolerance = 0.0001f;

struct Timer {
  Ref* owner;
  std::weak_ptr<const void> life;
  const Node* node;  // the owner, when it is one
  std::string name;
  Timers::Function function;
  float interval;
  int times;
  int64_t frame;     // in which it was started: that frame's time is not its own
  float left;        // until the next call
  float passed = 0;  // since the last one
  bool removed = false;

  bool isOf(const Ref* other) const { return owner == other && !life.expired(); }
};

CallList<Timer> timers;

void advance(Timer& timer, float seconds) {
  if (timer.life.expired()) return timers.remove(timer);
  if (timer.frame == Engine::frame() || (timer.node && !timer.node->isRunning())) return;
  timer.passed += seconds;
  timer.left -= seconds;
  if (timer.left > tolerance) return;

  // The beat is kept, but what a long frame missed is not caught up.
  timer.left += timer.interval;
  if (timer.left <= tolerance) timer.left = timer.interval;
  // Before the call, which may start the timer anew.
  if (timer.times > 0 && --timer.times == 0) timers.remove(timer);
  const RefPtr<Ref> keep(timer.owner);
  timer.function(std::exchange(timer.passed, 0.0f));
}

}  // namespace

void Timers::start(Ref* owner, const std::string& name, Function function, float interval, int times,
                   float delay) {
  if (!function || times == 0 || isRunning(owner, name)) return;
  auto* node = dynamic_cast<Node*>(owner);
  if (node) node->_hasTimers = true;
  const float first = delay >= 0 ? delay : interval;
  timers.add(
      {owner, owner->life(), node, name, std::move(function), interval, times, Engine::frame(), first});
}

bool Timers::isRunning(const Ref* owner, const std::string& name) {
  return timers.find([&](const Timer& timer) { return timer.isOf(owner) && timer.name == name; });
}

void Timers::stop(const Ref* owner, const std::string& name) {
  timers.removeIf([&](const Timer& timer) { return timer.isOf(owner) && timer.name == name; });
}

void Timers::stopAll(const Ref* owner) {
  timers.removeIf([&](const Timer& timer) { return timer.isOf(owner); });
}

void Timers::stopEverything() {
  timers.removeIf([](const Timer&) { return true; });
}

void Timers::advance(float seconds) {
  timers.walk([seconds](Timer& timer) { ::advance(timer, seconds); });
}
