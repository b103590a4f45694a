/*
 * Picks a picture by state and draws it with an optional title on top. Changes of state go through
 * stateChanged, which rebuilds the picture node only if pathNow gives another path; setPicture and
 * setSliced always rebuild it. Until a size is set from outside, the button takes the size of each
 * picture it shows.
 */
#include "engine/widgets/Button.h"

#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"

Button::Button() = default;

Button::~Button() = default;

Button* Button::create(const std::string& normal, const std::string& pressed, const std::string& disabled) {
  return make<Button>(normal, pressed, disabled);
}

bool Button::init() {
  return init("", "", "");
}

bool Button::init(const std::string& normal, const std::string& pressed, const std::string& disabled) {
  if (!Widget::init()) return false;
  // Undoes any setContentSize made during Widget::init, so that the first picture can set the
  // size.
  _sizeSet = false;
  _pressed = pressed;
  _disabled = disabled;
  setPicture(normal);
  setTouchEnabled(true);
  return true;
}

// --- Pictures -----------------------------------------------------------------------------------

void Button::setPicture(const std::string& normal) {
  _normal = normal;
  showPicture();
}

void Button::setSliced(Rect middle) {
  _sliced = true;
  _middle = middle;
  // The path is the same but the kind of node changes, so stateChanged would not notice it.
  showPicture();
}

void Button::setEnabled(bool enabled) {
  Widget::setEnabled(enabled);
  stateChanged();
}

void Button::pressedChanged() {
  stateChanged();
}

// Where the state has no picture of its own, an animation of the present one goes on.
void Button::stateChanged() {
  if (pathNow() != _shown) showPicture();
}

const std::string& Button::pathNow() const {
  // Disabled goes before pressed. A disabled button without such a picture falls through to the
  // other two.
  if (!isEnabled() && !_disabled.empty()) return _disabled;
  return isPressed() && !_pressed.empty() ? _pressed : _normal;
}

void Button::showPicture() {
  // Each call makes a new node, so whatever was set on the old pictureNode() is not carried over.
  _shown = pathNow();
  if (_sliced) {
    _picture = NineSlice::create(_shown, _middle);
  } else {
    _picture = Sprite::create(_shown);
  }
  // The base's version, because the override would set _sizeSet and fix the size at this
  // picture's.
  if (!_sizeSet) Widget::setContentSize(_picture->contentSize());
}

void Button::setContentSize(const Size& size) {
  _sizeSet = true;
  Widget::setContentSize(size);
}

void Button::draw(Canvas& canvas) {
  // A nine-slice has to be laid out at the button's size; a plain sprite is fitted by the
  // rectangle given to drawPart.
  if (_sliced && _picture->contentSize() != contentSize()) _picture->setContentSize(contentSize());
  drawPart(canvas, _picture, {{}, contentSize()});
  if (_title) drawPart(canvas, _title);
}

// --- Title --------------------------------------------------------------------------------------

Label* Button::titleLabel() {
  // Made at first use, so a button without a title has no label; title() answers without making
  // one.
  if (!_title) _title = Label::createWithSystemFont("", "", 20);
  return _title;
}

void Button::setTitle(const std::string& text) {
  titleLabel()->setText(text);
}

std::string Button::title() const {
  return _title ? _title->text() : "";
}

void Button::setTitleFont(const std::string& fontFile, float size) {
  titleLabel()->setFontFile(fontFile, size);
}
