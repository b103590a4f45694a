/*
 * Tests the raid's trading market, first by requests alone and then by tapping through the shop's
 * window. Currency is paid in on the server and handed to the game in the same step, so both start
 * from one balance. What the market offers today can be forced, which keeps a test independent of
 * the goods it would otherwise hold. Prices and limits are checked through what remains after each
 * purchase.
 */
#include "game/core/items/ItemsManager.h"
#include "game/raid/records/InfoRaidTradingMarketReward.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/raid/RaidTest.h"
#include "tests/support/give/Raid.h"

namespace {

using Manager = NewRaidManager;
using Good = InfoRaidTradingMarketReward;

constexpr int ticket = 1, ballsForCoins = 3, specialBox = 4, stonesForBalls = 106, attackStone = 117;

class RaidShopTest : public RaidTest {
 protected:
  void pay(E_ITEMS item, int count) {
    onServer([=](Call& call) {
      call.wallet().pay(item, count);
      ItemsManager::getInstance()->setItemsCurrency(call.wallet().itemsText());
    });
  }
  int buy(int good) { return ask(&Manager::requestTradingMarketBuy, good); }
  int askOffer(bool isNew = false) { return ask(&Manager::requestTradingMarketInfo, isNew); }
  // Keeps the order of the manager's list, and the tests compare whole lists, so a mere change of
  // order would count as a new offer.
  static std::vector<int> timedGoods() {
    std::vector<int> timed;
    for (const Good* good : raid().getListActivateTradingMarketReward()) {
      if (good->getType() == Good::E_TYPE::TIMED) timed.push_back(good->getIdx());
    }
    return timed;
  }
  void offerToday(int good) {
    onServer([good](Call& call) {
      // A good is on offer today when it has an entry here, so the zero both offers it and says
      // that none has been bought. The entries are kept for the given day only.
      call.document("raid")["market"].keptFor("day", call.today().day())["bought"][good] = 0;
    });
  }

  void openMarket() {
    // The stage has to run before the raid can open over it.
    enterStage();
    openRaid();
    tap("RAID_SHOP");
    tap("RAID_SHOP_TAB_3");
  }
  static std::string button(int good) { return "RAID_GOOD_" + std::to_string(good); }
  Node* buyButton() const { return findText(ui::text("t_ui_buy")); }
};

TEST_F(RaidShopTest, TheMarketSellsWhatItOffersWithinItsLimits) {
  offerToday(stonesForBalls);
  // One ball short of the price of 25. The refusal must not use up one of the three purchases
  // allowed, as three still succeed below.
  pay(E_ITEMS::DRAGON_BALL, 24);
  EXPECT_EQ(buy(stonesForBalls), raid::notEnough);
  pay(E_ITEMS::DRAGON_BALL, 176);
  for (const int notOffered : {attackStone, 999}) EXPECT_EQ(buy(notOffered), raid::notAllowed);
  for (int bought = 0; bought < 3; ++bought) EXPECT_EQ(buy(stonesForBalls), raid::success);
  EXPECT_EQ(buy(stonesForBalls), raid::notAllowed);
  // 24 + 176 = 200 balls, less three times 25. Each purchase brought 50 stones.
  EXPECT_EQ(raid().getDragonBall(), 125);
  EXPECT_EQ(WeaponSpiritManager::getInstance()->getSpiritStonCount(), 150);
}

TEST_F(RaidShopTest, TimedGoodsChangeForCoinsAndAtMidnightAndTheOthersWithTheSeason) {
  askOffer();
  const std::vector<int> first = timedGoods();
  EXPECT_EQ(first.size(), 4u);
  askOffer();
  EXPECT_EQ(timedGoods(), first);
  EXPECT_EQ(askOffer(true), raid::notEnough);

  pay(E_ITEMS::COSTUME_COIN, 200);
  ASSERT_EQ(buy(ballsForCoins), raid::success);
  for (int used = 0; used < 3; ++used) EXPECT_EQ(askOffer(true), raid::success);
  // 75 coins are left, enough for another change at 15, so it's the limit of three that refuses.
  EXPECT_EQ(askOffer(true), raid::notAllowed);
  EXPECT_NE(timedGoods(), first);
  EXPECT_EQ(balance(E_ITEMS::COSTUME_COIN), 200 - 80 - 3 * 15);

  // The pointer is kept across midnight and the season's end, so the manager has to update this
  // record in place.
  const Good* standing = raid().getRaidTradingMarketReward(ballsForCoins);
  setTime(raid().getNextAttackTime());
  // Yesterday's timed goods are gone before a new offer has been asked for.
  EXPECT_TRUE(timedGoods().empty());
  askOffer();
  EXPECT_EQ(timedGoods().size(), 4u);
  EXPECT_EQ(raid().getMarketRefreshCount(), 0);
  EXPECT_EQ(standing->getBuyCount(), 1);
  setTime(raid().getEndSeasonTime());
  askOffer();
  EXPECT_EQ(standing->getBuyCount(), 0);
}

TEST_F(RaidShopTest, TheTicketDoublesAlsoTheMissionsThatWereClaimedBefore) {
  setDeed(raid::attacks, 15);
  pay(E_ITEMS::COSTUME_COIN, 300);
  ask(&Manager::requestMissionComplete, 1);
  ASSERT_EQ(buy(ticket), raid::success);
  EXPECT_EQ(buy(ticket), raid::notAllowed);
  EXPECT_TRUE(raid().isTicket());
  // The first mission paid 10 and the ticket adds the same again, making 20. The second mission
  // then pays 20 at once.
  EXPECT_EQ(raid().getDragonBall(), 20);
  ask(&Manager::requestMissionComplete, 2);
  EXPECT_EQ(raid().getDragonBall(), 40);

  setTime(raid().getEndSeasonTime());
  askInfo();
  EXPECT_FALSE(raid().isTicket());
}

TEST_F(RaidShopTest, WalkThroughTheMarket) {
  // Enough for the ticket and one change of offers at 15, but not for a second change, so the
  // ticket has to cost between 141 and 155.
  pay(E_ITEMS::COSTUME_COIN, 170);
  openMarket();
  tap(button(specialBox));
  EXPECT_TRUE(says("t_ui_error_31"));
  closePopup();

  tap(button(ticket));
  picture("question");
  // The refusal is the test's own answer and the server never sees the request, so the ticket can
  // still be bought right after.
  tapAndAnswer(buyButton(), raid::notAllowed);
  EXPECT_TRUE(says("t_ui_cash_msg_9_0"));
  closePopup();
  tap(button(ticket));
  tap(buyButton());
  look("market", afterToasts);
  EXPECT_TRUE(says("t_ui_raid_tickt_noti_on"));
  tap(button(ticket));
  EXPECT_TRUE(says("t_ui_error_53"));
  closePopup();

  tap("RAID_MARKET_REFRESH");
  tap(buyButton());
  EXPECT_TRUE(shows("New offers (1/3)"));
  tap("RAID_MARKET_REFRESH");
  EXPECT_TRUE(says("t_ui_error_31"));
  closePopup();

  tapAndAnswer("RAID_SHOP_TAB_3", raid::closed);
  EXPECT_TRUE(says("t_ui_new_raid_error_1"));
  closePopup();
  const int timed = timedGoods().at(0);
  EXPECT_TRUE(find(button(timed)));
  // One second before midnight, so the day ends while the window is open, and the timed good has
  // to vanish without a tap.
  setTime(raid().getNextAttackTime() - 1);
  run(3);
  EXPECT_FALSE(find(button(timed)));
  EXPECT_TRUE(find(button(ticket)));
}

TEST_F(RaidShopTest, AStoneOfWhichThePlayerHasAllIsNotSold) {
  offerToday(attackStone);
  ItemsManager::getInstance()->setReward(R"({"idx":43,"count":4300})", false);
  // No currency is paid in, yet the message is about owning the stone, so that check comes ahead
  // of the price.
  openMarket();
  tap(button(attackStone));
  EXPECT_TRUE(says("t_ui_error_owned"));
}

TEST_F(RaidShopTest, WalkThroughTheProducts) {
  // With this setting off, the shop has no third tab.
  give::raidSetting("trading_market_switch", "false");
  enterStage();
  PopupRaidShopDefault::showProducts();
  look("products", afterToasts);
  EXPECT_FALSE(find("RAID_SHOP_TAB_3"));
  tap("PRODUCT_851");
  tap("CONFIRM_PURCHASE");
  run(1);
  tap(findText(ui::text("t_ui_confirm")));
  run(3);
  EXPECT_EQ(raid().getDragonBall(), 10);
  EXPECT_EQ(balance(E_ITEMS::DRAGON_BALL), 10);
  EXPECT_TRUE(find("CARD_851")->find("SOLD_OUT"));

  const auto* shop = popup<PopupRaidShopDefault>();
  showPopup<PopupCurrencyDetail>(E_ITEMS::DRAGON_BALL, PopupCurrencyDetail::E_TYPE::INFORMATION);
  tap("SHOP");
  // The way from the currency's window has to lead back to the shop that is already open, hence
  // the comparison of pointers.
  EXPECT_EQ(popup<DelegatePopup>(), shop);
}

}  // namespace
