/*
 * Walks through the lobby as a player would, taking pictures on the way: a whole series of runs,
 * each button at the gate, the hell prison and the tickets. Offers and rewards that depend on
 * progress are prepared by writing the history or the server's wallet, and take effect when the
 * prison's state is next fetched. Several screens open by themselves, so backToLobby is needed
 * between steps; otherwise a tap would meet the popup on top.
 */
#include "engine/nodes/Sprite.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/Shortcuts.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/side/PopupBafometz.h"
#include "game/prison/side/PopupBeelzebub.h"
#include "game/prison/side/PopupJelly.h"
#include "game/prison/side/PopupPrisonAchievement.h"
#include "game/prison/side/PopupTicket.h"
#include "game/save/DataManager.h"
#include "game/shell/ads/PopupAdsInterstitial.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/shop/timing/PopupTimingPackage.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/popups/PopupHelp.h"
#include "tests/prison/LobbyTest.h"

namespace {

class LobbyWalk : public LobbyTest {
 protected:
  template <class Popup>
  void expectOpens(const std::string& button) {
    tap(button);
    EXPECT_TRUE(popup<Popup>()) << button;
    picture(button);
    // Closes the popup again, so the next button can be reached.
    backToLobby();
  }
};

TEST_F(LobbyWalk, ThreeRunsFromTheDungeonTabPayForTheFirstCostume) {
  for (const E_PET pet : {pet::chick, pet::dragon, pet::princess, pet::hong, pet::handsome}) givePet(pet);
  beStrongInPrison(20);
  InfoTimingPackage* offerForThreeRuns = TimingPackageManager::getInstance()->getInfoTimingPackage(15);
  // Marked as not bought, so that the three runs can activate it.
  offerForThreeRuns->setIsPurchase(false);
  // The daily missions are loaded before the runs, since the last check asks whether they are
  // complete.
  ServerMissionManager::getInstance()->requestInfoMission(nullptr, E_MISSION_RESET_TYPE::DAILY, true);
  enterStage();
  shortcuts::goTo(E_SHORTCUTS::PRISON);
  backToLobby();
  picture("gate");
  EXPECT_EQ(text("UI_TEXT_ENTER"), "5/5");

  tap("ENTER_PRISON");
  picture("count");
  tap("MORE_RUNS");
  tap("MORE_RUNS");
  tap("START_RUNS");
  // The gate gives way to the battle once a run has started.
  EXPECT_FALSE(find("ENTER_PRISON")->isShown());
  fightFor(12);
  picture("run");
  EXPECT_TRUE(shows("3/3"));
  finishRun();
  const int firstKills = prison().getDungeonKill();
  EXPECT_GT(firstKills, 10);

  // The video is offered while the second run goes on.
  ASSERT_TRUE(popup<PopupAdsInterstitial>());
  picture("video");
  tap("NO_AD");
  tap("MINIMIZE");
  EXPECT_FALSE(popup<PopupPrison>());
  const int floor = UserInfo::getInstance()->getFloor(E_PLACE::NORMAL);
  // Strength for the stage below, not for the prison. The floor must rise while the second run
  // goes on in the small window.
  beStrong();
  finishRun();
  fightFor(5);
  picture("minimised");
  EXPECT_GT(UserInfo::getInstance()->getFloor(E_PLACE::NORMAL), floor);
  while (popup<DelegatePopup>()) closePopup();

  // Enlarging the window returns to the run in progress, so no new state is asked for.
  const size_t asked = http.sentTo("/game/info").size();
  tap("UI_LOCK");
  ASSERT_TRUE(popup<PopupPrison>());
  EXPECT_EQ(http.sentTo("/game/info").size(), asked);
  EXPECT_TRUE(find("MINIMIZE")->isShown());
  finishRun();
  // Two offers are due after the third run. The one for growth comes first, and the other appears
  // once it is closed, although it is already active by then.
  runUntil([this] { return popup<PopupPurchaseGrowth>(); });
  EXPECT_FALSE(popup<PopupTimingPackage>()) << "Offers come one at a time.";
  backToLobby();
  fightFor(4);
  picture("after three runs");
  EXPECT_FALSE(isInPrison());
  // Three runs took three of the 5 hearts.
  EXPECT_EQ(text("UI_TEXT_ENTER"), "2/5");
  EXPECT_GT(prison().getDungeonKill(), firstKills);
  EXPECT_GE(std::stoi(UserInfoMoney::getInstance()->getCostumeCoin()), 30);
  EXPECT_TRUE(offerForThreeRuns->isActivate());
  closePopup();
  runUntil([this] { return popup<PopupTimingPackage>(); });
  EXPECT_TRUE(ServerMissionManager::getInstance()->isServerMissionCompleteDaily());
}

TEST_F(LobbyWalk, EachButtonAtTheGateOpensItsScreen) {
  openLobby();
  expectOpens<PopupHelp>("HELP");
  expectOpens<PopupPurchaseGrowth>("PRISON_PASS");
  expectOpens<PopupPrisonAchievement>("PRISON_ACHIEVEMENTS");
  expectOpens<PopupBafometz>("BAFOMETZ");
  expectOpens<PopupJelly>("JELLY");
  expectOpens<PopupTicket>("TICKET");
  // This button shows a text inside the lobby instead of a popup, so expectOpens doesn't fit.
  tap("RESET_TIME");
  ASSERT_TRUE(shows(ui::text("t_ui_prison_msg_41")));
  EXPECT_TRUE(findText(ui::text("t_ui_prison_msg_41"))->ancestor<PopupPrison>())
      << "It would cover the next popup";
  picture("RESET_TIME");
  // Beelzebub is visited from the hell prison, which needs this record of kills to open.
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 8000);
  tap("TYPE_FIRE");
  backToLobby();
  expectOpens<PopupBeelzebub>("BEELZEBUB");
}

TEST_F(LobbyWalk, TheGiftForDistanceStartsAndPaysAlsoWithoutTheStage) {
  InfoTimingPackage* gift = TimingPackageManager::getInstance()->getInfoTimingPackage(16);
  gift->setIsPurchase(false);
  // The gift starts by 450 kills and pays at 500. No stage has been entered here, so the lobby
  // alone must bring both about.
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 450);
  openLobby();
  EXPECT_TRUE(gift->isActivate());
  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 500);
  // A new reply is what makes the open lobby look at the record again. The gift then counts as
  // purchased and its 4 tickets are there.
  prison().requestInfo(PrisonManager::DEFAULT);
  run(0.3f);
  EXPECT_TRUE(gift->isPurchase());
  EXPECT_EQ(prison().getTicketCount(), 4);
}

TEST_F(LobbyWalk, HellOpensAfterAGreatDayAndItsKeeperGivesAHeadStart) {
  beStrongInPrison(1000);
  // Raises the damage far enough for the monsters of the hell prison.
  for (const E_ARTIFACT chain : {1, 12, 13, 17, 18, 22})
    UserInfo::getInstance()->setArtifactLevel(E_PLACE::NORMAL, chain, 99999, true);
  enterStage();
  openLobby();
  const size_t asked = http.sentTo("/game/info").size();
  // Hell is still closed: the press explains why and sends no request.
  tap("TYPE_FIRE");
  EXPECT_TRUE(shows(ui::text("t_ui_prison_msg_37")));
  EXPECT_EQ(http.sentTo("/game/info").size(), asked);
  backToLobby();

  DataManager::setHistoryData(E_HISTORY_DATA::PRISON_KILL, 8000);
  // The jewel is what gives the head start checked below.
  CostumeManager::getInstance()->setExist(CostumeManager::JEWEL, CostumeManager::giftedJewel, 1);
  tap("TYPE_FIRE");
  backToLobby();
  // Leaves time for popups that come late, which the next line closes.
  fightFor(4);
  backToLobby();
  picture("gate");
  ASSERT_TRUE(prison().isHell());
  EXPECT_FALSE(find("TICKET")->isShown());
  tap("ENTER_PRISON");
  EXPECT_FALSE(find("SKIP_RUNS"));
  tap("START_RUNS");
  // Read at once after the start, so the 2001 kills are the head start and none of them were
  // fought for.
  EXPECT_EQ(prison().getDungeonKill(), 2001);
  fightFor(8);
  picture("run");
  finishRun();
  EXPECT_FALSE(popup<PopupAdsInterstitial>());
  EXPECT_EQ(UserInfoMoney::getInstance()->getHelltrium(), "102");
  EXPECT_GT(DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_HELL_KILL), 2001);

  backToLobby();
  tap("TYPE_DEFAULT");
  // Each prison has its own count, so the kills made in hell don't show here.
  EXPECT_EQ(prison().getDungeonKill(), 0);
  EXPECT_TRUE(find("TICKET")->isShown());
}

TEST_F(LobbyWalk, TicketsShowWhatTheyAddToEachQuest) {
  onServer([](Call& call) { call.wallet().setBalance(E_ITEMS::PRISON_TICKET, 2); });
  UserInfo::getInstance()->setPetBafometzHave(true);
  // Both tickets are used before the lobby opens, so its first fetch already knows of them.
  for (int used = 0; used < 2; ++used) prison().requestTicketUse(nullptr);
  step();
  showPopup<PopupPrison>();
  run(0.3f);
  EXPECT_TRUE(popup<PopupTicket>());
  closePopup();
  run(0.1f);
  EXPECT_TRUE(shows("Your tickets are in force:\ntoday's quests pay x3."));
  backToLobby();
  // Two tickets on top of the usual reward make x3: a quest worth 10 pays 20 more.
  EXPECT_TRUE(find<Sprite>("UI_IMG_RATIO")->picture().ends_with("x3.png"));
  EXPECT_TRUE(shows("10\n(+20)"));
  order(1, "SKIP_RUNS");
  backToLobby();
  // The skipped run is enough to complete a quest, and its message may take a few seconds to
  // appear.
  fightFor(4);
  EXPECT_TRUE(shows(ui::text("t_ui_complete")));
}

}  // namespace
