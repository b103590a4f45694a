/*
 * Answers what the shop shows for a good and carries out its purchase, with buffs and fever in
 * onBuy and gold in onBuyGold. Both check the price and the good before they change anything, then
 * grant the good and take the payment, and tell the caller by E_BUY_RESULT how it went. The looks
 * of the stacked buff and the fever depend on the player's state, so they are worked out at each
 * call and are out of date after a purchase.
 */
#include "game/home/shop/ShopItemManager.h"

#include <algorithm>

#include "game/core/RefreshManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/ParameterManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shop/Goods.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastBuff.h"

namespace {

constexpr int highestStack = 5;

// The level of the stacked buff that the next purchase reaches.
int nextStack() {
  // For the stacked buff getBuffTime holds a level, not seconds. Level 0 gives 1, while 4 and 5
  // both give 5, so the icon and name for the maximum appear already when the next purchase would
  // reach it.
  return std::min(UserInfo::getInstance()->getBuffTime(buff::stack) + 1, highestStack);
}

int buffSecondsOf(E_SHOP good) {
  // Relies on the order of E_SHOP: goods from DEVIL_SPEED_BUFF onwards count as the devil's and
  // last a fixed time, while those before it take the time that considers the costume. A new good
  // must be placed in the enum accordingly.
  const bool isOfDevil = good >= E_SHOP::DEVIL_SPEED_BUFF;
  return isOfDevil ? goods::buffSeconds : goods::buffSecondsWithCostume();
}

int feverSeconds() {
  return ParameterManager::getInstance()->getParameterInteger("item_fever_time");
}

int feversPerDay() {
  return ParameterManager::getInstance()->getParameterInteger("item_fever_max_count");
}

}  // namespace

// --- Looks --------------------------------------------------------------------------------------

std::string ShopItemManager::getPathIcon(E_SHOP good) const {
  if (good == E_SHOP::STACK_BUFF && nextStack() == highestStack) return "Assets/ui/shop/shop_new_1_max.png";
  return goods::iconOf(good);
}

std::string ShopItemManager::getName(E_SHOP good) const {
  if (good != E_SHOP::STACK_BUFF) return goods::nameOf(good);
  return goods::nameOf(good) +
         (nextStack() == highestStack ? " MAX!!" : SafeFormat::fill(" LV.%d", nextStack()));
}

std::string ShopItemManager::getDesc(E_SHOP good) const {
  switch (good) {
    case E_SHOP::STACK_BUFF:
      return SafeFormat::fill(goods::descriptionOf(good), nextStack());
    case E_SHOP::FEVER:
      // The text takes the length of a fever, then how many were used, then how many are allowed,
      // in this order.
      return ui::text("t_item_d1_contents_7", feverSeconds(), UserInfo::getInstance()->getItemFeverCount(),
                      feversPerDay());
    case E_SHOP::GOLD:
    case E_SHOP::GOLD_BIG:
      return SafeFormat::fill(goods::descriptionOf(good), TovUtils::convertNumberToShort(goldOf(good)));
    default:
      return goods::buffDescription(good, buffSecondsOf(good));
  }
}

int ShopItemManager::getBuyPrice(E_SHOP good) const {
  return goods::priceOf(good);
}

void ShopItemManager::showBuffToast(E_SHOP good) {
  // Only these three goods have a toast here; for others the call does nothing.
  if (good == E_SHOP::ATTACK_BUFF) PopupToastBuff::show(E_TOAST_BUFF::ATTACK);
  if (good == E_SHOP::SPEED_BUFF) PopupToastBuff::show(E_TOAST_BUFF::SPEED);
  if (good == E_SHOP::GOLD_BUFF) PopupToastBuff::show(E_TOAST_BUFF::GOLD);
}

// --- Buffs and fever ----------------------------------------------------------------------------

bool ShopItemManager::isRefused(E_SHOP good) const {
  const UserInfo* user = UserInfo::getInstance();
  // At level 5 the purchase is refused. At level 4 it is still allowed, though the icon already
  // shows the maximum.
  if (good == E_SHOP::STACK_BUFF) return user->getBuffTime(buff::stack) >= highestStack;
  // A fever is refused when the count is used up or while one is running, whether it came from the
  // item or not.
  return good == E_SHOP::FEVER && (user->getItemFeverCount() >= feversPerDay() ||
                                   user->getItemFeverTime() > 0 || user->getFeverTime() > 0);
}

E_BUY_RESULT ShopItemManager::onBuy(E_SHOP good) {
  // Gems are checked first, so a player who has too few hears that even if the good would be
  // refused anyway.
  if (UserInfoMoney::getInstance()->getGem() < getBuyPrice(good)) return BUY_TOO_POOR;
  if (isRefused(good)) return BUY_REFUSED;

  UserInfo* user = UserInfo::getInstance();
  if (good == E_SHOP::STACK_BUFF) {
    // The 1 is a level here, whereas the timed buffs below pass seconds to the same setter.
    user->setBuffTime(buff::stack, 1, true);
  } else if (good == E_SHOP::FEVER) {
    user->setItemFeverTime(static_cast<float>(feverSeconds()), true);
    user->setItemFeverCount(user->getItemFeverCount() + 1, true);
  } else if (const E_BUFF_TYPE kind = goods::timedBuffOf(good); kind != goods::noBuff) {
    user->setBuffTime(kind, buffSecondsOf(good), true);
  } else {
    // A good that is none of these leaves before the payment, so nothing is taken for it.
    return BUY_REFUSED;
  }
  goods::payForBuff(good);

  // Views are told only now, after the buff and the payment are in place, so that they redraw with
  // the new state.
  RefreshManager* views = RefreshManager::getInstance();
  if (good == E_SHOP::STACK_BUFF) views->refreshUI(E_REFRESH::COSTUME);
  if (good == E_SHOP::FEVER) views->refreshUI(E_REFRESH::ITEM_FEVER);
  if (good == E_SHOP::DEVIL_SPEED_BUFF || good == E_SHOP::DEVIL_GOLD_BUFF)
    views->refreshUI(E_REFRESH::BUFF_BUY_DEVIL);
  showBuffToast(good);
  goods::clearMissionFor(good);
  return BUY_DONE;
}

// --- Gold ---------------------------------------------------------------------------------------

bool ShopItemManager::isGold(E_SHOP good) {
  return good == E_SHOP::GOLD || good == E_SHOP::GOLD_BIG || good == E_SHOP::DEVIL_GOLD;
}

// Adds up what the devil domain's quests 1 to 15 earn at their current levels, then multiplies by
// the runs. The sums are decimal strings handled by TovUtils: a total of 2500 over 100 runs gives
// 250000.
std::string ShopItemManager::devilQuestGold(int runs) {
  constexpr E_QUEST lastQuest = 15;
  const UserInfo* user = UserInfo::getInstance();
  std::string sum = "0";
  for (E_QUEST quest = 1; quest <= lastQuest; ++quest) {
    const int level = user->getQuestLevel(E_PLACE::DEVIL, quest);
    sum = TovUtils::bigAddNum(std::move(sum), user->getQuestEarnGold(E_PLACE::DEVIL, quest, level));
  }
  return TovUtils::bigMulNum(std::move(sum), std::to_string(runs));
}

std::string ShopItemManager::goldOf(E_SHOP good) {
  if (good == E_SHOP::DEVIL_GOLD) return devilQuestGold(100);
  // Whatever isn't GOLD or DEVIL_GOLD is treated as the chest, so callers must pass a gold good.
  // onBuyGold makes sure of it with isGold.
  const E_EARNGOLD kind = good == E_SHOP::GOLD ? E_EARNGOLD::BAG : E_EARNGOLD::CHEST;
  return UserInfo::getInstance()->getEarnGoldFinal(E_PLACE::NORMAL, kind, false);
}

E_BUY_RESULT ShopItemManager::onBuyGold(E_SHOP good) {
  if (!isGold(good)) return BUY_REFUSED;
  UserInfoMoney* money = UserInfoMoney::getInstance();
  if (money->getGem() < getBuyPrice(good)) return BUY_TOO_POOR;
  // The devil's gold is a balance of its own, so the good decides which of the two setters
  // receives the sum.
  good == E_SHOP::DEVIL_GOLD ? money->setDevilGold(goldOf(good), true, true)
                             : money->setGold(goldOf(good), true, true);
  goods::pay(good);
  return BUY_DONE;
}
