/*
 * Drives the ticket popup through using and buying tickets, mostly against the server's own
 * answers. openWith sets the balance before it opens the popup and hooks both callbacks to
 * counters, so the tests can tell a completed use or purchase from a mere tap. Refusals are
 * checked by their message and by what was not sent or counted.
 */
#include "game/prison/side/PopupTicket.h"
#include "game/shop/CashManager.h"
#include "tests/prison/SidePopupTest.h"

namespace {

class TicketTest : public SidePopupTest {
 protected:
  void openWith(int tickets) {
    CashManager::getInstance()->setLoad();
    setBalance(E_ITEMS::PRISON_TICKET, tickets);
    PopupTicket* opened = open<PopupTicket>();
    opened->setCallbackUse([this] { ++_uses; });
    opened->setCallbackBuy([this] { ++_purchases; });
  }
  void tapAndWait(const std::string& button) {
    tap(button);
    run(4);
  }

  int _uses = 0;
  int _purchases = 0;
};

TEST_F(TicketTest, EachTicketMovesTheMarkerOnUpToTheHighestMultiplier) {
  openWith(6);
  EXPECT_FALSE(find("MARKER")->isVisible());
  tap("USE");
  EXPECT_EQ(find("MARKER")->position().x, 120);
  for (int ticket = 0; ticket < 4; ++ticket) tapAndWait("USE");
  // Four more tickets move the marker 62 each: 120 + 4 * 62 = 368.
  EXPECT_EQ(find("MARKER")->position().x, 368);
  // The sixth tap is over the day's limit, so one of the six tickets remains and _uses stops at 5.
  tap("USE");
  run(0.6f);
  EXPECT_TRUE(shows(ui::text("t_ui_prison_msg_46")));
  EXPECT_TRUE(shows("Your tickets: 1"));
  EXPECT_EQ(_uses, 5);
}

TEST_F(TicketTest, NothingIsSentWithoutATicketOrAfterTheDaysEnd) {
  openWith(0);
  tap("USE");
  run(0.6f);
  EXPECT_TRUE(shows(ui::text("t_ui_prison_msg_45")));
  setBalance(E_ITEMS::PRISON_TICKET, 1);
  // A ticket is there now, but the popup belongs to the day before: it closes with a message and
  // sends nothing.
  letPass(day);
  tap("USE");
  EXPECT_TRUE(shows(ui::text("t_ui_prison_error_reset")));
  EXPECT_FALSE(popup<PopupTicket>());
  EXPECT_THAT(http.sentTo("/v1/useticket"), testing::IsEmpty());
}

TEST_F(TicketTest, EachRefusalHasItsMessage) {
  openWith(1);
  const std::pair<const char*, std::string> cases[] = {{R"({"_result":0})", "Today's quests pay x1 already."},
                                                       {R"({"_result":2})", ui::text("t_ui_prison_msg_45")},
                                                       {R"({"_result":3})", ui::text("t_ui_prison_msg_46")},
                                                       {R"({"_result":9})", ui::text("t_ui_error_2")},
                                                       {"<html>", ui::text("t_ui_error_2")}};
  // These answers replace the server's, so the single ticket is never spent and serves all five
  // rows. An unknown code and a body that is not JSON end in the same message.
  for (const auto& [reply, message] : cases) {
    tapAnswered("USE", reply);
    EXPECT_TRUE(shows(message)) << reply;
    closePopup();
  }
  EXPECT_EQ(_uses, 0);
}

TEST_F(TicketTest, TheOffersAreLimitedAndTheLargeOnesNeedRuns) {
  openWith(0);
  tapAndWait("PRODUCT_301");
  EXPECT_TRUE(shows("Your tickets: 1"));
  for (const auto& [button, message] :
       {std::pair{"PRODUCT_301", "t_ui_shop_sold_out"}, {"PRODUCT_303", "t_ui_shop_not_offered"}}) {
    tap(button);
    EXPECT_TRUE(shows(ui::text(message)));
    closePopup();
  }

  // With 2000 runs on the server the offer refused above can be bought.
  onServer([](Call& call) { call.document("prison")["runs"] = 2000; });
  for (const char* button : {"PRODUCT_303", "PRODUCT_304", "PRODUCT_305"}) tapAndWait(button);
  // As many as the rows show.
  EXPECT_EQ(prison()->getTicketCount(), 1 + 3 + 1 + 10 + 2 + 30 + 13);
  // The first purchase and these three; the two refused taps do not count.
  EXPECT_EQ(_purchases, 4);
}

}  // namespace
