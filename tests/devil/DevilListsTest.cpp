/*
 * Presses through the lists of the devil domain, which sell quest levels, equipment, artifacts and
 * pets, and checks prices, limits and the order of rows. Most tests give an exact amount of money,
 * press a button of a named row and compare the level and what is left. Amounts are often one
 * short of a price, or just enough for it, so a changed price table breaks these tests. Money is
 * set after entering, while completed artifacts are set before the list opens, as they decide
 * which rows it has.
 */
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/player/Pets.h"
#include "game/player/formulas/GameData.h"
#include "game/shop/CashManager.h"
#include "tests/devil/DevilTest.h"

namespace {

class DevilListsTest : public DevilTest {
 protected:
  static double gold() { return std::stod(money().getDevilGold()); }
  static double keys() { return std::stod(money().getDevilKey()); }
  static int level(E_ARTIFACT artifact) { return user().getArtifactLevel(devil, artifact); }
  static void complete(E_ARTIFACT artifact) {
    user().setArtifactLevel(devil, artifact, GameData::getInstance()->GetArtifactMaxLevel(artifact), false);
  }
  // Adds up the prices of the levels from 0 to levels - 1, each rounded by itself before it is
  // added.
  static double keysForLevels(E_ARTIFACT artifact, int levels) {
    double sum = 0;
    for (int each = 0; each < levels; ++each)
      sum += std::round(GameData::getInstance()->GetArtifactUpgradeKey(devil, artifact, each));
    return sum;
  }

  // The hero is stuck, so that he finds no keys.
  void openArtifacts(int tab) {
    user().setFloor(devil, 900, true);
    enterDomain();
    tap("ARTIFACT");
    if (tab != 0) tap("ARTIFACT_TAB_" + std::to_string(tab));
  }
  bool isAbove(const std::string& one, const std::string& other) const {
    return find(one)->position().y > find(other)->position().y;
  }
  // The point is worked out once before the press, so the release hits the same place even if the
  // button has moved or gone meanwhile.
  void hold(const Node* button, float seconds) {
    const Vec2 middle = button->toWorld(ui::middle(button));
    Input::press(middle);
    run(seconds);
    Input::release(middle);
    run(0.15f);
  }
};

// --- Quests and equipment -----------------------------------------------------------------------

TEST_F(DevilListsTest, AStepBuysAsManyLevelsAsTheGoldReaches) {
  stopQuests();
  user().setQuestLevel(devil, 7, 950, false);
  enterDomain();
  tap(in("QUEST_HEADER", "QUEST_STEP_3"));
  setGold("699");
  tap(in("QUEST_2", "UPGRADE"));
  EXPECT_TRUE(explainsShortage());

  // The first three levels cost 700, 735 and 772.
  setGold("2300");
  tap(in("QUEST_2", "UPGRADE"));
  // 700 + 735 + 772 is 2207, which leaves 93 of the 2300. That is too little for a fourth level,
  // so the step buys fewer than it could.
  EXPECT_EQ(user().getQuestLevel(devil, 2), 3);
  EXPECT_EQ(gold(), 93);

  // The gold is more than enough here, so the limit of 999 is what ends the purchase, and the
  // button goes with it.
  setGold("1" + std::string(40, '0'));
  tap(in("QUEST_7", "UPGRADE"));
  EXPECT_EQ(user().getQuestLevel(devil, 7), 999);
  EXPECT_FALSE(in("QUEST_7", "UPGRADE")->isVisible());
}

TEST_F(DevilListsTest, AQuestGoesOnFromItsSavedTimeAlsoOutOfSight) {
  const struct {
    double saved;
    int headLevel;
    float paysAfter;
  } cases[] = {{0, 0, 0}, {4, 0, 4}, {-1, 0, 10}, {99, 0, 10}, {-1, 150, 8}};
  stopQuests();
  user().setQuestLevel(devil, 5, 1, false);
  // Quest 5 takes 10 seconds. A saved 4 pays after 4 and a 0 at once, while -1 and 99 lie outside
  // the range and start a full round. The head at level 150 shortens that round to 8.
  for (const auto& c : cases) {
    user().setQuestTime(devil, 5, c.saved, false);
    user().setEquipLevelDevil(1, c.headLevel, false);
    setGold("0");
    enterDomain();
    // Another tab covers the quests, which must go on without their list in view.
    tap("PET");
    if (c.paysAfter > 0) {
      // The two runs together end 0.2 seconds before the time in the table, because entering and
      // the press have already used up some of it.
      run(c.paysAfter - 0.8f);
      EXPECT_EQ(gold(), 0) << c.saved;
      run(0.6f);
    }
    EXPECT_EQ(money().getDevilGold(), user().getQuestEarnGold(devil, 5, 1)) << c.saved;
  }
}

TEST_F(DevilListsTest, TheHeadRaisesWhatTheQuestsPay) {
  user().setQuestLevel(devil, 1, 1, false);
  enterDomain();
  tap("EQUIP");
  tap(in("EQUIP_HEADER", "QUEST_STEP_2"));
  setGold("1600");
  tap(in("EQUIP_1", "UPGRADE"));
  EXPECT_EQ(user().getEquipLevelDevil(1), 10);
  EXPECT_TRUE(shows("10%"));
  setGold("0");
  runUntil([] { return gold() > 0; });
  // Quest 1 pays 50 at level 1, and the ten levels of the head add 10 percent.
  EXPECT_EQ(gold(), 55);
}

// --- Artifacts ----------------------------------------------------------------------------------

TEST_F(DevilListsTest, AnArtifactIsBoughtOnceAndGoesToTheEndOfItsList) {
  openArtifacts(3);
  ASSERT_TRUE(isAbove("SLATE_10", "SLATE_11"));
  setKeys("309");
  tap(in("SLATE_10", "UPGRADE"));
  EXPECT_TRUE(explainsShortage());

  // Enough for both slates to the last key, as the 0 at the end shows. A wrongly bought second one
  // would therefore not fail for lack of keys.
  setKeys("640");
  const Node* button = in("SLATE_10", "UPGRADE");
  // The point is kept, because after the purchase the list moves up and the next slate's button
  // lies under the mouse.
  const Vec2 mouse = button->toWorld(ui::middle(button));
  tap(mouse);
  pressAgain(mouse);
  run(0.15f);
  EXPECT_TRUE(isAbove("SLATE_11", "SLATE_10"));
  EXPECT_FALSE(user().isArtifactHaveDevil(11)) << "A double click has bought the next one, too";
  EXPECT_FALSE(in("SLATE_10", "UPGRADE")->isVisible());
  tap(in("SLATE_11", "UPGRADE"));
  EXPECT_TRUE(user().isArtifactHaveDevil(11));
  EXPECT_TRUE(find("SLATE_10")->isShown()) << "those of the walk share the list";
  EXPECT_EQ(keys(), 0);
}

TEST_F(DevilListsTest, TheFirstArtifactGrowsWithTheNormalWorld) {
  user().setHighFloor(E_PLACE::NORMAL, 10299);
  openArtifacts(0);
  ASSERT_TRUE(in("SLATE_0", "ICON"));
  EXPECT_TRUE(shows(ui::text("t_arti_d2_option_1", 20.0)));
}

TEST_F(DevilListsTest, AnArtifactOfTheNormalWorldWaitsForTheOneBeforeIt) {
  // The one before is not the number before: 74 opens 79 and 29 opens 36. Artifact 35 waits for
  // 28, and 80 is missing while 79 is incomplete.
  complete(74);
  complete(29);
  openArtifacts(5);
  EXPECT_TRUE(isAbove("ARTIFACT_79", "ARTIFACT_36"));
  EXPECT_FALSE(find("ARTIFACT_80"));
  EXPECT_FALSE(find("ARTIFACT_35"));
}

TEST_F(DevilListsTest, AHeldButtonBuysInBurstsAndTellsOnceOfTheMissingKeys) {
  complete(28);
  openArtifacts(5);
  // The extra thousandth covers differences in rounding but doesn't reach for level 201.
  setKeys(TovUtils::doubleToString(keysForLevels(35, 200) * 1.001));
  hold(in("ARTIFACT_35", "UPGRADE"), 0.3f);
  EXPECT_LE(level(35), 2);
  // One level a frame would take more than four seconds.
  hold(in("ARTIFACT_35", "UPGRADE"), 4.2f);
  EXPECT_EQ(level(35), 200);
  // The first call finds the message and the second must find no other, although the button was
  // still held when the keys ran out.
  EXPECT_TRUE(explainsShortage());
  EXPECT_FALSE(explainsShortage());
}

TEST_F(DevilListsTest, PointsAndTwoPacksRaiseAnArtifactOfTheNormalWorld) {
  complete(28);
  complete(29);
  // Leaves exactly one point, so the first press buys a level and the second explains the
  // shortage.
  money().setPoint(1 - money().getPoint(), true);
  openArtifacts(5);
  tap(in("ARTIFACT_36", "UPGRADE_POINT"));
  tap(in("ARTIFACT_36", "UPGRADE_POINT"));
  EXPECT_TRUE(explainsShortage());
  tap(in("ARTIFACT_36", "PACK"));
  // One level from the point and 100 from the first pack. The second pack adds 200, and then the
  // button is gone for good, also after the list is opened again.
  EXPECT_EQ(level(36), 101);
  run(4);
  tap(in("ARTIFACT_36", "PACK"));
  EXPECT_EQ(level(36), 301);
  EXPECT_FALSE(in("ARTIFACT_36", "PACK"));
  openArtifacts(5);
  EXPECT_FALSE(in("ARTIFACT_36", "PACK"));

  // Close to the limit a pack fills up what is missing: 99990 becomes 99999 and not more.
  user().setArtifactLevel(devil, 35, 99990, false);
  tap(in("ARTIFACT_35", "PACK"));
  EXPECT_EQ(level(35), 99999);
  EXPECT_FALSE(in("ARTIFACT_35", "UPGRADE")->isVisible());
}

TEST_F(DevilListsTest, APackThatTheTableLacksGivesNothing) {
  setTable(E_TABLE::PURCHASE, "[]");
  // The manager is dropped so that its successor works with the emptied table. The press must then
  // neither raise the level nor count the pack as used.
  CashManager::destroyInstance();
  complete(28);
  openArtifacts(5);
  tap(in("ARTIFACT_35", "PACK"));
  EXPECT_EQ(level(35), 0);
  EXPECT_EQ(Store::integer("pack_35"), 0);
}

// --- Pets ---------------------------------------------------------------------------------------

TEST_F(DevilListsTest, APetThatHasJoinedSellsLevelsUpToItsGrade) {
  // The two levels from 18 to 20 cost 600 gems together. With 599 the second fails, and the single
  // gem added later brings the balance to 0. Level 20 is the limit of the grade, so the button
  // disappears.
  money().setGem(599 - money().getGem(), true);
  enterDomain();
  tap("PET");
  EXPECT_FALSE(in("PET_9", "UPGRADE")->isVisible());
  user().setPetLevel(devil, pet::penguin, 18, true);
  // The pet joins while its row is already open, and the row needs this moment to show its button.
  run(0.6f);
  tap(in("PET_9", "UPGRADE"));
  tapText("t_ui_no");
  tap(in("PET_9", "UPGRADE"));
  tapText("t_ui_yes");
  EXPECT_EQ(user().getPetLevel(devil, pet::penguin), 19);
  tap(in("PET_9", "UPGRADE"));
  EXPECT_TRUE(explainsShortage());

  money().setGem(1, true);
  tap(in("PET_9", "UPGRADE"));
  tapText("t_ui_yes");
  EXPECT_EQ(money().getGem(), 0);
  EXPECT_FALSE(in("PET_9", "UPGRADE")->isVisible());
}

}  // namespace
