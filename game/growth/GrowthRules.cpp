/*
 * Lowers gold prices by the player's sale rate, and tests the player's gold and best weapon
 * against what is needed.
 */
#include "game/growth/GrowthRules.h"

#include "game/core/TovUtils.h"
#include "game/home/mine/MineralManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/Percent.h"

std::string growth::withSale(E_PLACE place, std::string price) {
  const int rate = UserInfo::getInstance()->getBuySaleRate(place);
  // The rate is the percentage still to be paid: 80 turns 1000 into 800, and 100 leaves the price
  // as it is.
  return rate < 100 ? percentOf(std::move(price), rate) : price;
}

bool growth::hasGold(const std::string& price) {
  return TovUtils::compareStr(UserInfoMoney::getInstance()->getGold(), price);
}

bool growth::hasLateWeapon(E_PLACE place) {
  return UserInfo::getInstance()->getEquipHigh(place) >= MineralManager::openingWeapon;
}
