/*
 * Follows the hero from floor to floor and checks what an arrival brings: the wave gauge, scenery
 * and music, points, relics, pets, stories, reports and unlocked buttons. Most tests place him on
 * the boss of the floor below, let the monster die and wait until the total number of floors has
 * grown. Others call the floor rules directly or enter the stage again, to show that rewards
 * missed by leaving are given later and only once.
 */
#include "engine/nodes/Sprite.h"
#include "game/core/Settings.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/floors/FloorStories.h"
#include "game/stage/map/Scenery.h"
#include "game/stage/map/ScrollingMap.h"
#include "game/stage/pets/Pet.h"
#include "game/story/InfoStory.h"
#include "game/story/StoryManager.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastPet.h"
#include "game/ui/hud/TutorialManager.h"
#include "tests/support/StageTest.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

class StageFloorsTest : public StageTest {
 protected:
  // Ends when the hero has arrived there from the floor below.
  void climbTo(int floor) {
    user().setFloor(place, floor - 1, true);
    // The fifth monster is the last of a floor, so a single death is enough to go up.
    user().setFloorCount(place, 5, false, true);
    const int climbed = user().getTotalFloor();
    enterStage().getUnitMonster()->actionDie();
    // The total is watched, since it grows with each climb, even to a floor the hero has been on
    // before.
    runUntil([&] { return user().getTotalFloor() > climbed; });
  }
  // A letter for each segment: g for green, r for red, and B for the boss's mark.
  std::string gauge() const {
    std::string letters;
    for (Node* segment : find("UI_IMG_WAVE")->children()) {
      // Hidden segments are left out, so the length of the text is the number of monsters met so
      // far on this floor.
      if (segment->isVisible())
        letters += static_cast<Sprite*>(segment)->picture().ends_with("green.png") ? 'g' : 'r';
    }
    return letters + (find("UI_IMG_BOSS")->isVisible() ? "B" : "");
  }
  int lockCount() const {
    int count = 0;
    for (const char* lock : {"PET_Lock", "ARTIFACT_Lock", "COSTUME_Lock", "DUNGEONPASS_Lock"})
      count += find(lock)->isVisible();
    return count;
  }
  // Relies on the map being the first child of the stage; with any other node in front the cast
  // throws.
  ScrollingMap& map() const { return dynamic_cast<ScrollingMap&>(*stage().children().front()); }
  bool wasCalled(const std::string& method, const std::string& first) const {
    return std::any_of(java.calls.begin(), java.calls.end(), [&](const Java::Call& call) {
      // The method is compared first, so the argument is read only from calls of that name, which
      // must have one.
      return call.method == method && call.arguments.at(0).toText() == first;
    });
  }
  static UserInfo& user() { return *UserInfo::getInstance(); }
};

TEST_F(StageFloorsTest, FiveKillsMakeAFloorAndTheMapRestsDuringEachFight) {
  beVeteran(12);
  beStrong();
  enterStage();
  // Each entry is the gauge of the monsters already beaten. With "rr" the third fight reads "rrg"
  // and ends as "rrr"; the boss's mark joins at four.
  for (const std::string beaten : {"", "r", "rr", "rrr", "rrrr"}) {
    const std::string boss = beaten.size() == 4 ? "B" : "";
    runUntil([&] { return !stage().getUnitMonster()->isDie(); });
    EXPECT_EQ(gauge(), beaten + "g" + boss);
    EXPECT_TRUE(map().isUpdating());
    runUntil([&] { return stage().getUnitMonster()->isDie(); });
    EXPECT_FALSE(map().isUpdating());
    // After the boss the gauge is read later, once the map moves again.
    if (boss.empty()) {
      EXPECT_EQ(gauge(), beaten + "r");
    }
  }
  runUntil([&] { return map().isUpdating(); });
  EXPECT_EQ(gauge(), "rrrrrB");
  // Kept before the next monster appears, as the floor is counted on the way to it.
  const int climbed = user().getTotalFloor();
  runUntil([&] { return !stage().getUnitMonster()->isDie(); });
  EXPECT_EQ(text("UI_TEXT_FLOOR"), "13F");
  EXPECT_EQ(gauge(), "g");
  EXPECT_EQ(user().getTotalFloor(), climbed + 1);
}

TEST_F(StageFloorsTest, TheMapNeverShowsAGap) {
  for (const float width : {750.0f, 1400.0f}) {
    ScrollingMap* strip = ScrollingMap::create(place, {width, 700});
    strip->createMap(scenery::tilesOf(1001));
    const size_t tiles = strip->children().size();
    for (int frame = 0; frame < 2000; ++frame) {
      strip->update(0);
      std::vector<Rect> boxes;
      for (const Node* tile : strip->children()) boxes.push_back(tile->boundingBox());
      std::sort(boxes.begin(), boxes.end(), [](const Rect& a, const Rect& b) { return a.x < b.x; });
      float covered = 0;
      // The boxes are sorted from left to right, and the covered stretch grows only if the next
      // box starts within it. After a gap all later boxes start too far right as well, so the
      // value stays short of the width.
      for (const Rect& box : boxes) covered = box.x <= covered ? box.right() : covered;
      ASSERT_GE(covered, width) << frame;
    }
    // Tiles must be used again rather than added, however long the map scrolls.
    EXPECT_EQ(strip->children().size(), tiles);
  }
}

TEST_F(StageFloorsTest, EachFloorHasItsTilesAndMusic) {
  const struct {
    int floor;
    const char* lastTile;
    const char* music;
  } floors[] = {
      {1, "bg_1_1_4", "96"},           {999, "bg_1_1_4", "96"},         {1000, "bg_1_4_4", "boss"},
      {1001, "bg_1000_1_3", "hell"},   {1100, "bg_1000_3_3", "boss"},   {1110, "bg_1000_2_3", "hell"},
      {11000, "bg_12000_3_3", "boss"}, {11001, "bg_1_1_4", "hell"},     {12001, "bg_12000_1_3", "hell"},
      {20000, "bg_18000_3_3", "boss"}, {20001, "bg_20000_1_3", "hell"},
  };
  for (const auto& row : floors) {
    EXPECT_EQ(scenery::tilesOf(row.floor).back(),
              std::string("Assets/battle_bg/normal/") + row.lastTile + ".png");
    EXPECT_EQ(scenery::musicOf(row.floor), std::string("Sound/bgm_") + row.music + ".mp3") << row.floor;
  }
}

TEST_F(StageFloorsTest, AThousandFloorsBringPointsARelicAndAnotherPlace) {
  beVeteran(1000);
  climbTo(1001);
  EXPECT_EQ(UserInfoMoney::getInstance()->getPoint(), 2);
  EXPECT_EQ(user().getRelicLevel(place, 5), 1);
  EXPECT_EQ(user().getHighFloor(place), 1001);
  EXPECT_TRUE(wasCalled("UpdateLeaderBoardScore", Settings::text("leaderboard_floor")));
  EXPECT_EQ(map().pictures(), scenery::tilesOf(1001));
  // The cover is dark on arrival and gone after 0.6 seconds, when just the new music may sound.
  EXPECT_GT(find("BLACK_COVER")->opacity(), 200);
  run(0.6f);
  EXPECT_EQ(find("BLACK_COVER")->opacity(), 0);
  EXPECT_EQ(audio.sounding("Sound/bgm_hell.mp3"), 1);
  EXPECT_EQ(audio.sounding("Sound/bgm_boss.mp3"), 0);

  climbTo(1002);
  // An ordinary floor has neither the cover nor more points.
  EXPECT_EQ(find("BLACK_COVER")->opacity(), 0);
  EXPECT_EQ(UserInfoMoney::getInstance()->getPoint(), 2);
}

TEST_F(StageFloorsTest, APetJoinsOnceAndEvolvesOnItsFloors) {
  beVeteran(100);
  climbTo(101);
  EXPECT_TRUE(UtilsScene::findChild<PopupToastPet>());
  ASSERT_EQ(stage().getUnitPets().size(), 1u);
  EXPECT_EQ(stage().getUnitPets()[0]->getType(), pet::chick);

  // A level above the first shows that a second arrival on floor 101 doesn't hand out the pet anew
  // and reset it.
  user().setPetLevel(place, pet::chick, 7, true);
  climbTo(101);
  EXPECT_FALSE(UtilsScene::findChild<PopupToastPet>());
  EXPECT_EQ(user().getPetLevel(place, pet::chick), 7);
  EXPECT_EQ(stage().getUnitPets().size(), 1u);

  // The last pair goes back to 1201, where the second evolution must not fall to the first.
  for (const auto& [floor, evolution] : {std::pair{1201, 1}, {3201, 2}, {1201, 2}}) {
    climbTo(floor);
    EXPECT_EQ(user().getPetEvolutionLevel(place, pet::chick), evolution) << floor;
  }
  EXPECT_TRUE(std::ranges::any_of(find("PET")->children(), [](const Node* mark) {
    return mark->name() == UIReddot::nodeName && mark->isVisible();
  })) << "an evolution brings gems";
}

TEST_F(StageFloorsTest, WhoLeavesOnTheStairsGetsOnHisReturnWhatTheFloorBrings) {
  constexpr int storyOfFloor = 6;
  beVeteran(1000);
  StoryManager* stories = StoryManager::getInstance();
  // The second time the hero has gone on while the player was away.
  for (const int floorOfReturn : {1001, 1550}) {
    // Closed in each round, so that its opening below is due to this return.
    stories->setStoryOpen(storyOfFloor, false);
    user().setFloor(place, 1000, true);
    user().setFloorCount(place, 5, false, true);
    const int points = UserInfoMoney::getInstance()->getPoint();
    enterStage().getUnitMonster()->actionDie();
    // The boss has died but the hero hasn't arrived, and the stored floor moves on without him, to
    // the next one or far beyond.
    user().setFloor(place, floorOfReturn, true);
    // The first return pays the two points, and the second must not pay them again.
    for (int returns = 0; returns < 2; ++returns) {
      enterStage();
      EXPECT_EQ(UserInfoMoney::getInstance()->getPoint(), points + 2);
    }
    run(0.1f);
    EXPECT_TRUE(stories->isStoryOpen(storyOfFloor));
    EXPECT_EQ(user().getRelicLevel(place, 5), 1);
    // The highest floor is the one the hero was about to reach, even when the stored floor is
    // 1550.
    EXPECT_EQ(user().getHighFloor(place), 1001);
  }
}

TEST_F(StageFloorsTest, AllPetsButTheMoleStandBesideTheHero) {
  beVeteran();
  for (E_PET kind = pet::firstNormal; kind <= pet::lastNormal; ++kind) givePet(kind);
  // The chick is already there, and neither call may raise the number of pets above seven.
  enterStage().createPet(pet::chick);
  stage().createPet(pet::penguin);
  EXPECT_EQ(stage().getUnitPets().size(), 7u);
}

TEST_F(StageFloorsTest, AFloorTellsTheLatestStoryThatIsStillUnknown) {
  const struct {
    int floor;
    std::vector<int> unknown;
    std::vector<int> told;
  } cases[] = {
      {10, {44}, {}},      {150, {60, 44}, {44}},   {151, {60, 44}, {60}},         {101, {2, 44}, {2}},
      {102, {2}, {}},      {8001, {27, 55}, {27}},  {8001, {55, 31}, {55}},        {9002, {31, 27, 3}, {3}},
      {777, {41, 4}, {4}}, {14001, {70, 69}, {70}}, {200, {60, 59, 62}, {60, 59}},
  };
  beVeteran();
  user().setQuestLevel(place, 7, 1, false);
  user().setQuestLevel(place, 11, 1, false);
  StoryManager* stories = StoryManager::getInstance();
  for (const auto& row : cases) {
    for (const int story : row.unknown) stories->setStoryOpen(story, false);
    showStoriesOfFloor(row.floor);
    std::vector<int> told;
    for (const int story : row.unknown) {
      if (stories->isStoryOpen(story)) told.push_back(story);
      // Opened again whether it was told or not, so that the next row starts with only its own
      // stories unknown.
      stories->setStoryOpen(story, true);
    }
    EXPECT_EQ(told, row.told) << row.floor;
  }
}

TEST_F(StageFloorsTest, MilestonesAreReported) {
  beVeteran();
  climbTo(250);
  EXPECT_FALSE(wasCalled("LogEvent", "m_dungeon_0250"));
  // Floor 250 is no milestone. This must be checked before the climb to 300, as the recorded calls
  // add up.
  EXPECT_EQ(java.count("UnlockAchievement"), 0);
  climbTo(300);
  EXPECT_TRUE(wasCalled("LogEvent", "m_dungeon_0300"));
  EXPECT_TRUE(wasCalled("UnlockAchievement", "floor-300"));

  climbTo(100);
  EXPECT_FALSE(wasCalled("UnlockAchievement", "floor-100-without-quests"));
  // The same floor is climbed twice, and only the quest level differs between the two.
  user().setQuestLevel(place, 1, 0, false);
  climbTo(100);
  EXPECT_TRUE(wasCalled("UnlockAchievement", "floor-100-without-quests"));
}

TEST_F(StageFloorsTest, ANewNewbieStepFliesToItsPlace) {
  beVeteran(1999);
  climbTo(2000);
  EXPECT_EQ(UserInfoConfig::getInstance()->getNewbieStep(), 2);
  run(1);
  picture("announced");
  ASSERT_TRUE(find("NEWBIE_STEP"));
  EXPECT_EQ(find<Sprite>("NEWBIE_STEP")->picture(), "Assets/ui_common/icon_newbie_2.png");
  // With the second before, 5.6 seconds have passed, by which time the flying picture must have
  // removed itself.
  run(4.6f);
  EXPECT_FALSE(find("NEWBIE_STEP"));

  // At floor 6000 no further step is announced, and the newbie buff is hidden as well.
  user().setHighFloor(place, 5999);
  climbTo(6000);
  run(1.1f);
  EXPECT_FALSE(find("NEWBIE_STEP"));
  EXPECT_FALSE(find("BUFF_NEWBIE")->isVisible());
}

TEST_F(StageFloorsTest, FloorOneHundredTakesAllLocksAway) {
  for (const InfoStory* story : StoryManager::getInstance()->getStoryAll())
    StoryManager::getInstance()->setStoryOpen(story->getIdx(), true);
  climbTo(75);
  EXPECT_EQ(lockCount(), 4);
  climbTo(100);
  EXPECT_EQ(lockCount(), 0);

  // The next start of the game.
  TutorialManager::destroyInstance();
  enterStage();
  EXPECT_EQ(lockCount(), 0);
}

TEST_F(StageFloorsTest, TheLocksAlsoGoWhenFloorOneHundredWasPassedInThePlayersAbsence) {
  user().setHighFloor(place, 99);
  enterStage();
  EXPECT_EQ(lockCount(), 4);
  // The highest floor is raised without a climb, so entering the stage has to remove the locks by
  // itself.
  user().setHighFloor(place, 130);
  enterStage();
  EXPECT_EQ(lockCount(), 0);
}

}  // namespace
