/*
 * Runs a value through rows of bonuses: a row first checks its costume, then its condition, and
 * only then lets its term change the value. A part of 0 stands for no costume.
 */
#include "game/player/formulas/Bonus.h"

double Bonus::Term::apply(double value, const HeroStats& hero) const {
  double amount = _constant;
  if (_value) amount = _value(hero);
  if (_count) {
    const int count = _count(hero);
    amount = _single ? static_cast<float>(_constant) * static_cast<float>(count) : _constant * count;
  }
  // Factors skip the test below, so a factor of 0 does make the value 0.
  if (_kind == TIMES) return value * amount;
  if (amount <= 0) return value;
  return _kind == PLUS ? value * (1 + amount) : value + value * amount;
}

double Bonus::apply(double value, const HeroStats& hero) const {
  if (_part != 0 && !hero.has(_part, _number)) return value;
  if (_condition && !_condition(hero)) return value;
  return _term.apply(value, hero);
}

double withBonuses(double value, std::span<const Bonus> bonuses, const HeroStats& hero) {
  for (const Bonus& bonus : bonuses) value = bonus.apply(value, hero);
  return value;
}
