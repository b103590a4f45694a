#pragma once

#include "engine/widgets/MenuItem.h"

namespace TovNode {

// An item of a TovMenu. It can be easier to hit than it looks.
class TovMenuItem : public MenuItem {
 public:
  static TovMenuItem* create();

  // An area of this size around the item's anchor takes the touch, in place of the item's own rectangle.
  void setTouchRect(Size size) { _touchSize = size; }
  // Where a touch hits the item, in the parent's space.
  Rect getTouchRect() const;
  Rect touchRect() const override { return getTouchRect(); }

  // Held, the item is clicked again and again: first after half a second, then sooner each time, and soon in
  // every frame. Letting go then adds no click.
  void setLongClick(bool on) { _longClick = on; }
  bool isLongClick() const { return _longClick; }

 private:
  Size _touchSize;
  bool _longClick = false;
};

}  // namespace TovNode
