#pragma once

#include "engine/scroll/Scroller.h"
#include "engine/widgets/Layout.h"

// A scrolling widget. Its inner container is never smaller than the view, so short content hangs from
// the top at position 0; a new inner height keeps the top edge in place.
class ScrollBox : public Layout, public Scroller {
 public:
  ScrollBox();
  ~ScrollBox() override;

  enum class ScrollEvent { began, containerMoved, ended };
  using ScrollCallback = std::function<void(Ref*, ScrollEvent)>;

  static ScrollBox* create(Size size, ScrollDirection direction = ScrollDirection::vertical);
  bool init() override;
  virtual bool init(Size size, ScrollDirection direction);

  Layout* inner() const { return _inner; }
  const Size& innerSize() const { return _inner->contentSize(); }
  void setInnerSize(Size size);
  // Position of the inner container's bottom left corner in the view.
  Vec2 innerPosition() const { return _inner->position(); }
  // Moves the content at once, without a bounce and no further than its ends.
  void setInnerPosition(Vec2 position);

  // Shown while it scrolls; the distance is that of its end from the view's corner.
  void setScrollBar(bool on, Vec2 distanceFromCorner = {}, Rgb color = Rgb::white);
  // May set the position back.
  void onScroll(ScrollCallback callback) { _scroll = std::move(callback); }

  // How far a position lies outside the range, per axis: without it, it is valid.
  Vec2 outOfBoundary(Vec2 position) const { return position - clamped(position); }
  // Slows down towards the position over the time.
  void scrollTo(Vec2 position, float seconds = defaultScrollTime);
  static constexpr float defaultScrollTime = 1;

  // Children go into the inner container.
  void add(Node* child, int z) override;
  using Layout::add;
  void remove(Node* child, bool cleanup = true) override;
  using Layout::remove;
  void removeAll(bool cleanup = true) override;
  Node* find(int tag) const override;
  Node* find(const std::string& name) const override;
  using Layout::find;
  void setContentSize(const Size& size) override;
  void layOut() override;
  void onEnter() override;
  void onExit() override;
  void update(float seconds) override;
  void drawTree(Canvas& canvas) override;

 protected:
  bool letsScroll() const override { return false; }
  bool touchBegan(Touch* touch) override;
  void touchMoved(Touch* touch) override;
  void touchEnded(Touch* touch) override;
  void touchCancelled(Touch* touch) override;

  bool takesTouches() const override { return isTouchEnabled() && isEnabled(); }
  Vec2 contentPosition() const override { return innerPosition(); }
  Rect contentRange() const override;
  void moveContent(Vec2 position) override;

 private:
  void fitInner(float oldHeight);
  void tell(ScrollEvent event);
  void drawBar(Canvas& canvas) const;

  RefPtr<Layout> _inner;
  Size _innerSize;  // as it was asked for
  ScrollCallback _scroll;
  Vec2 _barDistance;
  Rgb _barColor;
  float _barTime = 0;  // until the bar is gone
  bool _bar = false;
  bool _scrolling = false;
  bool _telling = false;
};
