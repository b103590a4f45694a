/*
 * Fits a text button to its label and shows its state by scale and colour. selected zooms up from
 * the scale it notes in _restScale, unselected zooms back to it, and activate sets it at once. A
 * disabled item takes none of the three.
 */
#include "game/ui/TovMenuItemLabel.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Label.h"
#include "engine/widgets/TextView.h"

namespace TovNode {

namespace {
constexpr Rgb disabledColor{126, 126, 126};
constexpr int zoomTag = 1;
constexpr float zoomSeconds = 0.1f;
constexpr float pressedScale = 1.2f;
}  // namespace

TovMenuItemLabel* TovMenuItemLabel::create(Node* label, Callback callback) {
  return makeWith<TovMenuItemLabel>(
      [&](TovMenuItemLabel* item) { return item->initWithLabel(label, std::move(callback)); });
}

bool TovMenuItemLabel::initWithLabel(Node* label, Callback callback) {
  if (!TovMenuItem::init(std::move(callback))) return false;
  setLabel(label);
  setCascadesColor(true);
  setCascadesOpacity(true);
  return true;
}

void TovMenuItemLabel::setLabel(Node* label) {
  if (label == _label) return;
  if (_label) remove(_label);
  _label = label;
  if (!label) return;
  label->setAnchor(0, 0);
  add(label);
  setContentSize(label->contentSize());
}

void TovMenuItemLabel::setString(const std::string& text) {
  if (auto* widget = dynamic_cast<TextView*>(_label.get())) widget->setString(text);
  if (auto* label = dynamic_cast<Label*>(_label.get())) label->setText(text);
  // The item's size follows its text and has to be taken again.
  if (_label) setContentSize(_label->contentSize());
}

void TovMenuItemLabel::selected() {
  if (!isEnabled()) return;
  TovMenuItem::selected();
  // Pressed again while it still shrinks, it must not take its present scale for the real one.
  if (!action(zoomTag)) _restScale = scale();
  zoomTo(_restScale * pressedScale);
}

void TovMenuItemLabel::unselected() {
  if (!isEnabled()) return;
  TovMenuItem::unselected();
  zoomTo(_restScale);
}

void TovMenuItemLabel::zoomTo(float scale) {
  // A zoom still under way would pull the scale elsewhere at the same time.
  stopAction(zoomTag);
  run(action::scaleTo(zoomSeconds, scale), zoomTag);
}

void TovMenuItemLabel::activate() {
  if (!isEnabled()) return;
  // Ends the zoom first, so that the callback finds the item in its usual size.
  stopActions();
  setScale(_restScale);
  TovMenuItem::activate();
}

void TovMenuItemLabel::setEnabled(bool enabled) {
  if (enabled == isEnabled()) return;
  // Noted before the grey is set; the return above keeps a second disabling from noting the grey
  // itself.
  if (!enabled) _colorBeforeDisabled = color();
  setColor(enabled ? _colorBeforeDisabled : disabledColor);
  TovMenuItem::setEnabled(enabled);
}

}  // namespace TovNode
