/*
 * Checks the packages the game offers at certain moments: gifts and offers that start at a floor
 * or an artifact level, the steps of the week's banner, and the welcome for players who return.
 * The stage tests raise the player's progress, let the package manager look at it, and then follow
 * icons, windows and gems. Answers are delayed, replaced or asked for twice to see that nothing is
 * paid or taken back a second time. Package information is to be fetched again after
 * startPackages, since that replaces the manager. The last test covers a restart.
 */
#include "engine/base/Clock.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/shop/offers/PopupPurchaseReturn.h"
#include "game/shop/timing/PopupTimingPackage.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "server/events/Events.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/StageTest.h"

namespace {

constexpr int64_t day = 24 * 3600;
constexpr int welcomeGift = 1, climbersChest = 2, secondWind = 3;

TimingPackageManager& packages() {
  return *TimingPackageManager::getInstance();
}

class PackagesTest : public StageTest {
 protected:
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
  // As at the game's start: the packages are read anew, and the server is asked about them.
  void startPackages() {
    // Throws away what the game knew of the packages, so whatever is marked as collected
    // afterwards has come from the server.
    TimingPackageManager::destroyInstance();
    packages().requestTimingPackageInfo(nullptr);
    step();
  }
  void askForEvents() {
    beRegular();
    EventManager::getInstance()->requestInfo(nullptr);
    CashManager::getInstance()->requestBannerInfo(nullptr);
    step();
  }
  // Setting the floor does not start or pay a package by itself. The manager has to be told to
  // look, and the run leaves time for the request and the icons.
  void reach(int floor) {
    UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, floor);
    packages().invokeEventTimingPackage({});
    run(0.7f);
  }
  void open(const std::string& name) {
    tap(name);
    run(0.7f);
  }
  void confirm(const std::string& key) {
    EXPECT_TRUE(shows(ui::text(key))) << key;
    tap(findText(ui::text("t_ui_confirm")));
  }
  // The window of a gift comes after the toast that shows what was in it.
  void expectReward() {
    // Waits for the window instead of a fixed time, since the toast before it takes a while.
    runUntil([this] { return popup<PopupTimingPackage>(); });
    EXPECT_TRUE(shows(ui::text("t_ui_timing_reward_1")));
    EXPECT_TRUE(shows(ui::text("t_ui_timing_desc_4"))) << "Nothing is left to reach or to collect";
  }
  // Windows may follow one another, so it hides one at a time and looks again. After that the
  // unfolded menu, known by UI_LAYOUT_HIDE, is folded with its own button. It returns once neither
  // is there, which gives the tests a known starting point.
  void putAllAway() {
    for (;; run(0.1f)) {
      if (auto* package = popup<PopupTimingPackage>()) {
        package->hide();
      } else if (find("UI_LAYOUT_HIDE")) {
        open("HOT_DEAL");
      } else {
        return;
      }
    }
  }
  // It waits in the folded menu.
  void earnTheChest() {
    // The packages are read before the stage is entered, so they are known when it builds its
    // icons. Floor 430 is short of the chest's goal and 500 meets it; the menu is folded in
    // between, which keeps the gift from being collected at once.
    beVeteran(430);
    startPackages();
    enterStage();
    run(1);
    putAllAway();
    reach(500);
  }
};

// Floor 200 makes the gift due, but with the menu folded it stays uncollected. Unfolding the menu
// pays the 300 gems, and after the window the icon is gone. Reading the packages anew shows that
// the server has noted it too.
TEST_F(PackagesTest, AGiftWaitsInTheFoldedMenuAndIsCollectedOnce) {
  beVeteran(180);
  startPackages();
  enterStage();
  run(1);
  ASSERT_TRUE(popup<PopupTimingPackage>());
  picture("gift");
  putAllAway();

  const int before = gems();
  reach(200);
  EXPECT_FALSE(packages().getInfoTimingPackage(welcomeGift)->isPurchase());
  open("HOT_DEAL");
  EXPECT_EQ(gems(), before + 300);
  expectReward();
  run(7);
  EXPECT_FALSE(popup<PopupTimingPackage>());
  EXPECT_FALSE(find("PACKAGE_1"));
  startPackages();
  EXPECT_TRUE(packages().getInfoTimingPackage(welcomeGift)->isPurchase());
}

TEST_F(PackagesTest, AListFromBeforeTheGiftDoesNotTakeItBack) {
  earnTheChest();
  // Holds back one list request and lets the server write its reply now, while the chest is still
  // uncollected. The reply is delivered after the gift has been paid. It is out of date by then
  // and must not reset the package, or the icon would return.
  const auto server = std::exchange(http.always, nullptr);
  const size_t list = http.requests.size();
  packages().requestTimingPackageInfo(nullptr);
  const std::string older = server(http.requests[list]).body;
  http.always = server;
  tap("HOT_DEAL");
  run(0.3f);
  ASSERT_TRUE(packages().getInfoTimingPackage(climbersChest)->isPurchase());
  http.answer(list, older);
  step();
  EXPECT_TRUE(packages().getInfoTimingPackage(climbersChest)->isPurchase());
  expectReward();
  EXPECT_FALSE(find("PACKAGE_2"));
}

// With the deals unfolded a due gift is collected without a tap. The gems arrive even under the
// open menu popup, but the window waits until that popup is closed.
TEST_F(PackagesTest, AGiftThatFallsDueDisturbsNobody) {
  beVeteran(180);
  startPackages();
  enterStage();
  run(1);
  popup<PopupTimingPackage>()->hide();
  ASSERT_TRUE(find("UI_LAYOUT_HIDE")) << "The deals have unfolded by themselves.";
  showPopup<MenuPopup>();
  const int before = gems();
  reach(200);
  run(5);
  EXPECT_EQ(gems(), before + 300);
  EXPECT_FALSE(popup<PopupTimingPackage>());
  closePopup();
  expectReward();
}

// At floor 1100 three gifts are due together. The start shows no window for them, and a single
// unfolding of the menu collects all three, 300 + 400 + 600 gems.
TEST_F(PackagesTest, ADueGiftIsCollectedAfterARestartHoweverFarThePlayerHasGot) {
  constexpr int pastItsStart = 1100;
  beVeteran(pastItsStart);
  startPackages();
  const int before = gems();
  enterStage();
  run(1);
  EXPECT_FALSE(popup<PopupTimingPackage>());
  open("HOT_DEAL");
  run(1);
  EXPECT_EQ(gems(), before + 300 + 400 + 600);
  expectReward();
  EXPECT_FALSE(find("PACKAGE_1"));
}

TEST_F(PackagesTest, AGiftThatWasCollectedElsewhereLosesItsIcon) {
  earnTheChest();
  // Collects the gifts past the menu and without a callback, so the icons have to follow the state
  // of the packages. Package 3 has to be bought and is not among the gifts, so its icon stays.
  for (InfoTimingPackage* gift : packages().getListInfoTimingPackageRewardAll())
    packages().requestReward(gift, nullptr, false);
  run(0.5f);
  putAllAway();
  open("HOT_DEAL");
  EXPECT_TRUE(find("PACKAGE_3"));
  EXPECT_FALSE(find("PACKAGE_1"));
  EXPECT_FALSE(find("PACKAGE_2"));
}

TEST_F(PackagesTest, PackagesThatStartTogetherAllGetTheirButtonsAndPay) {
  beVeteran();
  askForEvents();
  CashManager::getInstance()->requestFirstBonusInfo(nullptr);
  startPackages();
  // Marks the gift as collected in the game, so that floor 460 starts just the chest and the
  // offer, and the gems counted below come from those two.
  packages().getInfoTimingPackage(welcomeGift)->setIsPurchase(true);
  enterStage();
  run(1);
  reach(460);
  putAllAway();
  open("HOT_DEAL");
  picture("menu");
  open("PACKAGE_3");
  picture("offer");
  const int before = gems();
  open("BUY");
  confirm("t_ui_cash_msg_1");
  run(3);
  EXPECT_EQ(gems(), before + 200);
  EXPECT_FALSE(find("PACKAGE_3"));

  // The chest can be looked at before it is due, but it pays nothing until floor 500. The offer
  // brought 200 gems and the chest adds 400, which makes the 600.
  open("PACKAGE_2");
  picture("chest");
  open("BUY");
  picture("half of it");
  tapText("t_ui_close");
  open("WAIT");
  reach(500);
  EXPECT_EQ(gems(), before + 600);
  startPackages();
  EXPECT_TRUE(packages().getInfoTimingPackage(climbersChest)->isPurchase());
  EXPECT_TRUE(packages().getInfoTimingPackage(secondWind)->isPurchase());
}

TEST_F(PackagesTest, AnOfferThatIsTakenWhileTheMenuIsFoldedLosesItsIcon) {
  beVeteran();
  startPackages();
  packages().getInfoTimingPackage(welcomeGift)->setIsPurchase(true);
  enterStage();
  run(1);
  reach(460);
  putAllAway();
  ASSERT_FALSE(find("UI_LAYOUT_HIDE"));
  // Opens the offer without going through the menu, which stays folded during the purchase. The
  // icon therefore has to be missing when the menu is next unfolded, although it was not on screen
  // when the offer was taken.
  packages().showTimingPackagePopup(packages().getInfoTimingPackage(secondWind));
  run(0.5f);
  open("BUY");
  confirm("t_ui_cash_msg_1");
  run(3);
  open("HOT_DEAL");
  EXPECT_TRUE(find("PACKAGE_2"));
  EXPECT_FALSE(find("PACKAGE_3"));
}

TEST_F(PackagesTest, AnOfferThatWasPassedWhileAwayStartsAndRunsOut) {
  beVeteran();
  startPackages();
  // Has to come before the highest floor is set, because the offer starts for a floor that is
  // passed on the way from the old one to 600.
  packages().checkOfflineStartInfo(600);
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 600);
  enterStage();
  run(1);
  InfoTimingPackage* offer = packages().getInfoTimingPackage(secondWind);
  ASSERT_TRUE(offer->isBtnActive());
  const int64_t left = offer->getEndTimer();
  putAllAway();
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  run(2);
  EXPECT_LE(offer->getEndTimer(), left - 2) << "It counts down in every world";

  setTime(Clock::seconds() + day);
  // Starts as true so that a callback that never comes fails the test as well. A day later the
  // offer has run out, and the server has to refuse the product.
  bool isGranted = true;
  CashManager::getInstance()->grantProduct(offer->getCashIdx(),
                                           [&](bool succeeded, int, int) { isGranted = succeeded; });
  run(0.2f);
  EXPECT_FALSE(isGranted);
}

TEST_F(PackagesTest, WhoPassesTheirFloorAsANewcomerIsOfferedTheWeeksPackagesLaterAndOnce) {
  beVeteran(901);
  enterStage();
  run(1);
  EXPECT_FALSE(popup<PopupPurchaseBanner>());
  askForEvents();
  // The first entry shows the banner and the second does not, so the offer is made once and then
  // remembered. Before the events were known, even floor 901 brought nothing.
  for (const bool isOffered : {true, false}) {
    enterStage();
    run(1);
    EXPECT_EQ(popup<PopupPurchaseBanner>() != nullptr, isOffered);
  }
}

// The fourth step is the bonus and opens after the other three are bought, in whichever order;
// here it is 1, 0, 2. Before that a tap explains what is missing. The bonus is paid once, and
// asking the server again is refused.
TEST_F(PackagesTest, TheWeeksStepsEarnTheirBonusAndComeAnew) {
  beVeteran();
  askForEvents();
  enterStage();
  open("HOT_DEAL");
  open("BANNER_PACKAGE");
  ASSERT_TRUE(popup<PopupPurchaseBanner>());
  const int before = gems();
  open("STEP_3");
  confirm("t_ui_popshop_bonus_guide");
  for (const std::string step : {"STEP_1", "STEP_0", "STEP_2"}) {
    open(step);
    confirm("t_ui_cash_msg_1");
    run(3);
    if (step == "STEP_1") picture("steps");
  }
  open("OTHER_GRADE");
  confirm("t_ui_shop_banner_bonus");
  picture("bonus");
  open("STEP_3");
  confirm("t_ui_cash_msg_1");
  EXPECT_EQ(gems(), before + 300);
  CashManager& cash = *CashManager::getInstance();
  cash.requestBannerBonusReceive([](bool succeeded) { EXPECT_FALSE(succeeded); });
  step();
  open("OTHER_GRADE");
  EXPECT_EQ(cash.getBannerGrade(), 1);

  const int banner = cash.getBannerIdx();
  // The banners come round after four weeks: the same index is back, and its steps must be open
  // again in spite of the earlier purchases.
  setTime(Clock::seconds() + 28 * day);
  cash.setBannerGrade(0);
  askForEvents();
  EXPECT_EQ(cash.getBannerIdx(), banner);
  for (const InfoProductBanner* step : cash.getBannerAll()) EXPECT_FALSE(step->isReceive());
}

// The week ends while its popup is open. The purchase is refused without paying gems, and the
// popup goes on to the next banner with time left, instead of staying on steps that cannot be
// bought.
TEST_F(PackagesTest, AStepOfAnEndedWeekLeadsToTheNextOne) {
  beVeteran();
  askForEvents();
  enterStage();
  showPopup<PopupPurchaseBanner>();
  run(1);
  const CashManager& cash = *CashManager::getInstance();
  const int ended = cash.getBannerIdx(), before = gems();
  setTime(Clock::seconds() + 7 * day);
  open("STEP_0");
  confirm("t_ui_cash_msg_9_6");
  run(1);
  EXPECT_EQ(gems(), before);
  EXPECT_NE(cash.getBannerIdx(), ended);
  EXPECT_GT(cash.getBannerTimeRemaining(), 0);
  EXPECT_TRUE(find("STEP_0"));
}

TEST_F(PackagesTest, WithoutItsPicturesThePackageSaysSoAndCloses) {
  beVeteran();
  askForEvents();
  enterStage();
  // Copies the old handler into the new one before replacing it, so requests other than those for
  // pictures are answered as before. The pictures get a completed request with status 404, so the
  // status has to be looked at and not just the success of the transfer. The loading cover must be
  // gone afterwards, or it would block the game.
  http.always = [server = http.always](const HttpDevice::Request& request) {
    if (request.url.find("images/") == std::string::npos) return server(request);
    return HttpDevice::Reply{.succeeded = true, .status = 404, .body = "", .error = ""};
  };
  showPopup<PopupPurchaseBanner>();
  run(1);
  confirm("t_ui_error_30");
  run(0.5f);
  EXPECT_FALSE(popup<PopupPurchaseBanner>());
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(PackagesTest, AnArtifactsLevelBringsItsOffer) {
  constexpr int offerOfAttack = 11, startLevel = 500;
  beVeteran();
  startPackages();
  enterStage();
  run(1);
  putAllAway();
  // One level below the threshold nothing happens; 500 itself already starts the offer.
  for (const int level : {startLevel - 1, startLevel}) {
    UserInfo::getInstance()->setArtifactLevel(E_PLACE::NORMAL, artifact::attack, level, true);
    run(0.7f);
    EXPECT_EQ(packages().getInfoTimingPackage(offerOfAttack)->isActivate(), level == startLevel);
  }
}

// The first %s becomes the language, here en. What follows, a second %s or %n, stays as plain
// text, so the name must not be used as a format string. A name that leads out of the folder,
// names no file or is empty gives an empty path.
TEST_F(PackagesTest, AStepsPictureStaysInItsFolder) {
  const std::pair<const char*, const char*> cases[] = {
      {"a_%s_%s%n.png", "Assets/ui/shop_package/a_en_%s%n.png"},
      {"../../game.db", ""},
      {"", ""},
      {".", ""},
      {"week/", ""}};
  for (const auto& [name, path] : cases) {
    InfoProductBanner* step = InfoProductBanner::create();
    step->setBGPath(name);
    step->setBGLang("ko,en");
    EXPECT_EQ(step->getBGPath(), path) << name;
  }
}

TEST_F(PackagesTest, WhoComesBackAfterAWeekIsWelcomedWithTwoPackages) {
  beVeteran();
  setTime(Clock::seconds() + 8 * day);
  const int player = AccountManager::getInstance()->getUserIdx();
  // The server has to note the visit after the eight days and before the events are asked for, as
  // the welcome depends on the gap between visits.
  server().with(player, [player](Call& call) { events::noteVisit(call, player); });
  askForEvents();
  enterStage();
  run(1);
  ASSERT_TRUE(popup<PopupPurchaseReturn>());
  const int before = gems();
  tap(400000);
  run(0.5f);
  confirm("t_ui_cash_msg_1");
  run(3);
  picture("welcome");
  EXPECT_EQ(gems(), before + 500);
  EXPECT_EQ(CashManager::getInstance()->getPurchaseRemaining(400000), 0);
  EXPECT_EQ(CashManager::getInstance()->getPurchaseRemaining(400001), 1);

  // At the end of the event the open popup has to close by itself. The run is a little over a
  // second, enough for a check made once a second.
  setTime(EventManager::getInstance()->getActivatedEvent(timedEvent::returnPackage)->getEventEnd());
  run(1.1f);
  confirm("t_ui_draw_msg_1");
  EXPECT_FALSE(popup<PopupPurchaseReturn>()) << "The other package would look claimed";
}

using PackagesRestartTest = ApplicationTest;

TEST_F(PackagesRestartTest, TheStartBringsBackSkinsStepsAndRunningOffers) {
  constexpr int freeSkin = 11, productOfFreeSkin = 520011;
  playFromFirstStart();
  for (const int product : {productOfFreeSkin, CashManager::getInstance()->getBannerAll()[0]->getItemIdx()}) {
    CashManager::getInstance()->grantProduct(product, nullptr);
    run(0.5f);
  }
  CostumeSkinManager::getInstance()->onSkinEquip(freeSkin);
  // Collects the gift by its own request and starts the offer with floor 430, so that both a
  // finished and a running package go through the restart.
  packages().requestReward(packages().getInfoTimingPackage(welcomeGift), nullptr, false);
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 430);
  packages().invokeEventTimingPackage({});
  run(0.5f);

  stayAway(3600);
  playAgain();
  EXPECT_EQ(CostumeSkinManager::getInstance()->getCostumeSkinEquip(), freeSkin);
  EXPECT_TRUE(CashManager::getInstance()->getBannerAll()[0]->isReceive());
  EXPECT_TRUE(packages().getInfoTimingPackage(welcomeGift)->isPurchase());
  // The offer runs for twelve hours and its time goes on while the game is closed, so an hour away
  // leaves eleven. The minute of tolerance covers the time spent starting.
  EXPECT_NEAR(packages().getInfoTimingPackage(secondWind)->getEndTimer(), 11 * 3600, 60);
}

}  // namespace
