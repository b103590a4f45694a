/*
 * Prices one level of an upgrade and takes the payment for it. The checks compare the player's
 * holdings with the cost list, and isCovered() is where each comparison ends and where a shortage
 * opens its popup. tryUpgradePayment() runs all the checks before it changes a balance, then saves
 * the mine and has the currency display redrawn.
 */
#include "game/adventure/records/InfoAdventureUpgradeAbility.h"

#include "game/adventure/AdventureManager.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/Minerals.h"
#include "game/core/tables/Records.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"

InfoAdventurePropertyType* InfoAdventureUpgradeAbility::getInfoType() const {
  return AdventureManager::getInstance()->getPropertyType(_type);
}

bool InfoAdventureUpgradeAbility::isPartyOption() const {
  const InfoAdventurePropertyType* type = getInfoType();
  return type && type->isPartyOption();
}

InfoItems* InfoAdventureUpgradeAbility::getInfoItems(int item) const {
  return records::find(_cost, &InfoItems::getIdx, item);
}

int InfoAdventureUpgradeAbility::getUpgradeCost(int item) const {
  const InfoItems* cost = getInfoItems(item);
  return cost ? TovUtils::toInt(cost->getCount()) : 0;
}

// The checks run in the order minerals, gems, points and stop at the first shortage, so one call
// opens at most one popup. Code that merely draws a button asks upgradeLooks::canUpgrade()
// instead, which opens none.
bool InfoAdventureUpgradeAbility::isUpgradeCondition() const {
  return isUpgradeConditionMine() && isUpgradeConditionCurrency(E_ITEMS::GEM) &&
         isUpgradeConditionCurrency(E_ITEMS::POINT);
}

bool InfoAdventureUpgradeAbility::isUpgradeConditionMine() const {
  for (E_MINERAL mineral = 1; mineral <= minerals::last; ++mineral) {
    if (!isCovered(minerals::itemOf(mineral), UserInfo::getInstance()->getMineMineralCount(mineral)))
      return false;
  }
  return true;
}

bool InfoAdventureUpgradeAbility::isUpgradeConditionCurrency(E_ITEMS item) const {
  const auto* money = UserInfoMoney::getInstance();
  if (item == E_ITEMS::POINT) return isCovered(item, money->getPoint());
  // An item other than points and gems counts as 0 held, so it passes only if the price doesn't
  // ask for it.
  return isCovered(item, item == E_ITEMS::GEM ? money->getGem() : 0);
}

bool InfoAdventureUpgradeAbility::isCovered(E_ITEMS item, int held) const {
  // An item outside the price costs 0, so holding none of it still passes.
  if (held >= getUpgradeCost(static_cast<int>(item))) return true;
  if (auto* popup = PopupCurrencyDetail::create(item)) popup->show();
  return false;
}

bool InfoAdventureUpgradeAbility::tryUpgradePayment() {
  if (!isUpgradeCondition()) return false;
  auto* money = UserInfoMoney::getInstance();
  // Points and gems are handed the negated price, but minerals below the amount that is left: 50
  // held at a cost of 20 are set to 30.
  money->setPoint(-getUpgradeCost(static_cast<int>(E_ITEMS::POINT)), true);
  money->setGem(-getUpgradeCost(static_cast<int>(E_ITEMS::GEM)), true);
  auto* player = UserInfo::getInstance();
  for (E_MINERAL mineral = 1; mineral <= minerals::last; ++mineral) {
    const int left =
        player->getMineMineralCount(mineral) - getUpgradeCost(static_cast<int>(minerals::itemOf(mineral)));
    player->setMineMineralCount(mineral, left, false);
  }
  DataManager::getInstance()->saveMine();
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  return true;
}
