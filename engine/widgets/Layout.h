#pragma once

#include "engine/widgets/Widget.h"

class NineSlice;

// A container that can have a background, clip its children and line them up.
class Layout : public Widget {
 public:
  Layout();
  ~Layout() override;

  // Row and column place the visible children in order of adding, with their margins.
  enum class Kind { none, column, row };

  static Layout* create(Size size = {});
  bool init() override;

  Kind kind() const { return _kind; }
  void setKind(Kind kind);
  // Places the children at once. Happens by itself only after children came or left or the size changed,
  // before the next draw. Never sizes this container from its children.
  virtual void layOut();

  void setBackgroundColor(Rgb color, uint8_t opacity = 255) { _backgroundColor = {color, opacity}; }
  // A 9-slice that follows every size change.
  void setBackground(const std::string& path, Rect middle = {});
  void setClips(bool on) { _clips = on; }

  void add(Node* child, int z) override;
  using Widget::add;
  void remove(Node* child, bool cleanup = true) override;
  using Widget::remove;
  void removeAll(bool cleanup = true) override;
  void setContentSize(const Size& size) override;
  void onEnter() override;
  void drawTree(Canvas& canvas) override;
  void draw(Canvas& canvas) override;
  bool letsTouchThrough(Vec2 worldPoint) const override;

 protected:
  void requestLayout();
  // Puts widgets into a row or column of a box, starting at its left or top.
  static void lineUp(const Vector<Widget*>& widgets, Size box, bool row, float gap);

 private:
  void layOutIfNeeded();
  // The visible children in order of adding.
  Vector<Widget*> arranged() const;

  Kind _kind = Kind::none;
  RefPtr<NineSlice> _background;
  Rgba _backgroundColor{0, 0, 0, 0};
  bool _clips = false;
  bool _needsLayout = false;
};
