/*
 * Checks the ascension, whose grades are bought with costume coins and whose artifacts are
 * levelled with keys or points. Some tests ask the manager directly for efficiencies, prices and
 * saved text; others press the real rows and read coins, texts and callbacks afterwards. The state
 * lives in the manager behind ascension(), so a test first loads a save with loadGrades or buys a
 * grade before it asks for a current artifact. Destroying the manager makes the next call read the
 * save again, which is how the tests imitate a restart.
 */
#include "game/growth/infinite/CellInfiniteArtifact.h"
#include "game/growth/infinite/CellUpgradeInfinite.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/growth/ArtifactTest.h"

namespace {

using Type = INFINITE_ARTIFACT_TYPE;

class InfiniteArtifactTest : public ArtifactTest {
 protected:
  // Looks the artifact up at each call, so a test can go on using it after destroyInstance without
  // holding a reference to an old object. A grade has to be active, since the result is
  // dereferenced unchecked.
  static InfiniteArtifactInfo& current(Type type) {
    return *ascension().getCurrentInfiniteArtiInfoFromType(type);
  }
  static void completeGrade() {
    // 99999 lies above the maximum of either grade and is cut down to it, so the same number
    // completes a grade of 300 levels or of 6000.
    for (const Type type : infinite::types) ascension().setInfiniteArtifactLevel(&current(type), 99999);
  }
  void showAscendRow() {
    auto* row = ui::put(scene(), ModelCell::CellUpgradeInfinite::create(), {0, 100});
    // Both callbacks write into one string, so a comparison covers their order as well as their
    // number.
    row->setCallbackUpgrade([this](bool isFirst) { calls += isFirst ? "first;" : "later;"; });
    row->setCallbackMove([this](int list) { calls += "list " + std::to_string(list) + ";"; });
  }
  void ascend() {
    // The first press opens the popup, which gets half a second before its own button is pressed.
    tap("BUY_INFINITE");
    run(0.5f);
    tap("BUY_INFINITE_ARTIFACT");
  }

  std::string calls;
};

TEST_F(InfiniteArtifactTest, EfficiencyAndPricesGrowWithTheLevel) {
  const auto* artifact = InfiniteArtifactInfo::create(Type::ATTACK, {1, 0, 99999, 0});
  // Each level adds one percent up to level 50, two up to 100 and three up to 150: 50 + 100 + 150
  // = 300.
  for (const auto& [level, percent] : {std::pair{0, 0}, {1, 1}, {50, 50}, {51, 52}, {101, 153}, {150, 300}})
    EXPECT_EQ(artifact->getEfficiency(level), percent);
  const auto gainOf = [&](int level) {
    return artifact->getEfficiency(level) - artifact->getEfficiency(level - 1);
  };
  // Level 5000 ends the hundredth block of 50 levels and adds 100. From there on the gain rises by
  // two a block instead of one, giving 102 and then 104.
  EXPECT_EQ(gainOf(5000), 100);
  EXPECT_EQ(gainOf(5001), 102);
  EXPECT_EQ(gainOf(5051), 104);

  // The prices of the first grade fit 1.25e87 times the level to the power of 1.5. For level 4
  // that is 8 times 1.25e87, or 1e88.
  EXPECT_DOUBLE_EQ(ascension().getInfiniteArtiUpgradeKey(1, 4, Type::KILL), 1e88);
  EXPECT_DOUBLE_EQ(ascension().getInfiniteArtiUpgradeKey(2, 1, Type::CROSS), 6.25e93);
}

TEST_F(InfiniteArtifactTest, GradesMultiplyAndLevelsSurviveARestart) {
  loadGrades(R"({"cur_grade":2,"isActive":true,"atk_lv":50,"kill_lv":7000})");
  // The 300 levels of the first grade add 1,050 percent.
  EXPECT_EQ(ascension().getInfiniteArtiCalculation("1000", Type::ATTACK), "17250");
  EXPECT_EQ(ascension().getInfiniteArtiCalculation("1000", Type::QUEST), "11500");
  EXPECT_FALSE(ascension().isFirst());

  ascension().setInfiniteArtifactLevel(&current(Type::QUEST), 3);
  // A level below the present one is ignored: the 7000 of the save was cut to 6000, and 6000 is
  // still what gets saved.
  ascension().setInfiniteArtifactLevel(&current(Type::KILL), 5);
  InfiniteArtifactManager::destroyInstance();
  EXPECT_EQ(
      ascension().getInfiniteArtifactData(),
      R"({"cur_grade":2,"isActive":true,"atk_lv":50,"cri_lv":0,"quest_lv":3,"kill_lv":6000,"cross_lv":0})");
}

TEST_F(InfiniteArtifactTest, ASaveBeyondTheTableIsKeptAndADamagedOneBeginsAnew) {
  const std::string beyond =
      R"({"cur_grade":3,"isActive":true,"atk_lv":5,"cri_lv":0,"quest_lv":0,"kill_lv":0,"cross_lv":9})";
  loadGrades(beyond);
  // Grade 3 is read as the last known grade with all its levels, while the saved text stays as it
  // was, so nothing of it is lost.
  EXPECT_EQ(ascension().getCurGrade(), 2);
  EXPECT_EQ(current(Type::ATTACK).getCurLv(), 6000);
  EXPECT_FALSE(ascension().isUpgradeCondition());
  EXPECT_EQ(Saved::text("k_ifat"), beyond);

  loadGrades("{\"cur_gr");
  EXPECT_FALSE(ascension().isActive());
  EXPECT_TRUE(ascension().getInfiniteArtiInfoAll().empty());
}

TEST_F(InfiniteArtifactTest, TheAscensionOpensWithTheLastFiveArtifactsAndStaysOpen) {
  for (E_ARTIFACT artifact = 84; artifact <= 88; ++artifact) {
    // Asked before each of the five, so four finished artifacts are shown not to be enough.
    EXPECT_FALSE(ascension().isOpenCondition());
    setLevel(artifact, 99999);
  }
  EXPECT_TRUE(ascension().isOpenCondition());
  // Once open, the ascension no longer depends on the levels that opened it.
  setLevel(84, 0);
  EXPECT_TRUE(ascension().isOpenCondition());
}

TEST_F(InfiniteArtifactTest, GradesAreBoughtOneAfterTheOther) {
  // The first grade costs 600 and the second 650, so 1300 coins leave 700 and then 50.
  setCoins(1300);
  showAscendRow();
  ascend();
  EXPECT_EQ(calls, "first;list 10;");
  EXPECT_EQ(money().getCostumeCoin(), "700");
  EXPECT_FALSE(find("BUY_INFINITE"));
  EXPECT_TRUE(shows(ui::text("t_ui_menu_arti_ascend_done_title")));
  answer("t_ui_close");

  EXPECT_FALSE(ascension().isUpgradeCondition());
  completeGrade();
  EXPECT_TRUE(ascension().isUpgradeCondition());
  showAscendRow();
  ascend();
  // Only the first grade moves the list and shows the closing popup; the second adds nothing but
  // its own callback.
  EXPECT_EQ(calls, "first;list 10;later;");
  EXPECT_FALSE(shows(ui::text("t_ui_menu_arti_ascend_done_title")));
  InfiniteArtifactManager::destroyInstance();
  EXPECT_EQ(current(Type::CROSS).getGrade(), 2);
  EXPECT_EQ(current(Type::CROSS).getCurLv(), 0);

  // A device that has lost its save gets both grades back.
  loadGrades("");
  showAscendRow();
  ascend();
  EXPECT_TRUE(shows(ui::text("t_ui_menu_restoration")));
  // Still 50 coins: grades that are given back cost nothing.
  EXPECT_EQ(money().getCostumeCoin(), "50");
  EXPECT_EQ(ascension().getCurGrade(), 2);
  EXPECT_TRUE(ascension().getInfiniteArtiInfoFromType(Type::KILL)[0]->isMaxed());
}

TEST_F(InfiniteArtifactTest, ARefusalClosesThePopupAndASilentServerLeavesItOpen) {
  // One coin short of the first grade.
  setCoins(599);
  showAscendRow();
  ascend();
  EXPECT_TRUE(shows(ui::text("t_ui_error_17")));
  answer("t_ui_confirm");
  EXPECT_FALSE(find("BUY_INFINITE_ARTIFACT"));

  // Without a standing answer the request stays open until the test fails or answers it by hand.
  http.always = nullptr;
  ascend();
  http.fail();
  step();
  EXPECT_FALSE(PopupLoading::isShow());
  answer("t_ui_confirm");
  EXPECT_EQ(calls, "");
  EXPECT_FALSE(ascension().isActive());
  picture("too few coins");

  // The popup has outlived the failed request, so its button can be pressed without going through
  // the row again. The answer names a grade already owned, which is granted although 599 coins
  // would not pay for it.
  tap("BUY_INFINITE_ARTIFACT");
  http.answer(R"({"_result":1,"_artifact_info_list":[{"_grade":1}]})");
  step();
  EXPECT_EQ(ascension().getCurGrade(), 1);
  EXPECT_EQ(money().getCostumeCoin(), "599");
}

TEST_F(InfiniteArtifactTest, AfterTheLastGradeNothingIsOffered) {
  loadGrades(R"({"cur_grade":2,"isActive":true})");
  showAscendRow();
  EXPECT_FALSE(find("BUY_INFINITE")->isShown());
}

TEST_F(InfiniteArtifactTest, ARowSellsLevelsUpToTheMaximumAndGoesOnInTheNextGrade) {
  loadGrades(R"({"cur_grade":1,"isActive":true})");
  auto* row = ui::put(scene(), ModelCell::CellInfiniteArtifact::create(normal, Type::ATTACK), {0, 300});
  int checks = 0;
  row->setCheckUpgradeListener([&] { ++checks; });
  tap("UPGRADE_KEY");
  EXPECT_TRUE(explainsShortage());

  // The first three levels cost 1.25, 3.54 and 6.5 times 10^87.
  setKeys("12" + std::string(87, '0'));
  hold("UPGRADE_KEY", 1.5f);
  EXPECT_FALSE(explainsShortage());
  EXPECT_TRUE(shows("LV.3(MAX300)"));
  EXPECT_EQ(checks, 3);

  // A level costs 4 points and 297 are left to buy. The 5 points that remain would pay for another
  // one, so it is the maximum that ends the purchase.
  money().setPoint(4 * 297 + 5, false);
  hold("UPGRADE_POINT", 7);
  EXPECT_TRUE(shows("LV.300(MAX)"));
  EXPECT_TRUE(shows("1,050%"));
  EXPECT_EQ(money().getPoint(), 5);
  EXPECT_FALSE(find("UPGRADE_KEY")->isShown());

  loadGrades(R"({"cur_grade":2,"isActive":true})");
  // The same row turns to the artifact of the new grade; it need not be created again.
  row->upgradeInfiniteArtifact();
  EXPECT_TRUE(shows("LV.0(MAX6000)"));
  EXPECT_TRUE(find("UPGRADE_KEY")->isShown());
  EXPECT_FALSE(find("UPGRADE_POINT")->isShown());
}

}  // namespace
