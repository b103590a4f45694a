/*
 * Answers what each good of the gem shops costs, how it looks and reads, and which timed buff it
 * gives, and books the payment. A constant table, indexed by the number of the good, holds what is
 * fixed; prices and texts that it lacks come from the remote configuration, GameData or the text
 * table. The functions keep no state of their own, but read the player's pass, costume and stats
 * at each call, so their answers can change between two calls. Paying takes the gems and logs the
 * event, while starting the buff is left to the caller.
 */
#include "game/shop/Goods.h"

#include <iterator>

#include "game/core/SafeFormat.h"
#include "game/core/TextManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/BuffFactors.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/shop/pass/PassManager.h"

namespace {

// The defaults all mean "none", so a row names only what its good has.
struct Good {
  const char* icon = "";
  E_BUFF_TYPE buff = goods::noBuff;
  // The price is a remote value, or stands here, or else in GameData.
  const char* remotePrice = nullptr;
  // At 0 the table has no price. In the rows with a remote price, the 0 merely fills the place
  // before the event.
  int price = 0;
  const char* analyticsEvent = nullptr;
};
// One row for each good, in the order of their numbers.
constexpr Good table[] = {
    {},
    {.icon = "Assets/ui/shop/shop_new_1.png", .analyticsEvent = "m_buy_item_0"},
    {.icon = "Assets/ui/shop/shop_fever_1.png"},
    {"Assets/ui/shop/shop_new_2.png", buff::attack, "BUY_ATTACK_BONUS", 0, "m_buy_item_1"},
    {"Assets/ui/shop/shop_new_3.png", buff::speed, "BUY_MOVE_BONUS", 0, "m_buy_item_2"},
    {"Assets/ui/shop/shop_new_4.png", buff::gold, "BUY_COIN_BONUS", 0, "m_buy_item_3"},
    {"Assets/ui/shop/shop_new_5.png", goods::noBuff, "BUY_GOLD_GEM", 0, "m_buy_item_4"},
    {"Assets/ui/shop/shop_new_6.png", goods::noBuff, "BUY_GOLD_GEM_BIG", 0, "m_buy_item_5"},
    {.icon = "Assets/ui/shop/shop_new_7.png", .buff = buff::devilSpeed, .price = 250},
    {.icon = "Assets/ui/shop/shop_new_8.png", .buff = buff::devilAttackSpeed, .price = 250},
    {.icon = "Assets/ui/shop/shop_new_9.png", .buff = buff::devilAttack, .price = 100},
    {.icon = "Assets/ui/shop/shop_new_10.png", .buff = buff::devilGold, .price = 100},
    {.icon = "Assets/ui/shop/shop_new_11.png", .price = 100},
};

// The goods begin at 1, which leaves the empty row 0 for numbers that don't exist. A negative
// number becomes a huge index by the cast and ends there too. A new good needs its row at the
// position of its number.
const Good& rowOf(E_SHOP good) {
  const auto index = static_cast<size_t>(good);
  return table[index < std::size(table) ? index : 0];
}

}  // namespace

int goods::priceOf(E_SHOP good) {
  const Good& row = rowOf(good);
  // ATTACK_BUFF is priced remotely, DEVIL_SPEED_BUFF costs the 250 of its row, and FEVER, which
  // has neither, is looked up in GameData.
  if (row.remotePrice) return TovRemoteConfig::GetRemoteValueInt(row.remotePrice);
  return row.price > 0 ? row.price : GameData::getInstance()->GetShopPrice(good);
}

std::string goods::iconOf(E_SHOP good) {
  return rowOf(good).icon;
}

std::string goods::nameOf(E_SHOP good) {
  if (isBoostedByPass(good)) return TextManager::getInstance()->text("t_item_d1_title_pass_1");
  return GameData::getInstance()->GetShopName(good);
}

std::string goods::descriptionOf(E_SHOP good) {
  if (isBoostedByPass(good)) return TextManager::getInstance()->text("t_item_d1_contents_pass_1");
  return GameData::getInstance()->GetShopExpain(good);
}

std::string goods::buffDescription(E_SHOP good, int seconds) {
  const std::string text = descriptionOf(good);
  // Whole minutes, rounded down: 2400 seconds give 40, and 90 give 1.
  const int minutes = seconds / 60;
  const HeroStats hero(E_PLACE::NORMAL);
  if (good == E_SHOP::ATTACK_BUFF)
    return SafeFormat::fill(text, static_cast<int>(buff::attackFactor(hero)), minutes);
  if (good == E_SHOP::GOLD_BUFF) return SafeFormat::fill(text, buff::goldFactor(hero), minutes);
  // The factor shrinks as the hero gets faster, so its inverse gives the gain in percent: 0.5
  // makes 200, less 100, and the text says 100.
  if (good == E_SHOP::SPEED_BUFF)
    return SafeFormat::fill(text, static_cast<int>(100 / buff::strideFactor(hero)) - 100, minutes);
  return SafeFormat::fill(text, minutes);
}

bool goods::isBoostedByPass(E_SHOP good) {
  return good == E_SHOP::ATTACK_BUFF && PassManager::getInstance()->isBuyPass(E_PASS_TYPE::DUNGEON);
}

E_BUFF_TYPE goods::timedBuffOf(E_SHOP good) {
  return rowOf(good).buff;
}

int goods::buffSecondsWithCostume() {
  constexpr E_COSTUME_IDX longerBuffs = 21;
  // The costume's time replaces the usual one and isn't added to it.
  return CostumeManager::getInstance()->isEquip(CostumeManager::FOOT, longerBuffs) ? 2400 : buffSeconds;
}

void goods::pay(E_SHOP good) {
  // The amount is a change of the balance, so a price of 100 goes in as -100.
  UserInfoMoney::getInstance()->setGem(-priceOf(good), true);
  // Goods without an event, such as FEVER and those of the devil world, are paid for without a log
  // entry.
  if (const char* event = rowOf(good).analyticsEvent) TovAnalyticsManager::LogEvent(event, false);
}

void goods::payForBuff(E_SHOP good) {
  pay(good);
  // Only purchases made through this method raise the count; those that call pay directly don't.
  const int before = DataManager::getHistoryDataInt(E_HISTORY_DATA::BUFF_COUNT);
  DataManager::setHistoryData(E_HISTORY_DATA::BUFF_COUNT, before + 1);
}

void goods::clearMissionFor(E_SHOP good) {
  // For other goods nothing happens, so a caller needn't check which one was bought.
  if (good == E_SHOP::SPEED_BUFF)
    SpecialMissionManager::getInstance()->clearSpecialMission(SpecialMissionManager::BUFF_BOUGHT);
}
