#pragma once

#include "game/ui/trade/Stepper.h"

// One offer of the soul trade: soul pieces for the souls of random monsters.
class InfoTradeItems {
 public:
  constexpr InfoTradeItems(int pieces, int souls) : _pieces(pieces), _souls(souls) {}

  // What the next press takes and gives, with all its repeats.
  int getCost() const { return _pieces * _repeats; }
  int getAmount() const { return _souls * _repeats; }

  void changeRepeats(bool isUp) { _repeats = stepRound(_repeats, isUp, 1, mostRepeats); }
  void resetRepeats() { _repeats = 1; }

 private:
  static constexpr int mostRepeats = 10;

  int _pieces;
  int _souls;
  int _repeats = 1;
};
