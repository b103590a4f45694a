/*
 * Tests a lucky box that is paid for with coins, whose limited prizes run out and whose bonuses
 * reward the number of draws. Some tests press the game's buttons, some ask the server directly,
 * and some feed the manager prepared replies. The server keeps the balance, the stock and the draw
 * total, so a test moves to its day first and then sets the coins. The later tests follow this
 * state through a refill, the end of a round and the start of another.
 */
#include "game/missions/PopupMissionDefault.h"
#include "game/player/UserInfo.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/seasonal/draw/PopupEventDrawLimit.h"
#include "game/seasonal/draw/PopupEventDrawLimitResult.h"
#include "game/ui/UIReddot.h"
#include "server/account/Mail.h"
#include "tests/seasonal/EventTest.h"

namespace {

constexpr E_ITEMS coin = E_ITEMS::EVENT_TICKET;

class LimitedDrawTest : public EventTest {
 protected:
  static EventDrawLimitManager& manager() { return *EventDrawLimitManager::getInstance(); }

  void openDraw(int coins, int day = 1) {
    goToDay(day);
    setBalance(coin, coins);
    enterOnFloor(200);
    open("EVENT_DRAW_LIMIT");
  }
  // The stone counts go along because they change the offer: a count of 4300 takes one limited
  // prize away.
  Json info(const std::string& stones = "0,0,0") {
    return ask("/event/limit/cion/info", R"("_stones":[)" + stones + "]");
  }
  Json draw(int count, int box = 1) {
    return ask("/event/limit/coin/summon", SafeFormat::fill(R"("_count":%d,"_boxidx":%d)", count, box));
  }
  // Takes the number of draws that the bonus needs, not its place in the list. Returns the result
  // code, where 1 is success.
  int claim(int count) {
    return ask("/event/limit/coin/reward", SafeFormat::fill(R"("_count":%d)", count))["_result"].toInt();
  }
  // Unlimited prizes carry -1, which must not lower the sum: limits of 3, -1 and 2 give 5.
  static int limitedLeft(const Json& reply) {
    int left = 0;
    for (const Json prize : reply["_item_info_list"]) left += std::max(prize["item_limit"].toInt(), 0);
    return left;
  }
};

TEST_F(LimitedDrawTest, WalkFromTheGiftInTheMailToTheFirstBonus) {
  openDraw(1);
  picture("box");
  EXPECT_TRUE(UserInfo::getInstance()->getGiftHave());
  EXPECT_TRUE(shows("LV1 (0/5)"));
  // From noon of day 1 to the start of day 14 it is 12 and a half days, less the seconds that have
  // passed.
  EXPECT_TRUE(shows("Ends in 12 d 11 h 59 min"));
  EXPECT_TRUE(shows(ui::text("t_ui_token_text_reset")));
  open("DRAW_BONUS");
  // At 0 of 5 draws the press doesn't reach the server.
  EXPECT_TRUE(http.sentTo("/event/limit/coin/reward").empty());
  open("DRAW_INFO");
  picture("chances");
  EXPECT_TRUE(shows("30.00%"));
  closePopup();

  open("DRAW_MAIL");
  ASSERT_TRUE(shows("Coins for the Lucky Box"));
  open("RECEIVE");
  choose("t_ui_confirm");
  closePopup();
  run(3);
  // The mail brought 10 coins, and 1 was there from openDraw.
  EXPECT_TRUE(shows("10 (you have 11)"));

  open("DRAW_10");
  choose("t_ui_confirm");
  picture("ten");
  EXPECT_TRUE(find("BONUS"));
  // Pressed in the result of the ten, this draws again without another question. It spends the
  // eleventh coin, hence the 11/5 below.
  open("DRAW_1");
  ASSERT_TRUE(popup<PopupEventDrawLimitResult>());
  EXPECT_FALSE(find("BONUS"));
  closePopup();
  EXPECT_FALSE(popup<PopupEventDrawLimitResult>());
  EXPECT_TRUE(shows("LV1 (11/5)"));
  EXPECT_TRUE(find("DRAW_BONUS")->find(UIReddot::nodeName)->isVisible());
  picture("bonus");

  const int before = gems();
  open("DRAW_BONUS");
  EXPECT_EQ(gems(), before + 50);
  // Level 1 took 5 of the 11 draws, and the other 6 count towards the 10 of level 2.
  EXPECT_TRUE(shows("LV2 (6/10)"));
}

TEST_F(LimitedDrawTest, NoRefillIsPromisedForTheEndOfTheEvent) {
  openDraw(1, 8);
  picture("last_week");
  EXPECT_TRUE(shows("Ends in 5 d 11 h 59 min"));
  // The stock is refilled after a week, so on day 8 no refill is left before the event ends with
  // day 13.
  EXPECT_FALSE(shows(ui::text("t_ui_token_text_reset")));
}

TEST_F(LimitedDrawTest, TooFewCoinsLeadToTheMissionsAndNotToTheServer) {
  openDraw(9);
  open("DRAW_10");
  choose("t_ui_confirm");
  picture("shortage");
  EXPECT_TRUE(shows(ui::text("t_ui_error_31") + "\n" + ui::text("t_ui_token_text_mid_2")));
  choose("t_ui_token_btn_mid_2");
  EXPECT_TRUE(http.sentTo("/event/limit/coin/summon").empty());
  EXPECT_FALSE(popup<PopupEventDrawLimit>());
  EXPECT_TRUE(popup<PopupMissionDefault>());
  picture("missions");

  closePopup();
  open("EVENT_DRAW_LIMIT");
  open("DRAW_MISSIONS");
  EXPECT_TRUE(popup<PopupMissionDefault>());
}

TEST_F(LimitedDrawTest, AFailedDrawSaysWhyAndCloses) {
  openDraw(5);
  const std::pair<const char*, const char*> cases[] = {{R"({"_result":2})", "t_ui_draw_msg_1"},
                                                       {R"({"_result":0})", "t_ui_error_31"},
                                                       {"no answer", "t_ui_error_30"}};
  // Kept to be put back before each reopening, or the new popup would get the failing reply too.
  const auto server = http.always;
  for (const auto& [reply, key] : cases) {
    answerAllWith(reply);
    open("DRAW_1");
    choose("t_ui_confirm");
    EXPECT_TRUE(shows(ui::text(key))) << reply;
    EXPECT_EQ(manager().getCoin(), 5);
    choose("t_ui_confirm");
    EXPECT_FALSE(popup<PopupEventDrawLimit>());
    http.always = server;
    open("EVENT_DRAW_LIMIT");
  }
}

TEST_F(LimitedDrawTest, TheTrackCountsFromTheClaimedLevels) {
  // The needs of the claimed levels are taken off the draws: 25 less 10 leaves 15 of 20. Once the
  // whole track is claimed the last level stays in view, so 70 less 10 and 20 gives 40 of 30, and
  // still nothing can be claimed. The row with a version counts like the others.
  setTable(E_TABLE::EVENT_LIMIT_COIN_FIXED,
           R"([{"idx":1,"count":10},{"idx":2,"count":20,"version":"999"},{"idx":3,"count":30}])");
  manager().setLoadFixed();
  const struct {
    int draws;
    const char* claimed;
    int done, needed;
    bool isClaimable;
  } cases[] = {{10, "", 10, 10, true}, {25, "1", 15, 20, false}, {70, "1,2,3", 40, 30, false}};
  for (const auto& one : cases) {
    answerAllWith(SafeFormat::fill(R"({"_result":1,"_total_count":%d,"_fixed_reward_list":[%s]})", one.draws,
                                   one.claimed));
    manager().requestInfo(nullptr);
    step();
    EXPECT_EQ(manager().getDrawBonusCount(), one.done);
    EXPECT_EQ(manager().getDrawBonusMax(), one.needed);
    EXPECT_EQ(manager().isBonusClaimable(), one.isClaimable) << one.draws;
  }
}

TEST_F(LimitedDrawTest, OnlyLimitedPrizesAreBestAlsoWhenGone) {
  // A limit of 0 means gone, and -1 unlimited. Item 3 comes twice, so its count must tell the two
  // apart, whether the reply gives it as a number or as text.
  answerAllWith(R"({"_result":1,"_item_info_list":[{"item_idx":3,"item_count":300,"item_limit":0},
                                                   {"item_idx":3,"item_count":"10","item_limit":-1}]})");
  manager().requestInfo(nullptr);
  step();
  EXPECT_TRUE(manager().isBestItem(3, 0, "300"));
  EXPECT_FALSE(manager().isBestItem(3, 0, "10"));
}

TEST_F(LimitedDrawTest, TheStockRunsOutAndIsFilledEachWeek) {
  goToDay(6);
  // 150 turns of ten cost 1500 and leave 5. That would pay for one draw, so draw(1, 2) below is
  // refused for its box and not for its price.
  setBalance(coin, 1505);
  const int stock = limitedLeft(info());
  int jackpots = 0;
  for (int turn = 0; turn < 150; ++turn) {
    // The prizes are JSON text inside the JSON reply and need a second parse. Ten draws bring
    // eleven prizes.
    const Json prizes = Json::parse(draw(10)["_reward"].toText());
    ASSERT_EQ(prizes.size(), 11u);
    for (const Json prize : prizes) jackpots += prize["idx"].toInt() == 3 && prize["count"].toText() == "300";
  }
  EXPECT_EQ(jackpots, 1);
  EXPECT_EQ(limitedLeft(info()), 0);
  EXPECT_EQ(info()["_item_info_list"][0]["item_chance"].toInt(), 0);
  for (const Json& refused : {draw(10), draw(-1), draw(1, 2)}) EXPECT_NE(refused["_result"].toInt(), 1);
  EXPECT_EQ(balance(coin), 5);

  // The stock must be full from the very second that the server named.
  goTo(info()["_reset_time"].toInt64());
  EXPECT_EQ(limitedLeft(info()), stock);
  // Of the two high counts only 4300 takes a prize away; 4299 is still below the limit. The draw
  // total in the next check survives the refill.
  EXPECT_EQ(limitedLeft(info("4300,4299,0")), stock - 1);
  EXPECT_EQ(info()["_total_count"].toInt(), 1500);
}

TEST_F(LimitedDrawTest, MissionsPayForTheWholeTrackWhichBeginsAnewNextRound) {
  for (int day = 0; day < 14; ++day) {
    goToDay(day);
    finishMissions(10);
    // The missions have paid the coins by now, but nothing is drawn yet. Ten draws on each of 14
    // days then make 140, enough for the whole track.
    if (day == 0) EXPECT_NE(claim(5), 1);
    ASSERT_EQ(draw(10)["_result"].toInt(), 1);
  }
  for (const auto& bonus : manager().getListBonus()) {
    EXPECT_EQ(claim(bonus.count), 1);
    EXPECT_NE(claim(bonus.count), 1);
  }

  goToDay(14);
  finishMissions(3);
  EXPECT_EQ(balance(coin), 0);
  EXPECT_EQ(info()["_result"].toInt(), EventDrawLimitManager::eventOver);
  goToDay(28);
  // The default of -1 tells a missing field from a real 0.
  EXPECT_EQ(info()["_total_count"].toInt(-1), 0);
  EXPECT_EQ(info()["_fixed_reward_list"].size(), 0u);
}

TEST_F(LimitedDrawTest, BonusesThatWereLeftComeByMailOnceAlsoWhenNoRoundRuns) {
  // The player comes back on day 20, between two rounds, and in the second pass on day 112, the
  // first of a new round.
  for (const auto& [round, returns] : {std::pair(0, 20), std::pair(84, 84 + 28)}) {
    goToDay(round);
    setBalance(coin, 30);
    for (int turn = 0; turn < 3; ++turn) draw(10);
    ASSERT_EQ(claim(5), 1);
    // The clock goes back into the old round and forward again. The bonuses must not be mailed
    // twice, and on day 13, when the event is on, the one for 10 that was mailed can't be claimed
    // as well.
    for (const int day : {returns, round + 13, returns}) {
      goToDay(day);
      EXPECT_TRUE(ask(SafeFormat::fill("/contents/info/%d", player()))["_is_gift"].toBool());
      EXPECT_NE(claim(10), 1);
      onServer([](Call& call) {
        const auto mailed = [&call](E_ITEMS item) { return mail::countOf(call, static_cast<int>(item)); };
        EXPECT_EQ(mailed(E_ITEMS::PET_EQUIP_BOX), 2);
        EXPECT_EQ(mailed(E_ITEMS::COSTUME_COIN), 15);
      });
    }
  }
}

}  // namespace
