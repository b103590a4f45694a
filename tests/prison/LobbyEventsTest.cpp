/*
 * Puts the prison's lobby and its battle window through what can cross a run: lost replies,
 * leaving, a change of scene, midnight, gifts and videos. A test first shapes the server's state
 * with setToday or its answers with spoil, then opens the lobby, which fetches that state, and
 * orders runs. The helpers of LobbyTest close popups that open by themselves and wait until a run
 * is counted. The checks compare the client's PrisonManager, the texts on the screen and the
 * number of requests sent.
 */
#include "game/core/TovUtils.h"
#include "game/core/items/ItemsManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/lobby/PopupEnterCount.h"
#include "game/prison/side/PopupTicket.h"
#include "game/save/DataManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/stage/actors/Monster.h"
#include "server/prison/Prison.h"
#include "tests/prison/LobbyTest.h"
#include "tests/support/Eyes.h"

namespace {

class LobbyEvents : public LobbyTest {
 protected:
  // That path answers with the body from now on, or with an error when the body is empty.
  void spoil(const std::string& path, const std::string& body = "") {
    // The handler keeps a copy of the one before it and passes other paths on. Spoiling the same
    // path again wraps the first spoiling, and the newest answer wins.
    http.always = [=, others = http.always](const FakeHttp::Request& request) {
      if (request.url.find(path) == std::string::npos) return others(request);
      // succeeded stays true even with status 503: the server was reached and answered with an
      // error, unlike a broken connection.
      return FakeHttp::Reply{
          .succeeded = true, .status = body.empty() ? 503 : 200, .body = body, .error = ""};
    };
  }
  void setToday(const char* wing, int kills, const std::string& hp) {
    onServer([&](Call& call) {
      Document& today = call.document("prison")["today"];
      // The day is written along with the numbers so that they count as today's. Call this before
      // the lobby opens, since that is when the client fetches them.
      today["day"] = call.today().day();
      today[wing]["runs"] = 1;
      today[wing]["kills"] = kills;
      today[wing]["hp"] = hp;
    });
  }
  // Null while no time bar is on the screen.
  LayerPrisonBattle* window() const {
    return find("UI_BAR_TIME") ? find("UI_BAR_TIME")->ancestor<LayerPrisonBattle>() : nullptr;
  }
  // Counts the claims sent, including those whose answer was spoiled.
  size_t claims() const { return http.sentTo("/v1/user/advertisement/reward/1/1").size(); }
};

TEST_F(LobbyEvents, WithoutInformationTheWindowSaysWhyAndTheLobbyCloses) {
  for (const auto& [body, message] :
       {std::pair("", "t_ui_error_2"), std::pair(R"({"_available":false})", "t_ui_error_42")}) {
    spoil("/game/info", body);
    showPopup<PopupPrison>();
    run(0.2f);
    EXPECT_TRUE(shows(ui::text(message)));
    EXPECT_FALSE(PopupPrison::isOpen() || PopupLoading::isShow() || window());
    // Closes the message, so that the next round can't find the old one.
    closePopup();
  }
}

TEST_F(LobbyEvents, ALostResultEndsTheRepeatsOfASmallWindow) {
  openLobby();
  order(2);
  tap("MINIMIZE");
  spoil("/v16/result");
  // Long enough for the first run to end and its result to fail. The second run must not start,
  // and the reopened lobby must offer the gate again.
  fightFor(32);
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  EXPECT_FALSE(isInPrison());
  closePopup();
  tap("UI_LOCK");
  EXPECT_TRUE(find("ENTER_PRISON")->isShown());
}

TEST_F(LobbyEvents, LeavingARunAsksFirstAndCostsNoHeart) {
  enterStage();
  openLobby();
  order(2);
  fightFor(5);
  // Two presses of the back button leave the run going; it takes CLOSE and a confirmation to end
  // it.
  pressBack();
  pressBack();
  ASSERT_TRUE(PopupPrison::isOpen() && prison().isDungeonPlay());
  tap("CLOSE");
  tap(findText(ui::text("t_ui_confirm")));
  EXPECT_FALSE(PopupPrison::isOpen() || isInPrison());
  // As long as a run might have lasted: an abandoned one must not report a result later.
  fightFor(30);
  EXPECT_TRUE(http.sentTo("/v16/result").empty());
  EXPECT_EQ(prison().getDungeonKill(), 0);
}

TEST_F(LobbyEvents, TheSwitchCancelsTheRunsThatWereToFollow) {
  openLobby();
  order(3);
  // Pressed during the first run, which still counts. It takes one of the 5 hearts and the other
  // two runs are dropped.
  tap("UI_BTN_AUTO");
  finishRun();
  EXPECT_FALSE(isInPrison());
  EXPECT_EQ(prison().getHeart(), 4);
}

TEST_F(LobbyEvents, ReopeningAsARunFadesOutLosesNothing) {
  beStrongInPrison(100);
  openLobby();
  order(2);
  tap("MINIMIZE");
  while (prison().isDungeonPlay()) step(0.1f);
  // The first run has just stopped and its result may still be on the way. Opening the lobby at
  // this moment must neither lower the kills nor lose the second run.
  const int kills = prison().getDungeonKill();
  tap("UI_LOCK");
  finishRun();
  EXPECT_GE(prison().getDungeonKill(), kills);
  EXPECT_TRUE(prison().isDungeonPlay());
  EXPECT_EQ(prison().getEnterAutoCount(), 1);
}

TEST_F(LobbyEvents, AChangeOfWorldEndsASmallWindowAndRunsWorkOverTheDevilDomain) {
  enterStage();
  openLobby();
  order(2);
  tap("MINIMIZE");
  // The new scene takes the small window with it and ends the run. The lobby can then be opened
  // over that scene and a run works there too.
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  run(1);
  EXPECT_FALSE(isInPrison() || window());

  while (popup<DelegatePopup>()) closePopup();
  openLobby();
  order(1);
  finishRun();
  EXPECT_GT(prison().getDungeonKill(), 0);
}

TEST_F(LobbyEvents, TheSmallWindowIsDraggedWithinTheScreen) {
  openLobby();
  order(1);
  tap("MINIMIZE");
  // Moves the window by 300 to the right. The second drag asks for 349 more, but the window stops
  // with its edges at 750 and 1334, the size of the screen.
  drag({100, 200}, {400, 700});
  EXPECT_NEAR(window()->position().x, 300, 1);
  drag({400, 700}, {749, 1333});
  EXPECT_NEAR(window()->boundingBox().right(), 750, 1);
  EXPECT_NEAR(window()->boundingBox().top(), 1334, 1);
  // A drag that ends on the window must not count as the tap that enlarges it.
  EXPECT_FALSE(PopupPrison::isOpen());
}

TEST_F(LobbyEvents, OnlyTheTwentiethMonsterHoldsKeys) {
  beStrongInPrison(1000);
  // Starts one kill short of 40. The 40th kill brings no keys, but the monster that follows is the
  // treasure.
  setToday("upper", 39, "0");
  openLobby();
  order(1);
  runUntil([] { return prison().getDungeonKill() == 40; });
  EXPECT_EQ(prison().getDungeonEarnKey(), "0");
  EXPECT_EQ(window()->getUnitMonster()->getMonsterType(), Model::Monster::PRISON_TREASURE);
  // One kill more than the treasure needs, which shows that the monster after it adds no keys.
  runUntil([] { return prison().getDungeonKill() == 42; });
  EXPECT_EQ(prison().getDungeonEarnKey(), GameData::getInstance()->GetDungeonEarnKey(40));
}

TEST_F(LobbyEvents, AWoundedMonsterWaitsAlsoAfterAChangeOfPrison) {
  // Enough kills on record for the hell prison to be open.
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 8000);
  setToday("hell", 3, "900000");
  openLobby();
  tap("TYPE_FIRE");
  backToLobby();
  order(1);
  // The monster appears some time after the run starts, so the pointer is null at first. Its
  // health must be what the server stored, not that of a fresh monster, and what the run leaves is
  // kept in turn.
  runUntil([&] { return window()->getUnitMonster(); });
  EXPECT_EQ(window()->getUnitMonster()->getMonsterHp(), "900000");
  finishRun();
  EXPECT_GT(std::stoi(prison().getDungeonHp()), 0);
  EXPECT_LT(std::stoi(prison().getDungeonHp()), 900000);
}

TEST_F(LobbyEvents, TheNextHeartIsFetchedOnceWhenItsTimeIsUp) {
  openLobby();
  order(2, "SKIP_RUNS");
  backToLobby();
  EXPECT_EQ(text("UI_TEXT_ENTER"), "3/5");
  const size_t asked = http.sentTo("/game/info").size();
  // Jumps 15 minutes ahead. The three seconds after it would reveal a countdown that keeps asking
  // once it has reached zero.
  setTime(UtilsDate::getTime() + 900);
  run(3);
  EXPECT_EQ(text("UI_TEXT_ENTER"), "4/5");
  EXPECT_EQ(http.sentTo("/game/info").size(), asked + 1);
}

TEST_F(LobbyEvents, ASkippedRunCountsForTheFirstRunsMission) {
  auto* missions = SpecialMissionManager::getInstance();
  // Makes the mission for the first run the current one, by marking those before it as done.
  missions->setSpecialMissionClear(SpecialMissionManager::PRISON_ENTERED - 1);
  openLobby();
  EXPECT_EQ(missions->getSpecialMissionComplete(), 0);
  order(1, "SKIP_RUNS");
  backToLobby();
  EXPECT_EQ(missions->getSpecialMissionComplete(), 1);
}

TEST_F(LobbyEvents, AfterMidnightTheNewDayIsFetchedBeforeARun) {
  setToday("upper", 70, "0");
  openLobby();
  order(1, "SKIP_RUNS");
  backToLobby();
  setTime(UtilsDate::getTime() + 13 * 3600);
  // The heart that grows back meanwhile doesn't make it today.
  run(2);
  EXPECT_EQ(text("UI_TEXT_ENTER"), "5/5");
  order(1);
  // The order meets yesterday's state, so no run starts. After the confirmation the lobby stays
  // open with the new day's count of 0.
  EXPECT_FALSE(isInPrison());
  tap(findText(ui::text("t_ui_confirm")));
  EXPECT_TRUE(PopupPrison::isOpen());
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(prison().getDungeonKill(), 0);
}

TEST_F(LobbyEvents, TheTicketsAreOfferedOnceADay) {
  for (const auto& [hours, isOffered] : {std::pair(0, true), std::pair(1, false), std::pair(24, true)}) {
    // The hours add up: the visits are 0, 1 and 25 hours after the start. The second falls on the
    // same day and gets no offer, the third on the next.
    setTime(UtilsDate::getTime() + hours * 3600);
    showPopup<PopupPrison>();
    run(0.2f);
    EXPECT_EQ(popup<PopupTicket>() != nullptr, isOffered) << hours;
    backToLobby();
    tap("CLOSE");
  }
}

TEST_F(LobbyEvents, TicketsThatCameAsAGiftAreCountedAtOnce) {
  showPopup<PopupPrison>();
  run(0.2f);
  ASSERT_TRUE(popup<PopupTicket>());
  // Changes the balance while the popup is open; both labels must follow without being opened
  // again.
  ItemsManager::getInstance()->setItemsCurrency(R"([{"idx": 23, "count": 4}])");
  EXPECT_TRUE(shows("Your tickets: 4"));
  EXPECT_TRUE(shows("Tickets: 4"));
}

TEST_F(LobbyEvents, BaphometJoinsAtHisPointsAndClearsWhatOneHitWouldKill) {
  beStrongInPrison(1000);
  onServer([](Call& call) { prison::giftPoints(call) = 1500; });
  showPopup<PopupPrison>();
  run(0.2f);
  EXPECT_TRUE(shows(ui::text("t_ui_raid_chuseok_msg_14")));
  EXPECT_TRUE(find("UI_IMG_EFFECT")->isVisible()) << "An ally has an aura.";
  backToLobby();
  order(1);
  // Read right after the start, before any fighting, so these kills are the ones Baphomet has
  // cleared.
  const int cleared = prison().getDungeonKill();
  ASSERT_GT(cleared, 0);
  const std::string damage = UserInfo::getInstance()->getAttackDamage(E_PLACE::PRISON, 0, false, false);
  // The comparison must hold for each monster below the count and fail for the one at the count.
  // This rules out clearing too few as well as too many.
  for (int index = 0; index <= cleared; ++index) {
    ASSERT_EQ(TovUtils::compareStr(damage, GameData::getInstance()->GetMonsterHpPrison(index)),
              index < cleared)
        << index;
  }
}

TEST_F(LobbyEvents, TheVideoAfterTheFirstRunIsClaimedOnceAndAgainOnlyWhenTheAnswerWasLost) {
  // Kept so that the real answers can be put back after the spoiling.
  const auto server = http.always;
  openLobby();
  order(1, "SKIP_RUNS");
  fightFor(4);
  spoil("/advertisement/");
  tap("AD");
  runUntil([&] { return shows(ui::text("t_ui_error_30")); });
  backToLobby();

  http.always = server;
  // Fetching the prison's state claims the lost reward again. Two fetches in a row must send one
  // claim, which makes 2 with the lost one.
  for (int twice = 0; twice < 2; ++twice) prison().requestInfo(PrisonManager::DEFAULT);
  run(0.3f);
  EXPECT_EQ(claims(), 2u);
  EXPECT_TRUE(shows(ui::text("t_ui_error_50")));
  // The skipped run left 4 hearts and the video adds 2. A reward paid twice would show 8.
  EXPECT_EQ(text("UI_TEXT_ENTER"), "6/5");
  EXPECT_FALSE(AdsErrorManager::getInstance()->isErrorAdsInterstitial(E_ADS_INTERSTITIAL_TYPE::PRISON_PLUS));
}

TEST_F(LobbyEvents, TheCountGoesRoundAndAHeldArrowRepeats) {
  int chosen = -1;
  const auto choose = [&](int hearts, const std::function<void()>& presses) {
    // Stays -1 if the popup never calls back, as with no hearts.
    chosen = -1;
    prison().setHeart(hearts);
    PopupEnterCount* count = PopupEnterCount::create();
    count->setCallbackEnter([&](int runs) { chosen = runs; });
    count->show();
    run(0.3f);
    presses();
    tap("START_RUNS");
    return chosen;
  };
  EXPECT_EQ(choose(5, [&] { tap("FEWER_RUNS"); }), 5);
  EXPECT_EQ(choose(1, [&] { tap("MORE_RUNS"); }), 1);
  // After 0.5, 0.68 and 0.84 seconds.
  EXPECT_EQ(choose(50,
                   [&] {
                     const Vec2 arrow = eyes::middleOf(find("MORE_RUNS"));
                     Input::press(arrow);
                     run(0.9f);
                     // The count began at 1 and three repeats made it 4. Letting go must add no
                     // step, and the pause after it shows that the repeating has ended.
                     Input::release(arrow);
                     run(0.15f);
                   }),
            4);
  EXPECT_EQ(choose(0, [&] { tap("MORE_RUNS"); }), -1);
}

}  // namespace
