#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Vector.h"

class Node;
class Touch;

enum class ScrollDirection { none = 0, vertical = 1, horizontal = 2, both = 3 };

// How the content of a scrolling view follows a finger, goes on by itself and comes back from beyond its
// ends. Base of both families of scrolling views.
//
// A touch that starts on a button inside goes to both. Once it has moved more than 20 points it scrolls,
// and the press ends without a click.
class Scroller {
 public:
  Scroller();
  virtual ~Scroller();

  ScrollDirection direction() const { return _direction; }
  virtual void setDirection(ScrollDirection direction) { _direction = direction; }
  // Whether a finger may pull the content past its ends.
  void setBounces(bool on) { _bounces = on; }
  // Whether the content goes on after a quick finger has lifted.
  void setInertia(bool on) { _inertia = on; }

  bool isDragging() const { return !_touches.empty(); }
  // The finger has moved more than 20 points since it came down.
  bool hasMoved() const { return _moved; }
  int fingerCount() const { return static_cast<int>(_touches.size()); }
  void stopScrolling();
  // Moves the content by the mouse wheel's distance, along the first axis that it can be dragged on. False
  // when no finger could move it.
  bool roll(float distance);

  // Whether a touch on the node may also scroll a view around it.
  static bool isAround(const Node* node);

 protected:
  virtual bool takesTouches() const = 0;
  virtual Vec2 contentPosition() const = 0;
  // The lowest valid position at its origin, the highest at its far corner.
  virtual Rect contentRange() const = 0;
  virtual void moveContent(Vec2 position) = 0;

  Vec2 clamped(Vec2 position) const;
  void hold(Touch* touch);
  void drag(Touch* touch);
  void letGo(Touch* touch);
  // Slows down towards the position.
  void glide(Vec2 goal, float seconds);
  // Moves on by a frame; false once everything is at rest.
  bool advance(float seconds);
  // Forgets fingers and speed without moving anything.
  void forgetTouches();

 private:
  bool coast(float seconds);

  Vector<Touch*> _touches;
  ScrollDirection _direction = ScrollDirection::vertical;
  Vec2 _dragged;  // since the last frame
  Vec2 _speed;
  Vec2 _from, _goal;
  float _glided = 0;
  float _glideTime = 0;  // 0 while it doesn't glide
  bool _bounces = false;
  bool _inertia = true;
  bool _moved = false;
};
