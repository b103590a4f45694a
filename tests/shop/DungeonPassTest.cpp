/*
 * Checks the monthly dungeon pass in three settings. First, records written by hand show how
 * points become levels and when a reward is open. Then the stage tests run the popups against the
 * server, where helpers add points, load the record, claim steps and move the clock. Client and
 * server keep separate state: a change on the server reaches the game's record with the next load,
 * so most helpers end by running the game for a moment to let the answer in. The last test
 * restarts the whole application and looks at what comes back.
 */
#include "server/shop/DungeonPass.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "engine/scroll/TableView.h"
#include "game/core/DelegateRefresh.h"
#include "game/core/RefreshManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/Products.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/shop/pass/PopupDungeonPass.h"
#include "game/shop/pass/PopupDungeonPassBadge.h"
#include "game/shop/pass/PopupDungeonPassBadgeInfo.h"
#include "game/shop/pass/PopupPurchaseDungeonPass.h"
#include "game/social/mail/MailPopup.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Shop.h"

namespace {

constexpr auto FREE = E_PASS_REWARD_TYPE::FREE, PUR = E_PASS_REWARD_TYPE::PUR;
constexpr int day = 24 * 60 * 60;

// --- The record ---------------------------------------------------------------------------------

using PassInfoTest = GameTest;

// The steps lie at 10, 30 and 60 points. With 59 points level 2 is reached, 59 - 30 = 29 points
// are gathered, and the next step is 60 - 30 = 30 wide. Below the first step the gathered points
// read 0 and not 9, and where no width applies, before the first step and after the last, it reads
// 999.
TEST_F(PassInfoTest, PointsMakeTheLevel) {
  const struct {
    int points, level, exp, expNext;
    bool isFinished;
  } cases[] = {{9, 0, 0, 999, false}, {10, 1, 0, 20, false}, {59, 2, 29, 30, false}, {75, 3, 15, 999, true}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.points);
    const PassInfo* pass = give::dungeonPass(
        R"({"_pass_info_list":[{"idx":1,"point":10},{"idx":2,"point":30},{"idx":3,"point":60}],"_point":)" +
        std::to_string(expected.points) + "}");
    EXPECT_EQ(pass->getLevel(), expected.level);
    EXPECT_EQ(pass->getExp(), expected.exp);
    EXPECT_EQ(pass->getExpNext(), expected.expNext);
    EXPECT_EQ(pass->isLevelFinish(), expected.isFinished);
    EXPECT_EQ(pass->isReward(), expected.level > 0);
  }
  EXPECT_FALSE(give::dungeonPass()->isLevelFinish());
}

// The free reward of the single step is taken, so just the paid one can make isReward true. The
// answer gives the number 1 where true is needed, which leaves the pass unbought. Setting the flag
// by hand opens the paid reward, yet the manager's isBuyPass still says no, so the two questions
// must stay apart.
TEST_F(PassInfoTest, PaidRewardsOutlastTheBenefits) {
  PassInfo* pass =
      give::dungeonPass(R"({"_is_buy_pass":1,"_pass_info_list":[{"idx":1,"is_free_reward":true}]})");
  EXPECT_FALSE(pass->isReward()) << "Only true means bought.";
  pass->setBuyPass(true);
  EXPECT_TRUE(pass->isReward());
  EXPECT_FALSE(PassManager::getInstance()->isBuyPass(E_PASS_TYPE::DUNGEON));
}

// --- With the server ----------------------------------------------------------------------------

class DungeonPassTest : public StageTest {
 protected:
  static PassManager& manager() { return *PassManager::getInstance(); }
  static const PassInfo& pass() { return *manager().getPassInfo(E_PASS_TYPE::DUNGEON); }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }

  // The points are added behind the game's back, directly on the server, so the record in the game
  // is stale until load has fetched it.
  void earn(int points) {
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [points](Call& call) { dungeonPass::addPoints(call, points); });
    load();
  }
  void load() {
    manager().requestDungeonPassInfo(nullptr);
    run(0.1f);
  }
  // The season is taken from the game's own record, so after a change of season a claim without a
  // fresh load still names the old one. The callback writes to a local variable, so its answer has
  // to arrive within the short run; without an answer the claim counts as not paid.
  bool take(int step, E_PASS_REWARD_TYPE column) {
    bool isPaid = false;
    manager().requestDungeonPassReward(pass().getSeason(), step, column,
                                       [&](bool succeeded, bool, bool) { isPaid = succeeded; });
    run(0.1f);
    return isPaid;
  }
  // Counts on the server's side, so mail is found even if the game has not fetched its mailbox.
  int64_t mailed(E_ITEMS item) {
    int64_t count = 0;
    onServer([&](Call& call) { count = mail::countOf(call, static_cast<int>(item)); });
    return count;
  }
  // How often the player has won that badge.
  size_t wins(int badge) {
    // The badges are asked for anew each time, because the server may have given one since the
    // last list.
    BadgeManager::getInstance()->requestInfo(nullptr);
    run(0.1f);
    return BadgeManager::getInstance()->getListHaveFromBadgeIdx(badge).size();
  }
  void open() {
    showPopup<PopupDungeonPass>();
    run(1);
  }
  // The first child of a row is the free column and the second the paid one, and the button is
  // sought in the last child of that cell. The row has to be in the tree, so a step far down the
  // ladder needs scrolling first. A failed ASSERT leaves this helper but not the test that called
  // it.
  void tapButtonOf(int step, const std::string& column) {
    Node* row = find("STEP_" + std::to_string(step));
    ASSERT_TRUE(row);
    Node* button = row->children()[column == "FREE" ? 0 : 1]->children().back()->find(column);
    ASSERT_TRUE(button);
    tap(button);
    run(1);
  }
  void confirm() { tap(findText(ui::text("t_ui_confirm"))); }
  // Needs the purchase popup to be open already, and confirms the notice so that the next tap is
  // not caught by it.
  void buy() {
    tap("BUY_PASS");
    run(0.3f);
    EXPECT_TRUE(shows(ui::text("t_ui_cash_msg_1")));
    confirm();
  }
};

// A step is 150 points wide here and level 1 starts at 0, so 340 points make level 3, which begins
// at 300, with 40 of 150 towards level 4. The gauge in the missions shows the same state as 40 /
// 150 = 26.7 percent.
TEST_F(DungeonPassTest, TheWalkFromTheStageThroughThePurchaseToTheMissions) {
  beVeteran();
  earn(340);
  enterStage();
  tap("CASH3");
  run(1);
  EXPECT_EQ(text("PASS_POINTS"), "40 / 150");
  EXPECT_EQ(text("PASS_NEXT"), "LV.4");
  EXPECT_FALSE(find("PUR"));
  picture("pass");

  const int before = gems();
  tapButtonOf(1, "FREE");
  EXPECT_GE(gems(), before + 50);
  EXPECT_TRUE(shows("Claimed"));
  run(3);

  tap("PASS_SALE");
  run(0.5f);
  picture("purchase");
  buy();
  EXPECT_FALSE(popup<PopupPurchaseDungeonPass>());
  EXPECT_TRUE(shows("Royal pass active"));
  EXPECT_TRUE(manager().isBuyPass(E_PASS_TYPE::DUNGEON));
  tapButtonOf(3, "PUR");
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "30");
  run(11);
  EXPECT_TRUE(text("PASS_TIME").starts_with("Lasts"));
  picture("bought");

  // The two popups replace each other instead of piling up: going to the missions closes the pass,
  // and going back from the badge guide closes the guide.
  tap("PASS");
  run(1);
  ASSERT_TRUE(popup<PopupMissionDefault>());
  EXPECT_FALSE(popup<PopupDungeonPass>());
  EXPECT_EQ(text("lbContent"), "Dungeon pass Lv. 3");
  EXPECT_NEAR(find<ProgressBar>("PASS_GAUGE")->percent(), 26.7, 0.1);
  picture("missions");
  tap("PASS_BADGES");
  run(0.5f);
  picture("guide");
  tap("TO_PASS");
  EXPECT_TRUE(popup<PopupDungeonPass>());
  EXPECT_FALSE(popup<PopupDungeonPassBadgeInfo>());
}

// New players stand at level 1 without any points, so step 1 can be claimed at once. After that no
// reward waits which the ladder could scroll to.
TEST_F(DungeonPassTest, WithNothingToClaimTheLadderOpensAtItsFirstStep) {
  load();
  ASSERT_TRUE(take(1, FREE));
  load();
  open();
  EXPECT_TRUE(find("STEP_1"));
}

TEST_F(DungeonPassTest, AnUnknownRewardAsksForAnUpdate) {
  give::dungeonPass(R"({"_pass_info_list":[{"idx":1,"reward_free_idx":987654,"reward_pur_idx":3}]})");
  // With the standing answer removed, the server cannot replace the record made by hand, and the
  // unknown reward 987654 is still in it when the popup draws.
  http.always = nullptr;
  open();
  EXPECT_TRUE(shows(ui::text("t_server_dailymission_title_update")));
}

// The missions already lie beneath the pass when its button asks for them. A single closePopup
// must therefore leave none; a second copy would still be found here.
TEST_F(DungeonPassTest, TheMissionsAreNotOpenedTwice) {
  beVeteran();
  load();
  showPopup<PopupMissionDefault>(E_MISSION::DAILY);
  open();
  tap("PASS");
  run(1);
  closePopup();
  EXPECT_FALSE(popup<PopupMissionDefault>());
}

TEST_F(DungeonPassTest, AClaimedMissionMovesTheBar) {
  beVeteran();
  load();
  showPopup<PopupMissionDefault>(E_MISSION::DAILY);
  run(1);
  closePopup();
  // The progress is set while the popup is closed, so the reopened one shows the mission as
  // claimable. The claim is worth 10 points, which moves the bar from 0 to 10 of 150.
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::VISIT_SHOP, 1);
  showPopup<PopupMissionDefault>(E_MISSION::DAILY);
  run(1);
  EXPECT_EQ(text("PASS_POINTS"), "0 / 150");
  tap("CLAIM_3");
  run(1);
  EXPECT_EQ(text("PASS_POINTS"), "10 / 150");
}

TEST_F(DungeonPassTest, TheTopPaysBadgesAndOffersThePassOnceADay) {
  earn(9999);
  // Claims the free rewards of steps 1 to 29, so that step 30 is the one left. Its row is in view
  // at offset 0, which is where the popup has to scroll by itself.
  for (int step = 1; step < 30; ++step) ASSERT_TRUE(take(step, FREE));
  open();
  EXPECT_EQ(text("PASS_POINTS"), "MAX");
  EXPECT_EQ(find<TableView>("LADDER")->offset().y, 0) << "The list has gone to the reward that waits.";
  EXPECT_FALSE(find("BADGE_EARNED"));
  tapButtonOf(30, "FREE");
  EXPECT_TRUE(find("BADGE_EARNED"));
  EXPECT_GT(BadgeManager::getInstance()->getBadgeBuffCount(E_BADGE_BUFF::ATTACK, pass().getBadgeFree()), 0);

  // The offer comes up unasked after the last free reward. Once closed it leaves the badge popup,
  // whose own button may bring the offer again, since that is a wish of the player and not the
  // daily reminder.
  ASSERT_TRUE(popup<PopupPurchaseDungeonPass>());
  closePopup();
  run(90);
  picture("free_badge");
  tap("GET_PASS");
  EXPECT_FALSE(popup<PopupDungeonPassBadge>());
  ASSERT_TRUE(popup<PopupPurchaseDungeonPass>());
  closePopup();

  closePopup();
  open();
  EXPECT_FALSE(popup<PopupPurchaseDungeonPass>());
  closePopup();
  // Reopening on the same day brought no offer; a day later it is due again.
  setTime(UtilsDate::getTime() + day);
  open();
  ASSERT_TRUE(popup<PopupPurchaseDungeonPass>());
  buy();

  // The purchase opens the paid rewards of the lower steps too, so the row of step 30 has to be
  // brought into view before its button can be found.
  find<TableView>("LADDER")->setOffset({0, 0});
  run(1);
  tapButtonOf(30, "PUR");
  ASSERT_TRUE(popup<PopupDungeonPassBadge>());
  EXPECT_FALSE(find("GET_PASS"));
}

// 150 points reach step 2 exactly. Step 3 is too far, step 0 does not exist, and the paid column
// needs the pass. Step 2 then pays once and refuses the repeat. Step 31 is refused however many
// points there are, because the ladder ends at 30.
TEST_F(DungeonPassTest, TheServerPaysOnlyWhatWasEarnedAndOnlyOnce) {
  earn(150);
  EXPECT_FALSE(take(3, FREE));
  EXPECT_FALSE(take(0, FREE));
  EXPECT_FALSE(take(2, PUR));
  EXPECT_TRUE(take(2, FREE));
  EXPECT_FALSE(take(2, FREE));
  earn(99999);
  EXPECT_FALSE(take(31, FREE));
}

TEST_F(DungeonPassTest, ANewMonthBeginsANewSeason) {
  earn(500);
  open();
  tap("PASS_SALE");
  buy();
  ASSERT_TRUE(take(1, FREE));

  // At the very second of the reset the pass stops counting in the game, even before anything is
  // loaded. Opening the popup again fetches the new record, with no points and no pass, and step 1
  // can be claimed a second time.
  setTime(pass().getResetTime());
  EXPECT_FALSE(manager().isBuyPass(E_PASS_TYPE::DUNGEON));
  EXPECT_FALSE(take(1, FREE)) << "The game still names the old season.";
  closePopup();
  open();
  EXPECT_EQ(pass().getPoint(), 0);
  EXPECT_FALSE(pass().isBuyPass());
  EXPECT_TRUE(take(1, FREE));
  tap("PASS_SALE");
  buy();
  EXPECT_TRUE(manager().isBuyPass(E_PASS_TYPE::DUNGEON));
}

// The free steps 2 to 30 are left open when the season ends. The clock goes to the next season, a
// day back and forward again, with a load at each stop. The mailed boxes must stay at 12 and the
// free badge at one, so neither crossing the border twice nor going back may pay again. The paid
// badge is not given, as the pass was never bought.
TEST_F(DungeonPassTest, WhatWasLeftOpenComesByMailOnceWhicheverWayTheClockGoes) {
  earn(9999);
  ASSERT_TRUE(take(1, FREE));
  const int64_t nextSeason = pass().getResetTime();
  for (const int64_t time : {nextSeason, nextSeason - day, nextSeason}) {
    setTime(time);
    load();
    EXPECT_EQ(mailed(E_ITEMS::PET_EQUIP_BOX), 12);
    EXPECT_EQ(wins(pass().getBadgeFree()), 1u);
    EXPECT_EQ(wins(pass().getBadgePur()), 0u);
  }
}

TEST_F(DungeonPassTest, TheRoyalRewardsComeToWhoHadThePassInTheirSeason) {
  const auto buyPass = [] { CashManager::getInstance()->grantProduct(product::dungeonPass, nullptr); };
  earn(9999);
  buyPass();
  run(0.1f);
  // The second purchase falls in a much later season and comes before the load. The old rewards
  // must follow from the pass held in their own season, and be given once, not once for each pass.
  setTime(pass().getResetTime() + 100 * day);
  buyPass();
  load();
  EXPECT_EQ(wins(pass().getBadgePur()), 1u);
  const int before = gems();
  showPopup<MailPopup>();
  run(1);
  picture("mail");
  EXPECT_TRUE(shows("Your open rewards from the last dungeon pass"));
  tap("RECEIVE");
  run(1);
  EXPECT_EQ(gems(), before + 5400);
}

// One second decides: 601 seconds before the end the offer still opens, at 600 the purchase is
// refused. The refusal comes from the game itself, as no purchase request goes out. The button
// turns grey when the popup refreshes, which the ten seconds allow for.
TEST_F(DungeonPassTest, TheSaleClosesTenMinutesBeforeItsEndAndOpensWithTheNextSeason) {
  const auto isGrey = [this] { return find("PASS_SALE")->find<Sprite>(1)->picture().ends_with("_off.png"); };
  open();
  setTime(pass().getPurchaseTime() - 601);
  tap("PASS_SALE");
  ASSERT_TRUE(popup<PopupPurchaseDungeonPass>());
  setTime(pass().getPurchaseTime() - 600);
  tap("BUY_PASS");
  EXPECT_TRUE(http.sentTo("/shop/user/purchase").empty());
  tapText("t_ui_confirm");
  EXPECT_FALSE(popup<PopupPurchaseDungeonPass>());
  run(10);
  EXPECT_TRUE(shows("The sale is over"));
  EXPECT_TRUE(isGrey());
  picture("over");
  tap("PASS_SALE");
  EXPECT_FALSE(popup<PopupPurchaseDungeonPass>());

  // After the end the remaining time reads zero instead of running negative. The claim for the old
  // season brings a notice, and after it the button is live again for the new sale.
  setTime(pass().getPurchaseTime() + 5);
  run(10);
  EXPECT_EQ(text("PASS_TIME"), "0 d 0 h 0 min left");
  tapButtonOf(1, "FREE");
  tapText("t_ui_confirm");
  EXPECT_FALSE(isGrey());
  tap("PASS_SALE");
  EXPECT_TRUE(popup<PopupPurchaseDungeonPass>());
}

// The listener notes what the manager says at the moment it is called. Were the refresh sent
// before the pass is active, it would keep false, and the mine would go on without the benefits.
TEST_F(DungeonPassTest, TheMineLearnsOfThePassOnceItRuns) {
  struct Mine : Node, DelegateRefresh {
    void refresh(E_REFRESH, const ValueMap&) override { sawPass = manager().isBuyPass(E_PASS_TYPE::DUNGEON); }
    bool sawPass = false;
  };
  Mine* mine = make<Mine>();
  scene()->add(mine);
  RefreshManager::getInstance()->addUI(E_REFRESH::MINE, mine);
  open();
  tap("PASS_SALE");
  buy();
  EXPECT_TRUE(mine->sawPass);
}

TEST_F(DungeonPassTest, FailuresAreToldAndGrantNothing) {
  open();
  // From here on requests wait until the test answers them. The first answer is a refusal that
  // still carries a reward, and the reward must be ignored. A failed purchase leaves its popup
  // open for another try, while a failed load closes the pass popup but keeps the last record.
  http.always = nullptr;
  tapButtonOf(1, "FREE");
  http.answer(R"({"_result":2,"_reward":"[{\"idx\":3,\"count\":5}]"})");
  const int before = gems();
  run(0.2f);
  EXPECT_EQ(gems(), before);
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  confirm();

  tap("PASS_SALE");
  tap("BUY_PASS");
  http.fail();
  run(0.2f);
  EXPECT_TRUE(shows(ui::text("t_ui_error_30")));
  confirm();
  EXPECT_TRUE(popup<PopupPurchaseDungeonPass>());
  closePopup();

  closePopup();
  open();
  http.fail();
  run(0.2f);
  EXPECT_TRUE(shows(ui::text("t_ui_draw_msg_3")));
  EXPECT_FALSE(popup<PopupDungeonPass>());
  EXPECT_EQ(pass().getLevel(), 1) << "The old record stays.";
}

TEST_F(DungeonPassTest, AGuestIsAskedWhetherHisFriendsGameIsStillOpen) {
  // The guest flag is set before the texts are read again, and a lost connection then brings the
  // guest's own message.
  TovHttpNew::_isGuest = true;
  TextManager::getInstance()->readAll();
  http.always = nullptr;
  open();
  http.fail();
  run(0.2f);
  EXPECT_TRUE(shows(ui::text("t_ui_error_30_guest")));
}

// --- Across a restart ---------------------------------------------------------------------------

using PassesAfterARestartTest = ApplicationTest;

TEST_F(PassesAfterARestartTest, TheStartBringsWhatWasBoughtAndTaken) {
  constexpr int growthPass = 402;
  playFromFirstStart();
  for (const int pass : {product::dungeonPass, growthPass}) {
    CashManager::getInstance()->grantProduct(pass, nullptr);
    run(0.2f);
  }
  // Claims the second goal and leaves the first alone, so that after the restart the two can be
  // told apart: one done, the other still with its free reward.
  CashManager::getInstance()->requestGrowthReceive(growthPass, 2, nullptr);
  const int season = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON)->getSeason();
  PassManager::getInstance()->requestDungeonPassReward(season, 1, PUR, nullptr);
  run(0.2f);
  const int gems = UserInfoMoney::getInstance()->getGem();

  stayAway(10);
  playAgain();
  EXPECT_GE(UserInfoMoney::getInstance()->getGem(), gems);
  EXPECT_TRUE(PassManager::getInstance()->isBuyPass(E_PASS_TYPE::DUNGEON));
  EXPECT_TRUE(PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON)->getStep(1)->isTaken(PUR));
  EXPECT_TRUE(CashManager::getInstance()->getGrowth(2, growthPass)->isDone());
  EXPECT_FALSE(CashManager::getInstance()->getGrowth(1, growthPass)->isRewardFree());
}

}  // namespace
