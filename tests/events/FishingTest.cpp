#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/events/fishing/PopupBaitCharge.h"
#include "game/events/fishing/PopupFishing.h"
#include "game/events/fishing/PopupFishingBoardGame.h"
#include "game/events/fishing/PopupFishingReward.h"
#include "game/growth/InfoQuest.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/events/BoardsTest.h"

namespace {

constexpr E_ITEMS bait = E_ITEMS::FISHING_BAIT, coins = E_ITEMS::COSTUME_COIN;

EventFishingManager& manager() {
  return *EventFishingManager::getInstance();
}

// codeOfReply() hands out a code once and then forgets it, so a request that gets no reply gives
// noCode, not the code of the request before it.
class FishingTest : public BoardsTest {
 protected:
  // Besides the prices and limits this brings the day's ten free bait, so the tests that count
  // bait depend on when it is called.
  int askInfo() {
    manager().requestInfo(noteCode());
    return codeOfReply();
  }
  int buy(int count) {
    manager().requestBuyBait(count, noteCode());
    return codeOfReply();
  }
  int cast(int count) {
    manager().requestFishing(count, noteCode());
    return codeOfReply();
  }
  int throwDie() {
    manager().requestBoardDice(noteCode());
    return codeOfReply();
  }
};

// The bait goes from 10 to 9 with the first cast, to 21 with the twelve bought, and the ten casts
// spend ten that their quest pays back.
TEST_F(FishingTest, TheWalkFromBaitOverThePondToTheBoard) {
  beVeteran();
  give(coins, 100);
  enterStage();
  look("stage");
  tap("EVENT_FISHING");
  look("pond");
  EXPECT_EQ(text("BAIT"), "X10");
  tap("CAST_1");
  look("cast");
  waitForResult();
  run(3);
  look("one_fish");
  tap("CONFIRM");
  tap("CAST_10");
  EXPECT_TRUE(popup<PopupCurrencyDetail>()) << "nine bait are too few";
  pressBack();

  // The sale begins at 1, so the two steps lead to 11 and 12. At 2 coins each that is 24 coins,
  // and 18 of the day's 30 remain.
  const int64_t coinsBefore = balance(coins);
  tap("BUY_BAIT");
  tap("STEP_10");
  tap("STEP_1");
  look("bait");
  tap("CHARGE");
  EXPECT_TRUE(shows("Buy Bait x12?"));
  tapText("t_ui_confirm");
  EXPECT_FALSE(popup<PopupBaitCharge>());
  EXPECT_EQ(text("BAIT"), "X21");
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), std::to_string(coinsBefore - 24));
  EXPECT_TRUE(shows("Buy bait\n18/30"));

  tap("CAST_10");
  waitForResult();
  run(3);
  look("ten_fish");
  tap("CONFIRM");
  EXPECT_EQ(text("BAIT"), "X21") << "the quest of ten casts pays ten";
  EXPECT_EQ(text("FISHING_POINTS"), std::to_string(manager().getPointCount()));
  run(3);
  picture("quests");

  tap("TO_BOARD");
  look("board");
  // With fewer points the loop below would not run once, and the board would pass unchecked.
  ASSERT_GE(manager().getPointCount(), 100);
  // HasFailure() ends the loop when a throw takes no points; the count would otherwise stay above
  // 100 for good.
  while (manager().getPointCount() >= 100 && !HasFailure()) {
    const int before = manager().getPointCount();
    tap("THROW");
    look("die");
    waitForResult();
    look("reward");
    tap("CONFIRM");
    EXPECT_EQ(text("POINTS"), std::to_string(before - 100));
    EXPECT_TRUE(tokenIsOn(manager().getBoardPosition()));
  }
  tap("THROW");
  look("no_points");
  tap("BACK");
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupFishing>());
}

// The highest count is the smaller of the server's limit and what the coins pay for: 17 coins at 2
// each allow 8. A step beyond an end stops there, and only the next one goes round to the other
// end. When not even one is affordable, the count stays 0.
TEST_F(FishingTest, TheArrowsStopAtTheEndsAndThenGoRound) {
  struct Case {
    int coins, price;
    std::vector<std::pair<int, int>> stepsAndCounts;
  };
  playServer();
  for (const Case& each :
       {Case{999, 1, {{10, 11}, {10, 21}, {10, 25}, {10, 1}, {-1, 25}, {-10, 15}}},
        Case{17, 2, {{10, 8}, {-10, 1}, {-10, 8}, {1, 1}}}, Case{1, 2, {{1, 0}, {-1, 0}}}}) {
    manager().requestInfo(nullptr);
    reply(JsonText::object({{"_result", 1}, {"_max_buy_bait_count", 25}, {"_buy_bait_price", each.price}})
              .text());
    UserInfoMoney::getInstance()->setCostumeCoin(std::to_string(each.coins));
    showPopup<PopupBaitCharge>();
    for (const auto& [step, count] : each.stepsAndCounts) {
      tap("STEP_" + std::to_string(step));
      EXPECT_EQ(text("BAIT_PRICE"), std::to_string(count * each.price)) << each.coins << " " << step;
    }
    closePopup();
  }
}

TEST_F(FishingTest, NoMoreBaitIsPromisedOnTheLastDay) {
  beVeteran();
  give(coins, 200);
  askInfo();
  const auto* event = EventManager::getInstance()->getActivatedEvent(timedEvent::fishing);
  for (const auto& [daysLeft, key] :
       {std::pair{2, "t_ui_event_fish_buybait_pop_3"}, {1, "t_ui_event_fish_buybait_pop_4"}}) {
    // These moments lie 47 and 23 hours before the end, so each falls on its own day and the 30
    // can be bought anew.
    setTime(event->getEventEnd() - daysLeft * 86400 + 3600);
    EXPECT_EQ(buy(30), diceResult::done);
    showPopup<PopupFishing>();
    run(0.5f);
    tap("BUY_BAIT");
    look("sold_out");
    EXPECT_TRUE(says(key));
    tapText("t_ui_confirm");
    pressBack();
  }
}

// Without a price the limit of 25 alone counts, and one step down from 1 goes round to it.
TEST_F(FishingTest, BaitWithoutAPriceIsAllAffordableAndARefusalClosesTheSale) {
  playServer();
  manager().requestInfo(nullptr);
  reply(R"({"_result":1,"_max_buy_bait_count":25})");
  for (const auto& [code, key] :
       {std::pair{6, "t_ui_cash_msg_9_0"}, {2, "t_ui_error_6"}, {0, "t_ui_error_17"}, {9, "t_ui_error_2"}}) {
    showPopup<PopupBaitCharge>();
    tap("STEP_-1");
    tap("CHARGE");
    tapText("t_ui_confirm");
    EXPECT_EQ(http.last().fields()["_count"].toInt(), 25);
    reply(JsonText::object({{"_result", code}}).text());
    EXPECT_TRUE(says(key));
    tapText("t_ui_confirm");
    EXPECT_FALSE(popup<DelegatePopup>());
  }
}

// Of the 70 coins 30 bait take 60, which leaves 10 for the next day: too few for six, just enough
// for five.
TEST_F(FishingTest, TheServerKeepsTheDaysLimitsAndItsPrices) {
  give(coins, 70);
  EXPECT_EQ(buy(1), diceResult::tooPoor) << "the game hasn't learnt the price yet";
  askInfo();
  // Asking twice on one day must not bring the free bait twice.
  askInfo();
  EXPECT_EQ(balance(bait), 10);
  EXPECT_EQ(throwDie(), diceResult::tooPoor);
  EXPECT_EQ(buy(0), diceResult::noReply);
  EXPECT_EQ(buy(31), diceResult::soldOut);
  EXPECT_EQ(buy(30), diceResult::done);
  EXPECT_EQ(buy(1), diceResult::soldOut);
  // There are 40 bait by now, so it is the count itself that is refused: a cast takes 1 to 10.
  for (const int count : {0, -1, 11}) EXPECT_EQ(cast(count), diceResult::tooPoor);

  passDays(1);
  askInfo();
  EXPECT_EQ(buy(6), diceResult::tooPoor);
  EXPECT_EQ(buy(5), diceResult::done);
  // 10 free, 30 bought, 10 free on the second day and 5 bought make 55.
  EXPECT_EQ(balance(bait), 55);
  EXPECT_EQ(balance(coins), 0);
}

TEST_F(FishingTest, EachFishIsWorthWhatThePondSays) {
  give(bait, 300);
  std::map<int, int> worth;
  int total = 0;
  for (int i = 0; i < 30; ++i) {
    manager().requestFishing(10, [&](bool, int, const std::string& list) {
      // The inner assignment notes the worth of the kind, and its value is then added to the
      // total.
      for (const Json fish : Json::parse(list)) total += worth[fish["type"].toInt()] = fish["point"].toInt();
    });
    run(0.05f);
  }
  EXPECT_EQ(manager().getPointCount(), total);
  // 300 casts make it all but certain that each of the four kinds has been caught.
  ASSERT_EQ(worth.size(), 4u);
  for (const auto& [kind, points] : worth) {
    EXPECT_TRUE(ui::text("t_ui_event_fish_reward_point_" + std::to_string(kind))
                    .ends_with(": " + std::to_string(points) + " points"));
  }
}

TEST_F(FishingTest, PearlsOutlastTheEventAndBuyASkinWhileTheRestStartsAfresh) {
  askInfo();
  give(bait, 5);
  cast(10);
  throwDie();
  onServer([](Call& call) { call.wallet().setBalance(E_ITEMS::FISHING_PEARL, 125); });
  showPopup<PopupFishing>();
  run(0.2f);
  tap("TO_BOARD");
  run(0.2f);
  passDays(8);
  // The board lies over the pond, so its button comes first; confirming the notice must close the
  // window that sent the request.
  for (const char* name : {"THROW", "CAST_1"}) {
    tap(name);
    EXPECT_TRUE(says("t_ui_error_6")) << name;
    tapText("t_ui_confirm");
    EXPECT_FALSE(find(name));
  }
  EXPECT_EQ(cast(1), diceResult::notRunning);

  // The game's own count is wiped to show that the skins' request fetches it from the server. The
  // skin then costs 120 of the 125.
  manager().setPearlCount(0);
  CostumeSkinManager::getInstance()->requestSkinIsBuy(nullptr);
  run(0.1f);
  EXPECT_EQ(manager().getPearlCount(), 125);
  CostumeSkinManager::getInstance()->requestSkinBuy(10, nullptr);
  run(0.1f);
  EXPECT_EQ(manager().getPearlCount(), 5);

  // A later run of the event has begun: points, place and quests start again, while the 15 bait
  // left over stay and ten free ones join them.
  passDays(14);
  askInfo();
  manager().requestBoardInfo(nullptr);
  run(0.1f);
  EXPECT_EQ(manager().getPointCount(), 0);
  EXPECT_EQ(manager().getBoardPosition(), 0);
  EXPECT_FALSE(manager().getListQuest()[0]->isDone);
  EXPECT_EQ(manager().getBaitCount(), 25);
}

// The window opens with the real replies first, and only the cast fails. No bait may be lost by
// it.
TEST_F(FishingTest, AFailedCastUnlocksTheScreenAndClosesItWithTheNotice) {
  showPopup<PopupFishing>();
  run(0.2f);
  playServer();
  tap("CAST_1");
  run(1);
  http.fail();
  run(0.15f);
  EXPECT_TRUE(says("t_ui_error_2"));
  tapText("t_ui_confirm");
  EXPECT_FALSE(popup<DelegatePopup>());
  EXPECT_EQ(manager().getBaitCount(), 10);
}

// A kind that is unknown, negative or absent still counts its points, and a fish without points
// adds 0, so the second list gives 5 + 0 + 2 = 7.
TEST_F(FishingTest, OddCatchesAreShownSafely) {
  for (const auto& [list, shown] : {std::pair{R"([{"type":9,"point":5}])", "+5 points"},
                                    {R"([{"type":-1,"point":5},{"type":2},{"point":2}])", "+7 points"},
                                    {"[]", "+0 points"}}) {
    showPopup<PopupFishingReward>(list);
    EXPECT_TRUE(shows(shown) && says("t_ui_event_fish_logo")) << list;
    closePopup();
  }
}

}  // namespace
