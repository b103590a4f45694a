#pragma once

#include <memory>

#include "engine/actions/TimedAction.h"

class Label;

// Reveals the letters of a label or text widget one by one. Taken off before its end, it shows them all.
class TextTyping : public TimedAction {
 public:
  ~TextTyping() override;

  static TextTyping* create(float duration);

  void start(Node* target) override;
  void step(float progress) override;
  TextTyping* clone() const override;
  TextTyping* reverse() const override { return clone(); }

 private:
  void setLettersOpacity(int begin, int end, uint8_t opacity);

  Label* _label = nullptr;
  // The label may be gone before an action that somebody keeps.
  std::weak_ptr<const void> _labelLife;
  int _letterCount = 0;
  // The first letter that is still hidden.
  int _shownUpTo = 0;
};
