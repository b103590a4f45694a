/*
 * Runs the shop against a server played by the test. The fixture fills the product table, grant()
 * notes each outcome as text, and answer() gives a reply and lets the game run on until it has
 * taken effect. A purchase is either refused at once or, as a rule, sent as a request and paid
 * into UserInfoMoney when the reply allows it. Gems, remaining counts and histories show the
 * result; the later tests also put sale labels, cards and the whole shop on the screen. Replies
 * have to be given in the order in which the shop asks.
 */
#include "engine/store/Store.h"
#include "game/core/JsonText.h"
#include "game/core/TovAes256.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoMoney.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/shop/ui/PopupPurchaseBuy.h"
#include "game/shop/ui/ProductViews.h"
#include "game/shop/ui/cards/UILayerPurchaseProduct4.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/GameTest.h"

namespace {

// The first four are rows of the table below; 999 must stay without one.
constexpr int plain = 1, limited = 2, returning = 3, daily = 4, unknown = 999;
constexpr const char* yes = R"({"_result":1})";

// The tests answer the requests by hand.
class CashManagerTest : public GameTest {
 protected:
  // Product 1 differs in its two item lists, 10 gems against 1000, so a grant from the wrong one
  // shows at once in the gems.
  CashManagerTest() {
    useGamePackage();
    stock(R"([{"idx":1,"items":"[{\"idx\":3,\"count\":10},{\"idx\":4,\"count\":5}]",
               "items_other":"[{\"idx\":3,\"count\":1000}]"},
              {"idx":2,"sale_limit":2,"items":"[{\"idx\":3,\"count\":20}]"},
              {"idx":3,"shop_type":"EVENT_RETURN"},
              {"idx":4,"shop_type":"DAILY"}])");
  }
  static CashManager& shop() { return *CashManager::getInstance(); }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
  // The table alone changes nothing for the shop, which has to load it again.
  void stock(const std::string& rows) {
    setTable(E_TABLE::PURCHASE, rows);
    shop().setLoad();
  }
  void answer(const std::string& body, int status = 200) {
    http.answer(body, status);
    run(0.15f);
  }
  // The outcome reads like "1 granted 1": product, result, code. It is noted whenever the callback
  // comes, which is at once for a refusal without a request.
  void grant(int idx) {
    shop().grantProduct(idx, [this](bool succeeded, int code, int granted) {
      _answers.push_back(std::to_string(granted) + (succeeded ? " granted " : " refused ") +
                         std::to_string(code));
    });
  }
  std::string lastAnswer() const { return _answers.empty() ? "" : _answers.back(); }

  std::vector<std::string> _answers;
};

TEST_F(CashManagerTest, AGroupListsWhatIsOnSaleInThisVersion) {
  // Without a sale_type the dates don't matter, so product 1 is listed although its end time of 5
  // is long past. Products 3 and 4 fall out for their version and their group.
  stock(R"([{"idx":1,"shop_group":1,"sale_end_time":5},
            {"idx":2,"shop_group":1,"sale_type":1,"sale_start_time":5000000000,"sale_end_time":5000000010},
            {"idx":3,"shop_group":1,"version":"999.0.0"},
            {"idx":4,"shop_group":2},
            {"idx":5,"shop_group":1,"sale_type":2}])");
  // Both ends of the sale belong to it: product 2 appears at exactly 5000000000 and is still there
  // at 5000000010.
  const std::pair<int64_t, std::vector<int>> cases[] = {
      {4999999999, {1, 5}}, {5000000000, {1, 2, 5}}, {5000000010, {1, 2, 5}}, {5000000011, {1, 5}}};
  for (const auto& [time, expected] : cases) {
    setTime(time);
    std::vector<int> listed;
    for (const InfoProduct* product : shop().getProductGroup(1)) listed.push_back(product->getIdx());
    EXPECT_EQ(listed, expected) << time;
  }
  // Being off sale only keeps it out of the lists; it can still be looked up.
  EXPECT_TRUE(shop().getProduct(3));
}

TEST_F(CashManagerTest, OddRowsAreReadAsFarAsTheyGo) {
  stock(R"([{"idx":7,"shop_type":"daily","sale_ratio":"BIG\\nDEAL",
             "items":"[{\"idx\":33,\"count\":\"1500\"},{\"idx\":-5}]"}])");
  // A table that can't be read leaves the products of the last one in place, which is why product
  // 7 is still found.
  stock("no table");
  const InfoProduct* product = shop().getProduct(7);
  ASSERT_TRUE(product);
  EXPECT_EQ(product->getName(), "Package 7");
  // Type names must match in case: "daily" isn't DAILY and falls back to the default.
  EXPECT_EQ(product->getShopType(), E_PRODUCT::DEFAULT);
  // The table holds a backslash and an n, which become a real line break.
  EXPECT_EQ(product->getSaleRatio(), "BIG\nDEAL");
  // The item with the negative number is dropped, the other one kept.
  ASSERT_EQ(product->getItems().size(), 1u);
  EXPECT_EQ(product->getItems()[0]->getCount(), "1500");
  EXPECT_EQ(product->getItems()[0]->getTypeParams(), 2) << "A mineral knows which one it is.";
  EXPECT_FALSE(PopupPurchaseBuy::create(unknown));
}

TEST_F(CashManagerTest, AProductIsGrantedOnlyOnceTheServerKnowsOfIt) {
  grant(plain);
  EXPECT_EQ(lastAnswer(), "1 refused -1") << "Nobody is logged in.";
  logIn();
  grant(unknown);
  EXPECT_EQ(lastAnswer(), "999 refused -1");

  grant(plain);
  answer("", 500);
  // The failed request did call back, but with neither gems nor an entry in the history.
  EXPECT_EQ(_answers.size(), 3u);
  EXPECT_EQ(gems(), 0);
  EXPECT_EQ(shop().getHistoryTotal(), 0);

  grant(plain);
  EXPECT_EQ(http.last().path(), "/shop/user/purchase");
  EXPECT_EQ(http.last().fields()["_itemidx"].toInt(), plain);
  // The reply names an item of the product with another count, and that count wins: 77 coins
  // instead of 5. The gems, which it doesn't mention, come from the table.
  answer(R"({"_result":1,"_items":"[{\"idx\":4,\"count\":77}]"})");
  EXPECT_EQ(lastAnswer(), "1 granted 1");
  EXPECT_EQ(gems(), 10);
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "77");

  grant(returning);
  answer(yes);
  // Product 3, of type EVENT_RETURN, adds to the total but gets no count of its own.
  EXPECT_EQ(shop().getHistoryTotal(), 2);
  EXPECT_EQ(shop().getHistoryProduct(plain), 1);
  EXPECT_EQ(shop().getHistoryProduct(returning), 0);
}

TEST_F(CashManagerTest, WithoutAPathForPurchasesTheDeviceGrantsAlone) {
  setSetting("purchase_path", "");
  logIn();
  grant(plain);
  grant(plain);
  // Both grants finish inside the call, without a reply, and pay 10 gems each.
  EXPECT_EQ(_answers, (std::vector<std::string>{"1 granted 1", "1 granted 1"}));
  EXPECT_EQ(gems(), 20);
  EXPECT_EQ(http.open(), 0u);
}

TEST_F(CashManagerTest, ALimitedProductAsksFirst) {
  logIn();
  shop().setPurchaseRemaining(limited, 2);
  grant(limited);
  // The first request only asks how many are left. With none left the purchase itself is never
  // sent, although the device still believed in two.
  answer(R"({"_result":2,"_items":[{"idx":2,"count":0}]})");
  EXPECT_EQ(lastAnswer(), "2 refused 2");
  EXPECT_EQ(shop().getPurchaseRemaining(limited), 0);
  EXPECT_TRUE(http.sentTo("/shop/user/purchase").empty());

  // The 0 remembered on the device doesn't stop it from asking again, so new stock on the server
  // is noticed.
  grant(limited);
  answer(R"({"_result":1,"_items":[{"idx":2,"count":2}]})");
  // Two replies for one grant: the first allows it, the second confirms the purchase. Of the 2
  // reported, 1 is left.
  answer(yes);
  EXPECT_EQ(gems(), 20);
  EXPECT_EQ(shop().getPurchaseRemaining(limited), 1);
}

TEST_F(CashManagerTest, LessThanNothingIsNeverLeft) {
  logIn();
  grant(limited);
  // The smallest 32-bit int, which would overflow if anything were taken off it. It is stored as
  // 0.
  answer(R"({"_result":2,"_items":[{"idx":2,"count":-2147483648}]})");
  EXPECT_EQ(shop().getPurchaseRemaining(limited), 0);
}

TEST_F(CashManagerTest, OneProductIsInHandUntilItsRequestEndsOrIsDropped) {
  logIn();
  grant(plain);
  grant(returning);
  // Refused on the spot: the first product still waits for its reply.
  EXPECT_EQ(lastAnswer(), "3 refused -1");
  shop().requestDailyReceive(daily, nullptr);
  answer(yes);
  EXPECT_EQ(lastAnswer(), "1 granted 1") << "The daily reward has not taken its place.";
  // The daily request is still open and blocks a grant just as a purchase does.
  grant(returning);
  EXPECT_EQ(lastAnswer(), "3 refused -1");

  answer("{}");
  grant(limited);
  // Drops the request of the limited product. The reply after it must pay nothing, and the shop
  // must be free again for the next grant.
  TovHttpNew::_vecRequest.clear();
  answer(yes);
  grant(returning);
  answer(yes);
  EXPECT_EQ(lastAnswer(), "3 granted 1");
  // Just the 10 gems of product 1; the 20 of the dropped grant never came.
  EXPECT_EQ(gems(), 10);
}

TEST_F(CashManagerTest, HistoriesForgetWhatTheyCannotReadAndProductsThatAreGone) {
  // Each history is loaded and then gets one more purchase of product 1. In the first, 999 has no
  // product and "x" is no number, so both go, while 2 becomes 3. Text that isn't an object starts
  // from nothing.
  const std::pair<const char*, const char*> cases[] = {{R"({"999":4,"1":2,"x":1})", R"({"1":3})"},
                                                       {R"({"2":1})", R"({"2":1,"1":1})"},
                                                       {"[1,2]", R"({"1":1})"},
                                                       {"{broken", R"({"1":1})"}};
  for (const auto& [saved, cleaned] : cases) {
    shop().setHistoryProductCloud(saved);
    shop().addHistoryProduct(plain);
    EXPECT_EQ(shop().getHistoryProductCloud(), cleaned);
    // The cleaned history is also what gets stored, not just what is handed to the cloud.
    EXPECT_EQ(Store::text("k_pc_h"), cleaned);
  }
  shop().setHistoryAdsCloud("7");
  EXPECT_EQ(shop().getHistoryAds(plain), 0);
  EXPECT_EQ(shop().getHistoryAdsCloud(), "");
}

TEST_F(CashManagerTest, TheDailyInfoBringsDaysAndTheEndOfTheTimeWithoutAds) {
  logIn();
  setTime(1000);
  shop().requestDailyInfo(nullptr);
  answer(R"([{"_itemidx":204,"_restday":9,"_available":true,"_end_time":4600},
             {"_itemidx":203,"_restday":2,"_available":1},
             {"_itemidx":5,"_restday":0,"_available":true}])");
  // The end time is absolute, but what is kept is the time left: 4600 less the current 1000.
  EXPECT_EQ(shop().getAdsfreeTime(), 3600);
  // Product 204 brings time without ads, so its 9 days aren't kept as days.
  EXPECT_EQ(shop().getDailyDate(204), 0);
  EXPECT_EQ(shop().getDailyDate(203), 2);
  EXPECT_FALSE(shop().isDailyReceiveAll());

  // Starts as true so that only a callback that reports the failure can change it.
  bool succeeded = true;
  shop().requestDailyInfo([&](bool result) { succeeded = result; });
  answer(yes);
  EXPECT_FALSE(succeeded);
  // A reply that isn't a list counts as failed, and the days known before are forgotten.
  EXPECT_EQ(shop().getDailyDate(203), 0);
}

TEST_F(CashManagerTest, ACardCountsDownToTheNextDayWeekOrMonth) {
  // The last half minute of Sunday, 31 December 2023, in that zone.
  setTimeZone("KST-9");
  // In this notation KST-9 lies nine hours ahead of UTC, so it is 23:59:30 there. Day, week and
  // month all end at the same midnight, 30 seconds away.
  setTime(1704034770);
  const std::pair<int, const char*> cases[] = {{InfoProduct::EVERY_DAY, "00:00:30"},
                                               {InfoProduct::WEEKLY, "00:00:30"},
                                               {InfoProduct::MONTHLY, "00:00:30"},
                                               {InfoProduct::UNTIL_END, "01:00:00"}};
  for (const auto& [type, expected] : cases) {
    InfoProduct* product = InfoProduct::create();
    product->setSaleType(type);
    // Set for every type, but only UNTIL_END may count down to it; the others would show an hour
    // if they did.
    product->setSaleTimeEnd(UtilsDate::getTime() + 3600);
    Node* card = ui::group({316, 260});
    addSaleLabels(card, *product);
    EXPECT_EQ(card->find<CText>("COUNTDOWN")->getString(), expected) << type;
  }
}

TEST_F(CashManagerTest, ACardWaitsForItsPriceAndForTheEndOfItsSale) {
  stock(R"([{"idx":1,"shop_group":4},{"idx":2,"shop_group":4,"sale_type":5}])");
  allowMissing("Assets/ui/purchase/");
  // Product 1 shows the loading text until a price is set. Product 2 has a sale type but no end
  // time, and that counts as sold out.
  shop().getProduct(1)->setPrice("");
  scene()->add(UILayerPurchaseProduct4::create());
  EXPECT_FALSE(find("CARD_1")->find("SOLD_OUT"));
  EXPECT_TRUE(find("CARD_2")->find("SOLD_OUT"));
  EXPECT_TRUE(shows(ui::text("t_ui_shop_price_loading")));

  shop().getProduct(1)->setPrice("3 shells");
  // The card isn't told of the new price; it looks again by itself within about five seconds.
  run(5.1f);
  EXPECT_TRUE(shows("3 shells"));
}

TEST_F(CashManagerTest, TheShopDownloadsANewCatalogueBeforeItListsAnything) {
  setTable(E_TABLE::DAILY_WEEKLY_MISSION, "[]");
  logIn();
  const std::string rows =
      TovAes256::Encrypt(R"([{"idx":8,"shop_group":1,"icon_name":"shop_img_01_1_1.png"}])");
  // The size is that of the encrypted text, since this is what gets downloaded.
  const JsonText table =
      JsonText::object({{"tablename", "info_purchase"}, {"url", "http://files/new"}, {"size", rows.size()}});
  showPopup<PopupPurchase>(PopupPurchase::eventTab);
  answer(JsonText::object({{"_version", 9000}, {"_tables", JsonText::list({table})}}).text());
  // Reports on the newest request, the file itself: 42 of 100 bytes, with none of the one file
  // finished.
  http.progress(http.requests.size() - 1, 42, 100);
  run(0.15f);
  picture("download");
  EXPECT_TRUE(shows("Download (0/1) - 42%"));

  // The catalogue comes first, then the replies to the remaining steps. The product appears only
  // after the last of them.
  for (const char* reply : {rows.c_str(), "{}", "[]", R"({"_userdata":[]})"}) answer(reply);
  EXPECT_FALSE(find("LABEL_TEXT")->isVisible());
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_TRUE(find("PRODUCT_8"));
}

TEST_F(CashManagerTest, TheShopClosesWhenAStepOfItsOpeningFails) {
  // The mission to visit the shop would send requests of its own.
  setTable(E_TABLE::DAILY_WEEKLY_MISSION, "[]");
  logIn();
  const std::vector<std::string> replies = {R"({"_tables":[]})", "{}", "[]"};
  // Runs once more than there are replies: the last round lets all three succeed and fails the
  // step that follows them.
  for (size_t failing = 0; failing <= replies.size(); ++failing) {
    SCOPED_TRACE(failing);
    showPopup<PopupPurchase>(PopupPurchase::eventTab);
    for (size_t step = 0; step < failing; ++step) answer(replies[step]);
    answer("", 500);
    EXPECT_FALSE(PopupLoading::isShow());
    // A failure in the first two steps shows a notice that has to be confirmed. Later ones close
    // the shop without a word.
    EXPECT_EQ(shows(ui::text("t_ui_error_2")), failing < 2);
    if (failing < 2) pressText(ui::text("t_ui_confirm"));
    run(0.15f);
    EXPECT_FALSE(find("SHOP_TAB_1"));
  }
}

}  // namespace
