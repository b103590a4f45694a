/*
 * Drives the chain of special missions through its manager and checks when a step's goal is met,
 * who pays its reward and what a failed claim leaves behind. The chain is two values, the number
 * of cleared steps and a completed flag for the step after them. A check or a report raises the
 * flag, and a claim moves the chain on and lowers it again. Some steps pay on the device without a
 * request, others through the server, which remembers what it has paid. The tests change the
 * game's singletons directly and run a step of the game before they look at an answer.
 */
#include <gmock/gmock.h>

#include <map>
#include <set>
#include <utility>

#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/tabs/ArtifactOrder.h"
#include "server/Server.h"
#include "server/account/Mail.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;
using Outcome = std::pair<bool, int>;

// Runs on the game's own chain.
class SpecialMissionManagerTest : public GameTest {
 protected:
  SpecialMissionManagerTest() { readyToPlay(); }

  // Step idx is open when idx - 1 steps are cleared, so open(38) sets 37. The flag goes down as
  // well, or a goal met earlier would count for the step opened next.
  void open(int idx) {
    missions.setSpecialMissionClear(idx - 1);
    missions.setSpecialMissionComplete(0, false);
  }
  // Reopens the step on each call, so goals can be tried in any order and without claiming the
  // steps before them. It discards the position that the chain had.
  bool isMet(int idx) {
    open(idx);
    missions.checkSpeicalMission(normal);
    return missions.getSpecialMissionComplete() == 1;
  }
  // Empties the outcome first, so an answer that does not come cannot pass for that of an earlier
  // claim. It does not open the step, so a test that depends on the position calls open before.
  void claim(int idx) {
    outcome.reset();
    missions.requestMissionReward([this](bool ok, int result) { outcome = Outcome(ok, result); }, idx);
    step();
  }

  // Pays costume coins, which the server holds.
  static constexpr int serverStep = 38;

  // These references are bound after GameTest is constructed and before readyToPlay runs in the
  // constructor's body.
  SpecialMissionManager& missions = *SpecialMissionManager::getInstance();
  UserInfo& user = *UserInfo::getInstance();
  UserInfoMoney& money = *UserInfoMoney::getInstance();
  // Empty until the callback has run. An empty optional equals no Outcome, so a comparison also
  // fails when no answer came.
  std::optional<Outcome> outcome;
};

// Tries each goal one below its target and then exactly on it. For step 1 a quest level of 9 must
// not do and 10 must.
TEST_F(SpecialMissionManagerTest, AGoalIsMetFromItsTargetOn) {
  // The rows share one player and build on each other. Step 34 is met by revival 2 or by floor
  // 120, and the row of step 33 between them sets the revival back to 1, without which floor 119
  // would already pass. The row of step 97 holds the highest floor at 700, so that the current
  // floor of 600 or 601 decides.
  const struct {
    int idx;
    int target;
    std::function<void(int)> set;
  } goals[] = {
      {1, 10, [&](int n) { user.setQuestLevel(normal, 1, n, false); }},
      {4, 3, [&](int n) { user.setEquip(normal, n, false); }},
      {34, 2, [&](int n) { user.setRevival(normal, n); }},
      {33, 101, [&](int n) { user.setRevival(normal, 1), user.setHighFloor(normal, n); }},
      {34, 120, [&](int n) { user.setHighFloor(normal, n); }},
      {36, 2, [&](int n) { user.setPetLevel(normal, pet::chick, n, false); }},
      {39, 1, [&](int n) { CostumeManager::getInstance()->setExist(CostumeManager::HEAD, 10, n); }},
      {42, 50, [&](int n) { PrisonManager::getInstance()->setDungeonKill(n); }},
      {83, 2, [&](int n) { user.setEquipPermanent(normal, n, false); }},
      {97, 601, [&](int n) { user.setHighFloor(normal, 700), user.setFloor(normal, n, false); }},
      {120, 99999, [&](int n) { user.setArtifactLevel(normal, 8, n, false); }},
      {166, 10000, [&](int n) { user.setHighFloor(E_PLACE::DEVIL, n); }},
  };
  for (const auto& goal : goals) {
    goal.set(goal.target - 1);
    EXPECT_FALSE(isMet(goal.idx)) << goal.idx;
    goal.set(goal.target);
    EXPECT_TRUE(isMet(goal.idx)) << goal.idx;
  }
  // The last goal was met, so the completed flag must have reached the save too.
  EXPECT_EQ(Saved::integer("k_er"), 1);
}

// Raises the player's values to their limits and collects the steps that still stay unmet. A new
// step whose goal lies above a limit would show up in that list.
TEST_F(SpecialMissionManagerTest, NoGoalAsksForMoreThanTheTablesAllow) {
  const GameData& data = *GameData::getInstance();
  for (E_QUEST quest = 1; quest <= 25; ++quest) user.setQuestLevel(normal, quest, 999, false);
  for (E_ARTIFACT artifact = 1; artifact <= lastArtifact; ++artifact)
    user.setArtifactLevel(normal, artifact, data.GetArtifactMaxLevel(artifact), false);
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet)
    user.setPetLevel(normal, pet, PetManager::getInstance()->getPetMaxLevel(normal, pet, 1), false);
  user.setEquip(normal, data.GetEquipMaxCount(), false);
  user.setEquipPermanent(normal, data.GetEquipMaxCount(), false);
  user.setFloor(normal, 10000, false);
  for (const E_PLACE place : {normal, E_PLACE::DEVIL}) user.setHighFloor(place, 10000);
  user.setPetBafometzHave(true);
  CostumeManager::getInstance()->setExist(CostumeManager::HEAD, 10, 1);
  PrisonManager::getInstance()->setDungeonKill(8000);

  // ElementsAre compares in order, and the set supplies its numbers in ascending order.
  std::set<int> unmet;
  for (const InfoSpecialMission* mission : missions.getListSpecialMission()) {
    if (!isMet(mission->getIdx())) unmet.insert(mission->getIdx());
  }
  // The steps that their features report, and the level that only the raid gives.
  EXPECT_THAT(unmet, testing::ElementsAre(38, 50, 80, 84, 85, 91, 93, 96, 163, 165));
}

TEST_F(SpecialMissionManagerTest, TheShortcutToAnArtifactLeadsToItsTab) {
  const std::vector<E_ARTIFACT> special = artifactsOfTab(ModelCell::CellArtifactTop::SPECIAL);
  for (const InfoSpecialMission* step : missions.getListSpecialMission()) {
    const auto isNamed = [step](E_ARTIFACT artifact) {
      const std::string& name = GameData::getInstance()->GetArtifactInfo(artifact)->name;
      return step->getContent().find(name) != std::string::npos;
    };
    // Comparing the two truths checks both directions: a step that names an artifact of this tab
    // must lead there, and one that names none must not.
    EXPECT_EQ(step->getShortcutType() == E_SHORTCUTS::ARTIFACT_SPECIAL, std::ranges::any_of(special, isNamed))
        << step->getContent();
  }
}

TEST_F(SpecialMissionManagerTest, OnlyTheOpenStepCanBeReported) {
  open(SpecialMissionManager::PRISON_7_RUNS);
  // The reports for other steps come before the right one. After it the flag would be 1 anyway,
  // and a wrong report could no longer be noticed.
  missions.clearSpecialMission(SpecialMissionManager::PRISON_3_RUNS);
  missions.clearSpecialMission(SpecialMissionManager::PRISON_10_RUNS);
  EXPECT_EQ(missions.getSpecialMissionComplete(), 0);
  missions.clearSpecialMission(SpecialMissionManager::PRISON_7_RUNS);
  EXPECT_EQ(missions.getSpecialMissionComplete(), 1);
}

TEST_F(SpecialMissionManagerTest, TheDevicePaysItsOwnItemsAndOpensTheNextStep) {
  // Remembered so that the end of the test can show that the claim sent no request.
  const size_t requests = http.requests.size();
  missions.clearSpecialMission(1);
  claim(1);
  EXPECT_EQ(outcome, Outcome(true, 1));
  EXPECT_EQ(money.getGold(), "9100");
  // The claim moves both saved values: one step is cleared, and the completed flag is down for
  // step 2.
  EXPECT_EQ(Saved::integer("k_ee"), 1);
  EXPECT_EQ(Saved::integer("k_er", 1), 0);
  EXPECT_EQ(http.requests.size(), requests);
}

TEST_F(SpecialMissionManagerTest, TheServerPaysAStepOnce) {
  for (const Outcome& expected : {Outcome(true, 1), Outcome(false, 0)}) {
    // The second time is that of a save from before the reward.
    open(serverStep);
    claim(serverStep);
    EXPECT_EQ(outcome, expected);
    EXPECT_EQ(money.getCostumeCoin(), "30");
    // The refused second claim moves the chain on as well. Otherwise a player with an old save
    // would be stuck at a step that has already been paid.
    EXPECT_EQ(missions.getSpecialMissionClear(), serverStep);
  }
  // The device normally pays step 1. The changed flag sends its claim to the server, which does
  // not pay this step and answers with 2.
  missions.getInfoSpecialMission(1)->setIsServerReward(true);
  claim(1);
  EXPECT_EQ(outcome, Outcome(false, 2));
}

TEST_F(SpecialMissionManagerTest, AStartBringsTheRewardsThatItNamesAndThatTheServerHasNotPaid) {
  // Has the server pay step 38, so that naming it in a start below must bring nothing.
  claim(serverStep);
  const auto coinsInMailbox = [this] {
    int64_t coins = 0;
    server().with(AccountManager::getInstance()->getUserIdx(),
                  [&](Call& call) { coins = mail::countOf(call, static_cast<int>(E_ITEMS::COSTUME_COIN)); });
    return coins;
  };
  // Returns the coins that one start adds to the mailbox, as text because an item's count is text
  // too.
  const auto coinsOfStart = [&](const std::string& steps) {
    const int64_t before = coinsInMailbox();
    TovHttpNew request = TovHttpNew::aboutPlayer("/contents/info/%d");
    request.setData("_receipts", "0");
    request.setData("_missions", steps);
    request.send();
    step();
    return std::to_string(coinsInMailbox() - before);
  };
  // Holds a step already paid, one that the device pays, numbers out of range and entries that are
  // no numbers. Neither -41 nor [41] may be taken for 41.
  EXPECT_EQ(coinsOfStart("38,1,0,-41,9999999999,all,,[41]"), "0");
  const InfoItems* reward = missions.getInfoSpecialMission(166)->getListMissionReward().front();
  // Named twice in one start, the step pays a single reward, and the next start that names it pays
  // nothing.
  EXPECT_EQ(coinsOfStart("166,166"), reward->getCount());
  EXPECT_EQ(coinsOfStart("166"), "0");
}

TEST_F(SpecialMissionManagerTest, AFailedRequestLeavesTheRewardWaiting) {
  // Takes away the standing answer, so that each request waits for the reply given by hand.
  http.always = nullptr;
  open(serverStep);
  missions.clearSpecialMission(serverStep);
  // Success needs a good status and a usable result. The first body reports 1 but comes with
  // status 503, so it counts as 0, while the refusal 7 is passed on as it is.
  const struct {
    const char* body;
    int status, result;
  } replies[] = {{R"({"_result":1})", 503, 0},
                 {"<html>", 200, 0},
                 {"{}", 200, 0},
                 {R"({"_result":"0"})", 200, 0},
                 {R"({"_result":7})", 200, 7}};
  for (const auto& [body, status, result] : replies) {
    claim(serverStep);
    http.answer(body, status);
    step();
    EXPECT_EQ(outcome, Outcome(false, result)) << body;
    // Each row relies on this state as well, since the next claim is for the same step.
    EXPECT_EQ(missions.getSpecialMissionClear(), serverStep - 1) << body;
    EXPECT_EQ(missions.getSpecialMissionComplete(), 1) << body;
  }
}

TEST_F(SpecialMissionManagerTest, TheWholeChainCanBeReadAndClaimed) {
  const Vector<InfoSpecialMission*> chain = missions.getListSpecialMission();
  ASSERT_EQ(chain.size(), 166u);
  std::map<int, double> paid;
  for (const InfoSpecialMission* mission : chain) {
    SCOPED_TRACE(mission->getIdx());
    // Claims run in list order and each clears one step. After a gap the later claims would mean
    // nothing, so the test stops here.
    ASSERT_EQ(mission->getIdx(), missions.getSpecialMissionClear() + 1);
    EXPECT_NE(mission->getContent(), "");
    EXPECT_NE(mission->getShortcutType(), E_SHORTCUTS::NONE);
    // The screens show the first item only.
    ASSERT_EQ(mission->getListMissionReward().size(), 1u);
    const InfoItems* reward = mission->getListMissionReward().front();
    const double count = std::stod(reward->getCount());
    // The exchange stores this count and returns the one before it for the same item, or 0 the
    // first time. Counts of 5, 5, 8 would pass, and 5, 4 would fail.
    EXPECT_GE(count, std::exchange(paid[reward->getIdx()], count)) << "It pays less than one before it";
    claim(mission->getIdx());
    EXPECT_EQ(outcome, Outcome(true, 1));
  }
  // With the last step cleared there is none left to complete, and a check must cope with that.
  missions.checkSpeicalMission(normal);
  EXPECT_EQ(missions.getSpecialMissionComplete(), 0);
}

TEST_F(SpecialMissionManagerTest, TheFirstArtifactsAndPetLevelArePaidForByTheStepBefore) {
  GameData& data = *GameData::getInstance();
  // Each row holds a step, an artifact and the levels it needs. The reward of step 34 must cover
  // levels 0 to 19 of artifact 1, whose prices are added up one by one.
  for (const auto& [idx, artifact, levels] : {std::tuple(35, 1, 20), {37, 3, 10}, {40, 8, 20}}) {
    double price = 0;
    for (int level = 0; level < levels; ++level) price += data.GetArtifactUpgradeKey(normal, artifact, level);
    // Without this, keys left from an earlier row could hide a reward that is too small.
    money.setKeyZero();
    claim(idx - 1);
    EXPECT_GE(std::stod(money.getKey()), price) << idx;
  }
  const int gems = money.getGem();
  // Step 36 asks for level 2 of this pet, so the gems of step 35 must pay for the rise from level
  // 1.
  claim(35);
  EXPECT_GE(money.getGem() - gems, PetManager::getInstance()->getPetUpgradePrice(normal, pet::chick, 1, 1));
}

}  // namespace
