/*
 * Checks the shop's rules on the server: limits and their renewal, locked steps, products that pay
 * daily, time without ads and the first bonus. Requests go out through the game's own HTTP class
 * and are answered within one step, so a test reads the result right away. Time moves only in
 * whole days through pass, and onServer writes into the player's server documents to create states
 * that no purchase could. The last test goes through the product table instead and checks every
 * row.
 */
#include <algorithm>

#include "engine/files/Files.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "server/Server.h"
#include "server/shop/Shop.h"
#include "tests/support/GameTest.h"

namespace {

constexpr int day = 86400;
// Values of "_result" in the answer to a purchase. The third outcome, sold out, has its constant
// in CashManager.
constexpr int granted = 1, notOffered = 0;

// A test begins at noon of Wednesday, 15 November.
class ShopServerTest : public GameTest {
 protected:
  ShopServerTest() { readyToPlay(); }

  // The callback writes into a local variable, so the reply has to arrive during step(). Otherwise
  // an empty Json is returned.
  Json post(const std::string& path, const std::string& field, int value) {
    TovHttpNew request = TovHttpNew::ofPlayer(path);
    request.setData(field, value);
    Json answer;
    request.send([&](const ServerReply& reply) { answer = reply.json(); });
    step();
    return answer;
  }
  // A missing result becomes -1, which equals neither granted nor notOffered, so a lost answer
  // can't pass for a refusal.
  int take(int product) { return post("/shop/user/purchase", "_itemidx", product)["_result"].toInt(-1); }
  bool collect(int product) {
    return post("/v1/shop/user/pension/receive", "_itemidx", product)["_result"].toBool();
  }
  void onServer(const std::function<void(Call&)>& step) {
    server().with(AccountManager::getInstance()->getUserIdx(), step);
  }
  void pass(int days) { setTime(UtilsDate::getTime() + days * day); }
  // The division rounds down and some seconds may have passed since the purchase. The added minute
  // makes up for them: 129,590 seconds left count as 36 hours, not 35.
  int adFreeHours() {
    CashManager::getInstance()->requestDailyInfo(nullptr);
    step();
    return (CashManager::getInstance()->getAdsfreeTime() + 60) / 3600;
  }
};

TEST_F(ShopServerTest, ALimitIsRenewedWithItsDayWeekOrMonth) {
  // Counted from that Wednesday: the next day, Monday the 20th after 5 days, 1 December after 16.
  // The 99 stands for a limit that isn't renewed within the 20 days tried.
  const std::map<int, int> daysUntilRenewed = {{101, 1}, {103, 5}, {105, 16}, {106, 99}};
  std::map<int, int> seen;
  for (const auto& [product, days] : daysUntilRenewed) {
    EXPECT_EQ(take(product), granted);
    EXPECT_EQ(take(product), CashManager::soldOut);
    seen[product] = 99;
  }
  for (int days = 1; days <= 20; ++days) {
    pass(1);
    for (auto& [product, first] : seen) {
      // Once a renewal is found, first is no longer greater than days, so the product isn't taken
      // again and the earliest day stays.
      if (first > days && take(product) == granted) first = days;
    }
  }
  EXPECT_EQ(seen, daysUntilRenewed);
}

// Product 112 is refused until 111 has been taken.
TEST_F(ShopServerTest, UnknownProductsAndLockedStepsAreRefused) {
  EXPECT_EQ(take(-7), notOffered);
  EXPECT_EQ(take(112), notOffered);
  EXPECT_EQ(take(111), granted);
  EXPECT_EQ(take(112), granted);
}

TEST_F(ShopServerTest, AFeatureAddsRulesForItsOwnProducts) {
  // Static variables can be used in the lambdas without a capture. They would keep their values if
  // the test ran again in the same process, so they are reset below.
  static bool isOpen;
  static int sales;
  static int64_t seasonStart;
  isOpen = false, sales = 0, seasonStart = 0;
  // Creating the object is enough to make its rules count; it isn't passed to anything. It has to
  // live as long as the purchases below.
  const shop::Seller seller(
      {.sells = [](Call&, const Json& product) { return product["idx"].toInt() == 106; },
       .allows = [](Call&, const Json&) { return isOpen; },
       .countsSince = [](Call&, const Json&) { return seasonStart; },
       .sold = [](Call&, const Json&) { ++sales; }});
  EXPECT_EQ(take(106), notOffered);
  // The closed feature doesn't touch products that its sells function turns down.
  EXPECT_EQ(take(101), granted);
  isOpen = true;
  EXPECT_EQ(take(106), granted);
  EXPECT_EQ(take(106), CashManager::soldOut);
  pass(1);
  // The earlier purchase is a day old and now lies before the start of the season, so it no longer
  // counts against the limit.
  seasonStart = UtilsDate::getTime() - 60;
  EXPECT_EQ(take(106), granted);
  // Only the two granted purchases of 106 are reported, not the refusals and not product 101.
  EXPECT_EQ(sales, 2);
}

// The day of purchase is the first paying day, so thirty rounds use up the product. While it runs,
// a second purchase is answered with notOffered, not with soldOut.
TEST_F(ShopServerTest, ADailyProductPaysOnEachOfItsDaysAndCanThenBeTakenAgain) {
  constexpr int thirtyDays = 201;
  EXPECT_FALSE(collect(thirtyDays));
  EXPECT_EQ(take(thirtyDays), granted);
  for (int days = 0; days < 30; ++days) {
    EXPECT_TRUE(collect(thirtyDays));
    EXPECT_FALSE(collect(thirtyDays));
    EXPECT_EQ(take(thirtyDays), notOffered);
    pass(1);
  }
  EXPECT_FALSE(collect(thirtyDays));
  EXPECT_EQ(take(thirtyDays), granted);
}

TEST_F(ShopServerTest, WhatIsSoldNoMoreStillPaysItsDaysToWhoHasIt) {
  constexpr int sevenDays = 207, group = 5;
  const auto isListed = [this] {
    CashManager::getInstance()->requestDailyInfo(nullptr);
    step();
    const Vector<InfoProduct*> cards = CashManager::getInstance()->getProductGroup(group);
    return std::ranges::any_of(cards, [](const InfoProduct* card) { return card->getIdx() == sevenDays; });
  };
  EXPECT_EQ(take(sevenDays), notOffered);
  EXPECT_FALSE(isListed());
  // Records a purchase at the server's current time, since the shop itself refuses to sell this
  // product.
  onServer([](Call& call) { call.document("shop")["taken"][sevenDays].push(call.now); });
  EXPECT_TRUE(isListed());
  EXPECT_TRUE(collect(sevenDays));
  pass(7);
  EXPECT_FALSE(isListed());
}

TEST_F(ShopServerTest, TimeWithoutAdsIsAddedToWhatIsLeft) {
  EXPECT_EQ(take(204), notOffered) << "He hasn't run in the prison.";
  onServer([](Call& call) { call.document("prison")["runs"] = 30; });
  take(204);
  take(205);
  // Product 204 gives 24 hours and 205 gives 12, and the second is added to the rest of the first.
  EXPECT_EQ(adFreeHours(), 24 + 12);
  // After ten days the 36 hours are long over. The new 12 must count from now, not from the old
  // end, and the limit of 205 has been renewed.
  pass(10);
  take(205);
  EXPECT_EQ(adFreeHours(), 12);
}

TEST_F(ShopServerTest, TheFirstBonusIsPaidOnceItIsEarnedAndOnlyOnce) {
  const auto receive = [this] {
    return post("/v1/shop/user/first/bonus/reward", "_version", 1)["_result"].toInt();
  };
  EXPECT_EQ(receive(), 0);
  take(101);
  EXPECT_EQ(receive(), 1);
  EXPECT_EQ(receive(), 0);
}

TEST_F(ShopServerTest, EveryProductIsWhole) {
  std::set<int> numbers;
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::PURCHASE);
  for (const Json& row : *rows) {
    const InfoProduct& product = *CashManager::getInstance()->getProduct(row["idx"].toInt());
    SCOPED_TRACE(product.getIdx());
    // insert reports false for a number that is already in the set, which reveals a duplicate row.
    EXPECT_TRUE(numbers.insert(product.getIdx()).second);
    EXPECT_NE(product.getName(), row["name_key"].toText());
    // The sizes differ if an item of the row was lost on the way into the product.
    EXPECT_EQ(product.getItems().size(), Json::parse(row["items"].toText()).size());
    // A reward of these would replace the player's balance.
    for (const InfoItems* item : product.getItems())
      EXPECT_NE(E_ITEMS(item->getIdx()), E_ITEMS::BINGO_TICKET);
    constexpr int guildShop = 400;
    const int group = product.getShopGroup();
    // Icon and limit are checked for groups 1 to 100 and for the guild shop. Group 0 and a group
    // such as 250 are left out.
    if (group == 0 || (group > 100 && group != guildShop)) continue;
    EXPECT_TRUE(Files::exists("Assets/ui/purchase/" + product.getIconName()));
    EXPECT_TRUE(product.getSaleLimit() >= 1 || row["days"].toInt() >= 1)
        << "It is free, so it must be limited.";
  }
}

}  // namespace
