/*
 * Types dialogue lines into a label character by character. startLine empties the label and
 * scheduleLetter waits, then calls typeLetter, which adds one character and schedules the next
 * until the label's text equals the line. No counter is kept: progress is read back from the
 * label, so other text put into it would upset the typing.
 */
#include "game/story/UIDialogueText.h"

#include "engine/actions/Actions.h"
#include "engine/base/Text.h"
#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "game/ui/Ui.h"

bool UIDialogueText::init(Size size, Vec2 anchor) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  setAnchor(anchor);

  _label =
      ui::put(this, TextView::create("", fonts::normal, 30), {size.width / 2, size.height / 2}, {0.5f, 0.5f});
  _label->setName("DIALOGUE_TEXT");
  // A long line shrinks to fit the area set below, which leaves 10 at each side and 5 above and
  // below.
  _label->label()->setOverflow(Overflow::shrink);
  _label->setTextAreaSize({size.width - 20, size.height - 10});
  setTextAlignment(Align::centre, Align::centre);

  auto* listener = TouchListener::create();
  listener->began = [this](Touch* touch) { return covers(touch->location()); };
  listener->ended = [this](Touch*) { onEventClick(); };
  addTouchListener(listener);
  return true;
}

void UIDialogueText::startLine(size_t index) {
  // Drops the letter still pending from the line before; otherwise two chains would type into the
  // label at once.
  stopActions();
  _current = index;
  _label->setString("");
  scheduleLetter();
}

void UIDialogueText::scheduleLetter() {
  run(action::sequence(action::wait(_textSpeed), action::call([this] { typeLetter(); })));
}

void UIDialogueText::typeLetter() {
  if (isLineEnd()) return;
  const std::string& line = _lines[_current];
  // Counts characters, not bytes. With "He" shown of "Hey", 2 + 1 = 3 characters are taken.
  _label->setString(text::firstCharacters(line, text::characterCount(_label->getString()) + 1));
  scheduleLetter();
}

// An index past the list counts as ended, which keeps callers from reading _lines when it is
// empty. An empty line has ended as soon as it starts.
bool UIDialogueText::isLineEnd() const {
  return _current >= _lines.size() || _label->getString() == _lines[_current];
}

void UIDialogueText::nextLine() {
  if (_current + 1 < _lines.size()) startLine(_current + 1);
}

void UIDialogueText::onEventNextLine() {
  if (isLineEnd()) return nextLine();
  stopActions();
  _label->setString(_lines[_current]);
}

void UIDialogueText::onEventClick() {
  _endEvent ? _endEvent() : onEventNextLine();
}

void UIDialogueText::setTextAnchorPoint(Vec2 anchor) {
  _label->setAnchor(anchor);
}

void UIDialogueText::setTextAlignment(Align vertical, Align horizontal) {
  _label->setTextVerticalAlignment(vertical);
  _label->setTextHorizontalAlignment(horizontal);
}

void UIDialogueText::setTextPosition(Vec2 position) {
  _label->setPosition(position);
}

void UIDialogueText::setTextDefaultColor(Rgb color) {
  _label->setTextColor(color);
}
