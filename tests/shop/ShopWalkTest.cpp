/*
 * Walks through the shop on screen: it opens tabs, scrolls, presses cards and compares texts,
 * buttons, red dots and balances before and after. The fixture enters the stage first, and each
 * test reaches the shop from there. Purchases go through the confirmation and wait for the loading
 * screen to go, because the cards change only with the server's answer. A second fixture restarts
 * the whole application to see what is kept.
 */
#include "game/core/UtilsDate.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupAdsSkip.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/shop/ui/PopupPurchaseBuy.h"
#include "game/shop/ui/PopupPurchaseDaily.h"
#include "game/shop/ui/PopupPurchaseFirst.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/base/Call.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/StageTest.h"

namespace {

constexpr int hour = 3600, day = 24 * hour;

int gems() {
  return UserInfoMoney::getInstance()->getGem();
}

class ShopWalkTest : public StageTest {
 protected:
  // The veteran's state and the first bonus are asked for before the stage is entered, since the
  // stage has a button for that bonus.
  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
    CashManager::getInstance()->requestFirstBonusInfo(nullptr);
    enterStage();
  }
  // The wait ends as soon as no loading screen is shown; the half second after it gives the new
  // content time to appear.
  void settle() {
    runUntil([] { return !PopupLoading::isShow(); });
    run(0.5f);
  }
  void openShop(int tab = PopupPurchase::eventTab) {
    tap("CASH");
    settle();
    tap("SHOP_TAB_" + std::to_string(tab));
  }
  // Looked up on every call, so no reference is kept over a purchase.
  ScrollView& list() const { return *find<ScrollView>("SHOP_LIST"); }
  // Offset 0 is the lower end of the list; higher up, y is negative.
  void scrollToBottom() {
    list().setOffset({0, 0});
    run(0.15f);
  }
  // Works only for a product on the open tab that can be pressed. If the success message is
  // missing, ASSERT_TRUE leaves just this helper and the popup stays open.
  void take(int product) {
    tap("PRODUCT_" + std::to_string(product));
    tap("CONFIRM_PURCHASE");
    settle();
    ASSERT_TRUE(shows(ui::text("t_ui_cash_msg_1")));
    closePopup();
    // The toast with the items goes.
    run(4);
  }
  // The card must exist. A node missing from the card gives null, which is why the result can be
  // tested directly, as for "SOLD_OUT".
  Node* onCard(int product, const std::string& name) const {
    return find("CARD_" + std::to_string(product))->find(name);
  }
  // The cast to a reference throws if the node isn't a text.
  std::string says(int product, const std::string& name) const {
    return dynamic_cast<CText&>(*onCard(product, name)).getString();
  }
  bool isPressable(int product) const {
    return find<MenuItem>("PRODUCT_" + std::to_string(product))->isEnabled();
  }
};

TEST_F(ShopWalkTest, AGiftIsTakenOnceADay) {
  openShop();
  picture("gifts");
  EXPECT_EQ(says(101, "LIMIT"), "0/1");
  const int before = gems();
  tap("PRODUCT_105");
  run(0.5f);
  picture("confirm");
  // Turning the confirmation down must cost nothing, so the balance is compared before the real
  // purchase follows.
  tap(findText(ui::text("t_ui_close")));
  EXPECT_FALSE(popup<PopupPurchaseBuy>());
  EXPECT_EQ(gems(), before);

  take(101);
  picture("taken");
  EXPECT_EQ(gems(), before + 200);
  EXPECT_EQ(says(101, "LIMIT"), "1/1");
  EXPECT_TRUE(onCard(101, "SOLD_OUT"));
  EXPECT_FALSE(isPressable(101));

  tap("CLOSE");
  // Moves the clock by a day while the shop is closed, so the renewed limit has to show when it is
  // opened again.
  setTime(UtilsDate::getTime() + day);
  openShop();
  EXPECT_TRUE(isPressable(101));
}

TEST_F(ShopWalkTest, TheStairsOpenStepByStepAndTheListStaysWhereItWas) {
  openShop();
  EXPECT_TRUE(find("MORE_BELOW")->isVisible());
  scrollToBottom();
  EXPECT_FALSE(isPressable(112));
  take(111);
  // The purchase updates the cards, but the list must stay at its lower end and not jump back to
  // the top.
  EXPECT_EQ(list().offset().y, 0);
  EXPECT_FALSE(find("MORE_BELOW")->isVisible());
  EXPECT_FALSE(isPressable(111));
  EXPECT_TRUE(isPressable(112));
  EXPECT_FALSE(isPressable(113));
}

TEST_F(ShopWalkTest, TheArrowFadesAsTheListIsDraggedToItsEnd) {
  openShop();
  // The list starts 160 above its end. Six moves of 20 make 120, so the arrow is fading but still
  // there; twelve make 240, which is past the end.
  list().setOffset({0, -160});
  const Node* arrow = find("MORE_BELOW");
  Vec2 finger(375, 300);
  Input::press(finger);
  const auto pullUp = [&](int moves) {
    // Each move is followed by a step, so the list sees a steady drag and not one jump.
    for (int i = 0; i < moves; ++i, step()) Input::move(finger += Vec2(0, 20));
  };
  pullUp(6);
  EXPECT_TRUE(arrow->isVisible());
  EXPECT_LT(arrow->opacity(), 160);
  pullUp(6);
  EXPECT_FALSE(arrow->isVisible());
  Input::release(finger);
  run(0.5f);
  EXPECT_FALSE(popup<PopupPurchaseBuy>()) << "A drag that begins on a card doesn't press it.";
}

TEST_F(ShopWalkTest, BundlesAndCurrenciesHaveTheirTabs) {
  openShop(PopupPurchase::specialTab);
  picture("special");
  take(124);
  EXPECT_GE(UserInfo::getInstance()->getMineMineralCount(2), 500);

  tap("SHOP_TAB_4");
  picture("gems");
  scrollToBottom();
  take(702);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "40");
  EXPECT_FALSE(isPressable(702));
}

TEST_F(ShopWalkTest, ADailyProductPaysOnceADay) {
  openShop(PopupPurchase::monthlyTab);
  const int before = gems();
  take(201);
  picture("waiting");
  // Bought but not collected: the price gives way to an invitation and the tab carries a red dot.
  EXPECT_EQ(says(201, "PRICE"), "Collect!");
  EXPECT_TRUE(find("SHOP_TAB_3")->find(UIReddot::nodeName));

  tap("PRODUCT_201");
  settle();
  picture("collected");
  // The two gains, from the purchase and from the first collection, are checked as one sum.
  EXPECT_EQ(gems(), before + 50 + 200);
  ASSERT_TRUE(popup<PopupPurchaseDaily>());
  tap("PRODUCT_202");
  EXPECT_FALSE(popup<PopupPurchaseDaily>());
  EXPECT_FALSE(popup<PopupPurchaseBuy>()) << "The touch that closes the notice goes no further.";
  // The current day still counts after it has been collected, so all 30 are shown.
  EXPECT_EQ(says(201, "PRICE"), "Days left: 30");
  EXPECT_FALSE(isPressable(201));
  EXPECT_FALSE(find("SHOP_TAB_3")->find(UIReddot::nodeName));
}

TEST_F(ShopWalkTest, TheFirstPurchaseEarnsItsBonus) {
  // This dot stays in the tree and is only hidden, so its visibility is checked. On the shop's
  // tabs the dot's node itself is missing.
  const auto hasDot = [this] { return find("FIRST_PURCHASE")->find(UIReddot::nodeName)->isVisible(); };
  tap("HOT_DEAL");
  run(0.5f);
  picture("icon");
  EXPECT_TRUE(hasDot());
  tap("FIRST_PURCHASE");
  settle();
  picture("unearned");
  run(2);
  // Looking at the bonus is enough to clear the dot. It returns below, once a purchase has earned
  // the bonus.
  EXPECT_FALSE(hasDot());

  // The same button has two jobs: before a purchase it leads to the shop, afterwards it pays the
  // 300 gems.
  tap("GET_BONUS");
  settle();
  ASSERT_TRUE(popup<PopupPurchase>());
  take(101);
  EXPECT_TRUE(shows("Your bonus is waiting!"));
  EXPECT_TRUE(hasDot());

  const int before = gems();
  tap("FIRST_BONUS");
  settle();
  tap("GET_BONUS");
  settle();
  EXPECT_FALSE(popup<PopupPurchaseFirst>());
  EXPECT_EQ(gems(), before + 300);
  run(5);
  // Once the bonus is paid, the shop's button is merely hidden while the stage's button is
  // removed.
  EXPECT_FALSE(find("FIRST_BONUS")->isVisible());
  EXPECT_FALSE(find("FIRST_PURCHASE"));
}

TEST_F(ShopWalkTest, TheTimeWithoutAdsIsTakenAndLengthenedOnceAWeek) {
  runUntil([this] { return shows(ui::text("t_ui_adskip")); });
  tap(findText(ui::text("t_ui_adskip"))->parent());
  ASSERT_TRUE(popup<PopupAdsSkip>());
  run(0.5f);
  picture("off");
  EXPECT_TRUE(shows("Not active"));
  EXPECT_EQ(find("BUY_AD_FREE")->color(), Rgb::grey);

  // The button is grey but still takes the touch, so that it can tell the player why nothing is
  // given.
  tap("BUY_AD_FREE");
  settle();
  EXPECT_TRUE(shows(ui::text("t_ui_shop_not_offered")));
  closePopup();
  onServer([](Call& call) { call.document("prison")["runs"] = 30; });
  tap("BUY_AD_FREE");
  settle();
  tap("BUY_AD_FREE");
  settle();
  run(4);
  picture("on");
  EXPECT_TRUE(shows("Active"));
  // Two presses bring 24 and 12 hours. The getter returns the seconds left, and the tolerance
  // covers those that pass during the test.
  EXPECT_NEAR(CashManager::getInstance()->getAdsfreeTime(), 36 * hour, 10);
  EXPECT_EQ(find("BUY_AD_FREE")->color(), Rgb::grey) << "It has given all of this week";

  tap("BUY_AD_FREE");
  settle();
  EXPECT_TRUE(shows(ui::text("t_ui_shop_sold_out")));
}

using ShopRestartTest = ApplicationTest;

TEST_F(ShopRestartTest, WhatWasTakenIsStillThere) {
  playFromFirstStart();
  for (const int product : {103, 201}) {
    bool isGranted = false;
    // The answer comes later, so each grant is awaited before the next product is requested.
    CashManager::getInstance()->grantProduct(product,
                                             [&](bool succeeded, int, int) { isGranted = succeeded; });
    ASSERT_TRUE(waitUntil([&] { return isGranted; }, "the grant"));
  }
  const int owned = gems();
  stayAway(60);
  playAgain();

  // Fetched only after the restart, so the values are those loaded again and not the ones from
  // before.
  const CashManager* shop = CashManager::getInstance();
  EXPECT_GE(gems(), owned);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "30");
  EXPECT_EQ(shop->getPurchaseRemaining(103), 0);
  EXPECT_EQ(shop->getPurchaseRemaining(101), 1);
  EXPECT_TRUE(shop->isDailyReceive(201));
  EXPECT_EQ(shop->getHistoryProduct(103), 1);
  // The grants earned the first bonus, but nobody collected it, and that state must survive too.
  EXPECT_EQ(shop->getFirstBonusResult(), CashManager::firstBonusWaiting);
}

}  // namespace
