#pragma once

#include "game/core/items/E_ITEMS.h"
#include "game/player/Kinds.h"

// The numbers on which the game and the server agree for the jelly.
namespace jellyRules {

// In costume coins.
inline constexpr int price = 1000;
// What the gummy adds to the chance of two hearts, in percent.
inline constexpr int gummyChance = 10;

// The values of E_JELLY. Their effects are the seconds for a heart, the percent of hearts that come in twos,
// and how many the jelly keeps.
enum Skill : E_JELLY { TIME, DOUBLE, EXPAND, SKILL_COUNT };

constexpr bool isSkill(E_JELLY skill) {
  return skill >= 0 && skill < SKILL_COUNT;
}

constexpr int maxLevel(E_JELLY skill) {
  constexpr int levels[] = {22, 20, 50};
  return isSkill(skill) ? levels[skill] : 1;
}

constexpr int effect(E_JELLY skill, int level) {
  constexpr int atFirst[] = {1800, 0, 20}, perLevel[] = {-60, 1, 1};
  return isSkill(skill) ? atFirst[skill] + perLevel[skill] * level : 0;
}

// What a skill is paid with, and how much the step from that level to the next costs.
constexpr E_ITEMS currency(E_JELLY skill) {
  return skill == DOUBLE ? E_ITEMS::MATERIAL : E_ITEMS::COSTUME_COIN;
}
constexpr int upgradePrice(E_JELLY skill, int level) {
  constexpr int ofTime[] = {10, 20, 30, 40,  50,  50,  60,  60,  70,  70,  80,
                            80, 90, 90, 100, 100, 110, 110, 120, 120, 130, 130};
  constexpr int ofDouble[] = {3, 3, 3, 3, 3, 5, 5, 5, 5, 5, 10, 15, 20, 25, 30, 35, 40, 45, 50, 55};
  constexpr int notForSale = 99999;
  if (!isSkill(skill) || level < 0 || level >= maxLevel(skill)) return notForSale;
  if (skill == EXPAND) return level < 15 ? 50 : level < 30 ? 60 : 70;
  return skill == TIME ? ofTime[level] : ofDouble[level];
}

}  // namespace jellyRules
