/*
 * Checks the guild's window: how it opens and closes, what the hall shows, the gummy and the
 * missions. A test usually enters a guild of a given level with the tutorial finished, taps nodes
 * by name and compares the screen, the money or the requests sent. Fixed answers stand in for the
 * server where a state or a refusal is hard to reach otherwise; they last until replaced under the
 * same path, which is why loops set them anew in each pass.
 */
#include "tests/adventure/HallTest.h"

#include "engine/widgets/LoadingBar.h"
#include "game/adventure/hall/PopupAdventureMission.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/UtilsDate.h"
#include "game/prison/PrisonManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/popups/PopupHelp.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// --- The window ---------------------------------------------------------------------------------

TEST_F(HallTest, OnlyItsButtonClosesTheWindow) {
  enterGuildOfLevel(1);
  picture("new");
  EXPECT_TRUE(manager().isAdventurePopupShow());
  EXPECT_EQ(popup<PopupAdventureGuild>()->z(), 1000);
  // Neither the back key nor a second move to the guild may close the window or stack another on
  // it. A single node named TOP proves both.
  pressBack();
  stage().move(E_AREA_MOVE::ADVENTURE);
  run(0.2f);
  EXPECT_EQ(countOf("TOP", scene()), 1);

  tap("CLOSE");
  EXPECT_FALSE(popup<PopupAdventureGuild>());
  EXPECT_FALSE(manager().isAdventurePopupShow());
  stage().move(E_AREA_MOVE::ADVENTURE);
  EXPECT_TRUE(popup<PopupAdventureGuild>());
}

TEST_F(HallTest, WithoutTheGuildsStateTheWindowCloses) {
  // The exchange itself succeeds with status 200, so it is the unreadable body that has to close
  // the window, and the message must remain after it.
  answer("/adventure/info/", "<html>");
  enterGuildOfLevel(1);
  EXPECT_FALSE(popup<PopupAdventureGuild>());
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_TRUE(confirms(ui::text("t_ui_error_30")));
}

TEST_F(HallTest, TheWindowBorrowsTheCounterOfTheAds) {
  AdsErrorManager* ads = AdsErrorManager::getInstance();
  ads->setAdsCooldown(40, true);
  enterGuildOfLevel(1);
  // The counter's node is moved into the window while it is open. It has to be back below the
  // scene after CLOSE, or it would vanish with the window.
  EXPECT_TRUE(ads->getUiAdsCooldown()->ancestor<PopupAdventureGuild>());
  tap("CLOSE");
  EXPECT_EQ(ads->getUiAdsCooldown()->parent(), scene());
  // The count runs on meanwhile: from 40, everything between 33 and 41 passes.
  EXPECT_NEAR(ads->getAdsCooldown(), 37, 4);
}

// --- The hall -----------------------------------------------------------------------------------

TEST_F(HallTest, TheCrewThatHasABedStandsInTheHall) {
  // One figure stands there without beds and one more for each level: level 2 gives 3, level 8
  // gives 9.
  for (const auto& [bedLevel, crew] : {std::pair{0, 1}, {2, 3}, {3, 4}, {8, 9}}) {
    give::furnitureLevel(beds, bedLevel);
    enterGuildOfLevel(9);
    EXPECT_EQ(countOf("FIGURE", scene()), crew) << bedLevel;
    // The last window stays open, as the manager is watched in it below.
    if (bedLevel < 8) tap("CLOSE");
  }

  // Six looks, a little over ten seconds apart. More than one place in the set means that he has
  // walked, and he must not have been doubled by it.
  std::set<float> places;
  for (int move = 0; move < 6; ++move) {
    run(10.1f);
    places.insert(find("MANAGER")->position().x);
  }
  EXPECT_GT(places.size(), 1u);
  EXPECT_EQ(countOf("MANAGER", scene()), 1);
}

TEST_F(HallTest, TheBarsShowTheLevelsExperience) {
  const int highest = manager().getMaxLevel();
  const struct {
    int level, experience, inHall, inOffice;
    // Too much experience fills the bar just to 100, while the text keeps 250/100. At the highest
    // level the two bars differ: full in the hall, empty in the office.
    std::string said;
  } cases[] = {{3, 45, 45, 45, "45/100"}, {3, 250, 100, 100, "250/100"}, {highest, 5, 100, 0, "MAX"}};
  for (const auto& row : cases) {
    // The fixed answer is found before the server is asked, so its level counts and not the 1
    // given below.
    answer("/adventure/info/", JsonText::object({{"_level", row.level}, {"_exp", row.experience}}).text());
    enterGuildOfLevel(1);
    // Both windows have a bar of this name, and after the tap on OFFICE the same search has to
    // reach the office's.
    EXPECT_EQ(find<LoadingBar>("FILL")->percent(), row.inHall) << row.said;
    tap("OFFICE");
    EXPECT_EQ(find<LoadingBar>("FILL")->percent(), row.inOffice) << row.said;
    EXPECT_TRUE(shows(row.said));
    tap("CLOSE");
    tap("CLOSE");
  }
}

TEST_F(HallTest, TheSignsOverTheHallExplainThemselves) {
  answer(
      "/adventure/info/",
      JsonText::object({{"_level", 3}, {"_exp", 45}, {"_reset_time", UtilsDate::getTime() + 3750}}).text());
  enterGuildOfLevel(3);
  // 3750 seconds are 01:02:30, so the awaited text is due 25 seconds later. It shows that hours,
  // minutes and seconds are all filled up to two digits.
  runUntil([this] { return shows("01:02:05"); });
  tap("EXPERIENCE");
  EXPECT_TRUE(shows("45/100"));
  tap("RESET");
  EXPECT_TRUE(shows(ui::text("t_ui_advt_time_toast_1")));
  picture("toasts");

  tap("HELP");
  ASSERT_TRUE(popup<PopupHelp>());
  for (int page = 2; page <= 9; ++page) tap(findText(std::to_string(page)));
  EXPECT_TRUE(shows(ui::text("t_ui_advt_info_title_9")));
}

TEST_F(HallTest, TheGummyComesToAGuildOfLevelSix) {
  enterGuildOfLevel(5);
  tap("GUMMY");
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_gummie_1", 6)));
  // Below level 6 the guild declines by itself, without asking the server.
  EXPECT_TRUE(http.sentTo("/adventure/GiftAdventureGummie").empty());

  tap("CLOSE");
  enterGuildOfLevel(6);
  tap("GUMMY");
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_gummie_2")));
  EXPECT_TRUE(PrisonManager::getInstance()->isGummy());
  EXPECT_FALSE(find("GUMMY"));
}

TEST_F(HallTest, ARefusedGummyClosesTheWindow) {
  for (const auto& [code, key] :
       {std::pair{4, "t_ui_advt_error_5"}, {7, "t_ui_advt_error_2"}, {3, "t_ui_error_30"}}) {
    answer("GiftAdventureGummie", JsonText::object({{"_result", code}}).text());
    // Each refusal has closed the window, so every pass enters again.
    enterGuildOfLevel(6);
    tap("GUMMY");
    EXPECT_FALSE(popup<PopupAdventureGuild>()) << code;
    EXPECT_TRUE(confirms(ui::text(key))) << code;
  }
  // This code is the exception: the window stays and nothing is said.
  answer("GiftAdventureGummie", R"({"_result": 8})");
  enterGuildOfLevel(6);
  tap("GUMMY");
  EXPECT_TRUE(popup<PopupAdventureGuild>());
  EXPECT_FALSE(popup<PopupDefault>());
}

TEST_F(HallTest, AnExplanationEndsOnlyItsOwnStep) {
  // Reading 4 on step 4 leads to 5, and 6 on step 6 leads to 8. Step 3 stays, as reading alone
  // does not end it, and an explanation that belongs to another step changes nothing.
  const struct {
    int step, explained, after;
  } cases[] = {{4, 4, 5}, {6, 6, 8}, {3, 3, 3}, {4, 7, 4}, {6, 8, 6}};
  for (const auto& row : cases) {
    manager().setTutorialStep(row.step, false);
    PopupAdventureTutorial::create(row.explained)->show();
    // The back key must not count as having understood, so the button still has to be there
    // afterwards.
    pressBack();
    run(0.3f);
    tap("UNDERSTOOD");
    EXPECT_EQ(guild::tutorialStep(), row.after) << row.step << " " << row.explained;
  }
}

// --- Missions -----------------------------------------------------------------------------------

class GuildMissionScreen : public HallTest {
 protected:
  // The missions' text keys are also the names of their nodes, so they can be tapped directly.
  static constexpr const char *sending = "t_ui_advt_task_send", *crafting = "t_ui_advt_task_craft";

  void SetUp() override {
    HallTest::SetUp();
    // The counts have to be on the server before the guild is entered, because the popup shows
    // what was fetched then.
    server().with(AccountManager::getInstance()->getUserIdx(), [](Call& call) {
      guild::count(call, guild::Task::SEND, 3);
      guild::count(call, guild::Task::CRAFT, 10);
      guild::count(call, guild::Task::CLAIM, 2);
    });
    enterGuildOfLevel(2);
    tap("GUILD_MISSIONS");
    run(0.3f);
  }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
  // Time passes before the look, so that a dot which follows a claim with some delay is not read
  // too early.
  bool hasDot() {
    run(2.1f);
    return find("GUILD_MISSIONS")->find(100)->isVisible();
  }
};

TEST_F(GuildMissionScreen, FinishedMissionsPayOnceAloneOrTogether) {
  const int before = gems();
  // An unfinished mission. The single request counted below proves that neither this tap nor the
  // second one on the finished mission was sent.
  tap("t_ui_advt_task_borrow");
  tap(sending);
  tap(sending);
  EXPECT_EQ(http.sentTo("/adventure/RewardAdventureMission").size(), 1u);
  EXPECT_EQ(gems(), before + 30);
  EXPECT_TRUE(hasDot());
  picture("one_claimed");

  tap("CLAIM_ALL");
  tap("CLAIM_ALL");
  EXPECT_EQ(http.sentTo("/adventure/RewardALLAdventureMission").size(), 1u);
  // 30 came from sending, and the other 20 are what crafting pays alone, so the two counted claims
  // add nothing.
  EXPECT_EQ(gems(), before + 50);
  EXPECT_FALSE(hasDot());
}

TEST_F(GuildMissionScreen, ARefusedClaimSaysWhyAndLeavesTheListsOpen) {
  // This path is part of both addresses, the one for a single claim and the one for all.
  answer("AdventureMission", R"({"_result": 4})");
  tap(sending);
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_error_5")));
  answer("AdventureMission", R"({"_result": 7})");
  tap("CLAIM_ALL");
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_error_2")));
  EXPECT_TRUE(popup<PopupAdventureMission>());
}

TEST_F(GuildMissionScreen, AClaimIsPaidAfterThePopupHasClosed) {
  const int before = gems();
  press(crafting);
  // Nothing runs between the press and hide, so the payment and the end of the spinner may not
  // depend on the popup.
  popup<PopupAdventureMission>()->hide();
  run(0.2f);
  EXPECT_EQ(gems(), before + 20);
  EXPECT_FALSE(PopupLoading::isShow());
}

}  // namespace
