#pragma once

#include <map>

#include "engine/widgets/Widget.h"

class NineSlice;

// A container that can have a background, clip its children and line them up.
class Layout : public Widget {
 public:
  Layout();
  ~Layout() override;

  // Row and column place the visible children in order of adding; relative by each child's side.
  enum class Kind { none = 0, column = 1, row = 2, relative = 3 };
  enum class Side { topLeft, top, topRight, left, centre, right, bottomLeft, bottom, bottomRight };

  static Layout* create(Size size = {});
  bool init() override;

  Kind kind() const { return _kind; }
  void setKind(Kind kind);
  // Places the children at once; also happens before each draw when something changed. Never sizes
  // this container from its children.
  virtual void layOut();
  void requestLayout() { _needsLayout = true; }
  // Where a child of a relative layout stands.
  void setSide(Widget* child, Side side);

  void setBackgroundColor(Rgb color, uint8_t opacity = 255);
  void clearBackground();
  // A 9-slice that follows every size change.
  void setBackground(const std::string& path, Rect middle = {});
  NineSlice* background() const { return _background; }
  void setClips(bool on) { _clips = on; }
  bool clips() const { return _clips; }

  void add(Node* child, int z) override;
  using Widget::add;
  void remove(Node* child, bool cleanup = true) override;
  using Widget::remove;
  void removeAll(bool cleanup = true) override;
  void setContentSize(const Size& size) override;
  void drawTree(Canvas& canvas) override;
  void draw(Canvas& canvas) override;
  bool letsTouchThrough(Vec2 worldPoint) const override;

 protected:
  // The visible children in order of adding.
  Vector<Widget*> arranged() const;

 private:
  Kind _kind = Kind::none;
  Vector<Node*> _added;
  std::map<Widget*, Side> _sides;
  RefPtr<NineSlice> _background;
  Rgba _backgroundColor{0, 0, 0, 0};
  bool _clips = false;
  bool _needsLayout = false;
};
