/*
 * Checks what runs by the clock while a stage is open: buffs, cooldowns, rentals, fevers, the time
 * jump and the offer of a buff. A test stores the remaining time in a singleton, enters the stage
 * and moves game time with step or run, then compares what is left. Calculations that run as Jobs
 * don't follow that clock, so tests wait for them separately. The fixture puts the player on floor
 * 900, so that no kill disturbs the numbers; a test that needs progress sets a lower floor and
 * more strength itself.
 */
#include <algorithm>

#include "engine/app/Jobs.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/idle/PopupTimeTravelReward.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/stage/top/ReviveButton.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Expedition.h"
#include "tests/support/give/Missions.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// On a floor where the hero can't kill anything.
class StageTimersTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran(900);
  }
  static UserInfo& user() { return *UserInfo::getInstance(); }
  // Searches the node and then its children, depth first, and stops at the first match. Nodes that
  // aren't sprites fail the cast and are just passed through.
  static bool showsPicture(const Node* node, const std::string& picture) {
    const auto* sprite = dynamic_cast<const Sprite*>(node);
    return (sprite && sprite->picture() == picture) ||
           std::ranges::any_of(node->children(),
                               [&](const Node* child) { return showsPicture(child, picture); });
  }
};

TEST_F(StageTimersTest, NoSecondIsLostWhateverTheFramesTake) {
  user().setBuffTime(buff::attack, 100, true);
  user().setBuffTime(buff::attack10, 3, true);
  user().setBuffTime(buff::keyBooster, 3, true);
  user().setBuffTime(buff::stack, 3, true);
  user().setAdsTime(12, 100, true);
  AdsErrorManager::getInstance()->setAdsCooldown(100, false);
  const InfoLootSyntheticSlot* synthesis = give::runningSynthesis(100);
  enterStage();
  const long long before = std::stoll(UserInfoMoney::getInstance()->getGold());
  // 286 * 0.07 is 20.02 seconds, and 0.07 doesn't divide a second evenly. A clock that dropped the
  // rest at each tick would need 15 frames for a second and reach only 19.
  for (int frame = 0; frame < 286; ++frame) step(0.07f);

  const long long aSecond = std::stoll(user().getSecondEarnGoldNormal(false));
  // With an income of 0 the next check would hold even if no gold were ever paid.
  EXPECT_GT(aSecond, 0);
  EXPECT_EQ(std::stoll(UserInfoMoney::getInstance()->getGold()), before + 20 * aSecond);
  EXPECT_EQ(seen::missionCount(E_DAILY_QUEST::PLAYTIME_S), 20);
  EXPECT_EQ(user().getBuffTime(buff::attack), 80);
  // Three seconds were left and twenty have passed: the time stops at 0 and doesn't go below it.
  EXPECT_EQ(user().getBuffTime(buff::attack10), 0);
  // The key booster and the stack are used up by revivals, not by seconds, so the clock must leave
  // them at 3.
  EXPECT_EQ(user().getBuffTime(buff::keyBooster), 3);
  EXPECT_EQ(user().getBuffTime(buff::stack), 3);
  EXPECT_EQ(user().getAdsTime(12), 80);
  EXPECT_EQ(AdsErrorManager::getInstance()->getAdsCooldown(), 80);
  EXPECT_EQ(synthesis->getTime(), 80);
}

TEST_F(StageTimersTest, ARentedCostumeIsTakenOffWhenItsTimeIsUp) {
  CostumeManager* costumes = CostumeManager::getInstance();
  for (const E_COSTUME part : {CostumeManager::HEAD, CostumeManager::BODY}) {
    costumes->setRent(part, 3, true);
    costumes->setRentTime(part, 2, true);
    // He owns number 2 of both parts and wears it, while number 3 is rented for two seconds.
    costumes->setExist(part, 2, 1);
    costumes->wear(part, 2);
  }
  // Only the hat is swapped for the rented one. The end of the BODY rental must therefore leave
  // the worn costume as it is.
  costumes->wear(CostumeManager::HEAD, 3);
  enterStage();
  run(1);
  EXPECT_EQ(costumes->getEquip(CostumeManager::HEAD), 3);
  run(1);
  EXPECT_EQ(costumes->getEquip(CostumeManager::HEAD), 2) << "He has his own hat on again.";
  EXPECT_TRUE(showsPicture(&stage(), "Assets/icon_costume/head_02.png")) << "His portrait has it, too.";
  EXPECT_EQ(costumes->getEquip(CostumeManager::BODY), 2);
  EXPECT_FALSE(costumes->isEquip(CostumeManager::BODY, 3));
  EXPECT_TRUE(shows(ui::text("t_ui_talk_msg_1")));
}

TEST_F(StageTimersTest, TheGoldOfASecondFallsWithTheRentalThatRaisedIt) {
  user().setQuestLevel(place, 1, 50, true);
  CostumeManager* costumes = CostumeManager::getInstance();
  costumes->setRent(CostumeManager::FOOT, 31, true);
  costumes->setRentTime(CostumeManager::FOOT, 2, true);
  enterStage();
  const long long rented = std::stoll(user().getSecondEarnGoldNormal(true));
  // Uses up the two seconds of the rental, so the next reading no longer has the costume's bonus
  // and must be lower.
  run(2);
  EXPECT_LT(std::stoll(user().getSecondEarnGoldNormal(false)), rented);
}

TEST_F(StageTimersTest, TheItemFeverFollowsTheFeverOfARevival) {
  user().setFeverTime(2);
  user().setItemFeverTime(3, true);
  enterStage().showFeverTime();
  run(0.7f);
  picture("fever");
  EXPECT_NEAR(user().getFeverTime(), 1, 0.15);
  // The item's time stands still as long as the fever of the revival runs; the two follow each
  // other and never overlap.
  EXPECT_EQ(user().getItemFeverTime(), 3);
  EXPECT_FALSE(find("ITEM_FEVER"));

  run(2);
  picture("item");
  EXPECT_EQ(user().getFeverTime(), 0);
  EXPECT_FALSE(find("FEVER"));
  // About one of the two seconds went to the rest of the first fever, so the item has lost only
  // one of its 3.
  EXPECT_NEAR(user().getItemFeverTime(), 2, 0.15);

  // Another item begins the bar anew.
  user().setItemFeverTime(4, true);
  // Tells the stage of the new time. The 4 replaces what was left and isn't added to it: after
  // three more seconds 1 remains, where a sum would leave about 3.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::ITEM_FEVER);
  run(3);
  EXPECT_NEAR(user().getItemFeverTime(), 1, 0.15);
  run(1.6f);
  EXPECT_EQ(user().getItemFeverTime(), 0);
  EXPECT_FALSE(find("ITEM_FEVER"));
}

TEST_F(StageTimersTest, ATimeJumpEndsInItsRewardAfterThreeSeconds) {
  // Undoes the fixture's floor 900, since the jump has to win floors here.
  user().setFloor(place, 20, true);
  beStrong();
  enterStage();
  tap("TIME_TRAVEL");
  Jobs::wait();
  run(0.5f);
  tap("USE");
  // The result is ready from here on, so what still delays the reward is the three seconds of the
  // jump: nothing at 2.6, the popup at 3.6.
  Jobs::wait();
  const int floor = user().getFloor(place);
  run(2.6f);
  picture("jump");
  EXPECT_TRUE(PopupLoadingLock::isShow());
  EXPECT_FALSE(popup<PopupTimeTravelReward>());
  run(1);
  EXPECT_FALSE(PopupLoadingLock::isShow());
  // Stops the test here if there is no popup, because the back button below is meant to close it.
  ASSERT_TRUE(popup<PopupTimeTravelReward>());
  // The stage stays frozen behind the popup. The floors are added when it closes, as the last
  // check shows.
  run(5);
  EXPECT_EQ(user().getFloor(place), floor);

  pressBack();
  run(0.3f);
  EXPECT_FALSE(find("TIME_JUMP"));
  EXPECT_GT(user().getFloor(place), floor + 10);
}

TEST_F(StageTimersTest, TheFrozenStageWaitsForATimeJumpThatTakesLongToCalculate) {
  for (E_PET kind = pet::firstNormal; kind <= pet::lastNormal; ++kind) givePet(kind);
  const Model::Monster& monster = *enterStage().getUnitMonster();
  // Waits until the fight is going on, so that unchanged hit points later mean a frozen stage and
  // not one where nobody has struck yet.
  runUntil([] { return user().getHitCount(place) > 0; });
  stage().callbackTimeTravel();
  // The result is held back by dropping the calculation and beginning it again later.
  Jobs::cancelAll();
  const std::string hp = monster.getMonsterHp();
  // Twice the normal length of a jump. The lock must stay and the popup must not come, because
  // there is no result to show.
  run(6);
  EXPECT_TRUE(PopupLoadingLock::isShow());
  EXPECT_FALSE(popup<PopupTimeTravelReward>());
  EXPECT_EQ(monster.getMonsterHp(), hp);

  TimeTravelManager::getInstance()->OnRewardCalculation();
  Jobs::wait();
  // A single frame is enough: the three seconds are long over, so the reward waits for nothing but
  // the result.
  step();
  EXPECT_FALSE(PopupLoadingLock::isShow());
  EXPECT_TRUE(popup<PopupTimeTravelReward>());
}

TEST_F(StageTimersTest, AHeroWhoIsStuckIsOfferedABuff) {
  setRemoteValue("buff_recommend_count", 2);
  java.answers["showRewardedAd"] = Value();
  // The failed video comes first, so its expected 0 can't be confused with the 300 seconds that
  // the watched one leaves.
  for (const ADS_RESULT result : {ADS_RESULT::FAILED, ADS_RESULT::WATCHED}) {
    enterStage();
    // Waits for the offer itself instead of a fixed time, since it depends on how the fight goes.
    runUntil([this] { return find("BUFF_RECOMMEND")->isVisible(); });
    EXPECT_EQ(find("ITEM_REVIVE")->tag(), ReviveButton::URGING);
    picture("offer");
    tap("BUFF_RECOMMEND");
    TovGoogleRewardAds::CBReceiveAdsReward(result);
    run(0.1f);
    // The offer goes away after either result; only the buff differs.
    EXPECT_FALSE(find("BUFF_RECOMMEND")->isVisible());
    EXPECT_FALSE(popup<PopupDefault>());
    EXPECT_NEAR(user().getBuffTime(buff::attack9), result == ADS_RESULT::WATCHED ? 300 : 0, 1);
  }
}

}  // namespace
