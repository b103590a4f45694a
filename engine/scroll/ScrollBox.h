#pragma once

#include "engine/scroll/ScrollView.h"
#include "engine/widgets/Layout.h"

// A scrolling widget. Its inner container is never smaller than the view, so short content hangs from
// the top at position 0; a new inner height keeps the top edge in place.
class ScrollBox : public Layout {
 public:
  ScrollBox();
  ~ScrollBox() override;

  enum class ScrollEvent { began, containerMoved, ended, bounced };
  using ScrollCallback = std::function<void(Ref*, ScrollEvent)>;

  static ScrollBox* create(Size size, ScrollDirection direction = ScrollDirection::vertical);
  bool init() override;
  virtual bool init(Size size, ScrollDirection direction);

  Layout* inner() const { return _inner; }
  const Size& innerSize() const { return _inner->contentSize(); }
  void setInnerSize(Size size);
  // Position of the inner container's bottom left corner in the view.
  Vec2 innerPosition() const { return _inner->position(); }
  // Without animation and bounce; clamped.
  void setInnerPosition(Vec2 position);

  ScrollDirection direction() const { return _direction; }
  void setDirection(ScrollDirection direction) { _direction = direction; }
  void setBounces(bool on) { _bounces = on; }
  void setInertia(bool on) { _inertia = on; }
  void setScrollBar(bool visible, Vec2 distanceFromCorner = {}, Rgb color = Rgb::white);
  // May set the position back.
  void onScroll(ScrollCallback callback) { _scroll = std::move(callback); }

  void stopScrolling();
  // How far a position would lie outside the range, per axis.
  Vec2 outOfBoundary(Vec2 position) const;
  // Slows down towards the position over the time.
  void scrollTo(Vec2 position, float seconds);
  float defaultScrollTime() const { return 1; }
  bool isDragging() const { return _dragging; }

  // Children go into the inner container.
  void add(Node* child, int z) override;
  using Layout::add;
  void remove(Node* child, bool cleanup = true) override;
  using Layout::remove;
  void removeAll(bool cleanup = true) override;
  Node* find(int tag) const override;
  Node* find(const std::string& name) const override;
  void setContentSize(const Size& size) override;
  void layOut() override;
  void update(float seconds) override;
  void drawTree(Canvas& canvas) override;

 protected:
  bool touchBegan(Touch* touch) override;
  void touchMoved(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;

 private:
  void moveTo(Vec2 position);

  RefPtr<Layout> _inner;
  ScrollCallback _scroll;
  ScrollDirection _direction = ScrollDirection::vertical;
  Vec2 _speed, _from, _goal;
  float _time = 0, _seconds = 0;
  Vec2 _barDistance;
  Rgb _barColor;
  bool _bar = false;
  bool _bounces = false;
  bool _inertia = true;
  bool _dragging = false;
  bool _moved = false;
};
