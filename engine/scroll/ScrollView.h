#pragma once

#include "engine/nodes/Layer.h"

#include "engine/scroll/Scroller.h"

class ScrollView;
class TouchListener;

class ScrollViewDelegate {
 public:
  virtual ~ScrollViewDelegate() = default;
  // Every move: drag, inertia, and offsets set by code.
  virtual void scrollViewDidScroll(ScrollView*) {}
};

// A clipped view onto a container that a finger moves.
//
// The offset is the position of the content's bottom left corner in the view. Vertical: the lowest one,
// view height − content height, shows the top, 0 the bottom; content lower than the view hangs from
// the top. Offsets set by code are clamped; only a finger may pull past an end.
class ScrollView : public Layer, public Scroller {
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

  bool isTouchEnabled() const { return _touchEnabled; }
  void setTouchEnabled(bool on) { _touchEnabled = on; }

  Vec2 offset() const { return _container->position(); }
  void setOffset(Vec2 offset, bool animated = false);
  Vec2 lowestOffset() const { return contentRange().origin(); }
  Vec2 highestOffset() const { return {contentRange().right(), contentRange().top()}; }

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
  using Layer::find;
  void setContentSize(const Size& size) override;
  void onEnter() override;
  void onExit() override;
  void update(float seconds) override;
  void drawTree(Canvas& canvas) override;
  bool letsTouchThrough(Vec2 worldPoint) const override;

 protected:
  virtual bool touchBegan(Touch* touch);
  virtual void touchMoved(Touch* touch);
  virtual void touchEnded(Touch* touch);
  virtual void touchCancelled(Touch* touch);
  // After every change of the offset, before the delegate hears it, and of a size.
  virtual void didScroll() {}

  bool takesTouches() const override { return _touchEnabled; }
  Vec2 contentPosition() const override { return offset(); }
  Rect contentRange() const override;
  void moveContent(Vec2 offset) override;

 private:
  void listenToTouches();
  // Back into the range after a change of size.
  void settle();

  RefPtr<Node> _container;
  ScrollViewDelegate* _delegate = nullptr;
  bool _touchEnabled = true;
  bool _telling = false;
};
