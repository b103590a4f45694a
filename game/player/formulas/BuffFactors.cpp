/*
 * Gives the strength of the running buffs, which certain costumes and the dungeon pass change.
 */
#include "game/player/formulas/BuffFactors.h"

double buff::attackFactor(const HeroStats& hero) {
  return (hero.has(HeroStats::JEWEL, 2) ? 10 : 6) * (hero.hasDungeonPass() ? 2 : 1);
}

int buff::goldFactor(const HeroStats& hero) {
  return hero.has(HeroStats::JEWEL, 4) ? 10 : 3;
}

double buff::strideFactor(const HeroStats& hero) {
  // With FOOT 10 the share is 0.5 * 0.85 = 0.425.
  return 0.5 * (hero.has(HeroStats::FOOT, 10) ? 0.85f : 1);
}

int buff::keyBoosterPercent(const HeroStats& hero) {
  return hero.has(HeroStats::BODY, 23) ? 60 : 30;
}
