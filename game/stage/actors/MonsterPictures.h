#pragma once

#include <span>
#include <string>

#include "game/stage/actors/Monster.h"

// Which monsters live where. Where there is a choice, each call draws anew.
namespace monster_pictures {

// The floors of the normal world, from the bottom up; the last region has no end.
struct Region {
  int lastFloor;
  int firstMonster;
  int lastMonster;
  int boss;
};
std::span<const Region> regions();

// The numbers of the normal world's pictures; its bosses count on their own.
int normalNumber(int floor);
int bossNumber(int floor);
std::string normal(int number, bool isBoss);

std::string devil(int floor, bool isFloorEnd);
// The guards and chests of the upper prison dress up for the season.
std::string prison(Model::Monster::E_BOSS kind);

}  // namespace monster_pictures
