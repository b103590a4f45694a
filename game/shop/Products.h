#pragma once

// The products that the game and the server know by name; the catalogue has more.
namespace product {

// A daily product that also brings time without ads.
inline constexpr int adFreeDaily = 203;
// Time without ads, and more of it while it runs.
inline constexpr int adFree = 204;
inline constexpr int adFreeLonger = 205;
// The packs of minerals: those of the five special ones come first, then those of the six normal ones.
inline constexpr int specialMinerals = 800;
inline constexpr int normalMinerals = 805;
// The paid column of the running season's dungeon pass, and its benefits.
inline constexpr int dungeonPass = 700000;

}  // namespace product
