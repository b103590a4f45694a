/*
 * Places the touch area around the anchor: 100 by 50 at (200, 100), anchored in the middle, begins
 * at (150, 75).
 */
#include "game/ui/TovMenuItem.h"

namespace TovNode {

TovMenuItem* TovMenuItem::create() {
  return make<TovMenuItem>();
}

Rect TovMenuItem::getTouchRect() const {
  const Size size = _touchSize == Size() ? contentSize() : _touchSize;
  return {position() - Vec2(size.width * anchor().x, size.height * anchor().y), size};
}

}  // namespace TovNode
