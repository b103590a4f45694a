/*
 * Plays the stage as its player does: the tests set up progress, gold, running events and the
 * clock, enter the stage, press nodes by name and read the result back from the node tree. That
 * state lives in singletons, so a change made before enterStage() shapes the scene as it is built,
 * while a later one tests whether the living scene follows. The fixture's helpers turn the visible
 * lists and lit tabs into plain strings, which makes one comparison cover both what is shown and
 * what is not.
 */
#include "engine/app/Jobs.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/InfoActivatedEvent.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/EventNewUserAttendManager.h"
#include "game/events/attendance/EventReturnAttendManager.h"
#include "game/home/PopupSubFunction.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/StageButtons.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/actors/effects/SpeechBubble.h"
#include "game/stage/idle/PopupTimeTravel.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupQuit.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

class StageWalkTest : public StageTest {
 protected:
  // The names of the lists that can be seen.
  std::string shownLists() const {
    // The names are joined without a separator, so comparing with a single name also proves that
    // no other list is open: quests and pets together would read "QUEST_LISTPET_LIST". The result
    // of find() is used unchecked, so each of these lists must be in the tree even while it is
    // hidden.
    std::string names;
    for (const char* name : {"QUEST_LIST", "WEAPON_LIST", "RELIC_LIST", "ARTIFACT_LIST", "INFINITE_LIST",
                             "PET_LIST", "DUNGEON_LIST"}) {
      if (find(name)->isShown()) names += name;
    }
    return names;
  }
  // Joins names as shownLists() does, in the order of the menu's children. The cast is unchecked,
  // so anything put directly under BOT_MENU has to be a MenuItem.
  std::string litTabs() const {
    std::string names;
    for (Node* tab : find("BOT_MENU")->children()) {
      if (static_cast<MenuItem*>(tab)->isSelected()) names += tab->name();
    }
    return names;
  }
  // A missing message ends only this helper, not the test that called it: the notice then stays
  // unconfirmed and later checks may fail as a consequence. Look at the first failure.
  void confirmNotice(const std::string& message) {
    run(0.3f);
    ASSERT_TRUE(shows(message)) << message;
    pressText(ui::text("t_ui_confirm"));
    run(0.3f);
  }
  // Counts over everything played so far in the test, so a caller has to compare the number before
  // and after a press.
  int clicks() const {
    return static_cast<int>(std::count_if(audio.plays.begin(), audio.plays.end(),
                                          [](const auto& play) { return play.path == "Sound/button2.mp3"; }));
  }
  // Also those that the back key leaves, such as the race's title.
  void closeAllPopups() {
    while (auto* open = popup<DelegatePopup>()) open->hide();
  }
  // An end of 0 lies before any time the tests set, so the event is over at once. It must have
  // been started first, because the activated event is used without a null check.
  void endEvent(int event) { EventManager::getInstance()->getActivatedEvent(event)->setEventEnd(0); }
  float rightEdge(const std::string& name) const { return find(name)->boundingBox().right(); }
};

TEST_F(StageWalkTest, ANewPlayerFindsLocksThatSayWhenTheyOpen) {
  enterStage();
  run(2.5f);
  picture("start");
  EXPECT_EQ(text("UI_TEXT_REVIVE"), "First life");
  EXPECT_EQ(text("QUEST_NUMBER"), "Mission 1");

  // No two messages are alike, so one that still lingers from the button before can't satisfy the
  // check of the next.
  const std::pair<const char*, const char*> locks[] = {
      {"PET", "Opens with mission 35, or on floor 100."},
      {"ARTIFACT", "Opens with mission 34, or on floor 100."},
      {"COSTUME", "Opens with mission 38, or on floor 100."},
      {"CASH3", "The dungeon pass opens on floor 100."},
  };
  for (const auto& [button, message] : locks) {
    tap(button);
    EXPECT_TRUE(shows(message)) << button;
    picture(button);
    run(2);
  }
  // The four refused taps must have left the quest list in place.
  EXPECT_EQ(shownLists(), "QUEST_LIST");

  // Unlike the locks above, this one answers with a notice that has to be confirmed. Once it is
  // gone, the back key leads to the question whether to quit.
  tap("TIME_TRAVEL");
  confirmNotice("Time jumps open once you have passed floor 500.");
  pressBack();
  EXPECT_TRUE(popup<PopupQuit>());
}

TEST_F(StageWalkTest, EachTabShowsItsList) {
  beVeteran(3456);
  beStrong();
  UserInfoMoney::getInstance()->setGold("123456789012345", true, false);
  // The range includes its last pet, so the pet list is filled with one of each normal kind.
  for (E_PET kind = pet::firstNormal; kind <= pet::lastNormal; ++kind) givePet(kind);
  enterStage();
  run(3);
  EXPECT_EQ(litTabs(), "QUEST");

  // The rows are one continuous session and their order matters. ARTIFACT first gives
  // ARTIFACT_LIST, but after TAB_RELICS and a visit to the dungeons the same button gives
  // RELIC_LIST. TAB_CHAINS and TAB_RELICS change the list at most, never the lit tab.
  const struct {
    const char* button;
    const char* list;
    const char* tab;
  } steps[] = {
      {"EQUIP", "WEAPON_LIST", "EQUIP"},
      {"PET", "PET_LIST", "PET"},
      {"ARTIFACT", "ARTIFACT_LIST", "ARTIFACT"},
      {"TAB_CHAINS", "ARTIFACT_LIST", "ARTIFACT"},
      {"TAB_RELICS", "RELIC_LIST", "ARTIFACT"},
      {"DUNGEON_INPUT", "DUNGEON_LIST", "DUNGEON_INPUT"},
      // The header remembers its choice.
      {"ARTIFACT", "RELIC_LIST", "ARTIFACT"},
      {"QUEST", "QUEST_LIST", "QUEST"},
      // The shop is a popup.
      {"CASH", "QUEST_LIST", "QUEST"},
  };
  for (const auto& step : steps) {
    tap(step.button);
    EXPECT_EQ(shownLists(), step.list) << step.button;
    EXPECT_EQ(litTabs(), step.tab) << step.button;
    picture(step.list);
  }

  // A drag that begins on the lit tab and ends far away from it must leave that tab lit.
  drag(find("QUEST")->toWorld({60, 50}), {60, 720});
  EXPECT_EQ(litTabs(), "QUEST");
}

TEST_F(StageWalkTest, EveryButtonOverTheFightTakesItsPress) {
  // On 1 December 2023 the server runs all events that refuse at other times, but for the fishing.
  constexpr int64_t today = 1701432000, fishingDay = today + 7 * 86400;
  setTime(today);
  beVeteran(600);
  // Notes today as the day of both visits in the player's document on the server, before the
  // attendance managers ask for their state below.
  server().with(AccountManager::getInstance()->getUserIdx(), [](Call& call) {
    for (const char* occasion : {"first_visit", "return"})
      call.document("visits")[occasion] = call.today().day();
  });
  for (const int event :
       {timedEvent::cooperation, timedEvent::limitedDraw, timedEvent::horseRace, timedEvent::tradingMarket,
        timedEvent::boardGame, timedEvent::fishing, timedEvent::bingo, timedEvent::christmas,
        timedEvent::newYear, timedEvent::summer, timedEvent::newPlayerAttendance,
        timedEvent::returnAttendance, timedEvent::petEquipBox, timedEvent::prison})
    startEvent(event);
  // Neither request has a callback to wait for, so the step() that follows gives the answers a
  // frame to arrive before the stage is built.
  EventNewUserAttendManager::getInstance()->requestInfo(nullptr);
  EventReturnAttendManager::getInstance()->requestInfo(nullptr);
  step();
  // Raises the flag before the stage is built. The checks after the loop expect both the icon and
  // the flag to be gone, since CASH is among the buttons pressed.
  CashManager::getInstance()->setNewIcon(true, place);
  enterStage();
  run(2);
  // A popup that opened on entering would lie over the buttons and take their taps.
  closeAllPopups();
  picture("events");

  std::vector<std::string> names = {"CASH",          "CASH3",           "COSTUME",    "CHAT",
                                    "DAILY_MISSION", "SPECIAL_MISSION", "BUFF_NEWBIE"};
  // Reads the stage's own table of buttons, so one that is added there and offered is pressed here
  // without a change to this test.
  for (const StageButton& button : StageButton::all()) {
    if (button.isOffered) names.push_back(button.name);
  }
  // The clock only goes forward, so the fishing comes last.
  std::stable_partition(names.begin(), names.end(),
                        [](const std::string& name) { return name != "EVENT_FISHING"; });
  for (const std::string& name : names) {
    // Moves the clock on by a week, from the day of the other events to one on which the fishing
    // is open. The partition above has put this name behind the rest.
    if (name == "EVENT_FISHING") setTime(fishingDay);
    const int before = clicks();
    tap(name);
    // Exactly one more click sound: none would mean that the press was lost, two that it was
    // handled twice.
    EXPECT_EQ(clicks(), before + 1) << name;
    // Some buttons ask the server first. Looking for their popup while the loading popup is up
    // would be too early.
    runUntil([] { return !PopupLoading::isShow(); });
    EXPECT_TRUE(popup<DelegatePopup>()) << name;
    // A plain PopupDefault in place of the button's own popup counts as a failure, so a notice
    // can't pass for the thing that should have opened.
    EXPECT_FALSE(popup<PopupDefault>()) << name;
    closeAllPopups();
  }
  EXPECT_FALSE(find("NEW_ICON")->isVisible());
  EXPECT_FALSE(CashManager::getInstance()->isNewIcon(place));

  tap("TIME_TRAVEL");
  EXPECT_TRUE(popup<PopupTimeTravel>());
  Jobs::wait();
  closePopup();
  tap("ITEM_REVIVE");
  EXPECT_TRUE(popup<PopupRevive>());
}

TEST_F(StageWalkTest, EventIconsArePackedToTheRight) {
  // One floor short of the 140 that the limited draw needs. Its event runs, yet its icon must be
  // missing and must leave no gap.
  beVeteran(139);
  startEvent(timedEvent::limitedDraw);
  startEvent(timedEvent::tradingMarket);
  enterStage();
  EXPECT_FALSE(find("EVENT_DRAW_LIMIT"));
  EXPECT_EQ(rightEdge("CASH3"), stage().width() - 10);
  // An icon takes up 74 units, counted leftwards from the right edge of COSTUME. The trading
  // market is the first in the row here, so it sits one width away.
  EXPECT_EQ(rightEdge("EVENT_DRAW_TRADING"), rightEdge("COSTUME") - 74);
  EXPECT_TRUE(shows("0/100"));

  UserInfo::getInstance()->setHighFloor(place, 140);
  const size_t parts = stage().children().size();
  stage().initTopUI();
  // The top UI is built a second time on a living stage. With the same number of direct children
  // as before, the new one must have replaced the old instead of being laid over it.
  EXPECT_EQ(stage().children().size(), parts);
  EXPECT_EQ(rightEdge("EVENT_DRAW_LIMIT"), rightEdge("COSTUME") - 74);
  // The limited draw has taken the first slot and pushed the trading market to the second: 2 * 74
  // = 148.
  EXPECT_EQ(rightEdge("EVENT_DRAW_TRADING"), rightEdge("COSTUME") - 148);

  startEvent(timedEvent::tradingMarketOver);
  // The stage isn't built again here, so the icon has to notice the change by itself within little
  // more than a second.
  run(1.1f);
  EXPECT_TRUE(shows("Ended"));
}

TEST_F(StageWalkTest, EvenAllEventIconsLeaveTheFaceOfABossFree) {
  beVeteran(200);
  // More never run at once, since the seasons exclude each other.
  for (const int event :
       {timedEvent::cooperation, timedEvent::limitedDraw, timedEvent::horseRace, timedEvent::tradingMarket,
        timedEvent::boardGame, timedEvent::fishing, timedEvent::bingo, timedEvent::summer})
    startEvent(event);
  // Floor 200 at floor count 5 is where this test meets the boss. The long run() below lets him
  // arrive before his position is measured.
  UserInfo::getInstance()->setFloor(place, 200, true);
  UserInfo::getInstance()->setFloorCount(place, 5, true, true);
  enterStage();
  run(8);
  closeAllPopups();
  picture("boss");

  // He looks to the left, above the middle.
  const Sprite* boss = stage().getUnitMonster()->getMonsterSprite();
  // The middle of the sprite serves as the limit for his face. Both this point and the icons' are
  // turned into world coordinates, since the nodes have different parents.
  const float face = boss->toWorld({boss->width() / 2, 0}).x;
  for (const char* name : {"TIME_TRAVEL", "EVENT_BOARD", "EVENT_FISHING", "EVENT_BINGO", "EVENT_SUMMER"}) {
    const Node* icon = find(name);
    // The origin of an icon is its left edge, so the whole icon lies to the right of the middle.
    EXPECT_GT(icon->toWorld({0, 0}).x, face) << name;
  }
}

TEST_F(StageWalkTest, TheIconOfAnEventThatHasEndedOpensItsNextRoundOrGoes) {
  beVeteran(200);
  const std::pair<int, const char*> events[] = {{timedEvent::limitedDraw, "EVENT_DRAW_LIMIT"},
                                                {timedEvent::horseRace, "EVENT_RACE"},
                                                {timedEvent::tradingMarket, "EVENT_DRAW_TRADING"},
                                                {timedEvent::boardGame, "EVENT_BOARD"},
                                                {timedEvent::bingo, "EVENT_BINGO"}};
  for (const auto& [event, _] : events) startEvent(event);
  enterStage();
  // Keeps the automatic answers of the test server, because playServer() replaces them so that the
  // test can reply by hand.
  const auto server = http.always;
  // With the reply held back, the loading popup can be observed. The automatic answers return
  // before the reply is given, so that requests which the reply sets off are served as usual.
  const auto pressAndList = [&](const char* name, const std::string& listed) {
    playServer();
    tap(name);
    EXPECT_TRUE(PopupLoading::isShow()) << name;
    http.always = server;
    reply(R"({"_event":[)" + listed + "]}");
  };
  // The events end after the stage was built with their icons, so each icon now stands for an
  // event that is over.
  for (const auto& [event, _] : events) endEvent(event);
  for (const auto& [event, name] : events) {
    // The listed round runs from 1 to INT_MAX, which holds at whatever time the clock shows. The
    // press must then open the event's popup and keep the icon.
    pressAndList(name, SafeFormat::fill(R"({"_idx":%d,"_event_start":1,"_event_end":%d})", event, INT_MAX));
    EXPECT_TRUE(popup<DelegatePopup>() && find(name)->isVisible()) << name;
    closeAllPopups();
    endEvent(event);
    playServer();
    tap(name);
    // A failed request says nothing about the event, so the icon has to stay for another try. That
    // try is the next press, answered with an empty list, which alone takes the icon away.
    http.fail();
    step();
    confirmNotice("The server can't be reached.\nPlease try again.");
    EXPECT_TRUE(find(name)->isVisible()) << name;
    pressAndList(name, "");
    confirmNotice("This event is over.");
    EXPECT_FALSE(find(name)->isVisible());
  }
}

TEST_F(StageWalkTest, WithoutALoginOnlyWhatIsOnTheDeviceOpens) {
  beVeteran();
  // Has to come before enterStage(), so that the stage is built without an account.
  AccountManager::destroyInstance();
  enterStage();
  for (const char* name : {"CHAT", "CASH", "COSTUME", "CASH3"}) {
    tap(name);
    confirmNotice(ui::text("t_ui_error_1"));
  }
  // Missions and the weapon list need no account, so they open where the four buttons above gave a
  // notice.
  tap("DAILY_MISSION");
  EXPECT_TRUE(find("MISSION_GO"));
  tap("CLOSE");
  tap("EQUIP");
  EXPECT_EQ(shownLists(), "WEAPON_LIST");
}

TEST_F(StageWalkTest, ShortcutsLeadToTabsOrSayWhyTheyCant) {
  beVeteran();
  enterStage();
  const std::pair<E_AREA_MOVE, const char*> tabs[] = {
      {E_AREA_MOVE::WEAPON, "EQUIP"},
      {E_AREA_MOVE::MYHOME, "QUEST"},
      {E_AREA_MOVE::PRISON, "DUNGEON_INPUT"},
      {E_AREA_MOVE::ARTIFACT, "ARTIFACT"},
      {E_AREA_MOVE::PET, "PET"},
  };
  for (const auto& [area, tab] : tabs) {
    stage().move(area);
    EXPECT_EQ(litTabs(), tab) << static_cast<int>(area);
    // Compares two truths, so it fails both when MYHOME opens no popup and when another area opens
    // one.
    EXPECT_EQ(popup<PopupSubFunction>() != nullptr, area == E_AREA_MOVE::MYHOME);
    closeAllPopups();
  }

  // 75 is the last value that refuses the mine and the adventure; 76 below opens the adventure.
  // The raid answers with a message of its own.
  UserInfo::getInstance()->setEquipHigh(place, 75);
  stage().move(E_AREA_MOVE::RAID);
  confirmNotice(ui::text("t_ui_new_raid_condition_1"));
  for (const E_AREA_MOVE area : {E_AREA_MOVE::MINE, E_AREA_MOVE::ADVENTURE}) {
    stage().move(area);
    confirmNotice(ui::text("t_ui_error_12"));
  }
  UserInfo::getInstance()->setEquipHigh(place, 76);
  stage().move(E_AREA_MOVE::ADVENTURE);
  EXPECT_TRUE(popup<PopupAdventureGuild>());
  // The guild's popup is still open here, so the shortcut must also work from on top of a popup.
  stage().move(E_AREA_MOVE::REVIVE);
  EXPECT_TRUE(popup<PopupRevive>());
}

TEST_F(StageWalkTest, AnOldCloudSaveIsPointedOut) {
  beVeteran();
  const auto enterWithSaveOf = [this](int days) {
    // The extra minute puts the save just beyond the full number of days. For 2 days it is 2 *
    // 86400 + 60 = 172860 seconds old.
    UserInfoConfig::getInstance()->setSaveTime(UtilsDate::getTime() - days * 24 * 60 * 60 - 60);
    enterStage();
  };
  enterWithSaveOf(0);
  EXPECT_FALSE(find("SaveWarning"));
  // The warning names the step that was reached, not the age itself: 29 days still say 15, and 30
  // days say 30.
  for (const auto& [days, said] : {std::pair{2, 1}, {29, 15}, {30, 30}}) {
    enterWithSaveOf(days);
    EXPECT_TRUE(shows(ui::text("t_ui_dungeon_msg_17", said))) << days;
  }
  picture("warning");
  // The tap removes the warning but doesn't reach the button beneath, so the quest list is still
  // the one shown.
  tap("EQUIP");
  EXPECT_FALSE(find("SaveWarning"));
  EXPECT_EQ(shownLists(), "QUEST_LIST");

  enterStage();
  run(15);
  EXPECT_FALSE(find("SaveWarning"));

  // The save time is still the one of 30 days ago, so entering again brings the warning back. This
  // also shows that the check before it had something to wait for.
  enterStage();
  EXPECT_TRUE(find("SaveWarning"));
  DataManager::getInstance()->requestSave();
  run(0.5f);
  EXPECT_FALSE(find("SaveWarning"));
}

// Searches depth first, children before the node itself, and returns the first bubble or null. The
// pointer belongs to the tree and is valid only as long as the bubble is.
const SpeechBubble* bubbleBelow(const Node* node) {
  for (const Node* child : node->children()) {
    if (const SpeechBubble* found = bubbleBelow(child)) return found;
  }
  return dynamic_cast<const SpeechBubble*>(node);
}

TEST_F(StageWalkTest, TheHeroExplainsTheFirstLetterOfANumberOnceToANewcomer) {
  const std::string tip = ui::text("t_tip_17");
  beVeteran();
  // More than enough gold for a letter, but this player is no newcomer, so the hero keeps silent.
  UserInfoMoney::getInstance()->setGold("5000", false, false);
  enterStage();
  run(2);
  EXPECT_FALSE(shows(tip));

  UserInfo::getInstance()->setFloor(place, 1, true);
  UserInfo::getInstance()->setHighFloor(place, 1);
  // setGold() adds to what is there, hence the reset. The first 500 stays below the first letter;
  // the second makes it 1000 and brings the tip.
  UserInfoMoney::getInstance()->setGoldZero(false);
  UserInfoMoney::getInstance()->setGold("500", false, false);
  enterStage();
  run(2);
  EXPECT_FALSE(shows(tip));
  UserInfoMoney::getInstance()->setGold("500", false, false);
  run(1.1f);
  EXPECT_TRUE(shows(tip));
  picture("letters");
  run(5);
  EXPECT_FALSE(shows(tip));
}

TEST_F(StageWalkTest, TheHeroSpeaksOnlyWhereHisWholeBubbleIsOnTheScreen) {
  beVeteran();
  beStrong();
  const SpeechBubble* bubble = bubbleBelow(&enterStage());
  ASSERT_TRUE(bubble);
  const auto left = [bubble] { return bubble->toWorld({0, 0}).x; };
  // Waits for a moment when the bubble's left edge is 10 to 100 units off the screen: near enough
  // to be partly visible, but cut off.
  runUntil([&] { return left() < -10 && left() > -100; }, 120);
  EXPECT_FALSE(bubble->isShown()) << "he is walking in";
  runUntil([&] { return bubble->isShown(); });
  // The bubble may appear only once its left edge has reached the screen.
  EXPECT_GE(left(), 0);
  picture("arrived");
}

}  // namespace
