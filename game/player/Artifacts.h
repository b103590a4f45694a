#pragma once

#include "game/player/Kinds.h"

// The artifacts that rules single out, named by what they raise.
namespace artifact {

inline constexpr E_ARTIFACT attack = 1;
inline constexpr E_ARTIFACT criticalChance = 2;
inline constexpr E_ARTIFACT criticalDamage = 3;
inline constexpr E_ARTIFACT questGold = 4;
inline constexpr E_ARTIFACT secondGold = 5;
inline constexpr E_ARTIFACT discount = 6;
inline constexpr E_ARTIFACT attackSpeed = 7;
inline constexpr E_ARTIFACT killGold = 8;
inline constexpr E_ARTIFACT keys = 9;
// Strengthens the artifact of keys.
inline constexpr E_ARTIFACT keyOfKeys = 10;
inline constexpr E_ARTIFACT extraFloors = 11;
inline constexpr E_ARTIFACT totalDamage = 12;
// The second generation runs from that of attack to that of total damage.
inline constexpr E_ARTIFACT secondAttack = 13;
inline constexpr E_ARTIFACT secondTotalDamage = 17;
inline constexpr E_ARTIFACT prisonWeapon = 32;
inline constexpr E_ARTIFACT pickaxe = 34;
// Total damage, by the highest floor of the devil world.
inline constexpr E_ARTIFACT devilFloors = 45;
inline constexpr E_ARTIFACT floorsPerPoint = 50;
inline constexpr E_ARTIFACT points = 51;
inline constexpr E_ARTIFACT feverTime = 52;
inline constexpr E_ARTIFACT deathBlowChance = 103;
inline constexpr E_ARTIFACT deathBlowDamage = 104;
inline constexpr E_ARTIFACT keyStones = 105;
inline constexpr E_ARTIFACT offlineSpeed = 106;
// Each makes a generation of artifacts cheaper, this one the first.
inline constexpr E_ARTIFACT firstDiscount = 89;
// Stands for every artifact where one is asked for, as in a redraw.
inline constexpr E_ARTIFACT all = 107;

// Most artifacts have a successor that is opened once they are complete: the next generation of their chain.
namespace chain {

// Artifacts that stand alone.
inline constexpr E_ARTIFACT_TYPE none = 0;
inline constexpr E_ARTIFACT_TYPE attack = 1;
inline constexpr E_ARTIFACT_TYPE criticalDamage = 2;
inline constexpr E_ARTIFACT_TYPE questGold = 3;
inline constexpr E_ARTIFACT_TYPE killGold = 4;
inline constexpr E_ARTIFACT_TYPE totalDamage = 5;
inline constexpr E_ARTIFACT_TYPE discount = 6;

}  // namespace chain

}  // namespace artifact
