/*
 * Keeps a tree of nodes and carries entry into the scene and exit from it down through the
 * children. Adding ends in one overload, which first takes the child from its old parent; removal
 * ends in detach. Changes of order only clear a flag, and children() sorts when it is next read.
 * Entry and exit walk a copy of the children and check each one's parent again, since a handler
 * may change the tree on the way. Actions, timers, events and touches are handed to shared
 * registries under the node's pointer.
 */
#include "engine/nodes/Node.h"

#include "engine/actions/RunningActions.h"
#include "engine/actions/TimedAction.h"
#include "engine/app/Events.h"
#include "engine/app/Timers.h"
#include "engine/input/Input.h"
#include "engine/input/TouchListener.h"

namespace {
// The timer behind startUpdate; no timer of the game has such a name.
const std::string perFrame = "\n";

uint32_t arrivals = 0;
}  // namespace

Node::Node() = default;

Node::~Node() {
  // Actions, touches and events were registered under this pointer, so they have to go before the
  // node does.
  stopActions();
  removeTouchListeners();
  if (_hasReceivers) Events::stopAll(this);
  // A child that something else still holds outlives its parent and must not keep a pointer to it.
  for (Node* child : _children) {
    child->_parent = nullptr;
    child->transformChanged();
  }
}

Node* Node::create() {
  return make<Node>();
}

bool Node::init() {
  return true;
}

// --- Tree ---------------------------------------------------------------------------------------

void Node::add(Node* child) {
  if (child) add(child, child->z());
}

void Node::add(Node* child, int z, int tag) {
  if (!child) return;
  child->setTag(tag);
  add(child, z);
}

void Node::add(Node* child, int z, const std::string& name) {
  if (!child) return;
  child->setName(name);
  add(child, z);
}

void Node::add(Node* child, int z) {
  if (!child) return;
  // Holds the child for the whole call: its onEnter may remove it again, and the last line still
  // reads it.
  const RefPtr<Node> keep(child);
  child->removeFromParent(false);
  // Appending keeps the order unless the last child has a higher z. Adding z 3 after 0 and 5
  // clears the flag; adding another 5 does not, as the newer arrival comes last anyway.
  if (!_children.empty() && _children.back()->_z > z) _childrenSorted = false;
  child->_parent = this;
  child->_z = z;
  child->_arrival = ++arrivals;
  _children.push(child);
  child->transformChanged();
  if (_running) child->onEnter();
  if (_fullyShown && child->_running) child->onEnterTransitionDidFinish();
}

void Node::remove(Node* child, bool cleanup) {
  if (child && child->_parent == this) detach(child, cleanup);
}

void Node::remove(int tag, bool cleanup) {
  remove(find(tag), cleanup);
}

void Node::remove(const std::string& name, bool cleanup) {
  remove(find(name), cleanup);
}

void Node::removeAll(bool cleanup) {
  const Vector<Node*> removed = children();
  for (Node* child : removed) {
    if (child->_parent == this) detach(child, cleanup);
  }
}

void Node::replace(Node* child, Node* with) {
  if (!child || !with || child->_parent != this) return;
  // add gives the new node a fresh arrival, which would put it after its equals in z. The old
  // number brings back the turn, and the flag is cleared because the sort key changed after the
  // add.
  const uint32_t arrival = child->_arrival;
  add(with, child->_z);
  with->_arrival = arrival;
  _childrenSorted = false;
  remove(child);
}

void Node::removeFromParent(bool cleanup) {
  if (_parent) _parent->remove(this, cleanup);
}

void Node::detach(Node* child, bool cleanup) {
  // The caller may be one of its own handlers, or one of something inside it: it lives until the frame ends.
  child->retain();
  child->autorelease();
  // The child is still linked to its parent here, so onExit can reach its ancestors.
  if (child->_running) child->onExit();
  if (cleanup) child->endActionsAndTimers();
  // Its last calls may have removed it already.
  if (child->_parent != this) return;
  child->_parent = nullptr;
  child->transformChanged();
  _children.remove(child);
}

void Node::endActionsAndTimers() {
  stopActions();
  stopTimers();
  // What they held may change the children as it goes.
  for (size_t i = 0; i < _children.size(); ++i) {
    const RefPtr<Node> child(_children[i]);
    child->endActionsAndTimers();
  }
}

const Vector<Node*>& Node::children() const {
  if (!_childrenSorted) {
    _childrenSorted = true;
    // std::sort may swap equals, so the arrival number settles ties: at the same z, 4 comes before
    // 7.
    std::sort(_children.begin(), _children.end(), [](const Node* left, const Node* right) {
      return left->_z != right->_z ? left->_z < right->_z : left->_arrival < right->_arrival;
    });
  }
  return _children;
}

Node* Node::find(int tag) const {
  for (Node* child : children()) {
    if (child->_tag == tag) return child;
  }
  return nullptr;
}

Node* Node::find(const std::string& name) const {
  for (Node* child : children()) {
    if (child->_name == name) return child;
  }
  return nullptr;
}

void Node::setZ(int z) {
  if (_z == z) return;
  _z = z;
  if (_parent) _parent->_childrenSorted = false;
}

// --- Life in the scene --------------------------------------------------------------------------

void Node::onEnter() {
  // Set before the children enter, so that a child added by a handler meanwhile is entered by add
  // itself. The loop stops entering children once this node has left the scene, and passes over
  // those moved away or already running.
  _running = true;
  const Vector<Node*> entering = children();
  for (Node* child : entering) {
    if (_running && child->_parent == this && !child->_running) child->onEnter();
  }
}

void Node::onEnterTransitionDidFinish() {
  _fullyShown = true;
  const Vector<Node*> shown = children();
  for (Node* child : shown) {
    if (_running && child->_parent == this && !child->_fullyShown) child->onEnterTransitionDidFinish();
  }
}

void Node::onExit() {
  if (_hasTouchListeners) Input::cancel(this);
  // Lowered before the children leave, so that a child added by one of their handlers is not
  // entered.
  _running = false;
  _fullyShown = false;
  const Vector<Node*> leaving = children();
  for (Node* child : leaving) {
    if (child->_parent == this && child->_running) child->onExit();
  }
}

void Node::update(float) {}

void Node::startUpdate() {
  startTimer(
      perFrame, [this](float seconds) { update(seconds); }, 0);
}

void Node::stopUpdate() {
  stopTimer(perFrame);
}

bool Node::isUpdating() const {
  return isTimerRunning(perFrame);
}

void Node::startTimer(const std::string& name, std::function<void(float)> function, float interval, int times,
                      float delay) {
  Timers::start(this, name, std::move(function), interval, times, delay);
}

void Node::stopTimer(const std::string& name) {
  if (_hasTimers) Timers::stop(this, name);
}

bool Node::isTimerRunning(const std::string& name) const {
  return _hasTimers && Timers::isRunning(this, name);
}

void Node::stopTimers() {
  if (_hasTimers) Timers::stopAll(this);
  _hasTimers = false;
}

TimedAction* Node::run(TimedAction* action, int tag) {
  if (!action) return nullptr;
  // With noTag the action keeps the tag it already has.
  if (tag != noTag) action->setTag(tag);
  RunningActions::start(this, action);
  return action;
}

void Node::stopAction(int tag) {
  if (_hasActions) RunningActions::stop(this, tag);
}

void Node::stopActions() {
  if (_hasActions) RunningActions::stopAll(this);
  _hasActions = false;
}

TimedAction* Node::action(int tag) const {
  return _hasActions ? RunningActions::find(this, tag) : nullptr;
}

int Node::actionCount() const {
  return _hasActions ? RunningActions::count(this) : 0;
}

void Node::listen(const std::string& event, std::function<void(Event*)> function) {
  Events::listen(this, event, std::move(function));
}

void Node::addTouchListener(TouchListener* listener) {
  Input::add(this, listener);
}

void Node::removeTouchListeners() {
  if (_hasTouchListeners) Input::removeAll(this);
}

bool Node::onKeyRelease(KeyCode, Event*) {
  return false;
}
