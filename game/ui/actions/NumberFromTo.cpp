/*
 * Each step works out the number afresh from the progress and writes it into the label found at
 * the target, so no rounding adds up from step to step. Copies are built from the stored ends,
 * which reverse swaps.
 */
#include "game/ui/actions/NumberFromTo.h"

#include "engine/base/Text.h"
#include "engine/nodes/Label.h"
#include "game/ui/LabelOf.h"

NumberFromTo* NumberFromTo::create(float duration, int from, int to, E_TYPE type) {
  return makeAction<NumberFromTo>(duration, from, to, type);
}

bool NumberFromTo::initWithDuration(float duration, int from, int to, E_TYPE type) {
  _from = from;
  _to = to;
  _type = type;
  return TimedAction::initWithDuration(duration);
}

void NumberFromTo::step(float progress) {
  Label* label = labelOf(_target);
  // A target without a label is left alone, and the action just runs out.
  if (!label) return;
  const auto from = static_cast<float>(_from);
  const auto to = static_cast<float>(_to);
  // A float can't hold every int, but the last number has to be right.
  const int value = progress < 1 ? text::toInt(from + (to - from) * progress) : _to;
  switch (_type) {
    case E_TYPE::NUMBER:
      label->setText(text::format("%d", value));
      break;
    case E_TYPE::MINUTES_SECONDS:
      // Minutes don't roll over into hours: 125 shows as 02:05 and 3725 as 62:05.
      label->setText(text::format("%02d:%02d", value / 60, value % 60));
      break;
  }
}

NumberFromTo* NumberFromTo::clone() const {
  return create(_duration, _from, _to, _type);
}

NumberFromTo* NumberFromTo::reverse() const {
  return create(_duration, _to, _from, _type);
}
