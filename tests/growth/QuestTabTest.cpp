/*
 * Checks the quest rows and their header: how many levels a press buys, what it costs, and what
 * else a purchase sets off. A test gives the player gold, puts a row into the list through quest()
 * and presses it, then compares level, gold and the texts in view. Changes made behind a row's
 * back show only after its next refresh, so those tests let some time run first. Gold is handled
 * as decimal text, because its amounts outgrow the built-in numbers.
 */
#include "engine/base/Random.h"
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/NewMarks.h"
#include "game/growth/quests/CellQuest.h"
#include "game/growth/quests/CellQuestTop.h"
#include "game/growth/quests/PopupGoldAd.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfoStack.h"
#include "game/save/Saved.h"
#include "game/story/StoryManager.h"
#include "tests/growth/RowTest.h"

using ModelCell::CellQuest;
using ModelCell::CellQuestTop;

namespace {

// 1 followed by 200 zeros, enough for any purchase made here.
const std::string fortune = "1" + std::string(200, '0');

class QuestTab : public RowTest {
 protected:
  CellQuest* quest(E_QUEST number, int level, int levelsATouch = 1) {
    // The level is set before the row exists, so the row starts out with it, and the step is set
    // before start().
    user().setQuestLevel(normal, number, level, false);
    auto* row = add<CellQuest>(normal, number);
    row->setLevelAdd(levelsATouch);
    row->start();
    return row;
  }
};

TEST_F(QuestTab, AStepBuysAsManyLevelsAsTheGoldReaches) {
  // The first levels of quest 2 cost 130, 146 and 163, and ten of them 2281.
  const struct {
    int step;
    const char* gold;
    int level;
    const char* left;
  } cases[] = {{1, "1000", 1, "870"}, {10, "2300", 10, "19"}, {10, "450", 3, "11"}, {999, "276", 2, "0"}};
  for (const auto& [levels, gold, level, left] : cases) {
    setGold(gold);
    Store::setBoolean(newMark::quest, true);
    tap(quest(2, 0, levels));
    EXPECT_EQ(user().getQuestLevel(normal, 2), level);
    EXPECT_EQ(money().getGold(), left);
    // A killed game must not give the gold back.
    EXPECT_EQ(Saved::text("k_ab"), left);
    EXPECT_TRUE(shows("LV." + std::to_string(level)));
    // A purchase also clears the mark for something new on this tab.
    EXPECT_FALSE(Store::boolean(newMark::quest));
  }
}

TEST_F(QuestTab, TheLargestStepOffersWhatTheGoldReaches) {
  setGold("276");
  auto* row = quest(2, 0, 999);
  EXPECT_TRUE(shows("LV+2") && shows("276") && isBright(row));
  setGold("450");
  run(0.25f);
  EXPECT_TRUE(shows("LV+3") && shows("439"));
  tap(row);
  EXPECT_EQ(user().getQuestLevel(normal, 2), 3);
  EXPECT_EQ(money().getGold(), "11");
  // What the next level takes.
  EXPECT_TRUE(shows("LV+1") && shows("183"));
  EXPECT_FALSE(isBright(row));
}

TEST_F(QuestTab, TheSaleLowersWhatIsShownAndPaid) {
  user().setArtifactLevel(normal, artifact::discount, 5, false);
  ASSERT_EQ(user().getBuySaleRate(normal), 90);
  // Nine tenths of 12345 are 11110.5, and the fraction is dropped. For a price of 1 that leaves
  // nothing to pay.
  EXPECT_EQ(growth::withSale(normal, "12345"), "11110");
  EXPECT_EQ(growth::withSale(normal, "1"), "0");

  // Nine tenths of the 130 that the first level costs.
  setGold("117");
  auto* row = quest(2, 0);
  EXPECT_TRUE(shows("117"));
  tap(row);
  EXPECT_EQ(money().getGold(), "0");
}

TEST_F(QuestTab, TooLittleGoldOffersAVideoUnlessThatIsCoolingDown) {
  setGold("129");
  auto* row = quest(2, 0);
  EXPECT_FALSE(isBright(row));
  tap(row);
  ASSERT_TRUE(popup<PopupGoldAd>());
  closePopup();

  // A wait of 60 seconds on slot 19 keeps the offer away, and the press does nothing at all.
  user().setAdsTime(19, 60, false);
  tap(row);
  EXPECT_FALSE(popup());
  EXPECT_EQ(user().getQuestLevel(normal, 2), 0);

  setGold("130");
  run(0.25f);
  EXPECT_TRUE(isBright(row));
}

TEST_F(QuestTab, TheLastLevelEndsTheSale) {
  setGold(fortune);
  // Only nine levels remain up to 999, so a step of 999 ends there.
  auto* row = quest(1, 990, 999);
  tap(row);
  EXPECT_EQ(user().getQuestLevel(normal, 1), 999);
  EXPECT_FALSE(offers(row));
  EXPECT_TRUE(hasUnlocked("achievement_first_quest_300"));
}

TEST_F(QuestTab, TheLuckyHatAddsFiveLevelsNowAndThenButNotToTheFirstTwo) {
  own(CostumeManager::HEAD, 10);
  setGold(fortune);
  // A fixed seed makes the 40 tries repeatable, so both outcomes turn up in each run or in none.
  Random::seed(1);
  const auto gains = [&](int level) {
    std::set<int> seen;
    for (int i = 0; i < 40; ++i) {
      user().setQuestLevel(normal, 1, level, false);
      // The handler is called directly on a row outside the scene, so no try has to wait for the
      // next press.
      CellQuest::create(normal, 1)->onUpgrade(nullptr);
      seen.insert(user().getQuestLevel(normal, 1) - level);
    }
    return seen;
  };
  EXPECT_EQ(gains(1), (std::set{1}));
  EXPECT_EQ(gains(2), (std::set{1, 6}));
  // One level and five more would lead to 1002; the maximum of 999 leaves a gain of three.
  EXPECT_EQ(gains(996), (std::set{1, 3}));
}

TEST_F(QuestTab, PurchasesBringStoriesAndAchievements) {
  setGold(fortune);
  tap(quest(20, 0));
  EXPECT_TRUE(hasUnlocked("achievement_quests_at_level_1"));
  tap(quest(25, 9));
  EXPECT_TRUE(hasUnlocked("achievement_last_quest_early"));
  EXPECT_FALSE(hasUnlocked("achievement_last_quest_500"));
  tap(quest(7, 0));
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(59));
}

TEST_F(QuestTab, TheCycleFollowsBonusesAndCountsForTheCostumeAlsoOutOfView) {
  const auto income = [] {
    // The expected text comes from the player's own formula, so this checks that the row keeps up
    // with it, not the amount itself.
    return ui::text("t_ui_totalquest_gold",
                    TovUtils::convertNumberToShort(user().getQuestSecondEarnGoldNomal(normal, 25, 1), true));
  };
  quest(25, 1);
  const std::string before = income();
  ASSERT_TRUE(shows(before));

  own(CostumeManager::BODY, 8);
  own(CostumeManager::CAPE, 7);
  // A hidden list must not stop the cycles: the count for the costume goes on.
  list->setVisible(false);
  run(3.1f);
  EXPECT_EQ(UserInfoStack::getInstance()->getQuest25Buff(), 3);
  list->setVisible(true);
  step();
  // Without a real change in income, the next check would pass on a row that never refreshed.
  EXPECT_NE(income(), before);
  EXPECT_TRUE(shows(income()));
}

TEST_F(QuestTab, TheHeaderReportsEachNewTabOnce) {
  auto* header = add<CellQuestTop>(UtilsScene::STAGE);
  std::vector<int> steps;
  header->setCallbackTab([&](int tab) { steps.push_back(CellQuestTop::stepOfTab(tab)); });
  for (const char* tab : {"1", "2", "2", "4", "3", "1"}) tap(header, std::string("QUEST_STEP_") + tab);
  // Tab 1 is chosen from the start and the second press on 2 changes nothing, so six presses give
  // four reports.
  EXPECT_EQ(steps, (std::vector{10, 999, 100, 1}));
}

TEST_F(QuestTab, OnlyTheStagesHeaderShowsTheGold) {
  add<CellQuestTop>(UtilsScene::DEVIL)->changeTotalGold();
  // Has to come before the stage's header is added, since that one shows this very text.
  EXPECT_FALSE(shows("10 gold per second"));

  auto* header = add<CellQuestTop>(UtilsScene::STAGE);
  EXPECT_TRUE(shows("10 gold per second"));
  setGold("10");
  auto* row = quest(1, 0);
  // The link lets a purchase in the row bring the header's total up to date.
  row->setCellQuestTop(header);
  tap(row);
  EXPECT_TRUE(shows("22 gold per second"));
}

}  // namespace
