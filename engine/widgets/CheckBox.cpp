/*
 * Draws a background and, while selected, a mark over it; click flips the state and tells the
 * listeners.
 */
#include "engine/widgets/CheckBox.h"

#include "engine/nodes/Sprite.h"

CheckBox::CheckBox() = default;

CheckBox::~CheckBox() = default;

CheckBox* CheckBox::create(const std::string& background, const std::string& mark) {
  return make<CheckBox>(background, mark);
}

bool CheckBox::init() {
  return init("", "");
}

bool CheckBox::init(const std::string& background, const std::string& mark) {
  if (!Widget::init()) return false;
  _background = Sprite::create(background);
  _mark = Sprite::create(mark);
  setContentSize(_background->contentSize());
  setTouchEnabled(true);
  return true;
}

void CheckBox::click() {
  // A listener may release the box, which is still needed for Widget::click.
  const RefPtr<Node> keep(this);
  _selected = !_selected;
  // Runs a copy, so the listener may replace _change meanwhile; it already sees the new state.
  if (const Callback change = _change) change(this);
  Widget::click();
}

void CheckBox::draw(Canvas& canvas) {
  drawPart(canvas, _background, Rect({}, contentSize()));
  if (_selected) drawPart(canvas, _mark);
}
