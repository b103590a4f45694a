#pragma once

// The pieces of pet equipment that formulas single out, named by what they change. A piece's number is its
// pet's times 100 plus 0 to 4.
namespace piece {

inline constexpr int chickDamage = 100;
inline constexpr int chickCoolTime = 101;
inline constexpr int chickStrikeChance = 102;
inline constexpr int chickStrike = 103;
inline constexpr int hamsterGold = 200;
inline constexpr int hamsterCoolTime = 201;
inline constexpr int hamsterExtraGold = 202;
inline constexpr int dragonFullHit = 300;
inline constexpr int oddFloorDamage = 301;
inline constexpr int dragonLeastShare = 302;
inline constexpr int damageInPrincessBuff = 400;
inline constexpr int princessBestBuffChance = 401;
// The part of that piece's effect that reaches the roll.
inline constexpr double bestBuffShare = 1 / 3.0;
inline constexpr int princessCoolTime = 402;
inline constexpr int damageInBestBuff = 403;
inline constexpr int puriringKeys = 500;
inline constexpr int puriringFirstMonster = 501;
inline constexpr int revivalKeys = 502;
inline constexpr int hongCoolTime = 600;
inline constexpr int strikeAfterHong = 601;
inline constexpr int damageAfterHong = 602;
inline constexpr int hongEffect = 603;
inline constexpr int pickaxe = 700;
inline constexpr int miningSpeed = 701;
inline constexpr int specialMiningSpeed = 702;
inline constexpr int extraMinerals = 703;
inline constexpr int mineralPacks = 704;
inline constexpr int criticalDamage = 800;
inline constexpr int damage = 801;
inline constexpr int faintChance = 802;

}  // namespace piece
