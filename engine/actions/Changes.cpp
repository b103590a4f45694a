/*
 * Changes a property of a node over time, such as its position, size or colour. Small structs that
 * read and write one property are plugged into two templates: ChangeTo leads the value to a fixed
 * end, ChangeBy adds a growing amount to whatever is there. Their start() reads the node, and
 * their step() turns the progress into a value through at(), which the jumps and the Bezier curve
 * override. Blinking and the progress bar have actions of their own.
 */
#include "engine/actions/Actions.h"
#include "engine/nodes/ProgressBar.h"

namespace {

// A value on the way from begin to end, which is reached exactly.
float between(float begin, float end, float progress) {
  // Begin plus the whole difference can miss the end by a rounding error, so the end itself is
  // given back.
  return progress < 1 ? begin + (end - begin) * progress : end;
}
uint8_t between(uint8_t begin, uint8_t end, float progress) {
  // Rounds to the nearest number: halfway from 0 to 255 is 127.5 and gives 128, where a plain cast
  // would cut it to 127.
  return static_cast<uint8_t>(
      std::lround(between(static_cast<float>(begin), static_cast<float>(end), progress)));
}
Vec2 between(Vec2 begin, Vec2 end, float progress) {
  return {between(begin.x, end.x, progress), between(begin.y, end.y, progress)};
}
Size between(Size begin, Size end, float progress) {
  return {between(begin.width, end.width, progress), between(begin.height, end.height, progress)};
}
Rgb between(Rgb begin, Rgb end, float progress) {
  return {between(begin.r, end.r, progress), between(begin.g, end.g, progress),
          between(begin.b, end.b, progress)};
}

// This struct and those below are the Property of the templates; what read() returns becomes their
// Value.
struct Position {
  static Vec2 read(const Node& node) { return node.position(); }
  static void write(Node& node, Vec2 position) { node.setPosition(position); }
};
struct Rotation {
  static float read(const Node& node) { return node.rotation(); }
  static void write(Node& node, float degrees) { node.setRotation(degrees); }
};
// Both factors travel as one Vec2, so a single action changes x and y together.
struct Scale {
  static Vec2 read(const Node& node) { return {node.scaleX(), node.scaleY()}; }
  static void write(Node& node, Vec2 scale) { node.setScale(scale.x, scale.y); }
};
struct Opacity {
  static uint8_t read(const Node& node) { return node.opacity(); }
  static void write(Node& node, uint8_t opacity) { node.setOpacity(opacity); }
};
struct Tint {
  static Rgb read(const Node& node) { return node.color(); }
  static void write(Node& node, Rgb color) { node.setColor(color); }
};
struct ContentSize {
  static Size read(const Node& node) { return node.contentSize(); }
  static void write(Node& node, Size size) { node.setContentSize(size); }
};

// Leads a property of the node from what it is at the start to a given value.
template <class Property>
class ChangeTo : public TimedAction {
 public:
  using Value = decltype(Property::read(std::declval<Node&>()));

  bool init(float seconds, Value end) {
    _end = end;
    return initWithDuration(seconds);
  }
  void start(Node* target) override {
    TimedAction::start(target);
    // Read at the start and not in init(), so that a step of a sequence sets out from where the
    // one before left the node.
    _begin = Property::read(*target);
  }
  void step(float progress) override { Property::write(*_target, at(progress)); }
  TimedAction* clone() const override { return make<ChangeTo>(_duration, _end); }

 protected:
  virtual Value at(float progress) const { return between(_begin, _end, progress); }

  Value _begin{};
  Value _end{};
};

// Adds a growing amount to a property that others may change meanwhile.
template <class Property>
class ChangeBy : public TimedAction {
 public:
  using Value = decltype(Property::read(std::declval<Node&>()));

  bool init(float seconds, Value amount) {
    _amount = amount;
    return initWithDuration(seconds);
  }
  void start(Node* target) override {
    TimedAction::start(target);
    // _base is the value without this action's share, _last the one it wrote last. Both begin at
    // what the node has now.
    _base = _last = Property::read(*target);
  }
  void step(float progress) override {
    // What others changed since the last step goes into _base. With _base 10 and _last 15, a
    // reading of 18 makes _base 13; if at() now gives 7, the node gets 20, while 17 would undo the
    // foreign 3.
    _base = _base + (Property::read(*_target) - _last);
    _last = _base + at(progress);
    Property::write(*_target, _last);
  }
  TimedAction* clone() const override { return make<ChangeBy>(_duration, _amount); }
  // Turning the amount round is enough, as it is added to whatever the node has at the start.
  TimedAction* reverse() const override { return make<ChangeBy>(_duration, _amount * -1); }

 protected:
  // The whole amount so far, not the share of one step: 40 gives 10 at a quarter of the way.
  virtual Value at(float progress) const { return _amount * progress; }

  Value _amount{};

 private:
  Value _base{};
  Value _last{};
};

// The way up and down again of one jump after another.
struct Leaps {
  float height = 0;
  int count = 0;

  Vec2 at(float progress) const {
    // With 2 jumps, progress 0.25 makes part 0.5 and thus the full height. At 0.5 and 1 part is 0,
    // so the node is down again. A count of 0 gives no height at all.
    const float part = std::fmod(progress * static_cast<float>(count), 1.0f);
    return {0, height * 4 * part * (1 - part)};
  }
};

class JumpTo : public ChangeTo<Position> {
 public:
  bool init(float seconds, Vec2 end, Leaps leaps) {
    _leaps = leaps;
    return ChangeTo::init(seconds, end);
  }
  TimedAction* clone() const override { return make<JumpTo>(_duration, _end, _leaps); }

 protected:
  // The leaps add 0 at progress 1, so the end is still met exactly.
  Vec2 at(float progress) const override { return ChangeTo::at(progress) + _leaps.at(progress); }

 private:
  Leaps _leaps;
};

class JumpBy : public ChangeBy<Position> {
 public:
  bool init(float seconds, Vec2 distance, Leaps leaps) {
    _leaps = leaps;
    return ChangeBy::init(seconds, distance);
  }
  TimedAction* clone() const override { return make<JumpBy>(_duration, _amount, _leaps); }
  // Only the distance is turned round; the leaps keep their height and direction.
  TimedAction* reverse() const override { return make<JumpBy>(_duration, _amount * -1, _leaps); }

 protected:
  // The leaps must go through at(): they are then part of _last, and the next step doesn't take
  // them for a move by others.
  Vec2 at(float progress) const override { return ChangeBy::at(progress) + _leaps.at(progress); }

 private:
  Leaps _leaps;
};

// The control points are positions like the end, not distances from the beginning.
class BezierTo : public ChangeTo<Position> {
 public:
  bool init(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    _control1 = control1;
    _control2 = control2;
    return ChangeTo::init(seconds, end);
  }
  TimedAction* clone() const override { return make<BezierTo>(_duration, _control1, _control2, _end); }

 protected:
  Vec2 at(float progress) const override {
    const float left = 1 - progress;
    // The four weights add up to 1. At 0.5 they are 0.125, 0.375, 0.375 and 0.125; at 1 only _end
    // is left.
    return _begin * (left * left * left) + _control1 * (3 * left * left * progress) +
           _control2 * (3 * left * progress * progress) + _end * (progress * progress * progress);
  }

 private:
  Vec2 _control1;
  Vec2 _control2;
};

// Hides and shows the node; at the end it is as it was.
class Blink : public TimedAction {
 public:
  bool init(float seconds, int times) {
    _times = times;
    return initWithDuration(seconds);
  }
  void start(Node* target) override {
    TimedAction::start(target);
    _visible = target->isVisible();
  }
  void step(float progress) override {
    // The first half of each blink hides the node, the second shows it: with 2 blinks it is hidden
    // up to progress 0.25 and visible from there to 0.5.
    const bool secondHalf = std::fmod(progress * static_cast<float>(_times), 1.0f) >= 0.5f;
    _target->setVisible(progress < 1 ? secondHalf : _visible);
  }
  TimedAction* clone() const override { return make<Blink>(_duration, _times); }

 private:
  int _times = 0;
  bool _visible = true;
};

// Runs between two given percentages, whatever the bar shows at the start.
class Progress : public TimedAction {
 public:
  bool init(float seconds, float from, float to) {
    _from = from;
    _to = to;
    return initWithDuration(seconds);
  }
  void step(float progress) override {
    // On a node that is no ProgressBar the time passes without a change.
    auto* bar = dynamic_cast<ProgressBar*>(_target);
    if (bar) bar->setPercent(between(_from, _to, progress));
  }
  TimedAction* clone() const override { return make<Progress>(_duration, _from, _to); }

 private:
  float _from = 0;
  float _to = 0;
};

}  // namespace

namespace action {

TimedAction* moveTo(float seconds, Vec2 position) {
  return make<ChangeTo<Position>>(seconds, position);
}

TimedAction* moveBy(float seconds, Vec2 distance) {
  // Distances of moves that run side by side add up: by 10 and by 5 ends 15 away.
  return make<ChangeBy<Position>>(seconds, distance);
}

TimedAction* jumpTo(float seconds, Vec2 position, float height, int jumps) {
  return make<JumpTo>(seconds, position, Leaps{height, jumps});
}

TimedAction* jumpBy(float seconds, Vec2 distance, float height, int jumps) {
  return make<JumpBy>(seconds, distance, Leaps{height, jumps});
}

TimedAction* bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end) {
  return make<BezierTo>(seconds, control1, control2, end);
}

TimedAction* scaleTo(float seconds, float scale) {
  return scaleTo(seconds, scale, scale);
}

TimedAction* scaleTo(float seconds, float x, float y) {
  return make<ChangeTo<Scale>>(seconds, Vec2(x, y));
}

TimedAction* rotateBy(float seconds, float degrees) {
  return make<ChangeBy<Rotation>>(seconds, degrees);
}

TimedAction* fadeIn(float seconds) {
  // Sets out from the opacity the node has, so a fade from nothing needs it at 0 beforehand.
  return fadeTo(seconds, 255);
}

TimedAction* fadeOut(float seconds) {
  return fadeTo(seconds, 0);
}

TimedAction* fadeTo(float seconds, uint8_t opacity) {
  return make<ChangeTo<Opacity>>(seconds, opacity);
}

TimedAction* tintTo(float seconds, Rgb color) {
  return make<ChangeTo<Tint>>(seconds, color);
}

TimedAction* blink(float seconds, int times) {
  return make<Blink>(seconds, times);
}

TimedAction* resizeTo(float seconds, Size size) {
  return make<ChangeTo<ContentSize>>(seconds, size);
}

TimedAction* progress(float seconds, float fromPercent, float toPercent) {
  return make<Progress>(seconds, fromPercent, toPercent);
}

}  // namespace action
