/*
 * Edits a text that the window types into whichever box has the focus. click takes the focus and
 * done gives it up; typing and backspace build a new text and pass it to setText, which applies
 * the limits and refreshes the label. The cursor exists only in the label, never in _text.
 */
#include "engine/widgets/EditBox.h"

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"

namespace {

constexpr float margin = 10;

// At most one box is typed into. The pointer doesn't own it, so a box clears it on leaving the
// scene and on destruction.
EditBox* focus = nullptr;

void setLook(Label* label, const std::string& fontFile, float size, Rgb color) {
  label->setFontFile(fontFile, size);
  label->setTextColor(color);
}

}  // namespace

EditBox::EditBox() = default;

EditBox::~EditBox() {
  if (focus == this) focus = nullptr;
}

EditBox* EditBox::create(Size size, const std::string& background, Rect middle) {
  return make<EditBox>(size, background, middle);
}

bool EditBox::init() {
  return init({}, "", {});
}

bool EditBox::init(Size size, const std::string& background, Rect middle) {
  // The labels come before Widget::init because setContentSize uses them and must not run without
  // them.
  _label = Label::createWithSystemFont("", "", 20);
  _placeholder = Label::createWithSystemFont("", "", 20);
  _placeholder->setTextColor(Rgb::grey);
  for (Label* label : {_label.get(), _placeholder.get()}) {
    label->setAlign(Align::start, Align::centre);
    label->setOverflow(Overflow::shrink);
  }
  if (!Widget::init()) return false;
  _background = NineSlice::create(background, middle);
  setContentSize(size);
  setTouchEnabled(true);
  listenToKeys(true);
  return true;
}

// --- Text ---------------------------------------------------------------------------------------

void EditBox::setText(const std::string& text) {
  // Emoji go before the cut, so they use up none of the maximum: with a limit of 3, an a, an emoji
  // and then bcd become abc.
  _text = _takesEmoji ? text : text::withoutEmoji(text);
  if (_maximum > 0) _text = text::firstCharacters(_text, _maximum);
  show();
}

void EditBox::show() {
  _label->setText(focus == this ? _text + "|" : _text);
}

void EditBox::setPlaceholder(const std::string& text) {
  _placeholder->setText(text);
}

void EditBox::setFont(const std::string& fontFile, float size, Rgb color) {
  setLook(_label, fontFile, size, color);
  // Whether the text wraps depends on the font size, so the boxes are worked out again.
  setContentSize(contentSize());
}

void EditBox::setPlaceholderFont(const std::string& fontFile, float size, Rgb color) {
  setLook(_placeholder, fontFile, size, color);
}

// --- Typing -------------------------------------------------------------------------------------

EditBox* EditBox::focused() {
  return focus;
}

void EditBox::click() {
  // The former box drops its cursor before the focus moves on.
  if (focus && focus != this) focus->done();
  focus = this;
  show();
  Widget::click();
}

void EditBox::type(const std::string& text) {
  std::string line;
  for (const unsigned char character : text) {
    // The bytes are unsigned because those of UTF-8 characters beyond ASCII could be negative as
    // char and would pass for control characters.
    if (character >= ' ') {
      line += static_cast<char>(character);
    } else if (!line.ends_with(' ')) {
      // A run of line breaks and tabs becomes one space, so lines pasted from elsewhere stay
      // apart. A final line break therefore always leaves a space, which pop_back can take off.
      line += ' ';
    }
  }
  // Copied texts often end with a line break.
  if (text.ends_with('\n')) line.pop_back();
  setText(_text + line);
}

void EditBox::backspace() {
  // The maximum with 1 keeps the unsigned count from wrapping below zero when the text is empty.
  setText(text::firstCharacters(_text, std::max<size_t>(text::characterCount(_text), 1) - 1));
}

void EditBox::done() {
  // Cleared before show, which would otherwise draw the cursor again.
  if (focus == this) focus = nullptr;
  show();
}

void EditBox::enter() {
  done();
  // The receiver may release this box or replace _send, so both the box and a copy of the function
  // are held.
  const RefPtr<Node> keep(this);
  if (const auto send = _send) send();
}

bool EditBox::onKeyRelease(KeyCode key, Event*) {
  // Only the focused box uses up the back key; otherwise it goes on to others.
  if (key != KeyCode::back || focus != this) return false;
  done();
  return true;
}

void EditBox::setEnabled(bool enabled) {
  Widget::setEnabled(enabled);
  if (!enabled) done();
}

void EditBox::onExit() {
  done();
  Widget::onExit();
}

// --- Looks --------------------------------------------------------------------------------------

void EditBox::setContentSize(const Size& size) {
  Widget::setContentSize(size);
  // Room for two lines and more is meant for them.
  const bool wraps = size.height > 3 * _label->fontSize();
  for (Label* label : {_label.get(), _placeholder.get()}) {
    label->setWraps(wraps);
    label->setBox({std::max(0.0f, size.width - 2 * margin), size.height});
  }
}

void EditBox::draw(Canvas& canvas) {
  if (_background->contentSize() != contentSize()) _background->setContentSize(contentSize());
  drawPart(canvas, _background, {{}, contentSize()});
  // An empty box with the focus shows the label, so that the cursor is seen.
  drawPart(canvas, _text.empty() && focus != this ? _placeholder : _label);
}
