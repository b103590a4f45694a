/*
 * Plays bingo cards against the test server and checks draws, line and card rewards, tickets and
 * the change of rounds. Requests go through the manager directly or through taps on the screen,
 * and the manager keeps the card that both see. What a test changes on the server reaches that
 * card after a fresh info request, which onServer() adds. Two tests switch the automatic replies
 * off to send an odd reply or a failure.
 */
#include <set>

#include "game/core/calendar/TimedEvents.h"
#include "game/events/bingo/BingoLines.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/events/bingo/PopupBingoGame.h"
#include "game/events/bingo/PopupBingoNumber.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastItems.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "server/missions/MissionBonus.h"
#include "tests/support/StageTest.h"

namespace {

// Codes of the server's replies as ask() returns them.
constexpr int success = 1, noTicket = 3, notComplete = 4, takenBefore = 5, cardIsFull = 6;

class BingoTest : public StageTest {
 protected:
  static EventBingoManager& game() { return *EventBingoManager::getInstance(); }
  // Hides the function of the base class: the manager would otherwise keep showing the state from
  // before the change.
  void onServer(const std::function<void(Call&)>& change) {
    StageTest::onServer(change);
    game().requestInfo(nullptr);
    run(0.05f);
  }
  void giveTickets(int count) {
    onServer([count](Call& call) { call.wallet().pay(E_ITEMS::BINGO_TICKET, count); });
  }

  // Sends a request and gives the server's code.
  template <class Request, class... Arguments>
  int ask(Request request, Arguments... arguments) {
    // The callback writes to this local variable, so the reply has to come during the short run
    // below. A 0 means that none came. The trailing pack swallows whatever else a request passes
    // to its callback.
    int result = 0;
    (game().*request)([&result](bool, int code, auto&&...) { result = code; }, arguments...);
    run(0.05f);
    return result;
  }
  int draw() { return ask(&EventBingoManager::requestUseTicket); }
  // A failed assertion leaves this function, so running out of tickets ends the loop instead of
  // repeating it forever.
  void drawUntil(int lines) {
    while (game().getBingoCount() < lines) ASSERT_EQ(draw(), success);
  }
  // Lines claimed earlier are asked for again; the refusal is ignored, so this works on a card in
  // any state.
  void finishCard() {
    drawUntil(bingo::lineCount);
    for (const InfoBingoBlock* line : game().getListLineRewardBlock())
      ask(&EventBingoManager::requestReward, line->getNum());
  }
  static std::vector<int> numbers() {
    std::vector<int> all;
    for (const InfoBingoBlock* cell : game().getListBoardBlock()) all.push_back(cell->getNum());
    return all;
  }

  void open() {
    beVeteran();
    startEvent(timedEvent::bingo);
    enterStage();
    tap("EVENT_BINGO");
  }
  void look(const std::string& name) { StageTest::look(name, 0.1f); }
};

TEST(BingoLinesTest, TheyAreTheColumnsRowsAndDiagonals) {
  using Positions = std::array<int, 5>;
  // Cells are counted row by row from 1 to 25 and lines go on from 26: five columns, five rows up
  // to 35, then the two diagonals.
  EXPECT_EQ(bingo::positionsOf(27), (Positions{2, 7, 12, 17, 22}));
  EXPECT_EQ(bingo::positionsOf(35), (Positions{21, 22, 23, 24, 25}));
  EXPECT_EQ(bingo::positionsOf(36), (Positions{1, 7, 13, 19, 25}));
  EXPECT_EQ(bingo::positionsOf(37), (Positions{5, 9, 13, 17, 21}));
}

TEST_F(BingoTest, NoNumberComesTwiceAndEachRewardIsPaidOnce) {
  // Pays nothing but fetches the card.
  giveTickets(0);
  EXPECT_EQ(draw(), noTicket);
  giveTickets(31);
  const std::vector<int> card = numbers();
  EXPECT_EQ(std::set(card.begin(), card.end()).size(), 25u);
  EXPECT_EQ(ask(&EventBingoManager::requestReward, 26), notComplete);
  EXPECT_EQ(ask(&EventBingoManager::requestQuestReward, 1), notComplete);

  drawUntil(bingo::lineCount);
  // Completing all twelve lines takes all 25 cells, so at most 6 of the 31 tickets are left. At
  // least one must remain: numbers that miss the card may cost no more than five further draws.
  EXPECT_GE(game().getBingoTicketCount(), 1);
  EXPECT_LE(game().getBingoTicketCount(), 6);
  EXPECT_EQ(draw(), cardIsFull);
  // A full card is not enough for the next one while its lines are unclaimed.
  EXPECT_EQ(ask(&EventBingoManager::requestNextBoard), notComplete);
  for (const int noLine : {25, 38}) {
    EXPECT_FALSE(game().isRewardPossible(noLine));
    EXPECT_EQ(ask(&EventBingoManager::requestReward, noLine), notComplete);
  }

  const int gems = UserInfoMoney::getInstance()->getGem();
  EXPECT_EQ(ask(&EventBingoManager::requestReward, 37), success);
  EXPECT_EQ(ask(&EventBingoManager::requestReward, 37), takenBefore);
  EXPECT_EQ(ask(&EventBingoManager::requestQuestReward, 1), success);
  EXPECT_EQ(ask(&EventBingoManager::requestQuestReward, 1), takenBefore);
  for (const int notWon : {0, 2}) EXPECT_EQ(ask(&EventBingoManager::requestQuestReward, notWon), notComplete);
  // The line and the card paid once each; the repeated requests added nothing.
  EXPECT_EQ(UserInfoMoney::getInstance()->getGem(), gems + 150 + 700);
}

TEST_F(BingoTest, TheNextRoundDealsAFreshCardAndLeavesTheTickets) {
  giveTickets(40);
  drawUntil(bingo::lineCount);
  ask(&EventBingoManager::requestQuestReward, 1);
  const std::vector<int> card = numbers();
  const int tickets = game().getBingoTicketCount();

  // At the total end the next round begins. Card, lines and the taken reward start afresh, while
  // unused tickets are carried over.
  setTime(game().getEventTotalEndTime());
  ASSERT_EQ(ask(&EventBingoManager::requestInfo), success);
  EXPECT_NE(numbers(), card);
  EXPECT_EQ(game().getBingoCount(), 0);
  EXPECT_EQ(game().getBingoCompleteCount(), 0);
  EXPECT_FALSE(game().getQuestRewardBlock(1)->isReward());
  EXPECT_EQ(game().getBingoTicketCount(), tickets);
}

TEST_F(BingoTest, TheFirstFourMissionsOfADayPayATicket) {
  // The fifth mission of the day leaves the count at 4; on the next day a mission pays again.
  for (const int tickets : {1, 2, 3, 4, 4}) {
    onServer(MissionBonus::payAll);
    EXPECT_EQ(game().getBingoTicketCount(), tickets);
  }
  passDays(1);
  onServer(MissionBonus::payAll);
  EXPECT_EQ(game().getBingoTicketCount(), 5);
}

TEST_F(BingoTest, TheLastDaysBringNoTicketsButKeepTheCard) {
  giveTickets(1);
  const std::vector<int> card = numbers();
  const int64_t end = game().getEventTotalEndTime();
  // Between the two ends no tickets are earned, but a card can still be played with those in hand.
  setTime(game().getEventEndTime());
  onServer(MissionBonus::payAll);
  EXPECT_EQ(game().getBingoTicketCount(), 1);
  // Once the first end has passed, the manager reports the later one as the end.
  EXPECT_EQ(game().getEventEndTime(), end);
  EXPECT_EQ(numbers(), card);

  open();
  look("closing");
  // Uses the last ticket, so the tap below meets an empty purse and gets the message of the
  // closing days, not the usual one for missing tickets.
  EXPECT_EQ(draw(), success);
  tap("BINGO_DRAW");
  EXPECT_TRUE(says("t_ui_draw_msg_1"));
}

TEST_F(BingoTest, WalkFromTheStageThroughThreeCards) {
  open();
  look("fresh");
  tap("BINGO_HELP");
  look("help");
  closePopup();
  tap("BINGO_DRAW");
  EXPECT_TRUE(says("t_ui_event_bingo_empty"));
  closePopup();

  // Enough for three cards, as each takes 30 draws at the most.
  giveTickets(90);
  // Not every number is on the card, so it draws until one hits and its cell lights up.
  do {
    tap("BINGO_DRAW");
    ASSERT_TRUE(popup<PopupBingoNumber>());
    look("number");
    tap(Vec2(375, 100));
  } while (!find("BINGO_HIGHLIGHT"));
  run(5);
  EXPECT_FALSE(find("BINGO_HIGHLIGHT"));

  drawUntil(4);
  tap("BINGO_DRAW");
  // The popup with the number also closes by itself when nobody taps it.
  run(10);
  EXPECT_FALSE(popup<PopupBingoNumber>());
  look("lines");
  tap("BINGO_QUEST_1");
  // The card is not full yet, so the tap must not even send a request.
  EXPECT_TRUE(http.sentTo("/event/bingo/questReward").empty());

  drawUntil(bingo::lineCount);
  tap("BINGO_DRAW");
  EXPECT_TRUE(says("t_ui_event_bingo_error_1"));
  closePopup();
  tap("BINGO_LINE_26");
  run(3.8f);
  look("won");
  for (int line = bingo::firstColumn + 1; bingo::isLine(line); ++line)
    tap("BINGO_LINE_" + std::to_string(line));
  tap("BINGO_QUEST_1");
  EXPECT_TRUE(game().getQuestRewardBlock(1)->isReward());
  run(40);
  look("full");

  // On a full and claimed card the draw button deals the next card instead of drawing, so no line
  // is left. The third time it also announces that all cards are done.
  for (const int card : {1, 2, 3}) {
    finishCard();
    tap("BINGO_DRAW");
    EXPECT_EQ(game().getBingoCount(), 0);
    EXPECT_EQ(says("t_ui_event_bingo_done"), card == 3);
  }
  closePopup();
  closePopup();
  run(1);
  EXPECT_TRUE(find("EVENT_BINGO")->find(UIReddot::nodeName)->isVisible());
}

TEST_F(BingoTest, WhatADrawPaidShowsOnceItsNumberHasGone) {
  giveTickets(2);
  open();
  // Takes the automatic replies away and keeps them, so that the next request waits for the reply
  // written here.
  const auto server = std::exchange(http.always, nullptr);
  tap("BINGO_DRAW");
  http.answer(http.requests.size() - 1,
              R"({"_result":1,"_bingo_number":17,"_reward":"[{\"idx\":3,\"count\":9}]",
                  "_bingo_reward":[{"num":26,"reward_item":{"idx":999999}}],"_quest":[{"idx":1}]})");
  run(0.1f);
  EXPECT_TRUE(shows("17"));
  EXPECT_TRUE(find("BINGO_LINE_26"));
  EXPECT_FALSE(popup<PopupToastItems>());
  // Closing the number is what releases the rewards that were held back behind it.
  pressBack();
  run(0.1f);
  ASSERT_TRUE(popup<PopupToastItems>());

  // The next number isn't hidden by it.
  http.always = server;
  tap("BINGO_DRAW");
  ASSERT_TRUE(popup<PopupBingoNumber>() && popup<PopupToastItems>());
  EXPECT_GT(popup<PopupBingoNumber>()->z(), popup<PopupToastItems>()->z());
}

TEST_F(BingoTest, AFailedDrawClosesTheScreenAndAFailedRewardDoesNot) {
  giveTickets(30);
  drawUntil(1);
  open();
  http.always = nullptr;
  int line = bingo::firstColumn;
  while (!game().isLineClaimable(line)) ++line;
  // The line comes first because its failure leaves the screen open. After the failed draw there
  // would be no screen left to tap.
  for (const std::string& button : {"BINGO_LINE_" + std::to_string(line), std::string("BINGO_DRAW")}) {
    ASSERT_TRUE(popup<PopupBingoGame>());
    tap(button);
    http.fail(http.requests.size() - 1);
    run(0.15f);
    EXPECT_TRUE(says("t_ui_error_30"));
    closePopup();
  }
  EXPECT_FALSE(popup<PopupBingoGame>());
  // The failed request must not mark the reward as taken.
  EXPECT_TRUE(game().isLineClaimable(line));
}

}  // namespace
