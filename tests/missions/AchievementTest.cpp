/*
 * Checks how achievements count, pay and are saved, first those the device keeps and then the
 * prison's, which the server keeps. The first tests replace the table with small goals and report
 * counts directly; later ones use the game's own table, set what the player owns and reload, since
 * loading works out the first counts from that. Further tests go through the popup and through
 * restarts. The prison's tests send requests and take a step for the reply before they look at the
 * result.
 */
#include "engine/widgets/MenuItem.h"
#include "game/core/items/InfoItems.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/home/town/TownManager.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/PopupNormalAchievement.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "server/missions/PrisonAchievements.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/StageTest.h"

namespace {

using Kind = E_NORMAL_ACHIEVE_MISSION;
using Group = E_ACHIEVE_NORMAR_TYPE;
constexpr E_PLACE place = E_PLACE::NORMAL;

AchievementManager& achievements() {
  return *AchievementManager::getInstance();
}

ObjAchievement& goal(int idx) {
  return *achievements().getObjAchieveNormal(Kind{idx});
}

int gems() {
  return UserInfoMoney::getInstance()->getGem();
}

class AchievementTest : public StageTest {
 protected:
  // The new table has an effect only once the goals are loaded from it again.
  void useRows(const std::string& rows) {
    setTable(E_TABLE::ACHIEVEMENTS_NORMAL, rows);
    achievements().setLoadNormal();
  }
  // Each has three steps of 10 that pay 5 gems.
  void useGoals(Group group, const std::vector<std::pair<int, int>>& idxAndPreceding) {
    // The steps lie at 10, 20 and 30, so a goal pays 15 gems in total. A preceding index of 0
    // stands for a goal that waits for no other.
    JsonText rows = JsonText::list();
    for (const auto& [idx, preceding] : idxAndPreceding) {
      rows.add(JsonText::object({{"idx", idx},
                                 {"precede_idx", preceding},
                                 {"achieve_type", static_cast<int>(group)},
                                 {"count_clear", 10},
                                 {"count_max", 30},
                                 {"reward_idx", 3},
                                 {"reward_count", 5}}));
    }
    useRows(rows.text());
  }
  // Without add the count replaces the old one, with add it is put on top: 9 and then 12 added
  // make 21.
  static void report(int idx, int count, bool add = false) {
    achievements().setAchieveNormalMission(Kind{idx}, count, add);
  }
  static std::vector<int> shownLinks() {
    std::vector<int> shown;
    for (const ObjAchievement* link : achievements().getAchievementNormalListFromType(Group::ARTIFACT, false))
      shown.push_back(link->getIdx());
    return shown;
  }

  void openPopup() {
    tap("DAILY_MISSION");
    tap("ACHIEVEMENTS");
  }
  // Several buttons share a name, so the tag, a goal's index or a tab's group, decides between
  // them. The search goes level by level and appends children to the list it walks through, hence
  // the index: growing the vector would invalidate an iterator. Nothing found gives null.
  Node* button(const std::string& name, int tag) const {
    std::vector<Node*> open{popup<PopupNormalAchievement>()};
    for (size_t i = 0; i < open.size(); ++i) {
      if (open[i]->name() == name && open[i]->tag() == tag) return open[i];
      open.insert(open.end(), open[i]->children().begin(), open[i]->children().end());
    }
    return nullptr;
  }
  Node* tab(Group group) const { return button("CHECK_BOX", static_cast<int>(group)); }
};

TEST_F(AchievementTest, EachStepPaysOnceAndTheLastCompletesTheGoal) {
  useGoals(Group::PET, {{2, 0}});
  const int before = gems();
  // One short of the first step, so the claim below must pay nothing.
  report(2, 9);
  achievements().achievementNormalReward(&goal(2));
  EXPECT_EQ(gems(), before);

  report(2, 12, true);
  // With a count of 21 two steps are reached. The third claim must come to nothing, which leaves
  // 10 gems and not 15.
  for (int i = 0; i < 3; ++i) achievements().achievementNormalReward(&goal(2));
  EXPECT_EQ(gems(), before + 10);
  EXPECT_FALSE(achievements().isRewardCondition());

  report(2, 30);
  // The count falls back to 4, but the third step was reached at 30 and has to remain payable.
  report(2, 4);
  EXPECT_TRUE(achievements().isRewardCondition()) << "A step that was reached stays so";
  achievements().achievementNormalReward(&goal(2));
  report(2, 99);
  EXPECT_EQ(gems(), before + 15);
  EXPECT_FALSE(achievements().isRewardCondition());
  // No 99 appears in the saved text: what is reported after the last step was paid isn't recorded
  // any more.
  EXPECT_EQ(Saved::text("k_anc") + Saved::text("k_ancp") + Saved::text("k_angr"), "4,1,3,");
}

// 13 waits for 12 and 14 for 13, while 15 stands alone. The later links are filled first, to show
// that a full link pays nothing before its turn.
TEST_F(AchievementTest, AChainShowsAndPaysOneLinkAtATime) {
  useGoals(Group::ARTIFACT, {{12, 0}, {13, 12}, {14, 13}, {15, 0}});
  report(13, 30);
  report(14, 30);
  EXPECT_TRUE(achievements().isRewardCondition());
  // The two questions differ here: the one without a group already counts the filled links, the
  // one for the group looks at what can be claimed now.
  EXPECT_FALSE(achievements().isRewardCondition(Group::ARTIFACT));

  report(12, 30);
  const int before = gems();
  // Claiming all pays the three steps of the visible link but doesn't run on into the next. The
  // gain is 15 for link 12, 30 after 13 and 45 after 14. The last link stays in view when it is
  // complete.
  for (const int link : {12, 13, 14}) {
    EXPECT_EQ(shownLinks(), (std::vector{link, 15}));
    achievements().achievementNormalRewardAll(Group::ARTIFACT);
    EXPECT_EQ(gems(), before + 15 * (link - 11));
  }
  EXPECT_EQ(shownLinks(), (std::vector{14, 15}));
}

TEST_F(AchievementTest, SavedStepsAreKeptWithinTheGoalsAndSurviveAMissingTable) {
  // A step must lie between 1 and 3 here, so 0 becomes 1 and 99 becomes 3, the 2 stays, and the
  // fourth goal, which has no saved step, begins at 1.
  Saved::set("k_angr", "0,2,99,");
  useRows("");
  // With no goals loaded, a report must neither fail nor overwrite the saved steps.
  report(1, 1);
  useGoals(Group::PET, {{1, 0}, {2, 0}, {3, 0}, {4, 0}});
  EXPECT_EQ(Saved::text("k_angr"), "1,2,3,1,");
}

TEST_F(AchievementTest, AGoalWithoutStepsNeverPays) {
  // The row has no count_clear, so there is no distance between steps to divide the count by, and
  // even the full count of 5 must pay nothing.
  useRows(R"([{"idx":1, "achieve_type":1, "count_max":5, "reward_idx":3, "reward_count":5}])");
  report(1, 5);
  EXPECT_FALSE(achievements().isRewardCondition());
}

TEST_F(AchievementTest, TheFirstCountsAreWhatThePlayerHas) {
  EXPECT_FALSE(achievements().isRewardCondition()) << "A new player has earned nothing";
  UserInfo* user = UserInfo::getInstance();
  user->setPetLevel(place, pet::chick, 4, false);
  user->setPetLevel(place, pet::handsome, 3, false);
  user->setPetEvolutionLevel(place, pet::chick, 5, false);
  user->setPetReinforceLevel(place, pet::handsome, 6, false);
  CostumeManager::getInstance()->setExist(CostumeManager::FOOT, 9, 1);
  const E_ARTIFACT lastOfSecondChain = GameData::getInstance()->GetArtifactInfo(2, 15)->idx;
  user->setArtifactLevel(place, lastOfSecondChain, 8, false);
  user->setArtifactLevel(place, artifact::questGold, 9, false);
  TownManager::getInstance()->setTownLevel(TownManager::BUILDING, 10);
  user->setMyhomeLevel(1, 3, false);
  Saved::set("r_m_l", 11);
  // Reported but not owned: the reload works the count out anew, so the 77 is expected to be 0
  // afterwards.
  report(86, 77);
  achievements().setLoadNormal();
  // Two pets at levels 4 and 3 make 2 for the first goal, which counts pets, and 7 for the second,
  // which adds up their levels.
  const std::map<int, int> counts = {{1, 2},  {2, 7},  {3, 5},   {4, 6},  {10, 2},  {41, 8}, {6, 1},
                                     {11, 1}, {42, 9}, {76, 10}, {77, 3}, {85, 11}, {86, 0}};
  for (const auto& [idx, count] : counts) EXPECT_EQ(goal(idx).getCount(), count) << idx;
  // A goal tied to an artifact can be looked up by the artifact as well, and that must lead to the
  // same object.
  EXPECT_EQ(achievements().getObjAchieveNormal(lastOfSecondChain), &goal(41));
}

// Puts pets and artifacts at the highest level the game allows and asks whether that is enough. A
// goal in the table that demands more could never be completed.
TEST_F(AchievementTest, PetsAndArtifactsCanReachTheirLastSteps) {
  UserInfo* user = UserInfo::getInstance();
  for (E_PET each = pet::firstNormal; each <= pet::lastNormal; ++each)
    user->setPetReinforceLevel(place, each, PetManager::maxReinforcement, false);
  for (const ObjAchievement* link : achievements().getAchievementNormalListFromType(Group::ARTIFACT, true)) {
    const E_ARTIFACT bound = link->getArtifactIdx();
    user->setArtifactLevel(place, bound, GameData::getInstance()->GetArtifactMaxLevel(bound), false);
  }
  achievements().setLoadNormal();
  const auto expectReached = [](const ObjAchievement& goal) {
    EXPECT_GE(goal.getCount(), goal.getCountMax()) << goal.getIdx();
  };
  expectReached(goal(4));
  for (const ObjAchievement* link : achievements().getAchievementNormalListFromType(Group::ARTIFACT, true))
    expectReached(*link);
}

TEST_F(AchievementTest, ThePopupPaysAndShowsEveryGroup) {
  beVeteran();
  enterStage();
  // None of this is reported, like what gifts bring.
  UserInfo* user = UserInfo::getInstance();
  for (E_PET each = pet::firstNormal; each <= pet::lastNormal; ++each)
    user->setPetLevel(place, each, 1, false);
  user->setPetEvolutionLevel(place, pet::chick, 9, false);
  TownManager::getInstance()->setTownLevel(TownManager::TOWER, 60);
  openPopup();
  EXPECT_FALSE(popup<PopupMissionDefault>());
  picture("pets");
  // World coordinates make buttons in different rows comparable. The button has to exist, since
  // the result of the search is used without a check.
  const auto heightOf = [this](const char* name, int idx) { return button(name, idx)->toWorld({}).y; };
  EXPECT_GT(heightOf("REWARD", 3), heightOf("RECEIVE", 2));

  const int before = gems();
  tap(button("REWARD", 3));
  EXPECT_EQ(gems(), before + 50);
  EXPECT_TRUE(shows("8 / 8"));
  tap("REWARD_ALL");
  // Counted from before the first claim: 50 came from the single one, so claiming the rest adds
  // 850.
  EXPECT_EQ(gems(), before + 900);
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_LT(heightOf("RECEIVE_NORMAL", 1), heightOf("RECEIVE", 5));
  EXPECT_FALSE(find("REWARD_ALL")->find(UIReddot::nodeName));
  EXPECT_FALSE(find<MenuItem>("REWARD_ALL")->isEnabled());
  // Claiming all works on the open tab. The pets' mark goes, while the town's stays for the tower
  // that was raised above.
  EXPECT_FALSE(tab(Group::PET)->find(UIReddot::nodeName));
  EXPECT_TRUE(tab(Group::TOWN)->find(UIReddot::nodeName));
  run(5);
  picture("paid");

  const std::pair<Group, int> firstGoals[] = {
      {Group::COSTUME, 6}, {Group::ARTIFACT, 12}, {Group::TOWN, 73}, {Group::MY_HOME, 77}, {Group::RAID, 84}};
  for (const auto& [group, idx] : firstGoals) {
    tap(tab(group));
    EXPECT_TRUE(button("RECEIVE", idx)) << idx;
    picture(std::to_string(idx));
  }
  tap("BACK");
  EXPECT_TRUE(popup<PopupMissionDefault>());
  EXPECT_FALSE(popup<PopupNormalAchievement>());
}

using AchievementRestartTest = ApplicationTest;

TEST_F(AchievementRestartTest, APaidStepStaysPaid) {
  playFromFirstStart();
  UserInfo::getInstance()->setPetLevel(place, pet::chick, 25, true);
  stayAway(60);
  playAgain();
  achievements().achievementNormalReward(&goal(2));
  stayAway(60);
  playAgain();
  // One claim moves the goal from step 1 to step 2. Level 25 reaches beyond that, so it must still
  // be claimable, but not for the step already paid.
  EXPECT_EQ(goal(2).getGrade(), 2);
  EXPECT_TRUE(goal(2).isClaimable());
}

// --- The prison's -------------------------------------------------------------------------------

class PrisonAchievementTest : public GameTest {
 protected:
  void SetUp() override { readyToPlay(); }

  // The result is 1 for a paid reward and -1 when no usable reply came. It is kept in a field, so
  // if the callback didn't run, the number of the previous call would be returned.
  int claim(int idx) {
    achievements().requestReward(0, idx, [this](bool, int result) { _result = result; });
    step();
    return _result;
  }
  int finish() {
    achievements().requestComplete(0, [this](bool, int result) { _result = result; });
    step();
    return _result;
  }
  void fetch() {
    achievements().requestInfo(0, nullptr);
    step();
  }

 private:
  int _result = 0;
};

TEST_F(PrisonAchievementTest, AReportedCountPaysItsGoalOnce) {
  constexpr int tenCostumes = 8;
  // The list counts from 0 and the goals from 1. The reference is held across later replies, so
  // this test relies on the goals being updated in place.
  const ObjAchievement& goal = *achievements().getList(0)[tenCostumes - 1];
  // A repeated or lower count must change nothing: after 7, 7 and 6 the count is still 7. The 500
  // runs belong to another kind and mustn't leak into it.
  for (const int owned : {7, 7, 6}) achievements().requestUpdate(0, prisonAchievement::COSTUMES, owned);
  achievements().requestUpdate(0, prisonAchievement::RUNS, 500);
  EXPECT_NE(claim(tenCostumes), 1);
  EXPECT_EQ(goal.getCount(), 7) << "A refusal brings the list too";
  EXPECT_FALSE(achievements().isReward(0));

  achievements().requestUpdate(0, prisonAchievement::COSTUMES, 12);
  fetch();
  EXPECT_TRUE(achievements().isReward(0));
  const int before = gems();
  EXPECT_EQ(claim(tenCostumes), 1);
  EXPECT_NE(claim(tenCostumes), 1);
  // The reward's count is text, so the gain is turned into text for the comparison.
  EXPECT_EQ(std::to_string(gems() - before), goal.getReward()->getCount());
  EXPECT_EQ(achievements().getCompleteRate(0), 7);
  EXPECT_EQ(achievements().getCompleteRate(1), 0);

  // From here on every reply is empty. The failed requests must say so and leave the completed
  // goal as it is.
  http.always = [](const auto&) { return HttpDevice::Reply{}; };
  EXPECT_EQ(claim(1), -1);
  EXPECT_EQ(finish(), -1);
  EXPECT_TRUE(goal.isComplete());
}

TEST_F(PrisonAchievementTest, AllGoalsTogetherWinTheSkin) {
  // The server itself is told that ten kinds have reached 10,000, so the goals can be claimed
  // without reports from the game.
  server().with(AccountManager::getInstance()->getUserIdx(), [](Call& call) {
    for (int kind = 1; kind <= 10; ++kind) prisonAchievement::reach(call, kind, 10'000);
  });
  for (const ObjAchievement* goal : achievements().getList(0)) {
    // Asked before each claim, so the final reward is refused as long as a single goal is open.
    EXPECT_NE(finish(), 1);
    EXPECT_EQ(claim(goal->getIdx()), 1);
  }
  EXPECT_EQ(achievements().getCompleteRate(0), 100);
  EXPECT_FALSE(CostumeSkinManager::getInstance()->isCostumeSkinBuy(prisonAchievement::skin));
  EXPECT_EQ(finish(), 1);
  EXPECT_TRUE(CostumeSkinManager::getInstance()->isCostumeSkinBuy(prisonAchievement::skin));
  EXPECT_TRUE(achievements().isCompleteReward(0));
  EXPECT_NE(finish(), 1);

  // The new instance knows nothing of the reward, so the answer after the fetch must come from the
  // server.
  AchievementManager::destroyInstance();
  fetch();
  EXPECT_TRUE(achievements().isCompleteReward(0));
}

}  // namespace
