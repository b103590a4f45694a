/*
 * Checks the exchange of Helltrium for goods and for points, both through PopupBeelzebub and by
 * posting to the server directly. openWith stores the balance and the points on the server first,
 * because the popup asks for them as it opens. The screen tests count the requests sent, which
 * shows whether a press was stopped before it reached the server.
 */
#include "game/costumes/CostumeManager.h"
#include "game/prison/side/PopupBeelzebub.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownload.h"
#include "tests/prison/SidePopupTest.h"

namespace {

class ExchangeTest : public SidePopupTest {
 protected:
  void openWith(int helltrium, int points = 0) {
    setBalance(E_ITEMS::HELLTRIUM, helltrium);
    onServer([points](Call& call) { call.document("exchange")["points"] = points; });
    open<PopupBeelzebub>();
  }
  static bool hasJewel() {
    return CostumeManager::getInstance()->isExist(CostumeManager::JEWEL, CostumeManager::giftedJewel);
  }
};

TEST_F(ExchangeTest, ASlotTradesUpToItsLimitEachDay) {
  openWith(200);
  const int gems = money()->getGem();
  tapIn("SLOT_1", "UP");
  tapIn("SLOT_1", "TRADE");
  EXPECT_TRUE(shows("(2/5)"));
  run(4);
  // Three trades are left today, so DOWN goes round to 3. Together with the first 2 that makes 5
  // trades at 10 Helltrium for 20 gems: 50 paid, 100 gems gained.
  tapIn("SLOT_1", "DOWN");
  tapIn("SLOT_1", "TRADE");
  EXPECT_EQ(money()->getGem(), gems + 100);
  EXPECT_EQ(money()->getHelltrium(), "150");
  run(4);
  tapIn("SLOT_1", "UP");
  tapIn("SLOT_1", "TRADE");
  // The limit is reached, so the third press of TRADE sends nothing.
  EXPECT_EQ(http.sentTo("/v1/exchange/trade").size(), 2u);

  closePopup();
  letPass(day);
  open<PopupBeelzebub>();
  EXPECT_TRUE(shows("(0/5)"));
  // The lobby hasn't heard of the new day yet.
  tapIn("SLOT_1", "TRADE");
  EXPECT_TRUE(shows(ui::text("t_ui_prison_error_reset")));
  EXPECT_FALSE(popup<PopupBeelzebub>());
}

TEST_F(ExchangeTest, SlotsOpenInTheirOrderAndForTheirPrice) {
  openWith(149);
  // Slot 3 must wait for slot 2, which costs 50 of the 149. When its turn has come, the remaining
  // 99 don't pay for it, so a single request goes out.
  tapIn("SLOT_3", "OPEN");
  tapIn("SLOT_2", "OPEN");
  tapIn("SLOT_3", "OPEN");
  EXPECT_EQ(http.sentTo("/exchange/expand").size(), 1u);
  EXPECT_EQ(money()->getHelltrium(), "99");
  EXPECT_TRUE(buttonOf("SLOT_2", "TRADE"));
  EXPECT_TRUE(shows("10 min"));
}

TEST_F(ExchangeTest, HeartsThatATradeHasFilledUpGrowNoFurther) {
  setBalance(E_ITEMS::PRISON_HEART, 3);
  fetchPrison();
  // Opens slot 4 in the server's own data, so the trade needs no earlier purchases.
  onServer([](Call& call) { call.document("exchange")["open"][4] = true; });
  setBalance(E_ITEMS::HELLTRIUM, 12);
  post("/v1/exchange/trade", {{"_hellidx", 4}, {"_hell_count", 1}});
  // An hour is long enough for hearts to grow back by the clock, but the trade has ended that
  // wait.
  letPass(60 * minute);
  fetchPrison();
  EXPECT_EQ(prison()->getHeart(), 5);
}

TEST_F(ExchangeTest, TheServerRefusesWhatTheScreenWouldNotSend) {
  // Plenty of Helltrium, so that no request is refused for lack of it. The trades fail for a count
  // above 5 or below 1, a closed slot and an unknown one; the openings for a slot already open,
  // one out of turn and an unknown one.
  setBalance(E_ITEMS::HELLTRIUM, 2000);
  for (const auto& [slot, count] : {std::pair{1, 6}, {1, 0}, {1, -1}, {2, 1}, {99, 1}})
    EXPECT_FALSE(
        post("/v1/exchange/trade", {{"_hellidx", slot}, {"_hell_count", count}})["_result"].toBool(true));
  for (const int slot : {1, 3, 99})
    EXPECT_FALSE(post("/exchange/expand", {{"_hellidx", slot}})["_result"].toBool(true));
  for (const int count : {-5, 0, 1001})
    EXPECT_FALSE(post("/exchange/point", {{"_hell_count", count}})["_result"].toBool(true));
  EXPECT_EQ(balanceOnServer(E_ITEMS::HELLTRIUM), 2000);
}

TEST_F(ExchangeTest, OnlyAFriendOfBaphometSendsPoints) {
  openWith(50);
  tapIn("UI_LAYOUT_POINT", "UP");
  EXPECT_TRUE(shows(ui::text("t_ui_prison_msg_39")));
  EXPECT_EQ(text("AMOUNT"), "1");
}

TEST_F(ExchangeTest, TheThousandthPointBringsTheJewelAndItsStory) {
  UserInfo::getInstance()->setPetBafometzHave(true);
  openWith(300, 800);
  // DOWN goes round from 1 to 200: the 300 Helltrium would pay for more, but 800 points lack just
  // 200 to 1000. The next press makes it 199, one short of the jewel.
  tapIn("UI_LAYOUT_POINT", "DOWN");
  EXPECT_EQ(text("AMOUNT"), "200");
  tapIn("UI_LAYOUT_POINT", "DOWN");
  tap("SEND");
  EXPECT_TRUE(shows("999/1000"));
  EXPECT_FALSE(hasJewel());

  // With one point missing the range is 1 to 1, so UP leaves the amount at 1.
  tapIn("UI_LAYOUT_POINT", "UP");
  tap("SEND");
  EXPECT_TRUE(hasJewel());
  EXPECT_EQ(money()->getHelltrium(), "100");
  EXPECT_TRUE(popup<PopupStory>() || popup<PopupStoryDownload>());
  EXPECT_TRUE(shows(ui::text("t_ui_menu_hellprison_guide")));
  EXPECT_FALSE(shows(ui::text("t_ui_prison_msg_38")));
}

TEST_F(ExchangeTest, AJewelWhoseReplyWasLostComesWithTheNextVisit) {
  // The server already has 1000 points while the player has no jewel, so opening the popup must
  // hand it over.
  openWith(0, 1000);
  EXPECT_TRUE(hasJewel());
}

TEST_F(ExchangeTest, AFailedTradeChangesNothingAndAFailedVisitCloses) {
  openWith(50);
  tapAnswered("TRADE", R"({"_result":1,"_items":"[{\"idx\":20,\"count\":0}]"})");
  EXPECT_EQ(money()->getHelltrium(), "50");
  closePopup();
  // Without a standing answer the request stays open until http.fail() ends it.
  http.always = nullptr;
  open<PopupBeelzebub>();
  http.fail();
  step();
  EXPECT_FALSE(popup<PopupBeelzebub>());
}

}  // namespace
