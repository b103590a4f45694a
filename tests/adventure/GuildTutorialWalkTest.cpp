/*
 * Plays the guild's tutorial through its popups and compares the stored step with the expected one
 * after each part. The fixture cuts the walk into sendTheParty, claim, craft, lookAtRelics,
 * furnish and meet, which need this order because each starts from the step and the screen that
 * the one before has left. The tests join these parts and disturb them in between, with the back
 * key, a restart, lost requests or lost replies. The last tests cover a guild that skips the walk
 * and two explanations that come after it.
 */
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"
#include "game/adventure/map/PopupAdventureFriend.h"
#include "game/adventure/map/PopupAdventureWorldMap.h"
#include "game/adventure/parties/PopupAdventureParty.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/social/friends/PopupFriend.h"
#include "game/ui/hud/PopupButtonForceTutorial.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/adventure/HallTest.h"

namespace {

using namespace guild::step;

// The player owns nothing but his weapon, and does only what he is told.
class GuildTutorialWalk : public HallTest {
 protected:
  // The step constants are also the numbers at the end of the text keys, so one argument names
  // both the step and its message.
  void read(int explained) {
    const std::string number = std::to_string(explained);
    EXPECT_TRUE(shows(ui::text("t_ui_advt_tutorial_manager_msg_" + number))) << number;
    picture("explains_" + number);
    go("UNDERSTOOD");
    EXPECT_FALSE(popup<PopupAdventureTutorial>()) << number;
  }
  // For a button that the tutorial points at, while go also takes one that is just on the screen.
  // A fatal failure only leaves this method, so callers wrap whole parts in
  // ASSERT_NO_FATAL_FAILURE.
  void follow(const std::string& button) {
    // The button has to hang below the force popup at this moment. Being found is not enough, as
    // the same name may belong to a button that is not lifted.
    const Node* lifted = find(button);
    ASSERT_TRUE(lifted && lifted->ancestor<PopupButtonForceTutorial>()) << button << " is not pointed at";
    picture("points_at_" + button);
    go(button);
  }
  // Half a second has to be enough for the tap's effects, and neither a message box nor a spinner
  // may be left. Where an error is expected, failAt takes its place.
  void go(const std::string& button) {
    tap(button);
    run(0.5f);
    EXPECT_FALSE(popup<PopupDefault>()) << "a notice after " << button;
    EXPECT_FALSE(PopupLoading::isShow()) << "a spinner after " << button;
  }

  void sendTheParty() {
    read(sendParty);
    follow("SLOT_1");
    // Neither the back key nor CLOSE may lead out of the map while its stage is still to be
    // chosen, hence the map is asserted after both.
    pressBack();
    go("CLOSE");
    ASSERT_TRUE(popup<PopupAdventureWorldMap>());
    picture("map");
    go("AREA_1");
    picture("stages");
    go("STAGE_0");
    ASSERT_FALSE(popup<PopupAdventureWorldMap>());
    ASSERT_EQ(guild::tutorialStep(), claimReward);
  }
  void claim() {
    picture("under_way");
    // While the party is away the other three ways are shut, so the player can only wait for it.
    for (const char* button : {"RELICS", "OFFICE", "CREW"}) EXPECT_FALSE(find<MenuItem>(button)->isEnabled());
    // The slot that opened the map before now hands out the reward, but only once its label says
    // so.
    waitForTheParty();
    go("SLOT_1");
    ASSERT_EQ(guild::tutorialStep(), craftRelics);
  }
  void craft() {
    read(craftRelics);
    follow("RELICS");
    follow("CRAFT_TEN");
    run(6);
    picture("crafted");
    go("CLOSE");
    ASSERT_EQ(guild::tutorialStep(), seeRelics);
  }
  // Needs the relics' window open and leaves it open. The callers close it themselves, each in its
  // own way, before they furnish.
  void lookAtRelics() {
    follow("RELIC_TAB_1");
    read(seeRelics);
    picture("relics");
    ASSERT_EQ(guild::tutorialStep(), upgradeOffice);
  }
  // Ends with the office still open, after closing the result and the window below it. Nothing may
  // be pointed at between these two closings.
  void furnish() {
    follow("OFFICE");
    read(upgradeOffice);
    follow("FURNITURE_1");
    follow("BUY_LEVEL");
    ASSERT_TRUE(popup<PopupAdventureUpgradeComplete>());
    go("CLOSE");
    EXPECT_FALSE(popup<PopupButtonForceTutorial>());
    go("CLOSE");
    ASSERT_EQ(guild::tutorialStep(), meetCrew);
  }
  // The last part of each full walk. The crew's popup opens before the explanation and has to
  // outlive it.
  void meet() {
    follow("CREW");
    read(meetCrew);
    ASSERT_EQ(guild::tutorialStep(), AdventureManager::tutorialFinished);
    ASSERT_TRUE(popup<PopupAdventureParty>());
  }

  // As if the game had been closed and started again.
  void comeBackLater() {
    while (auto* open = popup<DelegatePopup>()) open->hide();
    // The manager is a singleton that outlives the popups hidden above, so it has to be told as
    // well before the guild is entered again.
    manager().setLoadAll();
    run(0.2f);
    enterGuild();
  }
  // The counterpart of go: the general error must be shown, and confirms also closes it, so that
  // the next tap reaches what lies below.
  void failAt(const std::string& button) {
    tap(button);
    run(0.5f);
    EXPECT_TRUE(confirms(ui::text("t_ui_error_30"))) << button;
    EXPECT_FALSE(PopupLoading::isShow()) << button;
  }
  void waitForTheParty() {
    runUntil([this] { return shows(ui::text("t_ui_advt_launch_reward_bt")); }, 10);
  }
};

TEST_F(GuildTutorialWalk, LeadsFromTheDungeonTabToTheFirstRealAdventure) {
  enterGuild();
  EXPECT_EQ(popup<PopupAdventureGuild>()->z(), 1001);
  ASSERT_NO_FATAL_FAILURE(sendTheParty());
  ASSERT_NO_FATAL_FAILURE(claim());
  ASSERT_NO_FATAL_FAILURE(craft());
  ASSERT_NO_FATAL_FAILURE(lookAtRelics());
  go("CLOSE");
  ASSERT_NO_FATAL_FAILURE(furnish());
  go("CLOSE");
  ASSERT_NO_FATAL_FAILURE(meet());
  // The guild sinks from 1001 to 999 once the tutorial is over, which puts the crew's popup at
  // 1000 above it.
  EXPECT_EQ(popup<PopupAdventureGuild>()->z(), 999);
  EXPECT_EQ(popup<PopupAdventureParty>()->z(), 1000);
  picture("crew");

  // The first CLOSE leaves the crew, the next three taps send the party to a stage of the player's
  // choice, and the last CLOSE leaves the guild.
  for (const char* button : {"CLOSE", "SLOT_1", "AREA_1", "STAGE_1", "CLOSE"}) go(button);
  ASSERT_TRUE(manager().getInfoParty(1)->isRunning());
  ASSERT_FALSE(popup<PopupAdventureGuild>());

  // The stage tells him when the party is back.
  EXPECT_FALSE(find("ADVENTURE")->isShown());
  // Moving the clock one second past the end spares the test the whole adventure.
  setTime(manager().getInfoParty(1)->getEndTime() + 1);
  run(1.1f);
  go("ADVENTURE");
  go("SLOT_1");
  EXPECT_FALSE(manager().getInfoParty(1)->isRunning());
}

TEST_F(GuildTutorialWalk, TheShopAndTheFriendsOpenOnTop) {
  enterGuild();
  ASSERT_NO_FATAL_FAILURE(sendTheParty());
  const Vec2 gems(30, 792);
  tap(gems);
  tap("SHOP");
  run(0.5f);
  picture("shop");
  tap("CLOSE");
  EXPECT_FALSE(popup<PopupPurchase>());

  // The guild may have got on with another device.
  constexpr int friendsLevel = 5;
  give::guildLevel(server(), friendsLevel);
  // The server gets the level and the manager the step. The guild is then closed and entered anew
  // to take up both.
  manager().setTutorialStep(meetCrew, true);
  go("CLOSE");
  enterGuild();
  // At this step the tutorial points at CREW, so it is put away before other buttons are tapped.
  popup<PopupButtonForceTutorial>()->hide();
  for (const char* button : {"SLOT_FRIEND", "ADD_FRIEND", "FRIEND_TAB_2", "RECOMMEND_INFO"}) tap(button);
  picture("friends");
  tap(findText(ui::text("t_ui_confirm")));
  // The friends' popup lies on the adventure's own one, and each needs its CLOSE.
  for (const char* topmost : {"CLOSE", "CLOSE"}) go(topmost);
  EXPECT_FALSE(popup<PopupFriend>() || popup<PopupAdventureFriend>());
}

TEST_F(GuildTutorialWalk, TheBackKeyLeadsOnLikeTheCloseButtons) {
  enterGuild();
  ASSERT_NO_FATAL_FAILURE(sendTheParty());
  ASSERT_NO_FATAL_FAILURE(claim());
  ASSERT_NO_FATAL_FAILURE(craft());
  ASSERT_NO_FATAL_FAILURE(lookAtRelics());
  // Unlike go, pressBack lets no time pass, so the run has to follow before the next button is
  // looked for.
  pressBack();
  run(0.2f);
  ASSERT_NO_FATAL_FAILURE(furnish());
  pressBack();
  run(0.2f);
  meet();
}

TEST_F(GuildTutorialWalk, GoesOnWhereThePlayerHasLeftIt) {
  enterGuild();
  ASSERT_NO_FATAL_FAILURE(sendTheParty());
  comeBackLater();
  ASSERT_NO_FATAL_FAILURE(claim());
  comeBackLater();
  read(craftRelics);
  follow("RELICS");
  follow("CRAFT_TEN");
  // He has spent his cores, and never saw what came of them.
  comeBackLater();
  // The craft counts although its result was never seen: craftRelics is not explained again, and
  // the walk goes on at the relics' tab.
  EXPECT_FALSE(popup<PopupAdventureTutorial>());
  follow("RELICS");
  ASSERT_NO_FATAL_FAILURE(lookAtRelics());
  comeBackLater();
  ASSERT_NO_FATAL_FAILURE(furnish());
  comeBackLater();
  meet();
}

TEST_F(GuildTutorialWalk, EachRequestThatIsLostCanBeMadeAgain) {
  // Each loss hits the first matching request and is then used up. As the server never sees that
  // request, the same action must work when repeated.
  lose(Loss::REQUEST, "/adventure/info/");
  tap("DUNGEON_INPUT");
  failAt("DUNGEON_6");
  ASSERT_FALSE(popup<DelegatePopup>()) << "nothing points into a window that has closed";

  enterGuild();
  read(sendParty);
  follow("SLOT_1");
  go("AREA_1");
  lose(Loss::REQUEST, "UpdateAdventureArea");
  failAt("STAGE_0");
  // The failure has closed the map, so the way to the stage starts at the slot again.
  for (const char* button : {"SLOT_1", "AREA_1", "STAGE_0"}) go(button);

  waitForTheParty();
  lose(Loss::REQUEST, "FinishAdventureArea");
  failAt("SLOT_1");
  enterGuild();
  // A lost save has to pass in silence: claim goes through go, which accepts no notice, and the
  // step must still move on.
  lose(Loss::REQUEST, "/save");
  ASSERT_NO_FATAL_FAILURE(claim());

  read(craftRelics);
  lose(Loss::REQUEST, "/core/list/");
  follow("RELICS");
  lose(Loss::REQUEST, "MakeAdventureRelic");
  failAt("CRAFT_TEN");
  // After the failed craft the relics are opened anew, and the tutorial must point at CRAFT_TEN a
  // second time.
  go("RELICS");
  follow("CRAFT_TEN");
  run(6);
  go("CLOSE");

  lose(Loss::REQUEST, "/relic/list/");
  failAt("RELIC_TAB_1");
  go("RELICS");
  ASSERT_NO_FATAL_FAILURE(lookAtRelics());
  go("CLOSE");
  lose(Loss::REQUEST, "/save");
  ASSERT_NO_FATAL_FAILURE(furnish());
  go("CLOSE");
  meet();
}

TEST_F(GuildTutorialWalk, WhatTheServerHasDoneCountsThoughItsReplyIsLost) {
  enterGuild();
  read(sendParty);
  follow("SLOT_1");
  go("AREA_1");
  // Here the server does its work before the exchange fails, so repeating the action would be
  // wrong. The step has to move on without another tap on the stage.
  lose(Loss::REPLY, "UpdateAdventureArea");
  failAt("STAGE_0");
  ASSERT_EQ(guild::tutorialStep(), claimReward);

  // The minerals are gone with this one, so the office mustn't ask for any.
  waitForTheParty();
  lose(Loss::REPLY, "FinishAdventureArea");
  failAt("SLOT_1");
  enterGuild();

  read(craftRelics);
  follow("RELICS");
  lose(Loss::REPLY, "MakeAdventureRelic");
  failAt("CRAFT_TEN");
  // No second CRAFT_TEN: the relics exist already, and the walk continues with looking at them.
  go("RELICS");
  ASSERT_NO_FATAL_FAILURE(lookAtRelics());
  go("CLOSE");
  ASSERT_NO_FATAL_FAILURE(furnish());
  go("CLOSE");
  meet();
}

TEST_F(GuildTutorialWalk, TheMapCanBeLeftWhenItsOnlyStageIsTaken) {
  // The only stage is reported as taken, so nothing is left to choose. Unlike in sendTheParty,
  // CLOSE must now lead out of the map and the guild.
  answer("/adventure/info",
         R"({"_result":1,"_adventure_ticket":5,"_adventure_area_list":[{"category":1,"stage":0}]})");
  enterGuild();
  read(sendParty);
  follow("SLOT_1");
  for (const char* button : {"AREA_1", "CLOSE", "CLOSE", "CLOSE"}) go(button);
  EXPECT_FALSE(popup<PopupAdventureGuild>());
}

TEST_F(GuildTutorialWalk, AGuildThatHasLevelsSkipsItAndOpensItsPopupsOnTop) {
  // Only the level is given and the tutorial is not marked as finished, so it is the level that
  // makes the guild skip it.
  give::guildLevel(server(), 3);
  enterGuild();
  EXPECT_FALSE(popup<PopupAdventureTutorial>());
  go("CREW");
  EXPECT_LT(popup<PopupAdventureGuild>()->z(), popup<PopupAdventureParty>()->z());
}

TEST_F(GuildTutorialWalk, ASecondCoreAndTheFriendsPartiesAreExplainedOnce) {
  // Numbers of explanations outside the walk. HallTest checks that reading 7 or 8 leaves the step
  // alone.
  constexpr int secondCore = 7, friendsParties = 8;
  // One whole adventure of the first party: send it, put the clock past its end and collect the
  // reward.
  const auto explore = [this](const char* area, const char* stage) {
    for (const char* button : {"SLOT_1", area, stage}) go(button);
    setTime(manager().getInfoParty(1)->getEndTime() + 1);
    run(1.1f);
    go("SLOT_1");
  };
  give::furnitureLevel(mapTable, 5);
  // The level comes from the settings, so the test still holds when the friends' parties open at
  // another one.
  enterGuildOfLevel(manager().getSettingInt("advt_open_lv_friend", 0));
  explore("AREA_1", "STAGE_1");
  read(friendsParties);
  run(4);
  explore("AREA_2", "STAGE_1");
  read(secondCore);
  run(4);
  // Both explanations have been read by now, so a third return has to bring none.
  explore("AREA_1", "STAGE_2");
  EXPECT_FALSE(popup<PopupAdventureTutorial>());
}

}  // namespace
