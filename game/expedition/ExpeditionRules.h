#pragma once

#include "game/player/Kinds.h"

// What the game and the server both know of expeditions.
namespace expedition {

// The type of the mission that a kraken ticket brings. The types below it are places on the map.
inline constexpr int krakenType = 4;
// Stands in a mission's rewards for the precious stone that the server draws for it.
inline constexpr int specialMineral = 15001;
// How many expeditions a day has before the video adds one.
inline constexpr int livesADay = 3;
inline constexpr int secondsPerHour = 3600;
// So close to the end of the day, the kraken no longer comes.
inline constexpr int lastCallOfKraken = secondsPerHour;

// Every place comes in three tiers, 0 to 2. Each takes an hour more, and pays the plain reward once more.
constexpr int tierOf(int missionIdx) {
  return missionIdx > 0 ? (missionIdx - 1) % 3 : 0;
}

// The seconds that a friend's pet saves; 0 stands for no pet.
constexpr int timeCut(E_PET own, E_PET lent) {
  if (own == 0 || lent == 0) return 0;
  return own == lent ? secondsPerHour : secondsPerHour / 2;
}

// With this level the cat brings the gummy, who helps the prison's jelly.
inline constexpr int catLevelForGummy = 3;

// The draw board. Each bonus box belongs to two neighbouring columns.
inline constexpr int drawPrice = 30, drawColumns = 6, drawSlots = 30, bonusBoxes = 3;
inline constexpr const char* drawType = "FRIEND_POINT";
// So many expedition points pay for a draw when the friendship points have run out.
inline constexpr int pointsPerDraw = 50;

constexpr int bonusBoxOf(int slot) {
  return slot % drawColumns / 2;
}

// The codes of "_result".
namespace code {
inline constexpr int noAnswer = -1, success = 1;
// Missions: the day has no expedition left, or the mission that is meant is gone.
inline constexpr int notNow = 2, noLives = 3, missionGone = 3;
inline constexpr int videoTaken = 2, videoNotDue = 3;
// The cat and his loots.
inline constexpr int tooFew = 3, nameTooDear = 0, badName = 4;
// The draw board.
inline constexpr int tooFewPoints = 0, boardOver = 2, slotTaken = 3, lateBonus = 4, drawsOff = 8;
}  // namespace code

}  // namespace expedition
