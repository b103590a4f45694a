#pragma once

#include "engine/actions/TimedAction.h"

// Counts the number shown in a label or text widget from one value to another.
class NumberFromTo : public TimedAction {
 public:
  enum class E_TYPE { NUMBER = 0, MINUTES_SECONDS = 1 };

  static NumberFromTo* create(float duration, int from, int to, E_TYPE type);
  bool initWithDuration(float duration, int from, int to, E_TYPE type);

  void step(float progress) override;
  NumberFromTo* clone() const override;
  NumberFromTo* reverse() const override;

 private:
  int _to = 0;
  int _from = 0;
  E_TYPE _type = E_TYPE::NUMBER;
};
