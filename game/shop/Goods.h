#pragma once

#include <string>

#include "engine/base/Color.h"
#include "game/player/Kinds.h"
#include "game/shop/E_SHOP.h"

// What the item shop and the buff shop have in common. A good that doesn't exist is free and has no texts.
namespace goods {

// The price in gems.
int priceOf(E_SHOP good);
std::string iconOf(E_SHOP good);
// The two texts as they stand in the tables; some descriptions still have places to fill.
std::string nameOf(E_SHOP good);
std::string descriptionOf(E_SHOP good);
// The description of a buff that is sold for so many seconds, with what it does for this player.
std::string buffDescription(E_SHOP good, int seconds);

// A running dungeon pass makes the attack buff stronger. Its texts then say so, in this colour.
bool isBoostedByPass(E_SHOP good);
inline constexpr Rgb boostedColor{255, 115, 0};

inline constexpr E_BUFF_TYPE noBuff = -1;
// The buff whose time the good adds to; noBuff for the stacked buff, the fever and gold.
E_BUFF_TYPE timedBuffOf(E_SHOP good);
// The seconds that one purchase of a buff adds, and the same with the costume that makes them more.
inline constexpr int buffSeconds = 1800;
int buffSecondsWithCostume();

// Takes the price and tells the analytics. The caller has seen to it that the player has the gems.
void pay(E_SHOP good);
// Pays, and counts the purchase in the player's statistic of buffs.
void payForBuff(E_SHOP good);
// Completes the special mission that asks for this good, if there is one.
void clearMissionFor(E_SHOP good);

}  // namespace goods
