/*
 * Plays the start of the game from the first screen to the fight against a server whose answers
 * the test can replace by path. The intro works through 41 jobs, among them tables, time, account,
 * saved game and summary, and the tests stop it at chosen ones to see whether it waits, asks,
 * tries again or goes on. Most tests first call playFromFirstStart() to get a stored player, then
 * change a table, an answer or the clock and call launch() for a later start. The store and the
 * fake server outlive launch(), while pointers to the game's singletons must be fetched again
 * after it.
 */
#include "game/shell/start/IntroScene.h"

#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/InfoTownReward.h"
#include "game/home/town/TownManager.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/InfoPetSkin.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/AdSlots.h"
#include "game/social/friends/FriendManager.h"
#include "game/social/ranking/RankingManager.h"
#include "game/story/DialogManager.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "tests/support/ApplicationTest.h"

namespace {

class IntroSceneTest : public ApplicationTest {
 protected:
  // The server has no newer tables, so it stays.
  void setParameter(const std::string& row) {
    // The address of the notice is always part of the table, so each test that sets a parameter
    // also makes the notice available. The row must be one complete JSON object; "{}" adds
    // nothing.
    setTable(E_TABLE::PARAMETER, R"([{"key":"notice_url","value_string":"/notice/%s"},)" + row + "]");
    forcedAnswers["/table/v1/list"] = "{}";
  }
  // Three seconds are given to the start so that going on by mistake would show.
  void expectToStay() {
    run(3);
    EXPECT_FALSE(isInFight());
  }
  void saveToCloud() {
    DataManager::getInstance()->requestSave();
    step();
  }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
  static int userIdx() { return AccountManager::getInstance()->getUserIdx(); }
};

TEST_F(IntroSceneTest, ANewPlayerWalksIntoTheFight) {
  launch();
  waitUntil([this] { return find("STORY_NEXT"); }, "the story");
  while (find("STORY_NEXT") && !HasFailure()) tap("STORY_NEXT");
  run(1);
  picture("agreement");
  // Four of the 41 jobs are done by now. The rest waits for the agreement.
  EXPECT_EQ(text("LABEL_TEXT"), "Opening the dungeon (4/41)");

  // The box is a switch that is on at first. This tap takes the tick away, so ACCEPT refuses and
  // stores nothing; the same tap later puts it back and ACCEPT goes through.
  tap("AGREE_1");
  tap("ACCEPT");
  EXPECT_TRUE(shows(ui::text("t_ui_error_38")));
  tapText("t_ui_confirm");
  EXPECT_FALSE(Store::boolean("u_a"));
  tap("AGREE_1");
  tap("ACCEPT");

  // From here on the test looks at what the start leaves behind: an account, the server's time,
  // the tables and a play time that has begun to count.
  waitUntil(isInFight, "the fight");
  run(3);
  picture("fight");
  EXPECT_FALSE(BaseGameScene::isPopupShow());
  EXPECT_GT(userIdx(), 0);
  EXPECT_TRUE(AccountManager::getInstance()->isUserNickFirst());
  EXPECT_TRUE(UtilsDate::isTimeServer());
  EXPECT_TRUE(GameData::getInstance()->GetArtifactInfo(1));
  EXPECT_GE(DataManager::getHistoryDataInt(E_HISTORY_DATA::PLAY_TIME), 3);
  // A new player has to wait about an hour for these two slots. The 60 s of tolerance cover the
  // time played so far.
  for (const E_SHOP_ADS slot : {adSlot::goldAtHome, adSlot::goldForQuest})
    EXPECT_NEAR(UserInfo::getInstance()->getAdsTime(slot), 3600, 60) << "Gold for videos comes later";
}

TEST_F(IntroSceneTest, ALaterStartTakesLessThanFiveSecondsAndKeepsTheProgress) {
  playFromFirstStart();
  const int player = userIdx();
  UserInfoMoney::getInstance()->setGem(777, true);
  // Read back after the change, so the comparison holds whatever amount setGem() arrives at.
  const int before = gems();
  launch();
  // The rest of the five seconds is for opening the window and building the stage.
  EXPECT_TRUE(waitUntil(isInFight, "the fight", 3.5f));
  EXPECT_EQ(userIdx(), player);
  EXPECT_EQ(gems(), before);
}

TEST_F(IntroSceneTest, TheNoticeHidesForADayWhenAsked) {
  const auto showsAfter = [this](int seconds) {
    UserInfoConfig::getInstance()->setFunction(E_FUNCTION_ACTIVE::OFFLINE, false);
    stayAway(seconds);
    launch();
    waitUntil(isInFight, "the fight");
    return find("Popup_Notic") != nullptr;
  };
  playFromFirstStart();
  // No address for the notice is set yet, so none opens even for a player who has not hidden it.
  // The next start has the address and shows it.
  EXPECT_FALSE(showsAfter(0));
  setParameter("{}");
  ASSERT_TRUE(showsAfter(0));
  run(0.5f);
  picture("notice");
  // On its first page the notice has nowhere to go back to. The button appears with the help page
  // and brings the player back from it.
  EXPECT_FALSE(find("BACK")->isVisible());
  pressText("How does the game work?");
  run(0.3f);
  picture("help");
  EXPECT_TRUE(find("BACK")->isVisible());
  tap("BACK");
  tap("HIDE_TODAY");
  pressBack();
  // The two absences add up: 86340 s leave the notice hidden for another minute, and the 60 s of
  // the next call complete the 24 hours.
  EXPECT_FALSE(showsAfter(24 * 60 * 60 - 60));
  EXPECT_TRUE(showsAfter(60));
}

TEST_F(IntroSceneTest, AFailedStepIsTriedAgainFromThere) {
  // Each row breaks one step, either by no connection or by a reply that arrives but can't be
  // used. Both must end in the same message.
  const struct {
    const char* path;
    const char* answer;
  } cases[] = {{"/", unreachable},
               {"/table/v1/list", "no JSON"},
               {"/time/utc/timestamp", unreachable},
               {"/time/utc/timestamp", R"({"result":0})"},
               {"/v3/user/info", unreachable},
               {"/v3/user/info", "{}"},
               {"/v4/load", unreachable},
               {"/contents/info", unreachable}};
  playFromFirstStart();
  for (const auto& [path, answer] : cases) {
    SCOPED_TRACE(std::string(path) + " " + answer);
    forcedAnswers = {{path, answer}};
    launch();
    ASSERT_TRUE(waitForText("t_ui_error_2"));
    // The answer is still forced, so trying again fails again and the box must come back.
    tapText("t_ui_confirm");
    expectToStay();
    ASSERT_TRUE(shows(ui::text("t_ui_error_2")));

    const size_t eventRequests = http.sentTo("/v1/event/info").size();
    // A start that broke at "/" or at the table list had not asked for the events yet and does so
    // once after the retry. All later steps had, and repeating that request would mean that the
    // start began from the top instead of from the failed step.
    const bool isBeforeEvents = std::string("/table/v1/list").starts_with(path);
    forcedAnswers.clear();
    tapText("t_ui_confirm");
    ASSERT_TRUE(waitUntil(isInFight, "the fight"));
    EXPECT_EQ(http.sentTo("/v1/event/info").size(), eventRequests + isBeforeEvents);
  }
}

TEST_F(IntroSceneTest, RequestsThatFailTogetherShareOneBox) {
  playFromFirstStart();
  setSetting("support_mail", "help@game");
  // Two requests of the same step fail at once. If each had its own box, one would be left over
  // after the confirmation.
  forcedAnswers = {{"/time/", unreachable}, {"/v3/user/info", unreachable}};
  launch();
  ASSERT_TRUE(waitForText("t_ui_error_2"));
  for (int tries = 0; tries < 3; ++tries) tapText("t_ui_confirm");
  // Replacing the whole map also frees the time and the user's data. One tap must then repeat
  // both: the time arrives, and the player's data leads on to the ban.
  forcedAnswers = {{"/ban/", R"({"_ban":true})"}};
  tapText("t_ui_confirm");
  EXPECT_TRUE(UtilsDate::isTimeServer());
  EXPECT_TRUE(shows(ui::text("t_ui_menu_contactus")));
  EXPECT_FALSE(shows(ui::text("t_ui_error_2")));
}

TEST_F(IntroSceneTest, NewTablesCountInTheStartThatDownloadsThem) {
  // Takes one number from each list or value that is filled from the tables emptied below, so a
  // list that is filled twice or stays empty is noticed.
  const auto countRecords = [] {
    return std::vector<size_t>{TownManager::getInstance()->getListTownReward().size(),
                               SpecialMissionManager::getInstance()->getListSpecialMission().size(),
                               CostumeManager::getInstance()->getCostumeAll().size(),
                               PetManager::getInstance()->getListPetSkin().size(),
                               StoryManager::getInstance()->getStoryAll().size(),
                               DialogManager::getInstance()->getListDialogByType("EVENT").size(),
                               static_cast<size_t>(InfiniteArtifactManager::getInstance()->getMaxGrade())};
  };
  playFromFirstStart();
  const std::vector<size_t> counts = countRecords();
  using enum E_TABLE;
  // Empties the stored tables, so that what is counted at the end can have come only from the
  // download.
  for (const E_TABLE table :
       {TAMRIN_TOWN_REWARD, SPECIAL_MISSION, COSTUME, PET_COSTUME, STORY, DIALOG_LIST, ARTIFACT_BEYOND})
    setTable(table, "[]");

  // The tables before this one arrive.
  forcedAnswers["/table/file/info_story"] = unreachable;
  launch();
  ASSERT_TRUE(waitForText("t_ui_error_2"));
  // The story table is still out of reach, so this attempt stops at the same place. The one after
  // it completes the download, and the tables that had already arrived must not be counted again.
  tapText("t_ui_confirm");
  ASSERT_TRUE(waitForText("t_ui_error_2"));
  forcedAnswers.clear();
  tapText("t_ui_confirm");
  enterFight();
  EXPECT_EQ(countRecords(), counts);
}

TEST_F(IntroSceneTest, TheVeryFirstStartCanSayThatTheServerIsAway) {
  // "/" matches every path, so nothing at all is answered on a start that has no player yet.
  forcedAnswers = {{"/", unreachable}};
  launch();
  ASSERT_TRUE(waitForText("t_ui_error_2"));
  run(0.5f);
  picture("retry");
  forcedAnswers.clear();
  tapText("t_ui_confirm");
  passStoryAndAgreement();
  enterFight();
}

TEST_F(IntroSceneTest, WhatTheGameCanDoWithoutDoesNotHoldItUp) {
  // Events, ban check, player count, push settings and notice are extras. Each of them fails here,
  // and the start has to pass without asking anything.
  for (const char* path : {"/v1/event/info", "/ban/", "/user/count/info", "/push/info", "/notice/"})
    forcedAnswers[path] = unreachable;
  playFromFirstStart();
  EXPECT_TRUE(isInFight());
}

TEST_F(IntroSceneTest, WhoIsNotSignedInPlaysWithoutAnAccount) {
  setRemoteValue("user_agree_skip", true);
  // The login gets no answer, so the test can first see the start wait for it and then report the
  // failure itself.
  java.answers["LoginGooglePlus"] = Value();
  launch();
  waitUntil([this] { return find("STORY_NEXT"); }, "the story");
  while (find("STORY_NEXT") && !HasFailure()) tap("STORY_NEXT");
  // The agreement is skipped by the remote value, but it must be stored as given.
  EXPECT_TRUE(Store::boolean("u_a"));
  expectToStay();
  const size_t sent = http.requests.size();
  AccountManager::getInstance()->loginResult(false, "");
  // A failed login settles all remaining jobs at once. Not one more request goes out, as there is
  // no account to ask for.
  EXPECT_EQ(UtilsScene::findChild<IntroScene>()->checkFinishJob(), 41);
  EXPECT_EQ(http.requests.size(), sent);
  enterFight();
}

TEST_F(IntroSceneTest, MaintenanceAndVersionsStopOrAsk) {
  const struct {
    const char* key;
    const char* value;
    const char* message;  // null: the start goes on by itself
    // The rows are made for a game of version 1.0.0. A maintenance list that names another version
    // or can't be read is ignored, an equal forced version is enough, a newer ordinary version
    // asks, and a newer forced one stops the game. The quotes keep their backslashes because the
    // list is placed inside another JSON string.
    bool mayGoOn;
  } cases[] = {{"maintainance_version", R"([\"1.0.1\"])", nullptr, true},
               {"maintainance_version", "[", nullptr, true},
               {"aos_force_version", "1.0.0", nullptr, true},
               {"aos_version", "1.1.0", "t_ui_system_update_message", true},
               {"aos_force_version", "1.0.1", "t_ui_system_update_message", false},
               {"maintainance_version", R"([\"0.9\",\"1.0.0\"])", "t_ui_error_47", false},
               {"maintainance", "", "t_ui_error_47", false}};
  playFromFirstStart();
  setSetting("store_page", "/page");
  for (const auto& [key, value, message, mayGoOn] : cases) {
    SCOPED_TRACE(std::string(key) + " " + value);
    setParameter(SafeFormat::fill(R"({"key":"%s","value_integer":1,"value_string":"%s"})", key, value));
    launch();
    if (message) {
      ASSERT_TRUE(waitForText(message));
      // Opening the store page must not close the message, otherwise a forced update could be
      // passed by going there and back.
      if (shows(ui::text("t_ui_system_update_shortcut"))) tapText("t_ui_system_update_shortcut");
      EXPECT_TRUE(shows(ui::text(message)));
      if (shows(ui::text("t_ui_confirm"))) tapText("t_ui_confirm");
    }
    if (mayGoOn) {
      waitUntil(isInFight, "the fight");
    } else {
      expectToStay();
      // Maintenance ends the game after the confirmation, a forced update keeps it waiting. The
      // rows without a message may all go on, so message is never null here.
      EXPECT_EQ(Engine::isEnding(), message == std::string("t_ui_error_47"));
    }
  }
}

TEST_F(IntroSceneTest, ABannedPlayerCanOnlyWriteOrLeave) {
  const std::string suspended = "This account has been suspended.\n\n";
  // Kind 1 puts the end of the ban into its text, and 7 is a kind without a text of its own and
  // falls back to the default. Kind 2 comes last because it takes the player's progress, which the
  // gems must show as untouched until then.
  const std::pair<int, std::string> cases[] = {
      {0, suspended + ui::text("t_ban_text_1")},
      {1, "This account is suspended until\n2030-01-02 UTC+09:00.\nYou can play again afterwards."},
      {7, suspended + ui::text("t_ban_text_default")},
      {2, suspended + ui::text("t_ban_text_2")}};
  playFromFirstStart();
  setSetting("support_mail", "help@game");
  const std::string id = AccountManager::getInstance()->getUserID();
  UserInfoMoney::getInstance()->setGem(777, true);
  forcedAnswers["/ban/"] = R"({"_ban":true,"_ban_type":2})";
  // On a friend's server the same ban of kind 2 must not erase anything stored at home.
  TovHttpNew::_isGuest = true;
  launch();
  waitForText("t_ui_menu_contactus");
  EXPECT_GE(gems(), 777) << "What he has at home is no business of his friend's server";
  TovHttpNew::_isGuest = false;

  for (const auto& [kind, message] : cases) {
    forcedAnswers["/ban/"] =
        SafeFormat::fill(R"({"_ban":true,"_end_data":"2030-01-02","_ban_type":%d})", kind);
    launch();
    ASSERT_TRUE(waitForText("t_ui_menu_contactus"));
    tapText("t_ui_menu_contactus");
    expectToStay();
    EXPECT_TRUE(shows(message)) << kind;
    // The mail has to carry the player's id, so that support can tell who is writing.
    EXPECT_THAT(java.last("SendEmail").at(2).toText(), testing::HasSubstr(id));
    EXPECT_EQ(gems() >= 777, kind != 2);
  }
  picture("ban");
  tapText("t_ui_confirm");
  EXPECT_TRUE(Engine::isEnding());
}

TEST_F(IntroSceneTest, ANewDeviceAsksUntilThePlayerHasChosen) {
  playFromFirstStart();
  const std::string playerId = Store::text("desktop_player");
  UserInfoMoney::getInstance()->setGem(777, true);
  // Both choices below need a save in the cloud that differs from the new device's: it holds the
  // 777 gems.
  saveToCloud();
  for (const char* choice : {"t_ui_checkdata_btn_1", "t_ui_checkdata_btn_2"}) {
    SCOPED_TRACE(choice);
    const std::string device = choice;
    launch(device);
    // The new device gets the old player's id, so the login finds an account that already has a
    // save elsewhere.
    Store::setText("desktop_player", playerId);
    passStoryAndAgreement();
    ASSERT_TRUE(waitForText(choice));
    // The old device is not asked about its own save, and doesn't answer for the new one.
    playAgain("home");
    // The question was left unanswered, so the next start on this device must ask it again.
    launch(device);
    ASSERT_TRUE(waitForText(choice));
    tapText(choice);
    enterFight();
    // One more start shows that the choice lasts and the question is gone. The first button goes
    // on without the 777 gems, the second brings them from the cloud.
    playAgain(device);
    EXPECT_EQ(gems() >= 777, device == "t_ui_checkdata_btn_2");
  }
}

TEST_F(IntroSceneTest, TheSummaryBringsWhatTheStageShowsFirst) {
  // The list of friends would count them anew.
  forcedAnswers["/user/friend/list"] = "no answer";
  forcedAnswers["/contents/info"] = R"({"_coin":5000000000,"_friends":3,"_is_gift":true,"_eventticket":4,
      "_is_expedition_cat":true,"_my_rank_1":{"rank":12,"score":340}})";
  // Their replies would bring the real balance, rank and cat.
  for (const char* path : {"/v1/expedition/info", "/expedition/cat/info"}) forcedAnswers[path] = unreachable;
  forcedAnswers["/dungeonRanking/update"] = unreachable;
  forcedAnswers["/game/info"] = unreachable;
  forcedAnswers["/pet/equip/v1/boxinfo"] = unreachable;
  playFromFirstStart();
  // Five billion doesn't fit into 32 bits, so the coins are kept and compared as text.
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "5000000000");
  EXPECT_EQ(UserInfoMoney::getInstance()->getEventTicket(), "4");
  EXPECT_EQ(FriendManager::getInstance()->getFriendListAmount(), 3);
  EXPECT_TRUE(UserInfo::getInstance()->getGiftHave());
  // The summary says nothing about attendance or returned pets, and what it leaves out must count
  // as no news.
  EXPECT_FALSE(UserInfo::getInstance()->getAttendHave());
  EXPECT_FALSE(ExpeditionManager::getInstance()->isMissionFinish());
  EXPECT_TRUE(ExpeditionManager::getInstance()->isCatFinish());
  const RankInfo* rank =
      RankingManager::getInstance()->getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE::HIGH_FLOOR);
  ASSERT_TRUE(rank);
  EXPECT_EQ(rank->getRank(), 12);
}

TEST_F(IntroSceneTest, PetsAndCatThatComeHomeWhileTheGameRunsAreNews) {
  const int64_t home = Clock::seconds() + 60;
  forcedAnswers["/v1/expedition/info"] =
      R"({"_mission_list":[{"_idx":1,"_pet":1,"_end_time":)" + std::to_string(home) + "}]}";
  forcedAnswers["/expedition/cat/info"] = R"({"_level":1,"_lv_expand":1,"_time":10})";
  playFromFirstStart();
  const ExpeditionManager* expedition = ExpeditionManager::getInstance();
  EXPECT_FALSE(expedition->isMissionFinish() || expedition->isCatFinish());
  // Five steps of 25 s make 125 s, past the 60 s after which the pets are back. Both were still
  // away just before, so the change must come from the running game and not from the start.
  for (int i = 0; i < 5; ++i) step(25);
  EXPECT_TRUE(expedition->isMissionFinish() && expedition->isCatFinish());
}

TEST_F(IntroSceneTest, TheTimeAwayShortensTheAdsAndIsRewarded) {
  playFromFirstStart();
  run(2);
  UserInfo* user = UserInfo::getInstance();
  // The large negative amount removes whatever wait the slots still have, so the times set next
  // are the whole wait.
  for (const E_SHOP_ADS slot : {0, 9, 12}) user->setAdsTime(slot, -100000, false);
  user->setAdsTime(0, 5000, false);
  user->setAdsTime(12, 5000, false);
  user->setAdsTime(9, 100, false);
  user->setMyhomeAdsTime(5, 5000, false);
  stayAway(3600);
  launch();
  ASSERT_TRUE(waitForText("t_ui_confirm"));
  // launch() has started the game anew, so the pointer from before it must not be used any longer.
  user = UserInfo::getInstance();
  // An hour away is taken off: 5000 − 3600 = 1400, with 10 s of tolerance for the start itself.
  // Slot 12 is exempt and keeps its 5000, and slot 9 had just 100 left and stops at 0 instead of
  // going below.
  EXPECT_NEAR(user->getAdsTime(0), 1400, 10);
  EXPECT_EQ(user->getAdsTime(12), 5000);
  EXPECT_EQ(user->getAdsTime(9), 0);
  EXPECT_NEAR(user->getMyhomeAdsTime(5), 1400, 10);
  // The start waits until the reward for the time away has been confirmed.
  expectToStay();
  enterFight();
}

TEST_F(IntroSceneTest, WhoLeftInTheDevilDomainComesBackThere) {
  playFromFirstStart();
  launch();
  // Set after launch() and before the jobs are through, so the start still reads it when it
  // chooses the stage. The value 1 stands for the devil domain.
  Store::setInteger("place", 1);
  const int scores = java.count("UpdateLeaderBoardScore");
  waitUntil(isInFight, "the devil domain");
  EXPECT_EQ(scene()->tag(), UtilsScene::DEVIL);
  EXPECT_FALSE(find("Popup_Notic"));
  // Coming back there shows no notice and reports no scores, unlike a start that could do both on
  // the main stage.
  EXPECT_EQ(java.count("UpdateLeaderBoardScore"), scores);
}

TEST_F(IntroSceneTest, AlarmsOfWhatIsClosedAreSwitchedOff) {
  playFromFirstStart();
  using enum E_ALARM_ACTIVE;
  for (const int isOpen : {1, 0}) {
    // All alarms are switched on before each start, so one that is off afterwards was switched off
    // by it.
    for (const auto alarm : {PUSH_ALL, PUSH_RAID_TAMRINGIOK, PUSH_RAID, PUSH_EXPEDITION, PUSH_EXPEDITION_CAT})
      UserInfoConfig::getInstance()->setAlarm(alarm, true);
    setParameter(SafeFormat::fill(R"({"key":"expedition_close","value_integer":%d})", isOpen));
    launch();
    waitUntil(isInFight, "the fight");
    const auto* config = UserInfoConfig::getInstance();
    // The raid alarms go off in both rounds. Those of the expedition follow the parameter: in
    // spite of its key, 1 keeps them on and 0 switches them off.
    EXPECT_FALSE(config->isAlarm(PUSH_RAID_TAMRINGIOK) || config->isAlarm(PUSH_RAID));
    EXPECT_EQ(config->isAlarm(PUSH_EXPEDITION), isOpen);
    EXPECT_EQ(config->isAlarm(PUSH_EXPEDITION_CAT), isOpen);
    // The default of 1 makes a missing field fail the check, so the server must really have been
    // told 0.
    EXPECT_EQ(http.sentTo("/push/subscribe").back().fields()["_subscribe"].toInt(1), 0);
  }
}

TEST_F(IntroSceneTest, ADeveloperChoosesTheServer) {
  launch();
  // The list is one text with spaces between the addresses. It is set after launch() and before
  // the start gets to it.
  setSetting("development_servers", "http://one http://two");
  waitUntil([this] { return shows("http://two"); }, "the list of servers");
  picture("servers");
  pressText("http://two");
  // Choosing closes the list and sends the next request, the one for the tables, to the chosen
  // server.
  EXPECT_THAT(http.last().url, testing::StartsWith("http://two/table/"));
  EXPECT_FALSE(shows("http://one"));
}

}  // namespace
