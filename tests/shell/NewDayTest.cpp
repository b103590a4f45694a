/*
 * Lets a running game pass midnight on a simulated clock and checks when it builds its stage anew,
 * what holds that back and what the server has noted by then. SetUp starts a game shortly before
 * midnight and clears the greeting popups; the tests then move time with pass() or jump with
 * setTime(). isNewStage() remembers the scene it last saw, so a test calls it once for a baseline
 * before the moment that matters. Server answers can be replaced through forcedAnswers, which has
 * to happen before the game asks.
 */
#include "engine/base/Clock.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/MenuItem.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/PopupAttend2020.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/PopupAdsWatchDouble.h"
#include "game/shell/start/NewDay.h"
#include "game/story/DialogManager.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "server/account/Receipts.h"
#include "server/base/Calendar.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "tests/support/ApplicationTest.h"

namespace {

constexpr int minute = 60;
constexpr const char* calendar = "/v1/event/info";

// The new day comes to a game that runs on; the tests begin a little before midnight.
class NewDayTest : public ApplicationTest {
 protected:
  // midnight is taken from the clock before the clock is moved, and the game starts after that, so
  // it sees only the late evening.
  void SetUp() override {
    midnight = Calendar(Clock::seconds()).nextDay();
    setTime(midnight - minute);
    playFromFirstStart();
    // What greets him comes one at a time.
    for (pass(3); UtilsScene::findChild<DelegatePopup>(); pass(1)) closeAll();
  }

  // Goes in quarter seconds, so pass(1) is four steps and the game's timers get their turn in
  // between. Zero or a negative time makes no step.
  void pass(float seconds) {
    for (float passed = 0; passed < seconds; passed += 0.25f) step(0.25f);
  }
  // Subtracts before the cast: a float near 1.7 billion seconds has steps of 128, too coarse for a
  // moment. A moment that has gone by passes no time.
  void passUntil(int64_t moment) { pass(static_cast<float>(moment - Clock::seconds())); }
  void closeAll() {
    while (auto* popup = UtilsScene::findChild<DelegatePopup>()) popup->removeFromParent();
  }
  // Counts since the requests were first recorded, so callers compare with an earlier count.
  size_t countSummaries() const {
    return http.sentTo("/contents/info/" + std::to_string(AccountManager::getInstance()->getUserIdx()))
        .size();
  }
  // Replaces the whole calendar, so fishing is the only event the game hears of. The moments go in
  // as text for %s and stand in the JSON as plain numbers.
  void listFishing(int64_t start, int64_t end) {
    forcedAnswers[calendar] =
        SafeFormat::fill(R"({"_event":[{"_idx":%d,"_event_start":%s,"_event_end":%s}]})", timedEvent::fishing,
                         std::to_string(start), std::to_string(end));
  }
  // Whether the stage was built anew since this was last asked.
  bool isNewStage() {
    // The first call compares with null and so returns true, which is why the tests ignore it. The
    // old scene may be freed by the exchange, but only its address is used afterwards.
    const Scene* before = std::exchange(_stage, scene());
    return before != _stage;
  }

  int64_t midnight = 0;

 private:
  // Held, so that no other scene takes its address.
  RefPtr<Scene> _stage;
};

// The first case crosses midnight, and the new stage stays due through all the others. Each case
// ends right before the next begins, with no time passed between them in which the stage could be
// built.
TEST_F(NewDayTest, ItWaitsForWhatThePlayerDoesButNotForAForgottenWindow) {
  auto* prison = PrisonManager::getInstance();
  EditBox* field = nullptr;
  const struct {
    const char* what;
    std::function<void()> begin, goOn, end;
  } cases[] = {
      {"a run in the prison", [&] { prison->setDungeonPlay(true); }, [] {},
       [&] { prison->setDungeonPlay(false); }},
      {"a spinner", [] { PopupLoading::show(); }, [] {}, [] { PopupLoading::hide(true); }},
      {"a window in use", [] { PopupDefault::showNotice("t_ui_notice"); }, [&] { press(Vec2(375, 1300)); },
       [&] { closeAll(); }},
      {"a text that is typed",
       [&] {
         PopupDefault::showNotice("t_ui_notice");
         // The field has to be in the window before it is pressed, since the press is what makes
         // type() reach it.
         field = EditBox::create({300, 60});
         UtilsScene::findChild<PopupDefault>()->add(field);
         press(field);
       },
       [&] { type("word"); }, [&] { closeAll(); }},
  };
  passUntil(midnight - 5);
  isNewStage();
  for (const auto& [what, begin, goOn, end] : cases) {
    press(Vec2(375, 1300));
    begin();
    // Four minutes are longer than an untouched notice can hold the stage back, as the end of this
    // test shows. The cases with a goOn act after each minute and so never idle that long.
    for (int i = 0; i < 4; ++i) {
      pass(minute);
      goOn();
    }
    EXPECT_FALSE(isNewStage()) << what;
    end();
  }
  // Left alone, the notice still holds after 60 seconds but no longer after 123.
  PopupDefault::showNotice("t_ui_notice");
  pass(minute);
  EXPECT_FALSE(isNewStage());
  pass(minute + 3);
  EXPECT_TRUE(isNewStage()) << "The notice was forgotten";
}

// The player uses the rest of the game meanwhile, so only the stage below the small window waits.
TEST_F(NewDayTest, TheNewDayComesWhileRunsGoOnInTheSmallWindow) {
  const auto keys = [] { return std::stoll(UserInfoMoney::getInstance()->getKey()); };
  auto* prison = PrisonManager::getInstance();
  UserInfo::getInstance()->setArtifactLevel(E_PLACE::NORMAL, artifact::prisonWeapon, 1000, true);
  showPopup<PopupPrison>();
  pass(1);
  // Once minimized, the battle layer outlives closeAll(), and the test finds it again below.
  UtilsScene::findChild<PopupPrison>()->onMinimize();
  closeAll();
  passUntil(midnight - 20);
  isNewStage();
  listFishing(midnight, midnight + 60 * minute);
  // Three runs belong to the old day. This one starts at 75 kills so that it is past 80, but not
  // over, when midnight comes.
  prison->setDungeonCount(3);
  prison->setDungeonKill(75);
  prison->setEnterAuto(true);
  prison->setEnterAutoCount(2);
  // Held by the test, so that isRunning() can be asked later whatever happens to the layer in the
  // scene.
  const RefPtr<LayerPrisonBattle> runs = UtilsScene::findChild<LayerPrisonBattle>();
  runs->onBattleStart();
  int news = 0;
  PopupDefault* window = PopupDefault::showNotice("t_ui_notice");
  // An open window can't wait for a new stage, so it is told of the day by this callback, exactly
  // once.
  NewDay::tell(window, [&] { ++news; });
  passUntil(midnight);
  const int kills = prison->getDungeonKill();
  const int64_t keysBefore = keys();
  ASSERT_GT(kills, 80) << "The chest of keys";

  passUntil(midnight + 8);
  EXPECT_EQ(news, 1);
  EXPECT_GT(prison->getDungeonKill(), kills);
  EXPECT_FALSE(isNewStage());
  // Closing one popup can make room for the next, hence four rounds with a second between them.
  for (int i = 0; i < 4; ++i, pass(1)) closeAll();
  EXPECT_TRUE(find("EVENT_FISHING")) << "Its icon doesn't wait for the end of the runs";
  passUntil(midnight + 20);
  EXPECT_GT(keys(), keysBefore);
  EXPECT_TRUE(prison->isDungeonPlay() && runs->isRunning()) << "The second run";
  // A run counts when it ends. The first ended after midnight, so the count is 1 and not 4; the
  // second makes it 2.
  EXPECT_EQ(prison->getDungeonCount(), 1) << "The first one is the new day's";
  passUntil(midnight + 50);
  EXPECT_EQ(prison->getDungeonCount(), 2);
  // Popups left open would hold the stage back even after the last run.
  closeAll();
  pass(2);
  EXPECT_TRUE(isNewStage());
}

TEST_F(NewDayTest, TheCalendarOfGiftsMovesOnAndItsOfferEndsWithTheDay) {
  // Finds a box by its day of the month: midnight - 1 is still today's, midnight is tomorrow's.
  const auto box = [this](int64_t moment) {
    return find<MenuItem>("DAY_" + std::to_string(Calendar(moment).dayOfMonth()));
  };
  showPopup<PopupAttend2020>();
  pass(1);
  EXPECT_FALSE(box(midnight)->isEnabled());
  // Taking today's gift brings up the offer to double it, which must be gone after midnight
  // without a press.
  press(box(midnight - 1));
  pass(1);
  EXPECT_TRUE(UtilsScene::findChild<PopupAdsWatchDouble>());
  passUntil(midnight + 8);
  EXPECT_FALSE(UtilsScene::findChild<PopupAdsWatchDouble>());
  EXPECT_TRUE(box(midnight)->isEnabled());
}

TEST_F(NewDayTest, AStoryWaitsForItsReaderWhileTheDaysCount) {
  isNewStage();
  DialogManager::getInstance()->showDialog("EVENT_RACE_OPENNING");
  passUntil(midnight + 3 * minute);
  EXPECT_FALSE(isNewStage());
  // The server has the visit of the new day although the stage still waits, so a long story costs
  // the player no day.
  server().with(AccountManager::getInstance()->getUserIdx(),
                [&](Call& call) { EXPECT_EQ(events::lastVisit(call, call.player), midnight); });
  closeAll();
  pass(3);
  EXPECT_TRUE(isNewStage());
}

TEST_F(NewDayTest, ThePlayerStaysInTheDevilDomain) {
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  passUntil(midnight - 2);
  closeAll();
  // Asked only after the change to this scene, which would otherwise count as the new stage
  // itself.
  isNewStage();
  pass(8);
  EXPECT_TRUE(isNewStage());
  EXPECT_EQ(scene()->tag(), UtilsScene::DEVIL);
}

TEST_F(NewDayTest, AServerThatDoesNotAnswerIsAskedAgainLater) {
  isNewStage();
  passUntil(midnight);
  for (const char* path : {"/time/utc/timestamp", calendar, "/contents/info"}) {
    // The assignment drops the previous entry, so just one of the three requests fails at a time.
    // Any one of them is enough to put the stage off.
    forcedAnswers = {{path, unreachable}};
    pass(2 * minute);
    EXPECT_FALSE(isNewStage()) << path;
  }
  forcedAnswers.clear();
  pass(2 * minute);
  EXPECT_TRUE(isNewStage());
  // Once the day has been taken over, the repeated asking must not build the stage a second time.
  pass(5 * minute);
  EXPECT_FALSE(isNewStage());
}

TEST_F(NewDayTest, AnEventMayTurnAtAnotherHour) {
  const int64_t start = midnight + 5 * minute, end = start + 5 * minute;
  listFishing(start, end);
  passUntil(start - 2);
  EXPECT_FALSE(find("EVENT_FISHING"));
  // Midnight itself has passed by now, so this takes its new stage out of the count and leaves
  // only the event's.
  isNewStage();
  passUntil(start + 6);
  EXPECT_TRUE(isNewStage());
  EXPECT_TRUE(find("EVENT_FISHING"));
  passUntil(end + 6);
  EXPECT_TRUE(isNewStage());
  EXPECT_FALSE(find("EVENT_FISHING"));
}

TEST_F(NewDayTest, AComputerMaySleepOverMidnight) {
  isNewStage();
  // Jumps over midnight without a step, so the game never sees the moment itself, only a later
  // time.
  setTime(midnight + 5 * minute);
  pass(6);
  EXPECT_TRUE(isNewStage());
}

TEST_F(NewDayTest, AClockThatRunsAheadFindsTheNewDayAllTheSame) {
  // With 20 seconds of lead, the game believes it is 17 seconds past midnight at midnight - 3,
  // while the server is still on the old day. Asking too early must not use up the new day.
  UtilsDate::setTimeServer(Clock::seconds() + 20);
  passUntil(midnight - 3);
  isNewStage();
  passUntil(midnight + 8);
  EXPECT_TRUE(isNewStage());
}

// A window that is drawn anew would lose what it waits for.
TEST_F(NewDayTest, NoWindowIsToldWhileItAsksTheServer) {
  int times = 0;
  PopupDefault* window = PopupDefault::showNotice("t_ui_notice");
  NewDay::tell(window, [&] { ++times; });
  passUntil(midnight);
  // The summary is the last thing that the game asks for.
  const size_t before = countSummaries();
  while (countSummaries() == before && Clock::seconds() < midnight + minute) step(0.05f);
  // Comes up after the game's last request but before the window is told, as if the window had
  // just asked for something itself.
  PopupLoading::show();
  pass(3);
  EXPECT_EQ(times, 0);
  PopupLoading::hide();
  pass(1);
  EXPECT_EQ(times, 1);
}

TEST_F(NewDayTest, AGiftOnItsWayIsNotSentAgain) {
  const int player = AccountManager::getInstance()->getUserIdx();
  const auto countOpen = [&] {
    size_t count = 0;
    server().with(player, [&](Call& call) { count = call.document("receipts")["open"].list().size(); });
    return count;
  };
  // Pays on the server directly, so no reply brings the receipt's number to the game and the
  // receipt stays open.
  server().with(player, [](Call& call) {
    call.wallet().pay(E_ITEMS::GEM, 10);
    receipts::number(call);
  });
  const size_t open = countOpen();
  ASSERT_GT(open, 0u);
  isNewStage();
  passUntil(midnight + 10);
  EXPECT_TRUE(isNewStage());
  // The new day leaves the open receipt as it was, because its reply could still be on the way.
  EXPECT_EQ(countOpen(), open);
  playAgain();
  EXPECT_EQ(countOpen(), 0u) << "Only a start finds that it got lost";
}

TEST_F(NewDayTest, WhoLetsTheGameRunForAWeekIsNoReturner) {
  constexpr int nap = 9 * minute;
  for (int day = 0; day < 7; ++day) {
    // Jumps nine minutes at a time with one step each, as long as that stays before midnight. A
    // day that begins at 0:03 takes 159 jumps, and the last 360 seconds pass in small steps so
    // that midnight is met normally.
    while (Clock::seconds() + nap < midnight) {
      setTime(Clock::seconds() + nap);
      step();
    }
    passUntil(midnight + 3 * minute);
    midnight = Calendar(Clock::seconds()).nextDay();
  }
  // The start is what would offer the package, had the days in between not counted as visits.
  playAgain();
  EXPECT_FALSE(EventManager::getInstance()->isActivatedEvent(timedEvent::returnPackage));
}

}  // namespace
