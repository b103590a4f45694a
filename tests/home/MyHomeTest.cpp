/*
 * Plays the rooms and the ad strip of the home screen with videos whose end the test decides. A
 * tap on a slot or room leads to an offer, the offer to a video, and endVideo reports its result,
 * after which rewards, rest times and counters are compared. A wait between videos blocks all
 * rooms, so watch clears it first. Once ads are bought away, a tap pays at once and neither video
 * nor wait is involved.
 */
#include "engine/widgets/Button.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/growth/InfoArtifact.h"
#include "game/home/myhome/Room.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/player/Buffs.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsTovGames.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shop/CashManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/home/HomeTest.h"
#include "tests/support/give/Missions.h"

namespace {

// The rooms, and the ad strip above them.
class MyHomeTest : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    // The test says how each video ends.
    java.answers["showRewardedAd"] = Value();
  }
  // Overwrites the level of every room before the popup opens, but keeps watch counts and rest
  // times, so tests can set those beforehand.
  void openHome(int levelOfAllRooms = 0) {
    for (int room = 1; room <= Room::count; ++room) user().setMyhomeLevel(room, levelOfAllRooms, true);
    open(PopupSubFunction::MY_HOME);
  }
  // The result arrives through the same callback for success and failure. The short run gives the
  // game time to handle it before the test looks.
  void endVideo(ADS_RESULT result = ADS_RESULT::WATCHED) {
    TovGoogleRewardAds::CBReceiveAdsReward(result);
    run(0.15f);
  }
  // The wait left by an earlier video would swallow the tap, so it is ended first. The button
  // opens the offer, and AD in the offer starts the video.
  void watch(const std::string& button, ADS_RESULT result = ADS_RESULT::WATCHED) {
    endWait();
    tap(button);
    run(0.3f);
    tap("AD");
    endVideo(result);
  }
  static void endWait() { AdsErrorManager::getInstance()->setAdsCooldown(0, false); }
  // One hour without ads, far longer than a test plays, so each tap pays without endVideo.
  static void buyAdsAway() { CashManager::getInstance()->setAdsfreeTime(UtilsDate::getTime() + 3600); }
  // Seconds left over several kinds in one figure. A test that compares the sum needn't know which
  // of the buffs got the time.
  static int sumOfBuffs(std::initializer_list<E_BUFF_TYPE> kinds) {
    int sum = 0;
    for (const E_BUFF_TYPE kind : kinds) sum += user().getBuffTime(kind);
    return sum;
  }
  static int normalBuffs() { return sumOfBuffs({buff::attack, buff::gold, buff::speed}); }
};

TEST_F(MyHomeTest, AVideoThatPaysNothingFurnishesTheFirstRoomAndOpensTheSecond) {
  const int buffs = normalBuffs();
  // Gives the closed third room a rest of 30 minutes, so that a clock would read 30:00 if one were
  // drawn.
  user().setMyhomeAdsTime(3, 1800, true);
  openHome();
  picture("empty");
  EXPECT_FALSE(find("ROOM_AD_2") || find("ROOM_UP_1"));
  EXPECT_FALSE(shows("30:00")) << "A room that isn't open yet has no clock";
  // The first room asks with a plain yes in a message box, unlike the offer that watch goes
  // through.
  buy("ROOM_AD_1");
  endVideo();
  EXPECT_EQ(normalBuffs(), buffs);
  EXPECT_EQ(Room::boostSteps(), 1);
  // SetUp left the player without gems, so the first level has to come without a price.
  buy("ROOM_UP_1");
  EXPECT_EQ(Room(1).level(), 1);
  EXPECT_TRUE(shows("0/3"));
  EXPECT_TRUE(find("ROOM_AD_2"));
}

TEST_F(MyHomeTest, ARoomRestsAfterEachVideo) {
  openHome(1);
  watch("ROOM_AD_2");
  EXPECT_EQ(money().getGem(), 300);
  EXPECT_TRUE(shows("15:00"));
  tap("ROOM_AD_3");
  EXPECT_FALSE(popup<PopupAdsWatch>()) << "All rooms wait between two videos.";
  endWait();
  // The common wait is over, but room 2 still has its own 900 seconds of rest, so the offer stays
  // closed.
  tap("ROOM_AD_2");
  EXPECT_FALSE(popup<PopupAdsWatch>());

  // The value is added to what is left: 900 - 900 ends the rest. The run of a little over a second
  // lets the screen catch up.
  user().setMyhomeAdsTime(2, -900, true);
  run(1.1f);
  EXPECT_TRUE(find<Button>("ROOM_AD_2")->picture().ends_with("btn_myroom_ad.png"));
}

TEST_F(MyHomeTest, EachRoomPaysItsOwnAndTheFifthVideoBoosts) {
  buyAdsAway();
  giveCostume(CostumeManager::HAND, 11);
  // The gold is that of the normal world also here.
  user().setCurrentPlace(E_PLACE::DEVIL);
  openHome(4);
  const int buffs = normalBuffs();
  // Worked out before the first tap, since the rewards change the balance.
  const std::string gold = TovUtils::bigAddNum(
      money().getGold(),
      TovUtils::bigMulNum(user().getEarnGoldFinal(E_PLACE::NORMAL, E_EARNGOLD::AD, false), "22"));
  // Four rooms first and the fifth by itself below, so that the buff time can be read before the
  // boost comes in.
  for (const char* room : {"ROOM_AD_3", "ROOM_AD_2", "ROOM_AD_4", "ROOM_AD_1"}) tap(room);
  EXPECT_EQ(normalBuffs() - buffs, 3 * 1800);
  tap("ROOM_AD_5");
  // The fifth video adds 180 seconds to each of the three buffs, 540 in all, and the steps start
  // again at 0.
  EXPECT_EQ(normalBuffs() - buffs, 3 * (1800 + 180));
  EXPECT_EQ(Room::boostSteps(), 0);

  EXPECT_EQ(money().getGem(), 300);
  EXPECT_EQ(money().getGold(), gold);
  EXPECT_EQ(money().getCube(), 20);
  int stones = 0;
  // The stones may be of any special kind, 7 to 11, so only their total is fixed.
  for (E_MINERAL mineral = 7; mineral <= 11; ++mineral) stones += user().getMineMineralCount(mineral);
  EXPECT_EQ(stones, 10);
  EXPECT_EQ(Room(1).restSeconds() + AdsErrorManager::getInstance()->getAdsCooldown(), 0);
}

TEST_F(MyHomeTest, ALevelCostsFiftyGems) {
  // Three watched videos make the room ready for its next level, and the upgrade sets them back to
  // 0.
  user().setMyhomeWatchcount(2, 3, true);
  setGems(49);
  openHome(2);
  tap("ROOM_UP_2");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();
  setGems(50);
  tap("ROOM_UP_2");
  EXPECT_EQ(Room(2).level(), 3);
  EXPECT_EQ(Room(2).watches(), 0);
  EXPECT_EQ(money().getGem(), 0);
}

TEST_F(MyHomeTest, VideosCountForMissionsAndLevelsForAchievements) {
  give::endlessMissions();
  buyAdsAway();
  user().setMyhomeWatchcount(2, 2, true);
  openHome(2);
  // The order matters: the player starts without gems, and the videos earn the 50 that the upgrade
  // costs. Room 2 already has two videos, and its tap adds the third.
  for (const char* button : {"AD_SLOT_0", "ROOM_AD_2", "ROOM_UP_2"}) tap(button);
  EXPECT_EQ(seen::missionCount(E_DAILY_QUEST::ADS_MYHOME), 2);
  const ObjAchievement* goal =
      AchievementManager::getInstance()->getObjAchieveNormal(achievement::ofMyHomeFloor(2));
  ASSERT_TRUE(goal);
  // The achievement holds the level reached, 2 + 1, not the number of upgrades.
  EXPECT_EQ(goal->getCount(), 3);
}

TEST_F(MyHomeTest, AtTheTopTheRoomsWaitForTheNextDay) {
  for (int room = 1; room <= Room::count; ++room) user().setMyhomeWatchcount(room, 5, true);
  openHome(10);
  picture("full");
  EXPECT_TRUE(shows(ui::text("t_ui_myhome_info")));
  EXPECT_FALSE(find("ROOM_UP_1"));
  tap("ROOM_AD_1");
  EXPECT_TRUE(shows(ui::text("t_ui_myhome_notice")));
}

TEST_F(MyHomeTest, AVideoThatFailsPaysNothing) {
  openHome(1);
  watch("AD_SLOT_0", ADS_RESULT::FAILED);
  EXPECT_TRUE(shows(ui::text("t_ui_error_14")));
  // The message box has to go before the next button can be tapped.
  answer("t_ui_confirm");
  watch("ROOM_AD_2", ADS_RESULT::NONE_AVAILABLE);
  EXPECT_TRUE(popup<PopupAdsTovGames>());
  // Gems, both rest times and the watch count are expected to be 0, checked as one sum.
  EXPECT_EQ(money().getGem() + user().getAdsTime(0) + Room(2).restSeconds() + Room(2).watches(), 0);
}

TEST_F(MyHomeTest, TheStripPaysAndRests) {
  giveCostume(CostumeManager::FOOT, 36);
  giveCostume(CostumeManager::FOOT, 18);
  openHome();
  const int buffs = normalBuffs();
  const std::string gold = TovUtils::bigAddNum(
      money().getGold(),
      TovUtils::bigMulNum(user().getEarnGoldFinal(E_PLACE::NORMAL, E_EARNGOLD::AD, false), "4"));
  for (const char* slot : {"AD_SLOT_1", "AD_SLOT_0", "AD_SLOT_2", "AD_SLOT_3"}) watch(slot);
  EXPECT_EQ(money().getGem(), 210);
  EXPECT_EQ(money().getGold(), gold);
  // 1800 seconds come from a buff reward, and the costumes add 2 * 180 with each of the four
  // videos: 3240 in all.
  EXPECT_EQ(normalBuffs() - buffs, 1800 + 4 * 2 * 180);
  EXPECT_EQ(user().getMineMineralCount(3), 1200);
  EXPECT_EQ(user().getMineMineralCount(4), 250);
  EXPECT_TRUE(shows("60:00") && shows("180:00"));
  EXPECT_FALSE(find<Button>("AD_SLOT_0")->isEnabled());

  // Negative seconds shorten the rest. Slot 0 rests for an hour, so 3600 less makes it ready, and
  // its button has to wake up by itself while the popup stays open.
  user().setAdsTime(0, -3600, true);
  user().setAdsTime(1, -1800, true);
  run(8);
  EXPECT_TRUE(find<Button>("AD_SLOT_0")->isEnabled());
}

TEST_F(MyHomeTest, TwoCostumesRaiseArtifactsWithTheVideosForGemsAndGold) {
  // Adds up the levels of all artifacts of one kind, so it doesn't matter which of them was
  // raised. Numbers without a row are skipped.
  const auto levelsOfKind = [](E_ARTIFACT_TYPE kind) {
    int sum = 0;
    for (E_ARTIFACT artifact = 1; artifact <= 100; ++artifact) {
      const auto* row = GameData::getInstance()->GetArtifactInfo(artifact);
      if (row && row->type == kind) sum += user().getArtifactLevel(E_PLACE::NORMAL, artifact);
    }
    return sum;
  };
  constexpr E_ARTIFACT_TYPE attack = 1, criticalDamage = 3;
  buyAdsAway();
  giveCostume(CostumeManager::CAPE, 25);
  openHome();
  tap("AD_SLOT_0");
  // Given only after the first video, so it can't have acted on that one, while the cape counts
  // for all four.
  giveCostume(CostumeManager::HAND, 25);
  for (const char* slot : {"AD_SLOT_1", "AD_SLOT_2", "AD_SLOT_3"}) tap(slot);
  EXPECT_EQ(levelsOfKind(attack), 10);
  EXPECT_EQ(levelsOfKind(criticalDamage), 5);
}

TEST_F(MyHomeTest, InTheDevilDomainTheStripPaysWhatCountsThere) {
  buyAdsAway();
  user().setCurrentPlace(E_PLACE::DEVIL);
  user().setQuestLevel(E_PLACE::DEVIL, 1, 1, true);
  money().setDevilGoldZero(true);
  const std::string gold = TovUtils::bigAddNum(
      money().getDevilGold(), TovUtils::bigMulNum(user().getQuestEarnGold(E_PLACE::DEVIL, 1, 1), "120"));
  openHome();
  for (const char* slot : {"AD_SLOT_6", "AD_SLOT_5", "AD_SLOT_7"}) tap(slot);
  EXPECT_EQ(money().getGem(), 200);
  EXPECT_EQ(money().getDevilGold(), gold);
  // Any of the four devil buffs may have got the time, so the sum is compared.
  EXPECT_EQ(sumOfBuffs({buff::devilAttack, buff::devilGold, buff::devilSpeed, buff::devilAttackSpeed}), 1800);
}

}  // namespace
