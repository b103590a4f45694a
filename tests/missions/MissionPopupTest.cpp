/*
 * Tests the special missions, from the button on the stage through the popup to the reward or the
 * place a mission leads to. The tests steer by the number of cleared missions kept in
 * SpecialMissionManager: with n cleared, mission n + 1 is open, and its button is either Claim or
 * Go. They set that number, and often the shortcut or the player's progress, before they open the
 * popup. Other tests answer the server request by hand or look at the banner that the daily and
 * weekly tabs show.
 */
#include "engine/store/Store.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/prison/PrisonManager.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupReviewMarket.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"

namespace {

using ModelCell::CellArtifactTop;
constexpr E_PLACE place = E_PLACE::NORMAL;

class MissionPopupTest : public StageTest {
 protected:
  static SpecialMissionManager& missions() { return *SpecialMissionManager::getInstance(); }
  static std::string title(int step) { return ui::text("t_new_mission_title", step); }

  // A veteran's open mission leads there, and he presses its button.
  void takeShortcut(E_SHORTCUTS target) {
    // Overwrites the shortcut of whichever mission is open, so a test can try a target without
    // seeking a mission that has it. The stage must be free of popups for the two taps.
    missions().getOpenStep()->setShortcutType(target);
    tap("SPECIAL_MISSION");
    tap("MISSION_GO");
  }
  // The finger is sought beneath the named node, so one that points elsewhere does not count. A
  // missing node gives false.
  bool hasFinger(const std::string& name) const { return find(name) && find(name)->find("FINGER"); }
};

TEST_F(MissionPopupTest, TheFingerLeadsToTheRewardAndTheNextMission) {
  enterStage();
  // Fulfils the first mission. The wait below ends when the manager has noticed and the finger is
  // on the button.
  UserInfo::getInstance()->setQuestLevel(place, 1, 10, true);
  runUntil([this] { return hasFinger("SPECIAL_MISSION") && missions().getSpecialMissionComplete(); });
  tap("SPECIAL_MISSION");
  run(0.5f);
  EXPECT_TRUE(hasFinger("MISSION_CLAIM"));
  picture("done");

  // Leaves without claiming, so the finger has to come back to the button on the stage.
  pressBack();
  run(1.5f);
  EXPECT_TRUE(hasFinger("SPECIAL_MISSION")) << "The reward was left there";
  tap("SPECIAL_MISSION");
  run(0.5f);
  EXPECT_TRUE(hasFinger("MISSION_CLAIM"));

  tap("MISSION_CLAIM");
  EXPECT_EQ(missions().getSpecialMissionClear(), 1);
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_TRUE(hasFinger("MISSION_GO"));
  picture("next");
  tap("MISSION_GO");
  EXPECT_FALSE(popup<PopupMissionDefault>());
}

TEST_F(MissionPopupTest, TheListHasTheStepsToComeAndThenTheRewardedOnes) {
  beVeteran();
  const int last = static_cast<int>(missions().getListSpecialMission().size());
  // Leaves three missions: last - 2 is open, last - 1 and last are to come. With 100 in the list,
  // 97 are cleared and 98 is open.
  missions().setSpecialMissionClear(last - 3);
  enterStage();
  tap("SPECIAL_MISSION");
  // A larger y is higher on the screen. The text must exist, which the ASSERT below makes sure of
  // before the first use.
  const auto heightOf = [this](int step) { return findText(title(step))->toWorld({}).y; };
  for (const int step : {last - 2, last - 1, last, 1, 2}) ASSERT_TRUE(shows(title(step))) << step;
  EXPECT_GT(heightOf(last - 1), heightOf(last));
  EXPECT_GT(heightOf(last), heightOf(1));
  EXPECT_GT(heightOf(1), heightOf(2));
  picture("list");

  // Now no mission is open, so a message takes the place of the button.
  missions().setSpecialMissionClear(last);
  tap("TAB_SPECIAL_MISSIONS");
  EXPECT_TRUE(shows(ui::text("t_ui_mission_msg_1")));
  EXPECT_FALSE(find("MISSION_GO"));
}

TEST_F(MissionPopupTest, ARewardThatTheServerRefusesIsReported) {
  struct Case {
    const char* reply;
    const char* message;
    // How far the open mission moves: 0 leaves the same reward to be claimed again, 1 leads to the
    // next mission.
    int stepsOn;
  };
  constexpr int serverStep = 38;
  beVeteran();
  enterStage();
  // Without an automatic reply the request stays open, so the loading popup can be seen before the
  // test answers.
  http.always = nullptr;
  // Only a reply with result 0 moves the mission on. Text that is not JSON and a negative result
  // both leave the reward where it was.
  for (const Case& c : {Case{"no JSON", "t_ui_mail_msg_3", 0}, Case{R"({"_result":-3})", "t_ui_error_2", 0},
                        Case{R"({"_result":0})", "t_ui_mail_msg_3", 1}}) {
    SCOPED_TRACE(c.reply);
    // Set again for each reply, as the last one moves the mission on. With 37 cleared, mission 38
    // is open, and the next line marks it as done so that Claim is shown.
    missions().setSpecialMissionClear(serverStep - 1);
    missions().clearSpecialMission(serverStep);
    tap("SPECIAL_MISSION");
    EXPECT_TRUE(find("TAB_SPECIAL_MISSIONS")->find(UIReddot::nodeName)->isVisible());
    tap("MISSION_CLAIM");
    EXPECT_TRUE(PopupLoading::isShow());
    // The newest request is the one that the tap has just sent.
    http.answer(http.requests.size() - 1, c.reply);
    step();
    EXPECT_FALSE(PopupLoading::isShow());
    EXPECT_TRUE(shows(ui::text(c.message)));
    closePopup();
    const Node* button = find(c.stepsOn ? "MISSION_GO" : "MISSION_CLAIM");
    ASSERT_TRUE(button);
    // The tag is the number of the mission: 38 on Claim after a failure, 39 on Go after a success.
    EXPECT_EQ(button->tag(), serverStep + c.stepsOn);
    closePopup();
  }
}

TEST_F(MissionPopupTest, OneStepAsksForARatingWhereThereIsAPageUnlessThePlayerHasAgreed) {
  beVeteran();
  enterStage();
  // Each of the first three rows lacks one condition: the right step, a player who has not agreed
  // yet, a page. The row that does ask comes last, so its popup cannot be mistaken for that of
  // another.
  for (const auto& [idx, page, agreed, asks] : {std::tuple(23, "/page", 0, false),
                                                {24, "/page", 1, false},
                                                {24, "", 0, false},
                                                {24, "/page", 0, true}}) {
    setSetting("rating_page", page);
    Store::setInteger(PopupReviewMarket::agreedKey, agreed);
    missions().setSpecialMissionClear(idx - 1);
    // Claims without the popup, so only the question about the rating can come up.
    missions().requestMissionReward(nullptr, idx);
    run(3);
    EXPECT_EQ(popup<PopupReviewMarket>() != nullptr, asks) << idx;
  }
}

TEST_F(MissionPopupTest, TheOtherTabsHaveTheOpenMissionInTheirBanner) {
  beVeteran();
  const int step = missions().getSpecialMissionClear() + 1;
  enterStage();
  // Marks the open mission as done but leaves its reward, so the banner offers Claim.
  missions().clearSpecialMission(step);
  PopupMissionDefault::create(E_MISSION::DAILY)->show();
  run(0.1f);
  tap("TAB_WEEKLY");
  // The numbers depend on the clock at the start of the test, so letting much time pass before
  // this line would change them.
  EXPECT_EQ(text("TIME_LEFT"), ui::text("t_server_dailymission_weekleft", 4, 12, 0));
  run(0.5f);
  picture("weekly");

  tap("MISSION_CLAIM");
  // The claim went through on the weekly tab. The popup stays open and its banner goes on to the
  // next mission.
  EXPECT_EQ(missions().getSpecialMissionClear(), step);
  tap("MISSION_GO");
  EXPECT_FALSE(popup<PopupMissionDefault>());
}

TEST_F(MissionPopupTest, TheSwitchHidesTheMissionOnTheStage) {
  enterStage();
  tap("DAILY_MISSION");
  // The mission is shown at first, so the first tap hides it and the second brings it back.
  for (const bool isShown : {false, true}) {
    tap("SHOW_ON_STAGE");
    EXPECT_EQ(find("SPECIAL_MISSION")->isShown(), isShown);
  }
}

TEST_F(MissionPopupTest, ShortcutsShowTheirListAndCloseThePopup) {
  struct Case {
    E_SHORTCUTS target;
    HelloWorld::E_GAME_STATE list;
    int artifactTab;
  };
  beVeteran();
  enterStage();
  // The order matters for the artifact tab, which is checked for every target but changed only by
  // some. PRISON expects SPECIAL because the row before it has left the header there.
  for (const Case& c : {Case{E_SHORTCUTS::WEAPON, HelloWorld::EQUIP, CellArtifactTop::CHAINS},
                        Case{E_SHORTCUTS::PET, HelloWorld::PET, CellArtifactTop::CHAINS},
                        Case{E_SHORTCUTS::QUEST, HelloWorld::QUEST, CellArtifactTop::CHAINS},
                        Case{E_SHORTCUTS::RELIC, HelloWorld::RELIC, CellArtifactTop::RELICS},
                        Case{E_SHORTCUTS::ARTIFACT_CHAINS, HelloWorld::ARTIFACT, CellArtifactTop::CHAINS},
                        Case{E_SHORTCUTS::ARTIFACT_SPECIAL, HelloWorld::ARTIFACT, CellArtifactTop::SPECIAL},
                        Case{E_SHORTCUTS::PRISON, HelloWorld::DUNGEON_INPUT, CellArtifactTop::SPECIAL}}) {
    SCOPED_TRACE(static_cast<int>(c.target));
    takeShortcut(c.target);
    EXPECT_FALSE(popup<PopupMissionDefault>());
    EXPECT_EQ(stage().getGameState(), c.list);
    EXPECT_EQ(stage().lists().artifactHeader().getTabType(), c.artifactTab);
  }
}

TEST_F(MissionPopupTest, WhoMayNotGoThereYetIsToldWhyOverTheMissions) {
  beVeteran();
  enterStage();
  for (const auto& [target, message] : {std::pair{E_SHORTCUTS::MINE, "t_ui_error_12"},
                                        std::pair{E_SHORTCUTS::RAID, "t_ui_new_raid_condition_1"},
                                        std::pair{E_SHORTCUTS::DEVIL, "t_ui_error_28"}}) {
    takeShortcut(target);
    EXPECT_TRUE(shows(ui::text(message))) << message;
    // The first close removes the message and the second the missions, so that the next target
    // starts from the bare stage.
    closePopup();
    EXPECT_TRUE(popup<PopupMissionDefault>());
    closePopup();
  }
  // takeShortcut is of no use here, because the opening is changed between the two taps.
  missions().getOpenStep()->setShortcutType(E_SHORTCUTS::COSTUME);
  tap("SPECIAL_MISSION");
  TutorialManager::getInstance()->setOpenData(E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION, 38, false);
  tap("MISSION_GO");
  EXPECT_TRUE(shows("Opens with mission 38, or on floor 100."));
  EXPECT_TRUE(popup<PopupMissionDefault>());
}

TEST_F(MissionPopupTest, AMissionNamesTheArtifactThatHasToBeCompleteFirst) {
  beVeteran();
  UserInfo* user = UserInfo::getInstance();
  const auto expectGoal = [this](int mission, const std::string& goal) {
    missions().setSpecialMissionClear(mission - 1);
    // The stage is entered again for each mission, so that its title is made for the number just
    // set.
    enterStage();
    EXPECT_EQ(text("QUEST_TITLE"), goal);
    look(std::to_string(mission));
    tap("SPECIAL_MISSION");
    EXPECT_TRUE(eyes::says(popup<PopupMissionDefault>(), goal));
    look(std::to_string(mission) + "_popup");
    closePopup();
  };
  constexpr E_ARTIFACT roaringShell = 13, vialOfWrath = 18;
  // One level short of the 99,999 that the goal asks for.
  user->setArtifactLevel(place, artifact::attack, 99998, false);
  expectGoal(130, "First: \"Urn of Fury\" to Lv. 99,999");
  expectGoal(126, "First: \"Urn of Fury\" to Lv. 99,999");
  user->setArtifactLevel(place, artifact::attack, 99999, false);
  // Completing the artifact has to change the title on the running stage, without entering it
  // again.
  runUntil([this] { return !text("QUEST_TITLE").starts_with("First"); }, 3);
  expectGoal(126, "Artifact \"Roaring Shell\" to Lv. 50,000");
  // Enough for mission 126, which asks for 50,000, but 130 needs the same artifact complete.
  user->setArtifactLevel(place, roaringShell, 50000, false);
  expectGoal(130, "First: \"Roaring Shell\" to Lv. 99,999");
  // Any artifact of the generation before brings this one, so the furthest is the next to be there.
  user->setArtifactLevel(place, roaringShell, 99999, false);
  // Roaring Shell is complete and Vial of Wrath is not, so the goal has to name the second.
  user->setArtifactLevel(place, vialOfWrath, 50000, false);
  expectGoal(135, "First: \"Vial of Wrath\" to Lv. 99,999");
}

TEST_F(MissionPopupTest, TheShortcutToTheDevilDomainAsksBeforeItEndsAPrisonRun) {
  beVeteran();
  // High enough for the domain to let him in, so that the question about the prison is what holds
  // him up.
  UserInfo::getInstance()->setHighFloor(place, 10000);
  enterStage();
  PrisonManager::getInstance()->setDungeonPlay(true);
  takeShortcut(E_SHORTCUTS::DEVIL);
  // He is still on the stage, as nothing happens before he confirms.
  EXPECT_EQ(scene()->tag(), UtilsScene::STAGE);
  pressText(ui::text("t_ui_confirm"));
  step();
  EXPECT_EQ(scene()->tag(), UtilsScene::DEVIL);
}

}  // namespace
