#pragma once

#include "engine/nodes/Layer.h"

class ScrollView;
class Touch;
class TouchListener;

enum class ScrollDirection { none = 0, vertical = 1, horizontal = 2, both = 3 };

class ScrollViewDelegate {
 public:
  virtual ~ScrollViewDelegate() = default;
  // Every move: drag, inertia, and offsets set by code.
  virtual void scrollViewDidScroll(ScrollView*) {}
  virtual void scrollViewDidZoom(ScrollView*) {}
};

// A clipped view onto a container that a finger moves.
//
// The offset is the position of the content's bottom left corner in the view. Vertical: the lowest one,
// view height − content height, shows the top, 0 the bottom; content lower than the view hangs from
// the top. Offsets set by code are clamped; only a finger may pull past an end.
class ScrollView : public Layer {
 public:
  ScrollView();
  ~ScrollView() override;

  static ScrollView* create(Size viewSize, Node* container = nullptr);
  bool init() override;
  virtual bool init(Size viewSize, Node* container);

  Size viewSize() const { return contentSize(); }
  void setViewSize(Size size) { setContentSize(size); }
  Node* container() const { return _container; }
  void setContainer(Node* container);
  Size containerSize() const { return _container->contentSize(); }
  virtual void setContainerSize(Size size);

  ScrollDirection direction() const { return _direction; }
  void setDirection(ScrollDirection direction) { _direction = direction; }
  void setBounces(bool on) { _bounces = on; }
  void setTouchEnabled(bool on);

  Vec2 offset() const { return _container->position(); }
  void setOffset(Vec2 offset, bool animated = false);
  Vec2 lowestOffset() const;
  Vec2 highestOffset() const;
  void stopScrolling();

  bool isDragging() const { return _dragging; }
  // The finger has moved more than 20 points since it came down.
  bool hasMoved() const { return _moved; }
  int fingerCount() const { return static_cast<int>(_touches.size()); }

  void setDelegate(ScrollViewDelegate* delegate) { _delegate = delegate; }
  ScrollViewDelegate* delegate() const { return _delegate; }

  // Children go into the container.
  void add(Node* child, int z) override;
  using Layer::add;
  void remove(Node* child, bool cleanup = true) override;
  using Layer::remove;
  void removeAll(bool cleanup = true) override;
  Node* find(int tag) const override;
  Node* find(const std::string& name) const override;
  void setContentSize(const Size& size) override;
  void update(float seconds) override;
  void drawTree(Canvas& canvas) override;
  bool letsTouchThrough(Vec2 worldPoint) const override;

 protected:
  virtual bool touchBegan(Touch* touch);
  virtual void touchMoved(Touch* touch);
  virtual void touchEnded(Touch* touch);
  virtual void touchCancelled(Touch* touch);
  // After every change of the offset, before the delegate hears it.
  virtual void didScroll() {}

  Vector<Touch*> _touches;

 private:
  void moveTo(Vec2 offset);

  RefPtr<Node> _container;
  RefPtr<TouchListener> _listener;
  ScrollViewDelegate* _delegate = nullptr;
  ScrollDirection _direction = ScrollDirection::both;
  Vec2 _speed;
  Vec2 _goal;
  bool _animated = false;
  bool _bounces = true;
  bool _dragging = false;
  bool _moved = false;
};
