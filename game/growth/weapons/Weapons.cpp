/*
 * Works on ranks, ordered by weapon and then by level, and steps through them one at a time.
 * furthestPurchase adds up the steps that the gold pays for and changes nothing; buy checks its
 * result again, then pays and stores the new rank. Time may pass between the two, so a purchase
 * holds good only while the player still has its starting rank.
 */
#include "game/growth/weapons/Weapons.h"

#include "engine/app/Jobs.h"
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/NewMarks.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/stage/HelloWorld.h"

namespace weapons {
namespace {

// Levels run up to 5, then the next weapon begins at 1: weapon 12 at level 4 leads to 12 at level
// 5, and that to 13 at level 1.
Rank after(Rank rank) {
  return rank.level < maxLevel ? Rank{rank.weapon, rank.level + 1} : Rank{rank.weapon + 1, 1};
}

}  // namespace

std::string price(E_EQUIP weapon, int level) {
  std::string gold = growth::withSale(
      E_PLACE::NORMAL, GameData::getInstance()->GetEquipUpgradeMoney(E_PLACE::NORMAL, weapon, level));
  // Gold is a string of digits, so halving it means multiplying by 5 and dropping the last digit:
  // 250 becomes 1250, then 125.
  const bool isHalved = CostumeManager::getInstance()->isEquip(CostumeManager::HEAD, 3);
  return isHalved ? TovUtils::dropDigits(TovUtils::bigMulNum(std::move(gold), "5"), 1) : gold;
}

bool needsCraft(E_PLACE place, E_EQUIP weapon) {
  // A weapon up to the highest one the player has had here needs no crafting again.
  if (weapon <= UserInfo::getInstance()->getEquipHigh(place)) return false;
  const ModelInfo::InfoEquipWeapon* info = GameData::getInstance()->GetEquipWeaponInfo(weapon);
  return info && info->isLegend();
}

bool isNext(E_PLACE place, E_EQUIP weapon) {
  return after(currentRank(place)) == Rank{weapon, 1};
}

Rank currentRank(E_PLACE place) {
  const UserInfo* user = UserInfo::getInstance();
  return {user->getEquip(place), user->getEquipLevel(place)};
}

Purchase furthestPurchase(E_PLACE place, const std::string& gold) {
  Purchase purchase{currentRank(place), currentRank(place)};
  // When breathe returns false, the steps found so far are still a valid purchase.
  while (Jobs::breathe()) {
    const Rank next = after(purchase.to);
    if (next.weapon > GameData::getInstance()->GetEquipMaxCount() || needsCraft(place, next.weapon)) break;
    // The price belongs to the level that is left: 12 at level 5 costs price(12, 4), and 13 at
    // level 1 costs price(13, 0).
    std::string sum = TovUtils::bigAddNum(purchase.price, price(next.weapon, next.level - 1));
    if (!TovUtils::compareStr(gold, sum)) break;
    purchase.to = next;
    purchase.price = std::move(sum);
  }
  return purchase;
}

bool buy(E_PLACE place, const Purchase& purchase) {
  // A purchase can be outdated by another one made since it was worked out; paying for it then
  // would charge for the wrong steps.
  if (purchase.to == purchase.from || purchase.from != currentRank(place) || !growth::hasGold(purchase.price))
    return false;
  UserInfoMoney::getInstance()->setGold("-" + purchase.price, true, true);
  UserInfo::getInstance()->setEquipLevel(place, purchase.to.level, true);
  takeUp(place, purchase.to.weapon, purchase.from.weapon);
  clearTabMark();
  return true;
}

void takeUp(E_PLACE place, E_EQUIP weapon, E_EQUIP before) {
  constexpr E_EQUIP honoured = 40;
  UserInfo* user = UserInfo::getInstance();
  user->setEquip(place, weapon, true);
  user->setEquipVisual(place, weapon, true);
  // One purchase can pass several weapons, so the crossing counts: from 39 to 41 earns the award,
  // from 40 to 41 doesn't.
  if (before < honoured && weapon >= honoured) TovGooglePlay::award("achievement_weapon_40");
  if (HelloWorld* stage = HelloWorld::getInstance()) stage->showHeroWeaponUpgrade();
}

void clearTabMark() {
  Store::setBoolean(newMark::weapon, false);
}

}  // namespace weapons
