#pragma once

#include <functional>

#include "engine/nodes/Node.h"

class Touch;
class TouchListener;

// Distances that a Layout keeps around a child.
struct Margins {
  float left = 0;
  float top = 0;
  float right = 0;
  float bottom = 0;
};

// Base of what can be touched by itself and stand in a Layout.
class Widget : public Node {
 public:
  Widget();
  ~Widget() override;

  using Callback = std::function<void(Ref*)>;
  enum class TouchPhase { began, moved, ended, cancelled };

  static Widget* create();
  bool init() override;

  // Off at first, on for buttons and the like. A touched widget takes every touch inside it, its
  // children first.
  bool isTouchEnabled() const { return _touchEnabled; }
  virtual void setTouchEnabled(bool on);
  // Whether the touch is kept from what lies below; on at first.
  void setSwallowsTouches(bool on) { _swallows = on; }

  // The callback comes on a release inside the widget, which is its sender.
  void onClick(Callback callback) { _click = std::move(callback); }
  const Callback& clickCallback() const { return _click; }
  virtual void click();
  void onTouch(std::function<void(Widget*, TouchPhase)> callback) { _touch = std::move(callback); }
  // The points of the touch that runs, or of the last one; moved is (0, 0) when it never moved.
  Vec2 touchBeganPoint() const { return _beganPoint; }
  Vec2 touchMovedPoint() const { return _movedPoint; }

  // An enabled widget without a listener takes the touch and does nothing; a disabled one is passed over.
  bool isEnabled() const { return _enabled; }
  virtual void setEnabled(bool enabled);
  // The finger is on it now.
  bool isPressed() const { return _pressed && isShown(); }

  // How much the widget and its children grow while pressed, 0 to 0.05.
  void setPressZoom(float zoom) { _pressZoom = zoom; }

  const Margins& margins() const { return _margins; }
  void setMargins(Margins margins) { _margins = margins; }

  void setContentSize(const Size& size) override;
  virtual void onSizeChanged() {}

 protected:
  virtual bool hits(Vec2 worldPoint) const;
  // Whether a touch on it may also scroll a view around it, which ends the press.
  virtual bool letsScroll() const { return true; }
  virtual bool touchBegan(Touch* touch);
  virtual void touchMoved(Touch* touch);
  virtual void touchEnded(Touch* touch);
  virtual void touchCancelled(Touch* touch);
  // The looks of being held down.
  virtual void pressedChanged() {}

  // Draws a node that this widget keeps for itself, outside the tree, stretched over a rectangle.
  void drawPart(Canvas& canvas, Node* part, const Rect& target) const;
  // Draws a part at its own size, in the middle of the widget.
  void drawPart(Canvas& canvas, Node* part) const;
  virtual Rgba partColor() const { return shownColor(); }

 private:
  void listenToTouches();
  bool scrolls(const Touch* touch) const;
  void setPressed(bool pressed);
  void tell(TouchPhase phase);

  RefPtr<TouchListener> _listener;
  Callback _click;
  std::function<void(Widget*, TouchPhase)> _touch;
  Margins _margins;
  Vec2 _beganPoint, _movedPoint;
  Vec2 _restScale, _zoomedScale;
  float _pressZoom = 0;
  bool _touchEnabled = false;
  bool _swallows = true;
  bool _enabled = true;
  bool _pressed = false;
  bool _pressing = false;  // false again once the touch can't become a click any more
  bool _zoomed = false;
};
