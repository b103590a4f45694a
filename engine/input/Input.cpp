#include "engine/input/Input.h"

#include <unordered_map>

#include "engine/app/Engine.h"
#include "engine/app/Events.h"
#include "engine/app/Scenes.h"
#include "engine/base/Clock.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Scene.h"
#include "engine/scroll/Scroller.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Menu.h"

namespace {

std::unordered_map<const Node*, Vector<TouchListener*>> listeners;

struct Target {
  RefPtr<Node> node;
  RefPtr<TouchListener> listener;

  bool isReachable() const {
    const auto found = listeners.find(node);
    return node->isRunning() && found != listeners.end() && found->second.contains(listener);
  }
  bool operator==(const Target& other) const { return node == other.node && listener == other.listener; }
};

// A finger that is down, and who claimed it. Handlers may change all of it, so walks go over a copy and
// look up what still stands.
struct Finger {
  RefPtr<Touch> touch;
  std::vector<Target> claims;
};

std::vector<Finger> fingers;

Finger* find(const Touch* touch) {
  for (Finger& finger : fingers) {
    if (finger.touch == touch) return &finger;
  }
  return nullptr;
}

RefPtr<Touch> touchOf(int number) {
  for (const Finger& finger : fingers) {
    if (finger.touch->finger() == number) return finger.touch;
  }
  return nullptr;
}

std::vector<Target> claimsOf(const Touch* touch) {
  const Finger* finger = find(touch);
  return finger ? finger->claims : std::vector<Target>();
}

bool holds(const Touch* touch, const Target& target) {
  const Finger* finger = find(touch);
  return finger && std::find(finger->claims.begin(), finger->claims.end(), target) != finger->claims.end();
}

using Handler = std::function<void(Touch*)> TouchListener::*;

void call(const Target& target, Handler handler, Touch* touch) {
  if (!target.isReachable()) return;
  // A copy, because the handler may be replaced while it runs.
  const auto function = target.listener.get()->*handler;
  if (function) function(touch);
}

// The last call of a claimer, unless it came already. A node that was hidden meanwhile gets no click.
void finish(Touch* touch, const Target& target, Handler handler) {
  if (!holds(touch, target)) return;
  std::erase(find(touch)->claims, target);
  call(target, target.node->isShown() ? handler : &TouchListener::cancelled, touch);
}

void lift(Touch* touch, Handler handler) {
  for (const Target& target : claimsOf(touch)) finish(touch, target, handler);
  std::erase_if(fingers, [touch](const Finger& finger) { return finger.touch == touch; });
}

// Nodes from the topmost down, each after what stands in front of it.
template <class Enters, class Visit>
void walkFromTop(Node* node, const Enters& enters, const Visit& visit) {
  if (!node || !enters(node)) return;
  const Vector<Node*>& children = node->children();
  size_t i = children.size();
  for (; i > 0 && children[i - 1]->z() >= 0; --i) walkFromTop(children[i - 1], enters, visit);
  visit(node);
  for (; i > 0; --i) walkFromTop(children[i - 1], enters, visit);
}

std::vector<Target> targetsAt(Vec2 point, Node* root) {
  std::vector<Target> targets;
  walkFromTop(
      root, [point](const Node* node) { return node->isVisible() && node->letsTouchThrough(point); },
      [&targets](Node* node) {
        const auto found = listeners.find(node);
        if (found == listeners.end()) return;
        for (TouchListener* listener : found->second) targets.push_back({node, listener});
      });
  return targets;
}

// What a scene opened after it has asked for the next one would come to lie on that one.
bool isSceneChanging() {
  return Scenes::isFading() || Scenes::next() != Scenes::running();
}

// What a press has met: a button, an item of a menu, a list or the ground of a window.
struct Met {
  std::weak_ptr<const void> part, window;
  // The names from the part up to its window, which tell the rows of a list apart.
  std::string names;
  Vec2 centre;
  Size size;

  static Met by(const Touch* touch) {
    const std::vector<Target> claims = claimsOf(touch);
    const Node* part = claims.empty() ? nullptr : claims.front().node;
    if (const auto* menu = dynamic_cast<const Menu*>(part)) part = menu->selectedItem();
    if (!part) return {};
    const Node* window = part;
    std::string names = part->name();
    while (window->parent() && window->parent() != Scenes::running()) {
      window = window->parent();
      names += '/' + window->name();
    }
    const Vec2 centre = part->toWorld({part->width() / 2, part->height() / 2});
    return {part->life(), window->life(), names, centre, part->contentSize()};
  }

  // A screen that draws itself anew puts another button in the place of the one that was pressed.
  bool isSameAs(const Met& other) const {
    return isOne(part, other.part) || (isOne(window, other.window) && names == other.names &&
                                       centre == other.centre && size == other.size);
  }
  static bool isOne(const std::weak_ptr<const void>& one, const std::weak_ptr<const void>& other) {
    return !one.owner_before(other) && !other.owner_before(one);
  }
};

struct Moment {
  int64_t time = -1000, frame = -1000;

  static Moment now() { return {Clock::milliseconds(), Engine::frame()}; }
  // Whether the player sees by now what has opened then. What takes long to open isn't seen before the frames
  // after it, and a press that waited is no answer to it.
  bool isSeen() const {
    constexpr int64_t doubleClick = 500, framesToSee = 10;
    return std::abs(Clock::milliseconds() - time) >= doubleClick && Engine::frame() - frame >= framesToSee;
  }
};

Met lastMet;
// When the mouse was last pressed or released.
Moment lastTouched;

}  // namespace

void Input::pressAgain(Vec2 point) {
  const Met before = lastMet;
  const Moment touched = lastTouched;
  press(point);
  // Who goes on clicking means what he sees by now.
  if (lastMet.isSameAs(before) || touched.isSeen()) return;
  cancel();
  lastMet = before;
  lastTouched = touched;
}

void Input::takeDoubleClick() {
  lastMet = {};
  lastTouched = Moment::now();
}

void Input::press(Vec2 point, int finger) {
  if (!Engine::isLoopRunning()) return;
  cancel(finger);
  const auto touch = RefPtr<Touch>::adopt(new Touch(finger, point));
  fingers.push_back({touch, {}});
  if (!offer(touch, Scenes::overlay()) && !isSceneChanging()) offer(touch, Scenes::running());
  lastMet = Met::by(touch);
  lastTouched = Moment::now();
}

bool Input::offer(Touch* touch, Node* root) {
  for (const Target& target : targetsAt(touch->location(), root)) {
    // Earlier handlers may have hidden or removed it.
    if (!target.isReachable() || !target.node->isShown()) continue;
    const auto began = target.listener->began;
    if (!began || !began(touch)) continue;
    Finger* finger = find(touch);
    // Its own handler may have covered it with a popup, which ends the touch.
    if (!finger) call(target, &TouchListener::cancelled, touch);
    if (finger && target.isReachable()) finger->claims.push_back(target);
    if (!finger || target.listener->swallows) return true;
  }
  return false;
}

void Input::move(Vec2 point, int finger) {
  const RefPtr<Touch> touch = touchOf(finger);
  if (!touch || !Engine::isLoopRunning()) return;
  touch->moveTo(point);
  for (const Target& target : claimsOf(touch)) {
    if (!target.node->isShown()) {
      finish(touch, target, &TouchListener::cancelled);
    } else if (holds(touch, target)) {
      call(target, &TouchListener::moved, touch);
    }
  }
}

void Input::release(Vec2 point, int finger) {
  const RefPtr<Touch> touch = touchOf(finger);
  if (!touch || !Engine::isLoopRunning()) return;
  touch->moveTo(point);
  // Whoever has dragged a list begins anew with the next press.
  lastTouched = touch->isDrag() ? Moment() : Moment::now();
  lift(touch, &TouchListener::ended);
}

void Input::cancel(int finger) {
  const RefPtr<Touch> touch = touchOf(finger);
  if (touch) lift(touch, &TouchListener::cancelled);
}

void Input::cancelAll() {
  while (!fingers.empty()) cancel(fingers.front().touch->finger());
}

void Input::cancelBelow(const Node* cover) {
  const std::vector<Finger> down = fingers;
  for (const Finger& finger : down) {
    if (cover->covers(finger.touch->location())) lift(finger.touch, &TouchListener::cancelled);
  }
  EditBox* box = EditBox::focused();
  if (box && cover->covers(box->toWorld({box->width() / 2, box->height() / 2}))) box->done();
}

void Input::cancel(const Node* node) {
  const std::vector<Finger> down = fingers;
  for (const Finger& finger : down) {
    for (const Target& target : finger.claims) {
      if (target.node == node) finish(finger.touch, target, &TouchListener::cancelled);
    }
  }
}

void Input::roll(Vec2 point, float distance) {
  if (!Engine::isLoopRunning() || isSceneChanging()) return;
  const std::vector<Target> targets = targetsAt(point, Scenes::running());
  Scroller* strip = nullptr;
  for (const Target& target : targets) {
    Node* node = target.node;
    if (target.listener->rolled) target.listener->rolled();
    // A menu is as large as the screen, but takes only the touches on its items.
    if (!node->covers(point) || dynamic_cast<Menu*>(node)) continue;
    auto* scroller = dynamic_cast<Scroller*>(node);
    const bool isInList = Scroller::isAround(node);
    if (scroller && isInList && scroller->direction() == ScrollDirection::horizontal) {
      strip = scroller;
    } else if (scroller && scroller->roll(distance)) {
      return;
    }
    if (target.listener->swallows && !isInList) break;
  }
  // A strip in a row leaves the wheel to the list, unless that has no way to go.
  if (strip) strip->roll(distance);
}

void Input::releaseKey(KeyCode key) {
  if (!Engine::isLoopRunning() || isSceneChanging()) return;
  Vector<Node*> nodes;
  walkFromTop(
      Scenes::running(), [](const Node*) { return true; },
      [&nodes](Node* node) {
        if (node->listensToKeys()) nodes.push(node);
      });
  Event event;
  for (Node* node : nodes) {
    if (node->isRunning() && node->onKeyRelease(key, &event)) return;
  }
}

void Input::add(Node* node, TouchListener* listener) {
  if (!listener) return;
  node->_hasTouchListeners = true;
  listeners[node].push(listener);
}

void Input::remove(Node* node, TouchListener* listener) {
  const auto found = listeners.find(node);
  if (found != listeners.end()) found->second.remove(listener);
}

void Input::removeAll(Node* node) {
  // Destroyed last, because what they hold may touch the list again.
  const auto removed = listeners.extract(node);
  node->_hasTouchListeners = false;
}
