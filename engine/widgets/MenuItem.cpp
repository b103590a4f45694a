/*
 * A node to press, with a callback and two flags; the menu marks it while the finger is on it and
 * activates it on release.
 */
#include "engine/widgets/MenuItem.h"

MenuItem* MenuItem::create(Callback callback) {
  return make<MenuItem>(std::move(callback));
}

bool MenuItem::init() {
  return init(nullptr);
}

bool MenuItem::init(Callback callback) {
  if (!Node::init()) return false;
  setAnchor(0.5f, 0.5f);
  _callback = std::move(callback);
  return true;
}

void MenuItem::selected() {
  _selected = true;
}

void MenuItem::unselected() {
  _selected = false;
}

void MenuItem::activate() {
  if (!_enabled) return;
  // The callback may take the item out of its menu, so this reference keeps it alive until the
  // call is over.
  const RefPtr<Node> keep(this);
  // A copy, because the callback may set another one.
  if (const Callback callback = _callback) callback(this);
}

void MenuItem::setEnabled(bool enabled) {
  _enabled = enabled;
}

Rect MenuItem::touchRect() const {
  return boundingBox();
}
