/*
 * Plays the board game event from its main screen over the board to the skin shop and checks
 * points, candy, quests and the token's way. Some tests ask the manager and let the test server
 * reply; others act as the server themselves and dictate dice and positions. The manager holds
 * position, balances and quests, which an info request refreshes. Such a request also pays quests
 * that have been fulfilled, so tests that compare balances depend on when it is sent.
 */
#include "game/core/items/InfoItems.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/events/board/PopupBoardGame.h"
#include "game/events/board/PopupBoardGameMain.h"
#include "game/events/board/PopupBoardGameRandomBox.h"
#include "game/events/board/PopupBoardReward.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/InfoBoard.h"
#include "game/events/dice/PopupDice.h"
#include "game/growth/InfoQuest.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "server/events/BoardGame.h"
#include "tests/events/BoardsTest.h"

namespace {

constexpr E_ITEMS points = E_ITEMS::BOARD_GAME_POINT, candy = E_ITEMS::BOARD_GAME_CANDY;
// The index of the last tile; the token starts on 0.
constexpr int goal = 34;

EventBoardGameManager& manager() {
  return *EventBoardGameManager::getInstance();
}

class BoardGameTest : public BoardsTest {
 protected:
  // This and the next two send a request with noteCode() as its callback and return the code that
  // codeOfReply() then gives.
  int askInfo() {
    manager().requestBoardInfo(noteCode());
    return codeOfReply();
  }
  int throwDie() {
    manager().requestBoardReward(noteCode());
    return codeOfReply();
  }
  int claimVideo() {
    manager().requestBoardAds(noteCode());
    return codeOfReply();
  }

  // The test is the server of these two.
  void openBoardAt(int position) {
    // Has to come before the popup is shown, since the popup sends its request at once.
    playServer();
    showPopup<PopupBoardGame>();
    reply(JsonText::object({{"_result", 1}, {"_total_point", 1}, {"_postion", position}}).text());
  }
  // Dice and position are sent independently, so a test can also send pairs that do not fit
  // together. The reward is a list as JSON text, or empty where the tile pays nothing.
  void throwTo(int dice, int position, const std::string& reward = "") {
    tap("THROW");
    reply(JsonText::object({{"_result", 1},
                            {"_total_point", 1},
                            {"_dice", dice},
                            {"_postion", position},
                            {"_reward", reward}})
              .text());
  }
};

TEST_F(BoardGameTest, TheWalkFromAVideoOverTheBoardToASkin) {
  beVeteran();
  enterStage();
  tap("EVENT_BOARD");
  run(3);
  look("main");
  EXPECT_TRUE(shows("3 d 12 h"));
  // The first visit is a quest.
  EXPECT_EQ(manager().getTotalPoint(), 3);
  tap("BOARD_VIDEO");
  runUntil([this] { return shows("4/5"); });
  EXPECT_EQ(manager().getTotalPoint(), 4);
  tap("TO_RAID");
  // This player is not far enough for the raid; the test that does enter it passes a higher number
  // to beVeteran().
  EXPECT_TRUE(says("t_ui_new_raid_condition_1"));
  tapText("t_ui_confirm");
  run(3);

  tap("TO_BOARD");
  look("board");
  EXPECT_TRUE(tokenIsOn(0));
  tap("RANDOM_BOX");
  look("box_info");
  tapText("t_ui_confirm");
  // Four throws for the four points held so far.
  for (int left = 3; left >= 0; --left) {
    tap("THROW");
    // Going back while the die rolls must not close the board, as the rest of the throw needs it.
    pressBack();
    run(1.1f);
    picture("die");
    EXPECT_TRUE(find("THROWN"));
    runUntil([this] { return find("CONFIRM"); });
    look("reward");
    tap("CONFIRM");
    // The token must stand where the manager says, and both labels must match the server's
    // balances after the reward.
    EXPECT_TRUE(tokenIsOn(manager().getBoardPosition()));
    EXPECT_EQ(text("POINTS"), std::to_string(balance(points)));
    EXPECT_EQ(text("PRIZES"), std::to_string(balance(candy)));
  }
  // Changes just the number that the screen reads, which is enough to make the next throw ask for
  // points.
  manager().setTotalPoint(0);
  tap("THROW");
  look("no_points");
  tap("BACK");
  EXPECT_FALSE(popup<PopupBoardGame>());
  // The quest of ten throws has counted the four made on the board.
  EXPECT_TRUE(shows("4 / 10"));

  // The skin costs 300, so this makes sure that it can be paid whatever the throws brought in.
  give(candy, 300);
  const int64_t before = balance(candy);
  tap("EVENT_SKINS");
  look("skins");
  tap("SKIN_SHOP");
  look("skin_shop");
  constexpr float threeRowsDown = 780;
  Input::roll({375, 400}, threeRowsDown);
  run(0.2f);
  tap("OFFER_17");
  look("offer");
  tap("BUY_ITEM");
  EXPECT_TRUE(CostumeSkinManager::getInstance()->isCostumeSkinBuy(17));
  EXPECT_EQ(manager().getTotalCandy(), before - 300);
}

TEST_F(BoardGameTest, AfterItsEndTheEventCanBeReadButNotPlayed) {
  askInfo();
  give(points, 10);
  for (int i = 0; i < 10; ++i) throwDie();
  const int gems = UserInfoMoney::getInstance()->getGem();
  // A round starts with three and a half days to play, so after four it is over but can still be
  // opened.
  passDays(4);
  beVeteran();
  enterStage();
  tap("EVENT_BOARD");
  EXPECT_TRUE(says("t_ui_draw_msg_1"));
  EXPECT_GE(UserInfoMoney::getInstance()->getGem(), gems + 50) << "the quest of ten throws still pays";
  look("closing");
  // Counted before the taps to prove that the three buttons send nothing, not merely that no popup
  // opens.
  const size_t requests = http.requests.size();
  for (const char* name : {"BOARD_VIDEO", "TO_RAID", "TO_BOARD"}) {
    tap(name);
    EXPECT_EQ(popup<DelegatePopup>(), popup<PopupBoardGameMain>()) << name;
  }
  EXPECT_EQ(http.requests.size(), requests);
  EXPECT_EQ(throwDie(), diceResult::notRunning);
  EXPECT_EQ(claimVideo(), diceResult::notRunning);
  const int64_t held = balance(points);
  // Raid attacks go on after the event but may no longer pay points.
  onServer(boardGame::noteRaidAttack);
  EXPECT_EQ(balance(points), held);
}

TEST_F(BoardGameTest, TheNextRoundKeepsOnlyTheCandy) {
  askInfo();
  give(points, 20);
  for (int i = 0; i < 10; ++i) throwDie();
  // The second info request is what settles the quest of ten throws, which is asserted before
  // moving on.
  askInfo();
  ASSERT_TRUE(manager().getListQuest()[1]->isDone);
  const int candies = manager().getTotalCandy();

  // Long enough to land in the next round. Its 3 points are again the quest of the first visit,
  // not what was left of the old ones.
  passDays(8);
  askInfo();
  EXPECT_EQ(manager().getBoardPosition(), 0);
  EXPECT_EQ(manager().getTotalPoint(), 3);
  EXPECT_EQ(manager().getTotalCandy(), candies);
  EXPECT_FALSE(manager().getListQuest()[1]->isDone);
  EXPECT_EQ(manager().getListQuest()[1]->count, 0);
}

TEST_F(BoardGameTest, VideosAndRaidAttacksPayFivePointsADayEach) {
  // No info was requested yet, so not even the points of the first visit are there. That is also
  // why the balance below is exactly 10 for each day.
  EXPECT_EQ(throwDie(), diceResult::tooPoor);
  for (int day = 1; day <= 2; ++day) {
    for (int i = 0; i < 5; ++i) EXPECT_EQ(claimVideo(), diceResult::done);
    EXPECT_EQ(claimVideo(), diceResult::noVideosLeft);
    // Two attacks more than are paid, so a day brings 5 points from videos and 5 from attacks.
    for (int i = 0; i < 7; ++i) onServer(boardGame::noteRaidAttack);
    EXPECT_EQ(balance(points), 10 * day);
    passDays(1);
  }
}

TEST_F(BoardGameTest, EachThrowPaysItsTileAndTheGoalEndsALap) {
  askInfo();
  give(points, 100);
  int laps = 0;
  for (int i = 0; i < 100; ++i) {
    // On the goal this gives 0, so a new lap starts from the first tile. In between it is the
    // position itself.
    const int from = manager().getBoardPosition() % goal;
    manager().requestBoardReward([&](bool, int, int dice, const std::string& reward) {
      // Surplus pips are lost at the goal: from 30 a throw of 6 ends on 34, not 36.
      ASSERT_EQ(manager().getBoardPosition(), std::min(from + dice, goal));
      laps += manager().getBoardPosition() == goal;
      const InfoItems* shown = manager().getListBoard()[manager().getBoardPosition()]->getItems();
      const auto paid = ItemsManager::getInstance()->getConvertArray(reward);
      // A tile without an item pays nothing; each other tile pays exactly one reward.
      ASSERT_EQ(paid.size(), shown ? 1u : 0u);
      if (!shown) return;
      const bool isBox = shown->getIdx() == static_cast<int>(E_ITEMS::BOARD_GAME_BOX);
      // An ordinary tile pays just what it shows. A box must pay something else, namely its
      // contents, so the comparison has to fail there.
      EXPECT_EQ(paid[0]->getIdx() == shown->getIdx() && paid[0]->getCount() == shown->getCount(), !isBox);
    });
    run(0.05f);
  }
  // A fair die moves about 350 tiles in 100 throws, which makes nearly ten laps, so 8 leaves some
  // room for bad luck.
  EXPECT_GE(laps, 8);
  askInfo();
  EXPECT_EQ(manager().getListQuest()[2]->count, laps);
  const int candies = manager().getTotalCandy();
  askInfo();
  EXPECT_EQ(manager().getTotalCandy(), candies) << "quests pay once";
}

TEST_F(BoardGameTest, ABoxOpensOnlyWhereTheTokenStops) {
  openBoardAt(3);
  throwTo(2, 5, R"([{"idx":84,"count":30}])");
  waitForResult();
  picture("opening");
  // The box is still opening, and going back must not skip what it holds.
  pressBack();
  run(1.2f);
  look("opened");
  EXPECT_TRUE(shows("Candies\nYou get 30!"));
  tap("CONFIRM");
  // The token faces its way along the winding board: unflipped on 5, flipped on 9 and unflipped
  // again on 16.
  EXPECT_FALSE(find("TOKEN")->isFlippedX());

  throwTo(4, 9);
  waitForResult();
  EXPECT_TRUE(find("TOKEN")->isFlippedX());
  tap("CONFIRM");

  // Tile 15 holds a box too, but this reply has no reward. The box popup must still open and let
  // itself be closed.
  throwTo(6, 15);
  waitForResult();
  run(1.2f);
  ASSERT_TRUE(popup<PopupBoardGameRandomBox>());
  tap("CONFIRM");
  EXPECT_FALSE(popup<PopupBoardGameRandomBox>()) << "an empty box can be left";

  throwTo(1, 16);
  waitForResult();
  look("nothing");
  EXPECT_TRUE(says("t_ui_event_dice_reward_2"));
  EXPECT_FALSE(find("TOKEN")->isFlippedX());
  tap(Vec2(20, 20));
  EXPECT_FALSE(popup<PopupBoardReward>());
}

TEST_F(BoardGameTest, TheTokenStopsAtTheGoalAndSetsOutAgainFromTheStart) {
  openBoardAt(goal - 2);
  // Two tiles are left and the die shows 5, so the token must stop at the goal.
  throwTo(5, goal, R"([{"idx":3,"count":40}])");
  waitForResult();
  look("goal");
  EXPECT_TRUE(says("t_ui_event_dice_complete_2"));
  EXPECT_TRUE(tokenIsOn(goal));
  tap("CONFIRM");

  // From the goal a 5 leads to tile 5, counted from the start, where a box waits.
  throwTo(5, 5, R"([{"idx":3,"count":30}])");
  waitForResult();
  EXPECT_TRUE(tokenIsOn(5));
  EXPECT_TRUE(popup<PopupBoardGameRandomBox>());
}

TEST_F(BoardGameTest, OddRepliesLeaveTheBoardPlayable) {
  openBoardAt(2);
  // Positions beyond either end and dice that no die has. The throw must still finish with a
  // reward popup, so that the next one is possible.
  for (const auto& [dice, position] : {std::pair{0, 99}, {2000000000, -5}, {1, 2000000000}}) {
    throwTo(dice, position);
    waitForResult();
    EXPECT_TRUE(popup<PopupBoardReward>()) << dice;
    tap("CONFIRM");
  }
  throwTo(6, 6);
  // Closed while the token is moving. Neither the lock on input nor a late reward popup may remain
  // afterwards.
  popup<PopupBoardGame>()->hide();
  run(2);
  EXPECT_FALSE(PopupLoadingLock::isShow());
  EXPECT_FALSE(popup<DelegatePopup>());
}

TEST_F(BoardGameTest, AFailureClosesTheScreenWithItsNotice) {
  playServer();
  // A code that reports failure and a reply that cannot be read lead to different notices. In both
  // cases confirming must close the screen as well.
  for (const auto& [body, key] :
       {std::pair{R"({"_result":2})", "t_ui_error_6"}, {"nonsense", "t_ui_error_2"}}) {
    showPopup<PopupBoardGameMain>();
    reply(body);
    EXPECT_TRUE(says(key));
    tapText("t_ui_confirm");
    EXPECT_FALSE(popup<DelegatePopup>());

    openBoardAt(0);
    tap("THROW");
    reply(body);
    EXPECT_TRUE(says(key));
    tapText("t_ui_confirm");
    EXPECT_FALSE(popup<DelegatePopup>());
  }
}

TEST_F(BoardGameTest, AVideoThatTheServerRefusesIsExplained) {
  showPopup<PopupBoardGameMain>();
  run(0.2f);
  // The screen was loaded before this change and still offers a video, so the refusal comes from
  // the server after watching. Unlike the failures above, it leaves the screen open.
  onServer([](Call& call) { call.document("board game")["today"]["videos"] = 5; });
  tap("BOARD_VIDEO");
  runUntil([this] { return says("t_ui_error_15"); });
  tapText("t_ui_confirm");
  EXPECT_TRUE(popup<PopupBoardGameMain>());
}

TEST_F(BoardGameTest, TheRaidTakesThePlaceOfTheScreenAndItsAttackPaysAPoint) {
  beVeteran(1000);
  showPopup<PopupBoardGameMain>();
  run(0.2f);
  tap("TO_RAID");
  EXPECT_FALSE(popup<PopupBoardGameMain>());
  EXPECT_TRUE(popup<PopupRaidDefault>());

  const int before = manager().getTotalPoint();
  // The attack's own reply does not matter here; what counts is the point that the manager has
  // afterwards without a new info request.
  NewRaidManager::getInstance()->requestAttack([](auto...) {}, 1);
  run(0.1f);
  EXPECT_EQ(manager().getTotalPoint(), before + 1);
}

TEST_F(BoardGameTest, TheCurrencyPopupLeadsToTheEvent) {
  beVeteran();
  enterStage();
  showPopup<PopupCurrencyDetail>(points, PopupCurrencyDetail::E_TYPE::INFORMATION, 0);
  look("ways");
  // The entries of the popup are found by the number of their destination.
  tap(static_cast<int>(E_AREA_MOVE::BOARD_GAME));
  EXPECT_TRUE(popup<PopupBoardGameMain>());
}

TEST(InfoBoardTest, AMissingPartOfAPlaceIsZero) {
  // Leading spaces and a third part are ignored, so " 3,5,9" is column 3 and row 5. Text that is
  // no number counts as 0, and so does a part that is absent: "4" is column 4, row 0.
  for (const auto& [text, column, row] :
       {std::tuple{"3,5", 3, 5}, {" 3,5,9", 3, 5}, {"x,2", 0, 2}, {"4", 4, 0}, {"", 0, 0}}) {
    InfoBoard tile;
    tile.setTilePos(text);
    EXPECT_EQ(std::pair(tile.getTilePosX(), tile.getTilePosY()), std::pair(column, row)) << text;
  }
}

}  // namespace
