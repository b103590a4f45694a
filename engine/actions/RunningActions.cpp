/*
 * Keeps a list that ties each started action to its node and moves it on in advance. An action
 * taken off early gets takeOff but not stop; one that is done gets stop. Nodes are plain pointers
 * here, so a node's runs must leave the list before it is destroyed.
 */
#include "engine/actions/RunningActions.h"

#include "engine/actions/TimedAction.h"
#include "engine/app/Engine.h"
#include "engine/base/CallList.h"
#include "engine/nodes/Node.h"

namespace {

struct Run {
  Node* node;
  RefPtr<TimedAction> action;
  int64_t frame;  // in which it was started: that frame's time is not its own
  bool removed = false;
};

CallList<Run> runs;

template <class Test>
void takeOff(Test test) {
  runs.removeIf([&](const Run& run) {
    if (!test(run)) return false;
    run.action->takeOff();
    return true;
  });
}

}  // namespace

void RunningActions::start(Node* node, TimedAction* action) {
  takeOff([=](const Run& run) { return run.action == action; });
  node->_hasActions = true;
  runs.add({node, action, Engine::frame()});
  action->start(node);
}

void RunningActions::stop(Node* node, int tag) {
  takeOff([=](const Run& run) { return run.node == node && run.action->tag() == tag; });
}

void RunningActions::stopAll(Node* node) {
  takeOff([=](const Run& run) { return run.node == node; });
}

TimedAction* RunningActions::find(const Node* node, int tag) {
  const Run* found = runs.find([=](const Run& run) { return run.node == node && run.action->tag() == tag; });
  return found ? found->action.get() : nullptr;
}

int RunningActions::count(const Node* node) {
  return runs.count([=](const Run& run) { return run.node == node; });
}

void RunningActions::advance(float seconds) {
  runs.walk([seconds](Run& run) {
    if (!run.node->isRunning()) return;
    // A step may release the node, which neither the run nor the action holds.
    const RefPtr<Node> keep(run.node);
    run.action->advance(run.frame == Engine::frame() ? 0 : seconds);
    if (run.removed || !run.action->isDone()) return;
    // The run is still used after remove, so the list must keep a removed entry alive during the
    // walk.
    runs.remove(run);
    run.action->stop();
  });
}
