#pragma once

#include <span>

#include "game/player/Kinds.h"
#include "game/player/stats/HeroStats.h"

// One row of a formula's list of bonuses: the costume that gives it, what else must hold, and what it does to
// the value.
class Bonus {
 public:
  using Condition = bool (*)(const HeroStats&);
  using Count = int (*)(const HeroStats&);
  using Value = double (*)(const HeroStats&);

  class Term {
   public:
    enum Kind { TIMES, PLUS, MORE };

    constexpr Term(Kind kind, double constant, Count count = nullptr, bool single = false)
        : _kind(kind), _single(single), _constant(constant), _count(count) {}
    constexpr Term(Kind kind, Value value) : _kind(kind), _value(value) {}

    double apply(double value, const HeroStats& hero) const;

   private:
    Kind _kind;
    bool _single = false;
    double _constant = 0;
    Count _count = nullptr;
    Value _value = nullptr;
  };

  constexpr Bonus(Term term) : Bonus(nullptr, term) {}
  constexpr Bonus(Condition condition, Term term) : Bonus(0, 0, condition, term) {}
  constexpr Bonus(E_COSTUME part, E_COSTUME_IDX number, Term term) : Bonus(part, number, nullptr, term) {}
  constexpr Bonus(E_COSTUME part, E_COSTUME_IDX number, Condition condition, Term term)
      : _part(part), _number(number), _condition(condition), _term(term) {}

  double apply(double value, const HeroStats& hero) const;

 private:
  E_COSTUME _part;
  E_COSTUME_IDX _number;
  Condition _condition;
  Term _term;
};

// The value after all bonuses, in their order.
double withBonuses(double value, std::span<const Bonus> bonuses, const HeroStats& hero);

// --- Terms -----------------------------------------------------------------------------------------------
// Most are a constant for each of something. Whether that product is formed in single or double precision,
// which a constant's f tells, can decide the last whole percent of a value, and so can the order of
// operations that sets plus and more apart.

// Multiplies the value.
constexpr Bonus::Term times(double factor) {
  return {Bonus::Term::TIMES, factor};
}
constexpr Bonus::Term times(Bonus::Value factor) {
  return {Bonus::Term::TIMES, factor};
}

// Multiplies the value by 1 + share, unless the share is 0 or less.
constexpr Bonus::Term plus(double share, Bonus::Count count) {
  return {Bonus::Term::PLUS, share, count};
}
constexpr Bonus::Term plus(float share, Bonus::Count count) {
  return {Bonus::Term::PLUS, share, count, true};
}
constexpr Bonus::Term plus(Bonus::Value share) {
  return {Bonus::Term::PLUS, share};
}

// Adds that share of the value to it, unless the share is 0 or less.
constexpr Bonus::Term more(double share) {
  return {Bonus::Term::MORE, share};
}
constexpr Bonus::Term more(double share, Bonus::Count count) {
  return {Bonus::Term::MORE, share, count};
}
constexpr Bonus::Term more(float share, Bonus::Count count) {
  return {Bonus::Term::MORE, share, count, true};
}
constexpr Bonus::Term more(Bonus::Value share) {
  return {Bonus::Term::MORE, share};
}

// --- Conditions and counts that many rows use ------------------------------------------------------------

template <int first>
bool floorFrom(const HeroStats& hero) {
  return hero.floorFrom(first);
}

template <int last>
bool floorUpTo(const HeroStats& hero) {
  return hero.floorUpTo(last);
}

template <int last>
bool killsUpTo(const HeroStats& hero) {
  return hero.killsUpTo(last);
}

template <E_BUFF_TYPE buff>
bool isBuffed(const HeroStats& hero) {
  return hero.buffTime(buff) >= 1;
}

// The help for new players; it ends with the third step.
template <int step>
bool isNewbie(const HeroStats& hero) {
  return !hero.offline && hero.newbieStep() == step;
}

inline int goldDigits(const HeroStats& hero) {
  return hero.goldDigits();
}

inline int keyDigits(const HeroStats& hero) {
  return hero.keyDigits();
}

inline int gemDigits(const HeroStats& hero) {
  return hero.gemDigits();
}

template <E_ARTIFACT artifact>
int artifactLevel(const HeroStats& hero) {
  return hero.artifactLevel(artifact);
}

template <E_RELIC relic>
int relicLevel(const HeroStats& hero) {
  return hero.relicLevel(relic);
}

// The relic's percentage as a share.
template <E_RELIC relic>
double relicShare(const HeroStats& hero) {
  return hero.relicEffect(relic) / 100;
}

// Costumes of the part that the player owns.
template <E_COSTUME part>
int costumeCount(const HeroStats& hero) {
  return hero.costumes.getExistTypeCount(part);
}

template <E_COSTUME part>
double legendEffect(const HeroStats& hero) {
  return hero.legendEffect(part);
}
