/*
 * Checks the manager that keeps the player's place in the tutorial as a pair of kind and step,
 * saved under k_tp as text such as "2_3". refreshTutorialProgress begins the step that belongs to
 * the claimed mission, and drawTutorial moves the place on by what the player has reached and
 * tells the stage. Further tests cover the finger it hangs on a button and the features it reports
 * as open. The manager reads the user and the mission manager, so a test sets those up before it
 * calls.
 */
#include "game/ui/hud/TutorialManager.h"

#include "engine/nodes/Layer.h"
#include "engine/nodes/Sprite.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/save/Saved.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/hud/TutorialRedraw.h"
#include "tests/support/GameTest.h"

namespace {

using Pair = std::pair<int, int>;

class TutorialManagerTest : public GameTest {
 protected:
  Pair progress() const {
    const auto [main, sub] = manager->getTutorialProgress();
    return {static_cast<int>(main), static_cast<int>(sub)};
  }
  // Goes through the save, so a test can begin at any place without playing up to it. The load is
  // needed because the manager keeps its own copy.
  void startAt(Pair progress) {
    Saved::set("k_tp", std::to_string(progress.first) + "_" + std::to_string(progress.second));
    manager->loadTutorialProgress();
  }
  void setMission(int claimed) { missions->setSpecialMissionClear(claimed); }

  UserInfo* user = UserInfo::getInstance();
  SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  TutorialManager* manager = TutorialManager::getInstance();
};

TEST_F(TutorialManagerTest, FollowsWhatThePlayerHasReached) {
  // This and the helpers below return functions instead of acting at once: the table is built
  // before the loop, and each change has to wait until its own case has set mission and place.
  // They copy their arguments, which are gone by then.
  const auto quest = [this](E_QUEST quest, int level) {
    return [=, this] { user->setQuestLevel(E_PLACE::NORMAL, quest, level, false); };
  };
  // Sets both the weapon and its level, because the step depends on the two together.
  const auto weapon = [this](E_EQUIP weapon, int level) {
    return [=, this] {
      user->setEquip(E_PLACE::NORMAL, weapon, false);
      user->setEquipLevel(E_PLACE::NORMAL, level, false);
    };
  };
  const auto permanent = [this](int count) {
    return [=, this] { user->setEquipPermanent(E_PLACE::NORMAL, count, false); };
  };
  const auto artifact = [this](E_ARTIFACT artifact, int level) {
    return [=, this] { user->setArtifactLevel(E_PLACE::NORMAL, artifact, level, false); };
  };
  const auto floor = [this](int floor) { return [=, this] { user->setHighFloor(E_PLACE::NORMAL, floor); }; };
  const auto missionDone = [this](bool done) {
    return [=, this] { missions->setSpecialMissionComplete(done, false); };
  };
  const auto nothing = [] {};
  // One row: the claimed mission, the saved place, what the player then reaches and the place
  // expected after drawTutorial.
  struct Case {
    int mission;
    Pair before;
    std::function<void()> reach;
    Pair after;
  };
  // Step 2 stands for a goal that is reached: after mission 1, quest 2 leaves 1_1 alone at level
  // 19 and gives 1_2 at level 20. Weapons have stages in between. After mission 3 the goal is
  // weapon 3; weapon 1 gives step 3 at level 4 and step 4 at level 5, and weapon 2, the last
  // before the goal, gives step 5 once it has level 5.
  const Case cases[] = {
      {9, {0, 0}, floor(24), {9, 0}},
      {9, {0, 0}, floor(25), {9, 2}},
      // Only the first mission points at its quest by itself.
      {0, {1, 1}, quest(1, 9), {1, 3}},
      {0, {1, 3}, quest(1, 10), {1, 2}},
      {1, {1, 1}, quest(2, 19), {1, 1}},
      {1, {1, 1}, quest(2, 20), {1, 2}},
      {1, {1, 3}, quest(2, 19), {1, 3}},
      {1, {1, 3}, quest(2, 20), {1, 2}},
      {11, {1, 3}, quest(4, 50), {1, 2}},
      {3, {2, 1}, weapon(1, 4), {2, 3}},
      {3, {2, 1}, weapon(1, 5), {2, 4}},
      {3, {2, 1}, weapon(2, 4), {2, 4}},
      {3, {2, 1}, weapon(2, 5), {2, 5}},
      {3, {2, 1}, weapon(3, 1), {2, 2}},
      {6, {2, 1}, weapon(1, 5), {2, 4}},
      {6, {2, 1}, weapon(4, 5), {2, 5}},
      {6, {2, 1}, weapon(5, 1), {2, 2}},
      {82, {2, 1}, permanent(1), {2, 3}},
      {91, {2, 1}, permanent(3), {2, 2}},
      {34, {3, 1}, artifact(1, 19), {3, 3}},
      {36, {3, 1}, artifact(3, 10), {3, 2}},
      {35, {4, 1}, missionDone(false), {4, 3}},
      {35, {4, 1}, missionDone(true), {4, 2}},
      {37, {8, 1}, missionDone(true), {8, 2}},
      // He has revived before he took the reward.
      {1, {1, 2}, quest(2, 0), {1, 2}},
      {90, {10, 1}, missionDone(false), {10, 3}},
      {38, {7, 1}, nothing, {7, 3}},
      {38, {7, 1}, [] { CostumeManager::getInstance()->setExist(CostumeManager::HEAD, 10, 1); }, {7, 2}},
      // It goes on to a later kind, never back to an earlier one.
      {34, {1, 2}, nothing, {3, 3}},
      {0, {3, 2}, nothing, {3, 2}},
      {38, {8, 1}, nothing, {8, 1}},
      {13, {1, 2}, nothing, {1, 2}},
      {35, {5, 1}, nothing, {5, 1}},
      {97, {11, 0}, nothing, {11, 0}},
      {98, {6, 3}, nothing, {11, 0}},
  };
  // The rows share one player and nothing is reset between them, so their order counts: the row
  // for mission 38 without a costume has to come before the one that gives the costume.
  for (const Case& c : cases) {
    setMission(c.mission);
    startAt(c.before);
    c.reach();
    manager->drawTutorial(false);
    EXPECT_EQ(progress(), c.after) << "mission " << c.mission << " from " << c.before.first << "_"
                                   << c.before.second;
    // The save has to agree with the place in memory, or the next start would fall back.
    EXPECT_EQ(Saved::text("k_tp"), std::to_string(c.after.first) + "_" + std::to_string(c.after.second));
  }
}

TEST_F(TutorialManagerTest, AClaimedMissionBeginsTheNextStep) {
  const std::pair<int, int> kinds[] = {{0, 1},  {3, 2},  {9, 9},   {11, 1}, {12, 0},  {18, 9},
                                       {27, 9}, {34, 3}, {35, 4},  {36, 3}, {37, 8},  {38, 8},
                                       {82, 2}, {89, 0}, {90, 10}, {91, 2}, {92, 10}, {98, 10}};
  // The place left by one row is where the next begins. Unlike drawTutorial this may go back to an
  // earlier kind: mission 9 gives 9_1, and mission 11 after it gives 1_1.
  for (const auto& [mission, kind] : kinds) {
    setMission(mission);
    manager->refreshTutorialProgress();
    EXPECT_EQ(progress(), Pair(kind, 1)) << mission;
    EXPECT_EQ(Saved::text("k_tp"), std::to_string(kind) + "_1");
  }
}

TEST_F(TutorialManagerTest, LoadsWhatWasSaved) {
  manager->startTutorial();
  // Loading straight after the start shows that startTutorial has saved its place too.
  manager->loadTutorialProgress();
  EXPECT_EQ(progress(), Pair(1, 1));
  // A missing step and a kind that is no number are both read as 0, so "4" gives 4_0 and "x_1"
  // gives 0_1.
  for (const auto& [saved, expected] :
       std::map<std::string, Pair>{{"2_3", {2, 3}}, {"4", {4, 0}}, {"x_1", {0, 1}}, {"11_0", {11, 0}}}) {
    Saved::set("k_tp", saved);
    manager->loadTutorialProgress();
    EXPECT_EQ(progress(), expected) << saved;
  }
}

TEST_F(TutorialManagerTest, OnlyTheStageIsToldAndOnlyOfChanges) {
  // Stands in for the stage. It reads the step only after the base class has run, and so records
  // what a real stage would draw from.
  struct Stage : Layer, TutorialRedraw {
    void redrawTutorialObject() override {
      TutorialRedraw::redrawTutorialObject();
      drawn.push_back(static_cast<int>(_tutorialProgress.second));
    }
    std::vector<int> drawn;
  };
  manager->drawTutorial(true);  // nobody is there yet
  auto* stage = make<Stage>();
  // The tag matters: it is how the manager finds the layer to tell.
  scene()->add(stage, 0, UtilsScene::layerTag);
  manager->drawTutorial(false);
  manager->drawTutorial(true);
  user->setQuestLevel(E_PLACE::NORMAL, 1, 10, false);
  manager->drawTutorial(false);
  manager->drawTutorial(false);
  // Four calls with the stage present give two redraws: step 3 while quest 1 is short of level 10,
  // step 2 once it is there. The last call changes nothing and stays silent.
  EXPECT_EQ(stage->drawn, (std::vector<int>{3, 2}));
}

TEST_F(TutorialManagerTest, ThereIsOneFinger) {
  manager->startTutorial();
  const TutorialProgress current = manager->getTutorialProgress();
  const auto addButton = [this] {
    Node* button = Node::create();
    button->setContentSize({100, 40});
    scene()->add(button);
    return button;
  };
  Node* first = addButton();
  Node* second = addButton();
  const auto fingers = [](const Node* node) { return node->children().size(); };

  manager->setPosition({1, 2});  // there is none yet
  // A finger for a place other than the current one is ignored, and so is a missing node in the
  // next call.
  manager->attachEffect(TutorialManager::FINGER, {PROGRESS_MAIN::WEAPON, PROGRESS_SUB::MISSION}, first);
  manager->attachEffect(TutorialManager::FINGER, current, nullptr);
  EXPECT_EQ(fingers(first), 0u);
  manager->attachEffect(TutorialManager::FINGER, current, first);
  // Asking again for the same button must not add a second finger, as screens may do so whenever
  // they redraw.
  manager->attachEffect(TutorialManager::FINGER, current, first);
  ASSERT_EQ(fingers(first), 1u);
  // The middle of the 100 by 40 button is (50, 20), and the finger stands 10 to the right of it.
  EXPECT_EQ(first->find("FINGER")->position(), Vec2(60, 20));
  manager->setPosition({5, 6});
  EXPECT_EQ(first->find("FINGER")->position(), Vec2(5, 6));

  // Attaching elsewhere takes the finger off the first button.
  manager->attachEffect(TutorialManager::FINGER, current, second);
  EXPECT_EQ(fingers(first), 0u);
  EXPECT_EQ(fingers(second), 1u);
  // The screen is built anew while its finger shows.
  second->removeFromParent();
  step();
  Node* third = addButton();
  // The old finger hung on the removed button. The manager has to cope with that and give the
  // third button a finger of its own.
  manager->attachEffect(TutorialManager::FINGER, current, third);
  EXPECT_EQ(fingers(third), 1u);
  manager->removeAllEffect();
  EXPECT_EQ(fingers(third), 0u);
}

TEST_F(TutorialManagerTest, WhatWasPassedIsOpen) {
  const std::vector<std::string> keys = {"SP_9",      "SP_10",     "SP_17",    "SP_18", "SP_22",
                                         "SP_27",     "SP_34",     "SP_35",    "SP_38", "FLOOR_75",
                                         "FLOOR_100", "FLOOR_750", "WEAPON_76"};
  struct Case {
    int mission, highFloor, highWeapon;
    std::set<std::string> open;
  };
  // Each key opens at its own number: mission 18 opens up to SP_18, floor 75 opens FLOOR_75, and
  // weapon 75 is one short of WEAPON_76. Floor 120 also opens SP_34, SP_35 and SP_38 without their
  // missions, but not the earlier ones; 119 isn't enough for that, as SP_38 stays closed there.
  const Case cases[] = {
      {0, 74, 75, {}},
      {18, 75, 75, {"SP_9", "SP_10", "SP_17", "SP_18", "FLOOR_75"}},
      {35,
       119,
       76,
       {"SP_9", "SP_10", "SP_17", "SP_18", "SP_22", "SP_27", "SP_34", "SP_35", "FLOOR_75", "FLOOR_100",
        "WEAPON_76"}},
      {0, 120, 1, {"SP_34", "SP_35", "SP_38", "FLOOR_75", "FLOOR_100"}},
      {200, 750, 200, {keys.begin(), keys.end()}},
  };
  for (const Case& c : cases) {
    setMission(c.mission);
    user->setHighFloor(E_PLACE::NORMAL, c.highFloor);
    user->setEquipHigh(E_PLACE::NORMAL, c.highWeapon);
    // A new manager works out what is open from the player's values alone, so nothing opened by an
    // earlier row remains. The fixture's pointer has to be renewed with it.
    TutorialManager::destroyInstance();
    manager = TutorialManager::getInstance();
    for (const std::string& key : keys)
      EXPECT_EQ(manager->getOpenData(key), c.open.contains(key)) << c.mission << " " << key;
  }
  // A type with a number and a text key name the same entry: FLOOR with 75 is "FLOOR_75",
  // SPECIAL_MISSION with 11 is "SP_11". An open entry can also be closed again.
  manager->setOpenData(E_STEPWISE_OPEN_TYPE::FLOOR, 75, false);
  EXPECT_FALSE(manager->getOpenData("FLOOR_75"));
  manager->setOpenData("SP_11", true);
  EXPECT_TRUE(manager->getOpenData(E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION, 11));
}

}  // namespace
