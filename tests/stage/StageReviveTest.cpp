/*
 * Checks what a revival pays, costs, resets and leaves alone. Some tests go through the button and
 * its popups or through callbackRevive, which deals with gems, videos and the change of stage.
 * Others call Revival::carryOut by way of keyFactorOf and look just at the bookkeeping. The
 * player, his money and his costumes live in singletons that keep their values from one row of a
 * table to the next, so rows set their starting values anew or compare differences.
 */
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/save/PopupToastAutoSave.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/stage/revive/Revival.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/Server.h"
#include "server/account/Account.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Missions.h"
#include "tests/support/give/Relics.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

class StageReviveTest : public StageTest {
 protected:
  // The names of the popups' buttons.
  void choose(const std::string& kind, const std::string& answer) {
    // Two popups open one after the other, and each gets half a second before the next tap.
    // Nothing runs after the answer, so the caller can still catch the effect as it starts.
    for (const std::string& button : {std::string("ITEM_REVIVE"), kind}) {
      tap(button);
      run(0.5f);
    }
    tap(answer);
  }
  // The keys that a revival on that floor pays, in those of a plain one without any bonus.
  static double keyFactorOf(const Revival& revival, int floor = 500) {
    user().setFloor(place, floor, true);
    // With no keys left, the amount read after the revival is exactly what it paid. A result of 3
    // means three times the keys of a plain revival from the same floor.
    money().setKeyZero();
    const double plain = std::stod(GameData::getInstance()->GetPrestigeKey(place, floor));
    revival.carryOut();
    return std::stod(money().getKey()) / plain;
  }
  // setGem adds to what is there, so the difference is passed: going from 1000 to 499 adds -501.
  static void setGems(int gems) { money().setGem(gems - money().getGem(), true); }
  static void own(E_COSTUME part, E_COSTUME_IDX number) {
    CostumeManager::getInstance()->setExist(part, number, 1);
  }
  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
};

TEST_F(StageReviveTest, TheHeroBeginsAnotherLifeWithTheKeysThatWereAnnounced) {
  beVeteran(500);
  // Closed beforehand, so that finding it open later proves that this revival opened it.
  StoryManager::getInstance()->setStoryOpen(story::firstRevival, false);
  user().setFeverDay(3);
  user().setBuffRevival(UtilsDate::getTime() + 60 * 60);
  // A weak pointer watches the old stage without keeping it alive. Once it has expired, the old
  // stage is really gone and not just hidden behind the new one.
  const std::weak_ptr<const void> firstStage = enterStage().life();
  // Read before the revival, because the label goes away with the old stage.
  const std::string announced = text("REVIVE_TEXT");
  choose("REVIVE_0", "YES");
  picture("effect");
  EXPECT_TRUE(PopupLoading::isShow());
  run(1);

  EXPECT_TRUE(firstStage.expired());
  // Both global pointers must have moved to the new stage; one left behind would point to the
  // destroyed one.
  EXPECT_EQ(HelloWorld::getInstance(), &stage());
  EXPECT_EQ(user().getBattleUI(), &stage());
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(TovUtils::convertNumberToShort(money().getKey()), announced);
  EXPECT_EQ(text("UI_TEXT_REVIVE"), "Second life");
  EXPECT_EQ(user().getHighFloor(place), 500);
  // The record stays at 500 while the floor starts over. The bound leaves room for floors won
  // during the second that has run.
  EXPECT_LT(user().getFloor(place), 5);
  EXPECT_EQ(user().getQuestLevel(place, 1), 0);
  EXPECT_TRUE(Store::boolean("k_ne_q"));
  EXPECT_EQ(user().getFeverDay(), 2);
  EXPECT_EQ(seen::missionCount(E_DAILY_QUEST::REVIVE), 1);
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(story::firstRevival));
  EXPECT_FALSE(popup<PopupToastAutoSave>());

  // While he reads, the fever waits.
  EXPECT_FALSE(find("FEVER"));
  // Taken while the story still holds the fever back. The fever then brings the value down to a
  // quarter, so 8 would become 2.
  const double walk = user().getUserSpeed(place, false);
  while (find("STORY_NEXT")) tap("STORY_NEXT");
  EXPECT_TRUE(find("FEVER"));
  EXPECT_EQ(user().getUserSpeed(place, false), walk / 4);
  // Nearly all of the fever is left, so its time did not run down while he was reading.
  EXPECT_GT(user().getFeverTime(), 29);
}

TEST_F(StageReviveTest, TheStoryAboutItWaitsUntilItIsPossible) {
  // The two sides of the limit: at 99 the tap must leave the story closed, at 100 it opens it.
  for (const int floor : {99, 100}) {
    beVeteran(floor);
    // Closed in each round, so the check sees the effect of that round's tap alone.
    StoryManager::getInstance()->setStoryOpen(story::aboutRevival, false);
    enterStage();
    tap("ITEM_REVIVE");
    EXPECT_EQ(StoryManager::getInstance()->isStoryOpen(story::aboutRevival), floor == 100);
    BaseGameScene::hidePopupAll();
  }
}

// The player and HelloWorld hold plain references to the stage. Both must be empty after the
// change of scene, or later code would reach into a stage that no longer exists.
TEST_F(StageReviveTest, AStageThatEndsLetsGoOfThePlayer) {
  enterStage();
  UtilsScene::sceneReplace(UtilsScene::PET_EQUIP);
  run(0.1f);
  EXPECT_FALSE(user().getBattleUI());
  EXPECT_FALSE(HelloWorld::getInstance());
}

TEST_F(StageReviveTest, TooFewGemsChangeNothing) {
  beVeteran(500);
  enterStage();
  for (const Revival& revival : {Revival{revive::GREAT}, {revive::GRAND}, {revive::GRAND, true}}) {
    // One gem short of the price, for example 499 for GREAT. The revival count must stay at its
    // starting value of 1.
    setGems(revive::gemPrice(revival.kind) - 1);
    stage().callbackRevive(revival.kind, revival.withAd, revival.isFree);
    run(1);
    EXPECT_TRUE(popup<PopupCurrencyDetail>());
    EXPECT_EQ(user().getRevival(place), 1);
    EXPECT_FALSE(TutorialManager::getInstance()->getFirstReviver());
    closePopup();
  }
  // The third kind asks for a video too, but none was requested: the gems are checked first, so
  // nobody watches a video for a revival he can't pay for.
  EXPECT_EQ(java.count("showRewardedAd"), 0);
}

TEST_F(StageReviveTest, ARevivalWithAVideoWaitsForItsEnd) {
  beVeteran(500);
  enterStage();
  // The request for the video gets an empty answer, and the test reports the outcome itself
  // through CBReceiveAdsReward. The revival has to wait for that call.
  java.answers["showRewardedAd"] = Value();
  stage().callbackRevive(revive::PLAIN, true, false);
  TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT::FAILED);
  run(1);
  EXPECT_TRUE(shows(ui::text("t_ui_error_14")));
  EXPECT_EQ(user().getRevival(place), 1);
  EXPECT_FALSE(TutorialManager::getInstance()->getFirstReviver());

  // The failed video must leave nothing behind that blocks a second try. This time both the
  // revivals and those with a video go up by one.
  stage().callbackRevive(revive::PLAIN, true, false);
  TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT::WATCHED);
  run(1);
  EXPECT_EQ(user().getRevival(place), 2);
  EXPECT_EQ(user().getRevivalAds(place), 1);
}

TEST_F(StageReviveTest, TheNewLifeIsSavedInTheCloudAndTheNewStageTellsOfIt) {
  beVeteran(500);
  // Without this setting there is no notice, as the first test shows. It has to outlast the
  // revival, because it is the new stage that shows the toast.
  Store::setBoolean(revive::autoSaveKey(place), true);
  enterStage();
  choose("REVIVE_0", "YES");
  run(1);
  EXPECT_EQ(user().getRevival(place), 2);
  EXPECT_TRUE(popup<PopupToastAutoSave>());
  // Looks at the save that the server holds for this player. It must contain the count after the
  // revival, 2, and not the state from before.
  onServer([](Call& call) {
    const Json save = Json::parse(account::saveOf(call, call.player)["_savedata"].toText());
    EXPECT_EQ(save["d_revival"].toText(), "2");
  });
}

// A kind has its own factor, and a video adds a tenth to it: GRAND with a video gives 5 * 1.1 =
// 5.5. A free revival pays the keys of its kind but takes no gems.
TEST_F(StageReviveTest, KindsCostGemsAndMultiplyTheKeys) {
  const struct {
    Revival revival;
    double keys;
    int gems;
  } cases[] = {
      {{revive::PLAIN}, 1, 0},    {{revive::PLAIN, true}, 1.1, 0},      {{revive::GREAT}, 3, 500},
      {{revive::GRAND}, 5, 1000}, {{revive::GREAT, false, true}, 3, 0}, {{revive::GRAND, true}, 5.5, 1000},
  };
  for (const auto& row : cases) {
    setGems(1000);
    user().setRevivalAds(place, 5);
    EXPECT_NEAR(keyFactorOf(row.revival), row.keys, 0.01);
    EXPECT_EQ(money().getGem(), 1000 - row.gems);
    // A free revival uses up the collected videos and sets them to 0. carryOut doesn't count a new
    // one even for rows with a video; through callbackRevive the count does rise.
    EXPECT_EQ(user().getRevivalAds(place), row.revival.isFree ? 0 : 5);
  }
  // Three rows cost gems, but the count is 2: GRAND with a video belongs to the videos and isn't
  // counted twice.
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::REVIVAL_GEM), 2);
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::REVIVAL_ADS), 2);
}

TEST_F(StageReviveTest, BonusesMultiplyWithEachOther) {
  setGems(5000);
  own(CostumeManager::JEWEL, 14);
  own(CostumeManager::FOOT, 27);
  own(CostumeManager::HEAD, 6);
  give::relicEffect(24, 50);
  user().setBuffRevival(UtilsDate::getTime() + 60);
  // The costumes lift the factor of a video from 1.1 to 1.3. The revival buff gives 5 and the
  // relic's 50 percent gives 1.5, together 9.75.
  EXPECT_NEAR(keyFactorOf({revive::PLAIN, true}), 1.3 * 5 * 1.5, 0.05);
  // Without a video the 1.3 drops out, and two costume bonuses of 1.2 count for the greater kind
  // instead: 5 * 1.44 * 7.5 = 54.
  EXPECT_NEAR(keyFactorOf({revive::GRAND}), 5 * 1.2 * 1.2 * 5 * 1.5, 0.05);
}

TEST_F(StageReviveTest, TwoSetsGiveGemsAndPointsBackForTheGreaterKinds) {
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part) {
    own(part, 15);
    own(part, 32);
  }
  const struct {
    Revival revival;
    int gems;
    int points;
  } cases[] = {
      {{revive::PLAIN}, 1000, 0},
      {{revive::GREAT}, 600, 5},
      {{revive::GREAT, false, true}, 1100, 5},
      {{revive::GRAND}, 200, 10},
  };
  for (const auto& row : cases) {
    setGems(1000);
    const int points = money().getPoint();
    // Called for its effects alone; the key factor doesn't matter here.
    keyFactorOf(row.revival);
    EXPECT_EQ(money().getGem(), row.gems);
    EXPECT_EQ(money().getPoint() - points, row.points);
  }
}

TEST_F(StageReviveTest, CubesComeThreeTimesADayAndOnlyNearTheRecord) {
  user().setArtifactLevel(place, artifact::attack, 99999, true);
  user().setHighFloor(place, 1000);
  const auto cubesOf = [](const Revival& revival, int floor) {
    const int before = money().getCube();
    keyFactorOf(revival, floor);
    return money().getCube() - before;
  };
  // Too far below the record of 1000, so it pays nothing, and it doesn't use up one of the day's
  // three either: three paying revivals still follow.
  EXPECT_EQ(cubesOf({}, 699), 0);
  EXPECT_EQ(cubesOf({}, 1000), 3);
  EXPECT_EQ(cubesOf({revive::PLAIN, true}, 1000), 6);
  user().setBuffRevival(UtilsDate::getTime() + 60);
  // A video doubles the 3 cubes and the buff makes that five times as much, 3 * 2 * 5 = 30. The
  // buff is still running at the next call, so the 0 there comes from the daily limit.
  EXPECT_EQ(cubesOf({revive::PLAIN, true}, 1000), 30);
  EXPECT_EQ(cubesOf({}, 1000), 0);
}

TEST_F(StageReviveTest, BuffsAreUsedUpAndCostumesGiveTheirShare) {
  user().setBuffTime(buff::stack, 3, true);
  user().setBuffTime(buff::keyBooster, 2, true);
  own(CostumeManager::FOOT, 5);
  own(CostumeManager::HEAD, 11);
  own(CostumeManager::CAPE, 15);
  EXPECT_NEAR(keyFactorOf({}), 1, 0.01);
  // The stack buff is used up whole, from 3 to 0, while the key booster loses one use per revival,
  // from 2 to 1.
  EXPECT_EQ(user().getBuffTime(buff::stack), 0);
  EXPECT_EQ(user().getBuffTime(buff::keyBooster), 1);
  EXPECT_EQ(user().getBuffTime(buff::speed), 60);
  UserInfoStack* stack = UserInfoStack::getInstance();
  EXPECT_EQ(stack->getRevivalAttackBuff(), 1);
  EXPECT_EQ(stack->getEnchantRevivalAttackBuff(), 0);
  // The plain revival left the enchanted attack buff at 0; the greater kind is what raises it.
  keyFactorOf({revive::GREAT, false, true});
  EXPECT_EQ(stack->getEnchantRevivalAttackBuff(), 1);
}

TEST_F(StageReviveTest, ArtifactPointsEndAtTheirLimitAndAreNeverTakenBack) {
  user().setArtifactLevel(place, artifact::floorsPerPoint, 1, true);
  const int limit = revive::artifactPoints(9000).limit;
  // Room for a single point is left, so floor 9000 pays just 1, however many it would be worth.
  user().setArtifactPointGain(place, limit - 1);
  keyFactorOf({}, 9000);
  EXPECT_EQ(money().getPoint(), 1);
  // Already past the limit, where the remaining room would be -1. The points must stay at 1 and
  // not drop to 0.
  user().setArtifactPointGain(place, limit + 1);
  keyFactorOf({}, 9000);
  EXPECT_EQ(money().getPoint(), 1);
}

TEST_F(StageReviveTest, TheAwakenedPrincessLetsTheHeroBeginHigher) {
  givePet(pet::princess);
  user().setPetEvolutionLevel(place, pet::princess, 1, true);
  UserInfoStack::getInstance()->setPrincessEvolutionActive(place, true);
  // The new start lies a whole thousand below the last one passed: 4500 has passed 4000 and starts
  // at 3001. 2000 hasn't passed its own thousand yet and starts at 1, while 2001 has and starts at
  // 1001.
  for (const auto& [floor, start] : {std::pair{2000, 1}, {2001, 1001}, {4500, 3001}}) {
    keyFactorOf({}, floor);
    EXPECT_EQ(user().getFloor(place), start);
    // The first row sets the flag and the second must find it cleared, so a revival has to write
    // it in both cases.
    EXPECT_EQ(Store::boolean("k_ne_q"), start == 1);
  }
}

TEST_F(StageReviveTest, TheTownGetsTheGoldThatIsLeft) {
  TownManager* town = TownManager::getInstance();
  // The shares fit whole hundreds of gold, of which each of four buildings gets 25: 12345 has 123
  // hundreds, and 123 * 25 = 3075. 99 has none, so nothing is given.
  for (const auto& [gold, share] : {std::pair{"99", "0"}, {"12345", "3075"}}) {
    // setGold adds to the balance, so the old gold is taken away by adding its negative.
    money().setGold("-" + money().getGold(), true, false);
    money().setGold(gold, true, false);
    keyFactorOf({});
    for (const E_TOWN building : {2, 3, 4, 5})
      EXPECT_EQ(town->getBuildingProgress(building), share) << building;
  }
}

}  // namespace
