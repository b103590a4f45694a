/*
 * Raises achievement counts on the server, loads them into AchievementManager and drives the popup
 * that shows them. The counts must be on the server before requestInfo, and its reply must be in
 * before the popup opens; openWithCount keeps that order. The tests then press the popup's buttons
 * and check gems, texts and the requests sent.
 */
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/prison/side/PopupPrisonAchievement.h"
#include "server/missions/PrisonAchievements.h"
#include "tests/prison/SidePopupTest.h"

namespace {

class PrisonAchievementTest : public SidePopupTest {
 protected:
  void openWithCount(std::initializer_list<int> kinds, int count) {
    for (const int kind : kinds) onServer([=](Call& call) { prisonAchievement::reach(call, kind, count); });
    achievements()->setLoadPrison();
    achievements()->requestInfo(0, nullptr);
    step();
    open<PopupPrisonAchievement>();
  }
  static AchievementManager* achievements() { return AchievementManager::getInstance(); }
};

TEST_F(PrisonAchievementTest, WhatCanBeClaimedStandsFirstAndKeepsItsPlaceUntilTheNextVisit) {
  openWithCount({prisonAchievement::MOST_KILLS}, 250);
  ASSERT_TRUE(find("REWARD"));
  EXPECT_EQ(find("REWARD")->tag(), 0);
  // A failed claim must leave the row claimable, because the same button is pressed again after
  // the error is closed.
  tapAnswered("REWARD", "", 503);
  EXPECT_TRUE(shows(ui::text("t_ui_error_30")));
  closePopup();

  const int gems = money()->getGem();
  tap("REWARD");
  EXPECT_EQ(money()->getGem(), gems + 100);
  EXPECT_FALSE(find("REWARD"));
  EXPECT_THAT(text("LABEL"), testing::StartsWith("7%"));
  // Goal 200 is the one that the count of 250 has paid; its finished row gives way when the popup
  // is opened again.
  EXPECT_TRUE(shows("200 / 200"));
  run(4);
  closePopup();
  open<PopupPrisonAchievement>();
  EXPECT_FALSE(shows("200 / 200"));
}

TEST_F(PrisonAchievementTest, TheSkinIsClaimedOnceAfterTheLastGoal) {
  using namespace prisonAchievement;
  constexpr const char* path = "/achievements/FinishAchievements";
  openWithCount({RUNS, MOST_KILLS, COSTUMES, COSTUME_SETS, OWNS_PRISON_PET, OWNS_PRISON_JEWEL}, 9000);
  for (int idx = 1; idx <= static_cast<int>(achievements()->getList(0).size()); ++idx) {
    tap("COMPLETE");
    // While a goal is still unclaimed the button sends nothing, so the goals are claimed straight
    // through the manager, with idx counting from 1.
    ASSERT_THAT(http.sentTo(path), testing::IsEmpty());
    achievements()->requestReward(0, idx, nullptr);
    run(4);
  }
  closePopup();
  open<PopupPrisonAchievement>();
  tap("COMPLETE");
  run(4);
  EXPECT_TRUE(achievements()->isCompleteReward(0));
  tap("COMPLETE");
  EXPECT_EQ(http.sentTo(path).size(), 1u);
}

}  // namespace
