/*
 * Checks the calculator popups, in which the player picks a target level, sees its price and
 * effect, and buys all levels up to it at once. A test sets the purse and level, opens a popup
 * through one of the open overloads, presses its keys and reads its labels by name. The MAX key
 * searches in a job, so tap waits for that before a label is read. Purchases that go through are
 * counted by the popup's callback.
 */
#include "game/growth/calculators/PopupCalArtifact.h"
#include "game/growth/calculators/PopupCalArtifactReinforce.h"
#include "game/growth/calculators/PopupCalInfiniteArtifact.h"
#include "game/player/Artifacts.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/growth/ArtifactTest.h"

namespace {

class CalculatorsTest : public ArtifactTest {
 protected:
  // A bare artifact number opens the plain calculator; another popup for the same artifact has to
  // be named, as in open<PopupCalArtifactReinforce>(1).
  template <class Popup = PopupCalArtifact>
  void open(E_ARTIFACT artifact) {
    open(Popup::create(GameData::getInstance()->GetArtifactInfo(artifact)));
  }
  void open(INFINITE_ARTIFACT_TYPE type) {
    open(PopupCalInfiniteArtifact::create(ascension().getCurrentInfiniteArtiInfoFromType(type)));
  }
  void open(PopupCalculator* popup) {
    popup->setCallback([this] { ++purchases; });
    popup->show();
    run(0.5f);
  }
  std::string targetAfter(const std::string& key) {
    tap(key);
    return text("TARGET");
  }

  int purchases = 0;
};

TEST_F(CalculatorsTest, TheTargetStaysBetweenTheLevelAndTheMaximum) {
  setLevel(9, 40);
  setKeys("999999999");
  money().setPoint(9999, false);
  open(9);
  EXPECT_FALSE(isEnabled("APPLY"));
  EXPECT_FALSE(find("ADDED")->isShown());
  // Steps are cut at both ends: 40 + 1000 stops at the maximum of 100, and 90 - 1000 stops at the
  // present level of 40, not at 0.
  EXPECT_EQ(targetAfter("+1000"), "100");
  EXPECT_EQ(text("EFFECT"), "1,000%");
  EXPECT_TRUE(isEnabled("APPLY"));
  EXPECT_FALSE(isEnabled("APPLY_POINTS"));
  EXPECT_EQ(targetAfter("-10"), "90");
  EXPECT_EQ(targetAfter("-1000"), "40");
  hold("+1", 2);
  // A held key repeats. The exact count depends on the frames, so only more than ten steps are
  // asked for.
  EXPECT_GT(TovUtils::toInt(text("TARGET")), 50);
  EXPECT_EQ(targetAfter("RESET_TARGET"), "40");
  EXPECT_EQ(text("ADDED"), "+0");
  EXPECT_EQ(text("PRICE"), "0");
}

TEST_F(CalculatorsTest, TheMagnifierShowsAllDigitsForAWhile) {
  setLevel(1, 100);
  open(1);
  tap("MAGNIFIER");
  EXPECT_EQ(text("EFFECT"), "3,750%");
  run(4);
  // The short form cuts digits instead of rounding them: 3,750 becomes 3.7A, not 3.8A.
  EXPECT_EQ(text("EFFECT"), "3.7A%");
}

TEST_F(CalculatorsTest, FloorsAndLevelsAreNoPercentages) {
  for (const auto& [artifact, effect] :
       {std::pair{artifact::extraFloors, "+50"}, {artifact::prisonWeapon, "+11"}}) {
    open(artifact);
    tap("+10");
    EXPECT_EQ(text("EFFECT"), effect);
    tap("CLOSE");
    run(0.5f);
  }
}

// The first levels of the fiddle cost 200, 400 and 600 keys.
TEST_F(CalculatorsTest, TheMaxJobFindsWhatTheKeysPayForExactly) {
  open(9);
  tap("+10");
  // With 199 keys not even one level is affordable, and the target stays at the 10 chosen before.
  // Two levels cost 600, so 1199 leaves 599, one key short of the third; 1200 pays for exactly
  // three.
  for (const auto& [keys, target] : {std::pair{"199", "10"}, {"1199", "2"}, {"1200", "3"}}) {
    setKeys(keys);
    EXPECT_EQ(targetAfter("MAX"), target);
  }
  tap("APPLY");
  EXPECT_EQ(level(9), 3);
  EXPECT_EQ(money().getKey(), "0");
  EXPECT_EQ(purchases, 1);
  EXPECT_EQ(text("LEVEL"), "Lv. 3 (MAX 100)");
  EXPECT_FALSE(isEnabled("APPLY"));

  // A number of 1000 digits is far beyond the range of a double, and the target must still end at
  // the maximum.
  setKeys(std::string(1000, '7'));
  EXPECT_EQ(targetAfter("MAX"), "100");
}

TEST_F(CalculatorsTest, TheMaxJobOutlivesItsPopup) {
  expectNoLeaks();
  setKeys(std::string(100, '7'));
  open(1);
  // Uses press, because tap would wait for the job, which has to be still running when the popup
  // closes.
  press("MAX");
  EXPECT_TRUE(PopupLoading::isShow());
  closePopup();
  step();
  Jobs::wait();
  step();
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(CalculatorsTest, WhatChangedSinceTheRedrawIsNotPaidFor) {
  setKeys("1200");
  open(9);
  tap("MAX");
  // The purse shrinks while the popup still shows a target of 3, so APPLY has to compare price and
  // keys afresh.
  setKeys("1199");
  tap("APPLY");
  EXPECT_TRUE(explainsShortage());
  EXPECT_EQ(level(9), 0);

  setKeys("1200");
  tap("MAX");
  // The level is now above the target of 3, so there is nothing left to sell.
  setLevel(9, 5);
  tap("APPLY");
  EXPECT_EQ(level(9), 5);
  EXPECT_EQ(money().getKey(), "1200");
  EXPECT_EQ(purchases, 0);
}

TEST_F(CalculatorsTest, FreeLevelsAreNotPaidWithKeysNorWithPoints) {
  wearLuckyHand();
  money().setPoint(100, false);
  open(35);
  tap("+100");
  tap("APPLY_POINTS");
  EXPECT_EQ(level(35), 100);
  EXPECT_GT(money().getPoint(), 0);
  // A level of this artifact costs one point, so each free level leaves one of the 100 points
  // over.
  EXPECT_EQ(text("FREE_LEVELS"), "+" + std::to_string(money().getPoint()));
  closePopup();

  // All hundred levels cost 200 to 20,000 keys each.
  setKeys("1010000");
  open(9);
  tap("MAX");
  tap("APPLY");
  EXPECT_EQ(level(9), 100);
  const int freeLevels = TovUtils::toInt(text("FREE_LEVELS"));
  // The keys match the full price, 200 times 5050, so what is left is the price of the free
  // levels. Which ones were free is chance, hence the bounds of 200 and 20,000 for each.
  EXPECT_GE(TovUtils::toInt(money().getKey()), 200 * freeLevels);
  EXPECT_LE(TovUtils::toInt(money().getKey()), 20000 * freeLevels);
  EXPECT_GT(freeLevels, 0);
}

TEST_F(CalculatorsTest, TheDevilDomainHasItsOwnKeysAndPrices) {
  wearLuckyHand();
  user().setCurrentPlace(E_PLACE::DEVIL);
  setKeys(std::string(60, '9'));
  money().setDevilKey("330000000", false);
  open(35);
  EXPECT_EQ(targetAfter("MAX"), "3");
  tap("APPLY");
  // The three levels use up the devil keys exactly, even with the lucky hand on.
  EXPECT_EQ(money().getDevilKey(), "0");
  EXPECT_EQ(money().getKey(), std::string(60, '9'));
}

TEST_F(CalculatorsTest, CubesReinforceAndComeBackForGems) {
  user().setArtifactReinforce(normal, 1, 10, false);
  open<PopupCalArtifactReinforce>(1);
  tap("+1");
  EXPECT_EQ(targetAfter("MAX"), "11");
  EXPECT_FALSE(isEnabled("APPLY"));
  money().setCube(5, false);
  EXPECT_EQ(targetAfter("MAX"), "15");
  EXPECT_EQ(text("PRICE"), "5");
  tap("APPLY");
  EXPECT_EQ(money().getCube(), 0);

  money().setGem(3999, false);
  tap("RESET_REINFORCE");
  answer("t_ui_yes");
  EXPECT_TRUE(explainsShortage());
  EXPECT_EQ(user().getArtifactReinforce(normal, 1), 15);
  // The amount is added to the purse: 3999 + 1 makes the 4000 gems that the reset costs.
  money().setGem(1, false);
  tap("RESET_REINFORCE");
  answer("t_ui_yes");
  // All 15 levels come back as cubes, including the ten that were set directly.
  EXPECT_EQ(money().getCube(), 15);
  EXPECT_EQ(money().getGem(), 0);
  EXPECT_EQ(text("TARGET"), "0");
  EXPECT_EQ(purchases, 2);
  tap("RESET_REINFORCE");
  EXPECT_FALSE(shows(ui::text("t_ui_yes")));
}

TEST_F(CalculatorsTest, TheMaxJobPricesAnInfiniteArtifactByTheLevelsThatItReaches) {
  loadGrades(R"({"cur_grade":1,"isActive":true})");
  // The first three levels cost 11.28 times 10^87.
  setKeys("1129" + std::string(85, '0'));
  // The keys are 11.29 times 10^87, just above the price of three levels.
  open(INFINITE_ARTIFACT_TYPE::QUEST);
  EXPECT_EQ(targetAfter("MAX"), "3");
  EXPECT_EQ(text("EFFECT"), "3.00%");
  tap("APPLY");
  EXPECT_EQ(Json::parse(Saved::text("k_ifat"))["quest_lv"].toInt(), 3);
  closePopup();

  wearLuckyHand();
  money().setPoint(1200, false);
  open(INFINITE_ARTIFACT_TYPE::CROSS);
  tap("+1000");
  tap("APPLY_POINTS");
  // The 300 levels of this grade cost 4 points each, which is all 1200; the lucky hand saves
  // nothing here.
  EXPECT_EQ(money().getPoint(), 0);
  EXPECT_EQ(targetAfter("+1"), "300");
  EXPECT_FALSE(isEnabled("APPLY_POINTS"));
}

TEST_F(CalculatorsTest, APointPriceBeyond32BitsIsNoGift) {
  setTable(E_TABLE::ARTIFACT_BEYOND, R"([{"grade":1,"max":1000,"point":3000000}])");
  Saved::set("k_ifat", R"({"cur_grade":1,"isActive":true})");
  ascension().setLoad();
  open(INFINITE_ARTIFACT_TYPE::KILL);
  tap("+1000");
  // 1000 levels at 3,000,000 points make 3 * 10^9, above the 2,147,483,647 that a signed 32-bit
  // number holds. Wrapped around, the price would be negative and seem affordable.
  EXPECT_EQ(text("POINT_PRICE"), "3000000000");
  EXPECT_FALSE(isEnabled("APPLY_POINTS"));
}

}  // namespace
