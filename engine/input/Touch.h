#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

// One finger, or the mouse button, from its press to its release. Points are world points.
class Touch : public Ref {
 public:
  int finger() const { return _finger; }
  Vec2 location() const { return _location; }
  Vec2 startLocation() const { return _start; }
  // How far the finger has moved since the last call of a handler.
  Vec2 delta() const { return _location - _previous; }

  // More than 20 points from its start on either axis: then it scrolls instead of pressing.
  bool isDrag() const {
    return std::abs(_location.x - _start.x) > 20 || std::abs(_location.y - _start.y) > 20;
  }
  // A button holds it. Inside a scrolling view the touch goes on, but only for the view to scroll.
  bool isPressing() const { return _pressing; }
  void setPressing() { _pressing = true; }

 private:
  friend class Input;
  Touch(int finger, Vec2 location)
      : _finger(finger), _start(location), _previous(location), _location(location) {}
  void moveTo(Vec2 location) {
    _previous = _location;
    _location = location;
  }

  int _finger;
  Vec2 _start;
  Vec2 _previous;
  Vec2 _location;
  bool _pressing = false;
};
