/*
 * Tests a market where coins earned by daily missions buy offers with limits for a day or for a
 * round. The game checks price and ownership before it asks the server, and the server keeps the
 * limits on its own, so both sides are tested apart. The walk goes through the popups, two tests
 * use a prepared table or prepared replies, and the last one asks the server directly through a
 * round and into the next.
 */
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/seasonal/market/PopupEventTradingMarket.h"
#include "game/ui/popups/PopupDefault.h"
#include "tests/seasonal/EventTest.h"

namespace {

constexpr E_ITEMS coin = E_ITEMS::TRADING_COIN;
// Coins are earned from day 7 to day 20. From day 21 to day 23 the market still sells, and on day
// 24 it is over.
constexpr int firstDay = 7, firstClosingDay = 21;
// Offers of the table.
constexpr int dailyGems = 1, specialBox = 7, skin = 12;

class TradingMarketTest : public EventTest {
 protected:
  using Market = EventTradingMarketManager;

  void openMarket() {
    enterOnFloor(200);
    open("EVENT_DRAW_TRADING");
  }
  int buy(int offer) {
    return ask("/event/tradingmarket/buyTradingMarket", SafeFormat::fill(R"("_index":%d)", offer))["_result"]
        .toInt();
  }
};

TEST_F(TradingMarketTest, WalkFromMissionsToAPurchaseAndIntoTheClosingDays) {
  goToDay(firstDay);
  finishMissions(3);
  UserInfoMoney::getInstance()->setCostumeCoin("0");
  openMarket();
  EXPECT_TRUE(shows("Earned today: 30/100"));
  // Noon of day 7 to the start of day 21 is 13 and a half days. In the closing days the time runs
  // to the start of day 24 instead.
  EXPECT_TRUE(shows("13(D):11(H):59(M) left"));
  open("HELP");
  picture("help");
  choose("t_ui_confirm");

  const int before = gems();
  open("OFFER_1");
  EXPECT_TRUE(shows(ui::text("t_ui_team_raid_buy_1", "Gems")));
  choose("t_ui_buy");
  EXPECT_EQ(gems(), before + 40);
  // Three missions paid 30 coins, and the offer took 20 of them.
  EXPECT_EQ(Market::getInstance()->getTotalCoin(), 10);
  run(3);
  picture("market");
  open("OFFER_1");
  EXPECT_FALSE(popup<PopupDefault>()) << "sold out";
  const Vec2 grid = find("OFFER_6")->toWorld({70, 80});
  drag(grid, grid + Vec2(0, 400));
  run(2);
  picture("scrolled");
  closePopup();

  // The market is closed by now, so it is the stage that shows this.
  EXPECT_TRUE(shows("30/100"));
  goToDay(firstClosingDay);
  run(2);
  open("EVENT_DRAW_TRADING");
  picture("closing");
  EXPECT_TRUE(shows("Leaves in : 02(D):11(H):59(M)"));
  EXPECT_FALSE(shows("Earned today: 0/100"));
  // The purchase of day 7 no longer counts, because this offer is limited by the day.
  EXPECT_EQ(Market::getInstance()->getInfoEventTradingItem(dailyGems)->getBuyCount(), 0);
}

TEST_F(TradingMarketTest, WhatCannotBeBoughtIsNotAskedFor) {
  // Item and cost are JSON text inside the JSON. Offers 1 and 2 lie on both sides of the 499
  // coins, 3 and 5 on both sides of the 999 costume coins. Offer 4 is cheap but its stone is full
  // at 4300, while that of offer 5 has room at 4299. Offer 6 is a skin the player owns. The cost
  // of offer 8 can't be read, so a press opens nothing, and offer 9 isn't even listed.
  setTable(E_TABLE::EVENT_TRADING_MARKET_REWARD, R"([
      {"idx":1,"limit_count":9,"item":"{\"idx\":3}","cost":"{\"idx\":91,\"count\":500}"},
      {"idx":2,"limit_count":9,"item":"{\"idx\":3}","cost":"{\"idx\":91,\"count\":\"499\"}"},
      {"idx":3,"limit_count":9,"item":"{\"idx\":3}","cost":"{\"idx\":4,\"count\":1000}"},
      {"idx":4,"limit_count":9,"item":"{\"idx\":43}","cost":"{\"idx\":4,\"count\":1}"},
      {"idx":5,"limit_count":9,"item":"{\"idx\":44}","cost":"{\"idx\":4,\"count\":999}"},
      {"idx":6,"limit_count":9,"item":"{\"idx\":11000,\"type_params\":6}","cost":"{\"idx\":91}"},
      {"idx":7,"limit_count":9,"item":"{\"idx\":3}","cost":"{\"idx\":5,\"count\":77}"},
      {"idx":8,"limit_count":9,"item":"{\"idx\":3}","cost":"free"},
      {"idx":9,"limit_count":9,"item":"{\"idx\":3}","cost":"{\"idx\":0}"}])");
  Market::getInstance()->setLoadTradingItem();
  EXPECT_FALSE(Market::getInstance()->getInfoEventTradingItem(9));
  goToDay(firstDay);
  setBalance(coin, 499);
  openMarket();
  UserInfoMoney::getInstance()->setCostumeCoin("999");
  UserInfo::getInstance()->setEnchantStoneCount(stone::bought, stone::attack, 4300, false);
  UserInfo::getInstance()->setEnchantStoneCount(stone::bought, stone::gold, 4299, false);
  CostumeSkinManager::getInstance()->setCostumeSkinBuy(6);

  const char* shownFor[] = {"t_ui_error_31", "t_ui_buy",         "t_ui_error_31", "t_ui_error_owned",
                            "t_ui_buy",      "t_ui_error_owned", "t_ui_buy"};
  int offer = 0;
  for (const char* key : shownFor) {
    open(SafeFormat::fill("OFFER_%d", ++offer));
    EXPECT_TRUE(shows(ui::text(key))) << offer;
    // Going back leaves the purchase unconfirmed, which the last check of this test relies on.
    pressBack();
    run(0.4f);
  }
  open("OFFER_8");
  EXPECT_FALSE(popup<PopupDefault>());
  EXPECT_TRUE(http.sentTo("/event/tradingmarket/buyTradingMarket").empty());
}

TEST_F(TradingMarketTest, ARefusalSaysWhyAndClosesTheMarket) {
  goToDay(firstDay);
  setBalance(coin, 50);
  openMarket();
  const std::pair<int, const char*> cases[] = {
      {5, "t_ui_cash_msg_9_0"}, {4, "t_ui_error_31"}, {2, "t_ui_draw_msg_1"}, {3, "t_ui_error_30"}};
  const auto server = http.always;
  for (const auto& [code, key] : cases) {
    // The refusal is set once the market is open and removed before it is opened again, so it
    // meets only the purchase. The 50 coins must remain after each one.
    answerAllWith(SafeFormat::fill(R"({"_result":%d})", code));
    open("OFFER_1");
    choose("t_ui_buy");
    EXPECT_TRUE(shows(ui::text(key))) << code;
    EXPECT_FALSE(popup<PopupEventTradingMarket>());
    EXPECT_EQ(Market::getInstance()->getTotalCoin(), 50);
    choose("t_ui_confirm");
    http.always = server;
    open("EVENT_DRAW_TRADING");
  }
}

TEST_F(TradingMarketTest, TheServerKeepsTheLimitsOfADayAndOfARound) {
  goToDay(firstDay);
  EXPECT_EQ(buy(dailyGems), Market::tooExpensive);
  // The loop includes day 21, whose missions pay nothing, so 14 days count. Twelve missions at 10
  // coins would make 120, but a day stops at 100.
  for (int day = firstDay; day <= firstClosingDay; ++day) {
    goToDay(day);
    finishMissions(12);
  }
  EXPECT_EQ(balance(coin), 14 * 100);
  for (const int offer : {dailyGems, specialBox, skin}) {
    EXPECT_EQ(buy(offer), 1);
    EXPECT_EQ(buy(offer), Market::soldOut);
  }
  goToDay(firstClosingDay + 2);
  // Two days later the daily offer can be bought again, while the box stays sold out for the
  // round.
  EXPECT_EQ(buy(dailyGems), 1);
  EXPECT_EQ(buy(specialBox), Market::soldOut);
  goToDay(firstClosingDay + 3);
  EXPECT_EQ(buy(dailyGems), Market::eventOver);

  goToDay(firstDay + 28);
  finishMissions(1);
  // The 10 coins are the pay for the one mission of this round.
  EXPECT_EQ(balance(coin), 10) << "what was left is lost";
  setBalance(coin, 5000);
  EXPECT_EQ(buy(specialBox), 1);
  EXPECT_EQ(buy(skin), Market::soldOut) << "he owns it";
}

}  // namespace
