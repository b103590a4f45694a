/*
 * Drives the buff popup with taps as a player would, and checks what a purchase leaves behind:
 * gems, seconds of buff, waits between videos and a completed mission. A test sets the balance
 * first, then opens the popup for one place; helpers find a card by its product number and press
 * its gem or video button. A video stays pending until the test hands over a result, so a test can
 * act while it plays. Gems and buffs live in singletons, which the tests also read directly.
 */
#include "game/shop/buffs/PopupBuff.h"

#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsTovGames.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shop/CashManager.h"
#include "game/shop/buffs/PopupBuffNewbie.h"
#include "game/shop/pass/PopupPurchaseDungeonPass.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Shop.h"

namespace {

class PopupBuffTest : public StageTest {
 protected:
  static UserInfo& user() { return *UserInfo::getInstance(); }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
  // setGem is handed a difference, not a balance. With 150 gems, haveGems(100) passes -50 and 100
  // remain.
  static void haveGems(int count) { UserInfoMoney::getInstance()->setGem(count - gems(), true); }

  void open(E_PLACE place = E_PLACE::NORMAL) {
    showPopup<PopupBuff>(PopupBuff::goodsOf(place));
    run(0.5f);
  }
  // The buttons are looked up inside the last child of the card. A failed ASSERT_TRUE leaves only
  // this helper, so the calling test goes on after it.
  void tapButton(E_SHOP good, const std::string& name) {
    Node* card = find("BUFF_" + std::to_string(static_cast<int>(good)));
    ASSERT_TRUE(card);
    tap(card->children().back()->find(name));
  }
  // The gem button only asks; the gems are spent on the "yes". A test that needs something to
  // happen between the two calls tapButton itself.
  void buy(E_SHOP good) {
    tapButton(good, "FOR_GEMS");
    tap(findText(ui::text("t_ui_yes")));
  }
  // The video plays until the test ends it.
  void startVideo(E_SHOP good) {
    java.answers["showRewardedAd"] = Value();
    tapButton(good, "FOR_VIDEO");
    tap("AD");
  }
  // Reports the result through the static callback, so it also works when the popup has closed
  // meanwhile. The short run lets the game act on it before the test looks.
  void endVideo(ADS_RESULT result) {
    TovGoogleRewardAds::CBReceiveAdsReward(result);
    run(0.2f);
  }
};

TEST_F(PopupBuffTest, TheWalkFromTheBuffRow) {
  beVeteran();
  haveGems(150);
  PassManager::getInstance()->requestDungeonPassInfo(nullptr);
  enterStage();
  // The icon is fetched once and tapped again later, so the buff row has to keep this node alive
  // while popups open and close.
  Node* attackIcon = find("UI_LAYOUT_BUFF")->children().back()->children().front()->find(buff::attack);
  tap("BUFF_NEWBIE");
  run(0.5f);
  EXPECT_TRUE(shows(ui::text("t_ui_buff_newbie_reward_1")));
  picture("newbie");
  tap(Vec2(375, 667));
  EXPECT_FALSE(popup<PopupBuffNewbie>());

  tap(attackIcon);
  buy(E_SHOP::ATTACK_BUFF);
  startVideo(E_SHOP::GOLD_BUFF);
  endVideo(ADS_RESULT::WATCHED);
  run(5);
  picture("buffs");
  // The offer of the pass takes the place of the buff popup instead of lying on top of it.
  tap("PASS_SALE");
  EXPECT_TRUE(popup<PopupPurchaseDungeonPass>());
  EXPECT_FALSE(popup<PopupBuff>());
  tap("BUY_PASS");
  run(0.3f);
  closePopup();

  // With the pass bought, the same icon leads to other content: the greater potion is now named.
  tap(attackIcon);
  EXPECT_TRUE(shows("Greater rage potion"));
  run(0.5f);
  picture("with_pass");
  tap(Vec2(375, 200));
  EXPECT_FALSE(popup<PopupBuff>());
  open(E_PLACE::DEVIL);
  picture("devil");
}

// Each row is one card. The gems are set to exactly the price, so a balance of 0 afterwards proves
// the price. Gems give 1800 seconds, and the video adds 900 to them, which makes 2700.
TEST_F(PopupBuffTest, EachCardSellsItsOwnBuffForGemsAndForAVideo) {
  const struct {
    E_PLACE place;
    E_SHOP good;
    E_BUFF_TYPE buff;
    int price;
    E_SHOP_ADS slot;
  } cases[] = {{E_PLACE::NORMAL, E_SHOP::ATTACK_BUFF, buff::attack, 100, 12},
               {E_PLACE::NORMAL, E_SHOP::GOLD_BUFF, buff::gold, 70, 13},
               {E_PLACE::NORMAL, E_SHOP::SPEED_BUFF, buff::speed, 100, 14},
               {E_PLACE::DEVIL, E_SHOP::DEVIL_ATTACK_BUFF, buff::devilAttack, 100, 15},
               {E_PLACE::DEVIL, E_SHOP::DEVIL_GOLD_BUFF, buff::devilGold, 100, 17},
               {E_PLACE::DEVIL, E_SHOP::DEVIL_SPEED_BUFF, buff::devilSpeed, 250, 18},
               {E_PLACE::DEVIL, E_SHOP::DEVIL_ATTACK_SPEED_BUFF, buff::devilAttackSpeed, 250, 16}};
  setRemoteValue("BUY_COIN_BONUS", 70);
  // While the time without ads runs, the video button pays at once and no video is requested. The
  // setter takes the moment at which that time ends, here 1000 seconds from now.
  CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + 1000);
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.buff);
    haveGems(expected.price);
    open(expected.place);
    buy(expected.good);
    EXPECT_EQ(gems(), 0);
    EXPECT_EQ(user().getBuffTime(expected.buff), 1800);
    tapButton(expected.good, "FOR_VIDEO");
    EXPECT_EQ(user().getBuffTime(expected.buff), 2700);
    EXPECT_EQ(user().getAdsTime(expected.slot), 900);
    // The slot now waits 900 seconds. The touch passes the waiting button and closes the popup,
    // which also clears the screen for the next round.
    tapButton(expected.good, "FOR_VIDEO");
    EXPECT_FALSE(popup<PopupBuff>()) << "A button that waits takes no touch.";
  }
  // Each of the seven rounds gives a buff twice, once for gems and once for the video, yet the
  // history grows by one a round.
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::BUFF_COUNT), 7);
  EXPECT_EQ(java.count("showRewardedAd"), 0);
  // Rewards without a real video start no common wait, unlike the watched video in a later test.
  EXPECT_EQ(AdsErrorManager::getInstance()->getAdsCooldown(), 0);
}

// The usual 1800 seconds and 600 more for the boots make 2400.
TEST_F(PopupBuffTest, TheBootsOfLongerBuffsAddTenMinutes) {
  CostumeManager::getInstance()->setExist(CostumeManager::FOOT, 21, 1);
  haveGems(100);
  open();
  buy(E_SHOP::ATTACK_BUFF);
  EXPECT_EQ(user().getBuffTime(buff::attack), 2400);
}

// The gold buff goes first as a control: the count must still be 0 after it, so the 1 can come
// only from the speed buff.
TEST_F(PopupBuffTest, TheSpeedBuffCompletesItsMission) {
  auto* missions = SpecialMissionManager::getInstance();
  missions->setSpecialMissionClear(92, true);
  haveGems(200);
  open();
  buy(E_SHOP::GOLD_BUFF);
  EXPECT_EQ(missions->getSpecialMissionComplete(), 0);
  buy(E_SHOP::SPEED_BUFF);
  EXPECT_EQ(missions->getSpecialMissionComplete(), 1);
}

// The balance is checked twice. With 100 gems the question opens, then one gem disappears, and the
// "yes" must fail without taking gems or giving a buff.
TEST_F(PopupBuffTest, WithoutGemsNothingIsSold) {
  haveGems(100);
  open();
  tapButton(E_SHOP::ATTACK_BUFF, "FOR_GEMS");
  haveGems(99);
  run(0.2f);
  tap(findText(ui::text("t_ui_yes")));
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  EXPECT_EQ(gems(), 99);
  EXPECT_EQ(user().getBuffTime(buff::attack), 0);

  closePopup();
  // The buff popup is still open after the refusal. With 99 gems the button now skips the question
  // and goes straight to the currency popup, which replaces this one.
  tapButton(E_SHOP::ATTACK_BUFF, "FOR_GEMS");
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  EXPECT_FALSE(popup<PopupBuff>());
}

TEST_F(PopupBuffTest, OnlyAWatchedVideoPaysAlsoAfterThePopupHasClosed) {
  open();
  startVideo(E_SHOP::GOLD_BUFF);
  endVideo(ADS_RESULT::FAILED);
  EXPECT_TRUE(shows(ui::text("t_ui_error_14")));
  EXPECT_EQ(user().getBuffTime(buff::gold), 0);
  closePopup();

  startVideo(E_SHOP::GOLD_BUFF);
  // The popup is gone before the result arrives, so the reward must not depend on it, and the
  // loading screen must still be taken away.
  popup<PopupBuff>()->hide();
  endVideo(ADS_RESULT::WATCHED);
  EXPECT_EQ(user().getBuffTime(buff::gold), 900);
  EXPECT_FALSE(PopupLoading::isShow());

  open();
  // The 900 seconds of the wait are shown as minutes and seconds.
  EXPECT_TRUE(shows("15:00"));
  tapButton(E_SHOP::ATTACK_BUFF, "FOR_VIDEO");
  EXPECT_FALSE(popup<PopupAdsWatch>()) << "All videos wait after one.";
}

TEST_F(PopupBuffTest, WithoutAVideoOurOwnFilmPays) {
  open();
  startVideo(E_SHOP::GOLD_BUFF);
  endVideo(ADS_RESULT::NONE_AVAILABLE);
  ASSERT_TRUE(popup<PopupAdsTovGames>());
  // The film alone pays nothing. The buff is given only when the film is closed, after the 31
  // seconds below.
  EXPECT_EQ(user().getBuffTime(buff::gold), 0);
  run(31);
  tap("CLOSE");
  run(0.2f);
  EXPECT_EQ(user().getBuffTime(buff::gold), 900);
  EXPECT_TRUE(shows("15:00"));
}

// Units start at the largest one that is filled, and smaller ones follow even at zero: 3600 gives
// "1 h 0 min 0 s", 61 gives "1 min 1 s", 59 only seconds. About 1.5 seconds pass here without
// shortening the times.
TEST_F(PopupBuffTest, TheTimeLeftHasOnlyTheUnitsThatItFills) {
  user().setBuffTime(buff::attack, 3600, false);
  user().setBuffTime(buff::gold, 61, false);
  open();
  // Set while the popup is open, so its text appears only if the card refreshes itself within the
  // next second.
  user().setBuffTime(buff::speed, 59, false);
  run(1);
  for (const char* left : {"1 h 0 min 0 s left", "1 min 1 s left", "59 s left"})
    EXPECT_TRUE(shows(left)) << left;
}

TEST_F(PopupBuffTest, TheNoticeForNewPlayersClosesByItself) {
  UserInfoConfig::getInstance()->setNewbieStep(3);
  showPopup<PopupBuffNewbie>();
  // Nothing is tapped: the notice must still be there after 1.9 seconds and be gone after 3.2.
  run(1.9f);
  EXPECT_TRUE(shows(ui::text("t_ui_buff_newbie_msg_3")));
  run(1.3f);
  EXPECT_FALSE(popup<PopupBuffNewbie>());
}

}  // namespace
