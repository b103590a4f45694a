/*
 * Checks prison runs that go on in a small window while the player does something else.
 * SmallWindow orders runs in the lobby, minimises it and lets them finish beside the stage,
 * comparing the stage's state, the results sent and the hearts. SmallWindowInGame does the same in
 * the whole application, where the clock can jump and the game can restart. In both, the run's
 * state lives in the PrisonManager singleton, while the battle itself is a layer in the scene.
 */
#include "game/missions/Shortcuts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/prison/LeavePrison.h"
#include "game/save/DataManager.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/idle/PopupOffline.h"
#include "tests/prison/LobbyTest.h"
#include "tests/support/ApplicationTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

UserInfo& user() {
  return *UserInfo::getInstance();
}

// Runs that go on beside the rest of the game.
class SmallWindow : public LobbyTest {
 protected:
  void minimise(int runs) {
    openLobby();
    order(runs);
    tap("MINIMIZE");
  }
  // Counts the requests sent, one for each finished run; a run that is given up sends none.
  size_t results() const { return http.sentTo("/v16/result").size(); }
};

TEST_F(SmallWindow, ItsKillsAreNotTheStages) {
  for (const E_PET pet : {pet::chick, pet::dragon, pet::princess, pet::hong, pet::handsome}) givePet(pet);
  beStrongInPrison(1000);
  enterStage();
  // The stage's own fight has to stand still, or it would change the very counters compared below.
  DelegateBattleInfo::stopRunningFight();
  // Everything is read anew on each call, and the hit points are copied into a string, so that the
  // first snapshot cannot change along with the monster.
  const auto stageState = [&] {
    return std::tuple(user().getFloor(normal), user().getFloorCount(normal), user().getHitCount(normal),
                      user().getHongHitCount(normal), user().getPetBuffPriencess(normal),
                      UserInfoStack::getInstance()->getTotalAttackCount(),

                      std::string(stage().getUnitMonster()->getMonsterHp()),
                      DelegateBattleInfo::runningHero());
  };
  const auto before = stageState();
  minimise(1);
  finishRun();
  // Without a fair number of kills the equality below would prove little.
  EXPECT_GT(prison().getDungeonKill(), 20);
  EXPECT_EQ(stageState(), before);
}

TEST_F(SmallWindow, ThePrincessBuffGoesAlongAndEndsWithTheRun) {
  givePet(pet::princess);
  const auto buff = [] { return user().getPetBuffPriencess(E_PLACE::PRISON); };
  openLobby();
  order(1);
  runUntil([&] { return buff() != 0; });
  tap("MINIMIZE");
  tap("UI_LOCK");
  EXPECT_NE(buff(), 0);
  // The hero is reached by climbing from the time bar to its battle layer. Giving the buff anew
  // makes sure there is one to clear when the run ends.
  find("UI_BAR_TIME")->ancestor<LayerPrisonBattle>()->getUnitHero()->onPrincessBuff(1, 60);
  finishRun();
  EXPECT_EQ(buff(), 0);
}

// From the end of one run to the start of the next, the lobby opens or closes with every frame.
TEST_F(SmallWindow, TheLobbyMayComeAndGoBetweenTwoRuns) {
  beStrongInPrison(100);
  // The second round starts toggling one frame later, so the lobby is open on the frames where it
  // was closed in the first.
  for (const int evenOrOdd : {0, 1}) {
    minimise(2);
    while (prison().getDungeonTimeNow() > 0.2) step(0.1f);
    const int kills = prison().getDungeonKill();
    // Twenty frames of 0.1 seconds reach from the last 0.2 seconds of the first run into the
    // second one.
    for (int frame = 0; frame < 20; ++frame) {
      if (frame >= evenOrOdd)
        popup<PopupPrison>() ? popup<PopupPrison>()->onMinimize() : showPopup<PopupPrison>();
      step(0.1f);
    }
    EXPECT_TRUE(prison().isDungeonPlay());
    EXPECT_FALSE(PopupLoading::isShow());
    EXPECT_GE(prison().getDungeonKill(), kills);
    finishRun();
    EXPECT_FALSE(isInPrison());
    while (popup<DelegatePopup>()) closePopup();
  }
  // Two rounds of two runs, each costing one of the five hearts.
  EXPECT_EQ(results(), 4u);
  EXPECT_EQ(prison().getHeart(), 1);
}

TEST_F(SmallWindow, ARunInHellOverMidnightBringsTheNewDaysVideosAndMultiplier) {
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 8000);
  // All three videos and five tickets are used up, so isAds is false and the ticket index, counted
  // from 0, stands at 4. This has to be on the server before the lobby opens.
  onServer([](Call& call) {
    call.document("prison")["today"] =
        JsonText::object({{"day", call.today().day()}, {"videos", 3}, {"tickets", 5}});
  });
  openLobby();
  tap("TYPE_FIRE");
  backToLobby();
  ASSERT_FALSE(prison().isAds());
  ASSERT_EQ(prison().getTicketUseIdx(), 4);
  order(1);
  tap("MINIMIZE");
  // The clock jumps to the day's end while the run is still going, so the new day has to arrive
  // with its result.
  setTime(UtilsDate::getTime() + prison().getResetTime());
  finishRun();
  EXPECT_TRUE(prison().isAds());
  EXPECT_EQ(prison().getTicketUseIdx(), -1);
}

TEST_F(SmallWindow, EachWayToAnotherSceneAsksFirstAndCostsNoHeart) {
  const std::function<void()> ways[] = {
      [&] {
        tap("ITEM_REVIVE");
        run(0.5f);
        tap("REVIVE_0");
      },
      [] { shortcuts::goTo(E_SHORTCUTS::DEVIL); },
      [] { dynamic_cast<DelegateMove&>(*StageScene::current()).move(E_AREA_MOVE::PET); },
      [] { shortcuts::goTo(E_SHORTCUTS::PET_EQUIP); }};
  user().setHighFloor(normal, 10000);
  enterStage();
  for (const auto& leave : ways) {
    // The distance from the start of the array names the way that failed.
    SCOPED_TRACE(&leave - ways);
    minimise(2);
    leave();
    run(0.5f);
    // The question must come up while the run is still there; only the confirmation may end it.
    ASSERT_TRUE(shows(ui::text("t_ui_prison_close_check")) && isInPrison());
    tap(findText(ui::text("t_ui_confirm")));
    // Some ways ask a question of their own after the prison's.
    if (find("YES")) tap("YES");
    fightFor(3);
    EXPECT_FALSE(isInPrison() || find("UI_LOCK"));
    while (popup<DelegatePopup>()) closePopup();
  }
  // A heart is taken when a result is reported, so no result means no heart lost.
  EXPECT_EQ(results(), 0u);
}

// The same in the whole application, which can be left and started anew.
class SmallWindowInGame : public ApplicationTest {
 protected:
  void SetUp() override {
    playFromFirstStart();
    startRun();
  }
  void startRun() {
    showPopup<PopupPrison>();
    run(0.3f);
    UtilsScene::findChild<PopupPrison>()->onMinimize();
    while (UtilsScene::findChild<DelegatePopup>()) closePopup();
    // The battle is started on its layer directly, as the lobby has just been minimised and
    // closed.
    UtilsScene::findChild<LayerPrisonBattle>()->onBattleStart();
    prison().setEnterAutoCount(1);
    run(3);
    ASSERT_TRUE(prison().isDungeonPlay());
  }
  void beAwayFor(int minutes) {
    setTime(UtilsDate::getTime() + minutes * 60);
    step();
  }
  static PrisonManager& prison() { return *PrisonManager::getInstance(); }
};

TEST_F(SmallWindowInGame, ARunWaitsInTheBackgroundAndTheOfflineRewardWaitsForIt) {
  beAwayFor(12);
  // The twelve minutes away must not run off the battle's clock, which still shows more than 25
  // seconds.
  EXPECT_GT(prison().getDungeonTimeNow(), 25);
  // The popup is held back until the run is over, hence the long limit.
  waitUntil([] { return UtilsScene::findChild<PopupOffline>(); }, "the offline reward", 35);
  EXPECT_EQ(prison().getDungeonCount(), 1);
}

TEST_F(SmallWindowInGame, ALongAbsenceAndACloudLoadGiveTheRunUp) {
  const auto expectGivenUp = [&] {
    // Leaving the fight is the sign of the restart. Checking sooner would still find the old scene
    // with its run.
    waitUntil([] { return !isInFight(); }, "the restart");
    enterFight();
    EXPECT_FALSE(isInPrison() || find("UI_LOCK"));
    EXPECT_EQ(prison().getDungeonKill(), 0);
    EXPECT_EQ(prison().getHeart(), 5);
  };
  // Twelve minutes away keep the run in the test above; thirty restart the game.
  beAwayFor(30);
  expectGivenUp();

  startRun();
  // The save puts something in the cloud to load. Each request gets half a second for its answer,
  // as loadCloudData needs the data to be there.
  DataManager::getInstance()->requestSave(nullptr);
  run(0.5f);
  DataManager::getInstance()->requestLoad(nullptr);
  run(0.5f);
  ASSERT_TRUE(DataManager::getInstance()->loadCloudData());
  expectGivenUp();
}

}  // namespace
