/*
 * Hides all letters at the start and then uncovers them from the front, as far as the progress has
 * come. The letters are counted once, at the start.
 */
#include "game/ui/actions/TextTyping.h"

#include "engine/nodes/Label.h"
#include "game/ui/LabelOf.h"

TextTyping::~TextTyping() {
  // An action taken off early would leave the rest hidden. Before a start, or without a label, the
  // life is expired too.
  if (_target && !_labelLife.expired()) setLettersOpacity(0, _label->letterCount(), 255);
}

TextTyping* TextTyping::create(float duration) {
  return makeAction<TextTyping>(duration);
}

void TextTyping::start(Node* target) {
  TimedAction::start(target);
  _label = labelOf(target);
  _letterCount = _label ? _label->letterCount() : 0;
  _shownUpTo = 0;
  if (_label) _labelLife = _label->life();
  setLettersOpacity(0, _letterCount, 0);
}

void TextTyping::step(float progress) {
  // Rounds down: of 10 letters, a progress of 0.25 shows 2.
  const int count = static_cast<int>(static_cast<float>(_letterCount) * progress);
  setLettersOpacity(_shownUpTo, count, 255);
  _shownUpTo = count;
}

void TextTyping::setLettersOpacity(int begin, int end, uint8_t opacity) {
  for (int i = begin; i < end; ++i) {
    if (Letter* letter = _label->letter(i)) letter->setOpacity(opacity);
  }
}

TextTyping* TextTyping::clone() const {
  return create(_duration);
}
