#pragma once

#include <span>
#include <string>

#include "game/player/Kinds.h"
#include "game/player/formulas/Bonus.h"

// What the damage of the normal world and that of the prison have in common, in the order of both.

void addAttackArtifacts(std::string& damage, const HeroStats& hero);
// Enchant stones, the books of weapons and monsters, and the collected pet equipment.
void applyCollections(std::string& damage, const HeroStats& hero);
void addTower(std::string& damage, const HeroStats& hero);

double buffMultiplier(const HeroStats& hero);
// The place's own bonuses come before the others for the hero and after them for the chick.
double heroMultiplier(std::span<const Bonus> ofPlace, const HeroStats& hero);
double chickMultiplier(std::span<const Bonus> ofPlace, const HeroStats& hero);
double lateMultiplier(const HeroStats& hero);

// Premium skins, badges, loots and the raid.
void applySideModes(std::string& damage);

// Rows that each place has somewhere else in its list.
double raidSetFactor(const HeroStats& hero);
inline constexpr Bonus raidSet{HeroStats::SETITEM, 31, times(raidSetFactor)};
double runningBuffsFactor(const HeroStats& hero);
inline constexpr Bonus runningBuffs{HeroStats::SETITEM, 26, times(runningBuffsFactor)};
