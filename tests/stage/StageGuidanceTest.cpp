/*
 * Drives a real stage through the early special missions and checks what it shows a new player:
 * the pointing finger, the mission box, the locks, the floor banner, the costume offers and the
 * flashing tabs. A test sets progress in the player and mission singletons, lets game time pass
 * with run and then reads the node tree by name. That state outlives a stage, so entering the
 * stage again serves as a restart. clearMissions writes the progress and then has the tutorial and
 * the mission box refreshed; pointedAt turns the finger's position into a name that can be
 * compared.
 */
#include "engine/nodes/NineSlice.h"
#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/stage/top/CostumeOffers.h"
#include "game/stage/top/MissionButton.h"
#include "game/stage/top/TopLayer.h"
#include "game/story/InfoStory.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/TutorialManager.h"
#include "tests/support/Eyes.h"
#include "tests/support/StageTest.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// How the stage leads a new player along the special missions.
class StageGuidanceTest : public StageTest {
 protected:
  // Ends when the stage has noticed.
  void clearMissions(int count) {
    // The count is the number of missions already behind the player, so 3 leaves him at "Mission
    // 4". It is written before the refresh and the redraw, which have to show the new state.
    missions().setSpecialMissionClear(count, true);
    missions().setSpecialMissionComplete(0, true);
    TutorialManager::getInstance()->refreshTutorialProgress();
    stage().reDrawSpecialQuest();
    // This time counts in tests that measure seconds: each call uses up a little more than two of
    // them.
    run(2.05f);
  }
  // The row or button that has the finger.
  std::string pointedAt() const {
    const Node* node = find("FINGER");
    // An empty name stands for no finger at all, and tests compare with it to show that nothing is
    // pointed at.
    if (!node) return "";
    do {
      // Climbs at least one step, then goes on past unnamed nodes and past UPGRADE, a name that
      // would not tell the rows apart. A finger inside the first weapon's row thus gives WEAPON_1.
      node = node->parent();
    } while (node->name().empty() || node->name() == "UPGRADE");
    return node->name();
  }
  static SpecialMissionManager& missions() { return *SpecialMissionManager::getInstance(); }
  static UserInfo& user() { return *UserInfo::getInstance(); }
};

TEST_F(StageGuidanceTest, TheFingerGoesFromTheRowToTheMissionThatIsDone) {
  enterStage();
  EXPECT_EQ(pointedAt(), "QUEST_1");
  EXPECT_FALSE(find("DAILY_MISSION")->find(MissionButton::SPECIAL_MISSION));
  // Level 10 of the first quest is what completes the first mission. The finger then leaves the
  // quest row for the mission box, where the reward waits.
  user().setQuestLevel(place, 1, 10, true);
  run(2);
  picture("done");
  EXPECT_EQ(pointedAt(), "SPECIAL_MISSION");
  EXPECT_TRUE(find("SPECIAL_MISSION")->find<NineSlice>(1)->picture().ends_with("success.png"));
  EXPECT_TRUE(find("DAILY_MISSION")->find(MissionButton::SPECIAL_MISSION));

  clearMissions(3);
  EXPECT_EQ(text("QUEST_NUMBER"), "Mission 4");
  EXPECT_FALSE(find("DAILY_MISSION")->find(MissionButton::SPECIAL_MISSION));
  EXPECT_EQ(pointedAt(), "WEAPON_1");
  user().setEquipLevel(place, 5, true);
  run(1);
  EXPECT_EQ(pointedAt(), "WEAPON_2");

  // Each pair is a number of cleared missions and the row that the next mission needs. The counts
  // rise, so one stage can go through them all without a restart.
  for (const auto& [cleared, row] :
       {std::pair{34, "ARTIFACT_1"}, {35, "PET_1"}, {36, "ARTIFACT_3"}, {82, "DICTIONARY"}}) {
    clearMissions(cleared);
    EXPECT_EQ(pointedAt(), row);
    // Only the artifact row is also checked for being scrolled into view once its tab is open.
    if (cleared != 34) continue;
    tap("ARTIFACT");
    EXPECT_TRUE(eyes::isInView(find(row)));
    look("artifact");
  }
}

TEST_F(StageGuidanceTest, TheMissionBoxFoldsAwayWhenItIsUnwantedOrHasNothingToSay) {
  user().setQuestLevel(place, 1, 10, true);
  // Written before the stage is entered, so the box is folded from the start. The first mission is
  // done here as well, yet the finger can't point into a folded box and goes to DAILY_MISSION.
  Store::setBoolean("k_view_spQuest", false);
  enterStage();
  run(1);
  EXPECT_EQ(find("SPECIAL_MISSION")->scaleX(), 0);
  EXPECT_EQ(pointedAt(), "DAILY_MISSION");

  // The stage isn't entered again: the redraw in clearMissions has to pick up the changed setting.
  Store::setBoolean("k_view_spQuest", true);
  const int all = static_cast<int>(missions().getListSpecialMission().size());
  // One mission is left, so the box unfolds. With all of them cleared it folds again although the
  // setting still asks for it.
  clearMissions(all - 1);
  EXPECT_EQ(find("SPECIAL_MISSION")->scaleX(), 1);
  clearMissions(all);
  EXPECT_EQ(find("SPECIAL_MISSION")->scaleX(), 0);
}

TEST_F(StageGuidanceTest, MissionsTakeTheirLocksAwayAlsoWhenClearedInQuickSuccession) {
  enterStage();
  clearMissions(33);
  EXPECT_TRUE(find("ARTIFACT_Lock")->isVisible());
  // Goes from 33 to 36 in one step, so the locks of ARTIFACT and PET both have to go in a single
  // refresh. COSTUME stays locked until 38, which shows that no lock goes too early.
  clearMissions(36);
  EXPECT_FALSE(find("ARTIFACT_Lock")->isVisible());
  EXPECT_FALSE(find("PET_Lock")->isVisible());
  EXPECT_TRUE(find("COSTUME_Lock")->isVisible());
  clearMissions(38);
  EXPECT_FALSE(find("COSTUME_Lock")->isVisible());
  EXPECT_TRUE(find("DUNGEONPASS_Lock")->isVisible());
}

TEST_F(StageGuidanceTest, TheFingerLeavesTheMissionWithItsReward) {
  user().setQuestLevel(place, 1, 10, true);
  enterStage();
  run(2);
  EXPECT_EQ(pointedAt(), "SPECIAL_MISSION");
  missions().requestMissionReward(nullptr, 1);
  run(2);
  EXPECT_EQ(pointedAt(), "");
  // A new stage builds its guidance from the stored state. The finger staying away shows that the
  // collected reward is remembered there and not just in the old stage.
  enterStage();
  run(2);
  EXPECT_EQ(pointedAt(), "") << "after a restart";
}

TEST_F(StageGuidanceTest, TheFingerComesToALaterMissionWhenItIsDoneAlsoAfterARestart) {
  enterStage();
  // A row holds the cleared missions, the quest and level that complete the next one, and whether
  // the stage is entered again in between. After a restart the finger must still react to progress
  // made later.
  for (const auto& [cleared, quest, level, restarts] :
       {std::tuple(1, 2, 20, false), {2, 3, 20, true}, {11, 4, 50, true}}) {
    clearMissions(cleared);
    if (restarts) enterStage();
    run(1.1f);
    // Makes sure that the finger seen afterwards comes from the quest level and was not there
    // before.
    EXPECT_EQ(pointedAt(), "") << cleared;
    user().setQuestLevel(place, quest, level, true);
    run(1.1f);
    EXPECT_EQ(pointedAt(), "SPECIAL_MISSION") << cleared;
  }
}

TEST_F(StageGuidanceTest, ABannerCountsToAFloorThatIsStillAhead) {
  // He has been on floor 30, and has begun anew since; the missions remember it too.
  user().setHighFloor(place, 30);
  // The current floor is far below the record of 30. Mission goals that the record has already met
  // must not bring up a banner, as the check after 9 cleared missions shows.
  user().setFloor(place, 6, true);
  enterStage();
  clearMissions(9);
  EXPECT_FALSE(TutorialManager::getInstance()->getOpenData("SP_9"));
  clearMissions(18);
  EXPECT_TRUE(shows("Floors to go: 20"));
  // The number of children must stay the same for two seconds, so a standing banner neither piles
  // up new nodes nor drops out.
  const size_t parts = stage().top().children().size();
  run(2);
  EXPECT_EQ(stage().top().children().size(), parts);
}

TEST_F(StageGuidanceTest, AnOfferedCostumeIsWornAfterFiveSeconds) {
  CostumeManager* costumes = CostumeManager::getInstance();
  enterStage();
  clearMissions(10);
  picture("offer");
  EXPECT_TRUE(find("DragFingerUI"));
  tap("Recommend_Costume");
  // Longer than the whole five seconds. The offer is still there, so its countdown stands still
  // while the popup is open.
  run(6);
  EXPECT_TRUE(find("Recommend_Costume")) << "It waits for who reads about it.";
  closePopup();
  // Adds about 2 seconds to the 2 from before the popup, which makes 4 of 5: the costume is not
  // worn yet. The 3 seconds that follow carry it past the end.
  clearMissions(12);
  EXPECT_FALSE(find("DragFingerUI"));
  EXPECT_FALSE(costumes->isEquip(CostumeManager::HEAD, 3));

  run(3);
  EXPECT_FALSE(find("Recommend_Costume"));
  EXPECT_EQ(costumes->getEquip(CostumeManager::HEAD), 3);
  // The rental lasts a day, 86400 seconds, and the tolerance covers the time that has run since it
  // began.
  EXPECT_NEAR(costumes->getRentTime(CostumeManager::HEAD), 24 * 60 * 60, 2);
}

TEST_F(StageGuidanceTest, AnOfferThatNobodyHasAskedForHidesNothingAndEndsNoRental) {
  CostumeManager* costumes = CostumeManager::getInstance();
  costumes->own(CostumeManager::HEAD, 10);
  costumes->wear(CostumeManager::HEAD, 10);
  costumes->rentForADay(CostumeManager::BODY, 4);
  CostumeOffers& offers = enterStage().top().costumeOffers();
  // BODY already has a running rental of 4, which this offer must not replace. The HEAD offer does
  // end in a rental, but since nobody tapped it, the worn hat 10 stays on.
  offers.showRecommendCostume(CostumeManager::BODY, 2);
  offers.showRecommendCostume(CostumeManager::HEAD, 3);
  run(6);
  EXPECT_TRUE(costumes->isRent(CostumeManager::HEAD, 3));
  EXPECT_EQ(costumes->getEquip(CostumeManager::HEAD), 10);
  EXPECT_TRUE(costumes->isRent(CostumeManager::BODY, 4));
}

TEST_F(StageGuidanceTest, ACostumeThatCountsAlreadyIsNotRented) {
  CostumeManager* costumes = CostumeManager::getInstance();
  CostumeOffers& offers = enterStage().top().costumeOffers();
  costumes->setExist(CostumeManager::BODY, 2, 1);
  offers.showRecommendCostume(CostumeManager::BODY, 2);
  setRemoteValue("recommend_costume", false);
  offers.showRecommendCostume(CostumeManager::FOOT, 3);
  // One check covers both refusals: BODY 2 is owned already, and FOOT 3 was offered while the
  // remote value was off.
  EXPECT_FALSE(find("Recommend_Costume"));

  setRemoteValue("recommend_costume", true);
  offers.showRecommendCostume(CostumeManager::FOOT, 3);
  // The costume becomes his while the offer is waiting. Ownership therefore has to be looked at
  // again when the countdown ends, or he would rent what he owns.
  costumes->setExist(CostumeManager::FOOT, 3, 1);
  run(6);
  EXPECT_FALSE(find("Recommend_Costume"));
  EXPECT_EQ(costumes->getRentTime(CostumeManager::FOOT), 0);
}

TEST_F(StageGuidanceTest, TabsFlashForQuestsAfterARevivalAndForAnAffordableWeapon) {
  beVeteran(90);
  Store::setBoolean("k_ne_q", true);
  enterStage();
  EXPECT_TRUE(find("QUEST")->find("HIGHLIGHT")->isVisible());
  // The running stage has to notice this by itself. The quest tab then loses its HIGHLIGHT node,
  // whereas the EQUIP tab keeps one that is merely hidden.
  Store::setBoolean("k_ne_q", false);
  UserInfoMoney::getInstance()->setGold("1000000", true, false);
  run(2);
  EXPECT_FALSE(find("QUEST")->find("HIGHLIGHT"));
  EXPECT_FALSE(find("EQUIP")->find("HIGHLIGHT")->isVisible());

  // The gold alone did not light the EQUIP tab; it takes the hit count as well.
  user().setHitCount(place, 15);
  run(2);
  EXPECT_TRUE(find("EQUIP")->find("HIGHLIGHT")->isVisible());
}

}  // namespace
