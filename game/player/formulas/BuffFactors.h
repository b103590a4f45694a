#pragma once

#include "game/player/stats/HeroStats.h"

// What the buffs of the normal world do while they run, for the formulas and for the screens that sell them.
namespace buff {

// What they multiply the damage and the gold of quests by.
double attackFactor(const HeroStats& hero);
int goldFactor(const HeroStats& hero);
// The share of its time that a stride still takes.
double strideFactor(const HeroStats& hero);
// What a key booster adds to the keys of a revival, in percent.
int keyBoosterPercent(const HeroStats& hero);

}  // namespace buff
