/*
 * Checks one row of the artifact list and the header with the tabs above it. A test prepares
 * level, floor and purse, shows a row for one artifact, and then reads its texts or presses its
 * buttons. Purchases are judged by the level, by what is left in the purse and by the row's
 * listeners. Rows notice outside changes only at their periodic refresh, so a test that changes
 * the purse or floor under a standing row waits or redraws first.
 */
#include "game/growth/artifacts/CellArtifact.h"

#include "engine/nodes/Sprite.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/growth/ArtifactTest.h"

namespace {

using ModelCell::CellArtifact;
using ModelCell::CellArtifactTop;

class CellArtifactTest : public ArtifactTest {
 protected:
  void show(E_ARTIFACT artifact, int tab = CellArtifactTop::CHAINS) {
    // Only one row stands at a time, so that a button's name finds the right one.
    if (row) row->removeFromParent();
    row = ui::put(scene(), CellArtifact::create(normal, artifact), {0, 300});
    row->setTab(tab);
    row->setUpgradeListener([this] { ++upgrades; });
    row->setReinforceListener([this] { ++reinforcements; });
    step();
  }
  // A grey button can still be pressed and then explains what is missing, so its state is read
  // from the picture's file name, not from isEnabled.
  bool isGrey(const std::string& button) const {
    const std::string& picture = find(button)->find<Sprite>(1)->picture();
    return picture.ends_with("_max.png") || picture.ends_with("_off.png");
  }

  CellArtifact* row = nullptr;
  int upgrades = 0;
  int reinforcements = 0;
};

TEST_F(CellArtifactTest, EachArtifactTellsItsEffectAndGainInItsOwnUnit) {
  // High enough that no artifact in the table is still locked by its floor.
  user().setHighFloor(normal, 2000);
  const struct {
    E_ARTIFACT artifact;
    int level;
    // A null text is not checked, and a null gain also means that the upgrade button must be
    // hidden. The gain is mostly a difference, but artifact 50 shows its next value: 900 floors
    // for a point at level 2, then 800.
    const char *levelText, *effect, *gain;
  } cases[] = {
      {1, 100, "LV.100(MAX99999)", "3,750%", "+75"},
      {5, 3, "LV.3(MAX100)", "30%", "+10"},
      {7, 4, "LV.4(MAX10)", "+4", "+1"},
      {11, 2, "LV.2(MAX100)", "+10 floors", "+5"},
      {17, 3, "LV.3(MAX99999)", "0.3%", "+0.10"},
      {23, 60000, "LV.60000(MAX99999)", nullptr, "+413.5A"},
      {50, 0, "LV.0(MAX10)", nullptr, "1000"},
      {50, 2, "LV.2(MAX10)", "1 point for 900 floors", "800"},
      {106, 3, "LV.3(MAX100)", "10.5%", "+3.50"},
      {2, 45, "LV.45(MAX)", "50%", nullptr},
      {45, 0, "LV.0", "0.00%", nullptr},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.artifact);
    setLevel(each.artifact, each.level);
    show(each.artifact);
    for (const char* text : {each.levelText, each.effect, each.gain})
      EXPECT_TRUE(!text || shows(text)) << text;
    EXPECT_EQ(find("UPGRADE")->isShown(), each.gain != nullptr);
  }
}

TEST_F(CellArtifactTest, TheKeySetAddsTenLevelsToTheFiddle) {
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part)
    CostumeManager::getInstance()->setExist(part, 6, 1);
  setLevel(9, 2);
  show(9);
  // The added levels count for the effect, 12 times 10%, but not for the level or the maximum.
  EXPECT_TRUE(shows("LV.2(MAX100) [+10LV]"));
  EXPECT_TRUE(shows("120%"));
}

TEST_F(CellArtifactTest, KeysEqualToThePriceBuyALevel) {
  setKeys("49");
  show(2);
  EXPECT_TRUE(isGrey("UPGRADE"));
  tap("UPGRADE");
  EXPECT_TRUE(explainsShortage());
  EXPECT_EQ(level(2), 0);

  setKeys("50");
  // The keys changed without the row being told, so its refresh must come round before the button
  // loses its grey.
  run(0.6f);
  EXPECT_FALSE(isGrey("UPGRADE"));
  tap("UPGRADE");
  EXPECT_EQ(level(2), 1);
  EXPECT_EQ(money().getKey(), "0");
  EXPECT_EQ(upgrades, 1);
}

TEST_F(CellArtifactTest, AHoldThatRunsDryEndsWithoutAPopup) {
  setKeys("500");
  show(2);
  hold("UPGRADE", 2);
  EXPECT_EQ(level(2), 5);
  // A hold ends silently when the keys run out; only a new tap asks for the explanation.
  EXPECT_FALSE(explainsShortage());
  EXPECT_EQ(upgrades, 2) << "After the first level, and at the end";
  tap("UPGRADE");
  EXPECT_TRUE(explainsShortage());
}

TEST_F(CellArtifactTest, AfterAHoldThatSlidOffTheNextTapExplainsTheShortage) {
  setKeys("500");
  show(2);
  const Node* button = find("UPGRADE");
  Input::press(button->toWorld({button->width() / 2, button->height() / 2}));
  run(2);
  // The finger leaves the button before it is lifted. The row must forget the hold all the same,
  // or the next tap would count as part of it and stay silent.
  Input::move({0, 0});
  Input::release({0, 0});
  run(0.15f);
  EXPECT_FALSE(explainsShortage());
  tap("UPGRADE");
  EXPECT_TRUE(explainsShortage());
}

TEST_F(CellArtifactTest, TheLuckyHandDoublesSomeLevelsButNotThoseOfTotalDamageNorBeyondTheMaximum) {
  wearLuckyHand();
  user().setHighFloor(normal, 2000);
  setKeys(std::string(30, '9'));
  const auto buy = [this](int times) {
    // Activates the button directly, without touches, which keeps hundreds of purchases quick.
    for (int i = 0; i < times; ++i) row->getUpgradeButton()->activate();
  };
  show(1);
  buy(200);
  // About one purchase in ten is doubled, so 200 bring some 20 extra levels. The margin of 15
  // leaves room for chance.
  EXPECT_NEAR(level(1), 220, 15);
  show(12);
  buy(100);
  // Exactly one level for each purchase: this artifact is never doubled.
  EXPECT_EQ(level(12), 100);
  show(2);
  for (int i = 0; i < 60; ++i) {
    // One level below the maximum a doubled purchase would end at 46. At one chance in ten, sixty
    // tries without any luck happen about once in 550 runs.
    setLevel(2, 44);
    buy(1);
    ASSERT_EQ(level(2), 45);
  }
}

TEST_F(CellArtifactTest, AnArtifactOpensBeyondItsFloorAndAsksBeforeItTakesGems) {
  money().setGem(600, false);
  user().setHighFloor(normal, 480);
  show(50);
  // The floor itself must be passed, so the artifact opens at 501, which is 21 above 480.
  EXPECT_TRUE(shows("Pass 500F\n21F left"));
  EXPECT_FALSE(isEnabled("UPGRADE"));
  picture("locked");

  user().setHighFloor(normal, 501);
  run(0.6f);
  tap("UPGRADE");
  answer("t_ui_no");
  EXPECT_EQ(level(50), 0);
  tap("UPGRADE");
  answer("t_ui_yes");
  EXPECT_EQ(level(50), 1);
  // The first level took 500 of the 600 gems. The question comes before the purse is checked, so
  // the shortage shows only after the second yes.
  EXPECT_EQ(money().getGem(), 100);
  tap("UPGRADE");
  answer("t_ui_yes");
  EXPECT_TRUE(explainsShortage());
  EXPECT_EQ(level(50), 1);
}

TEST_F(CellArtifactTest, TheCalculatorIsNoWayAroundTheFloor) {
  // Floor 1000 is still closed and 1001 is open. APPLY exists only inside the calculator, so
  // finding it tells whether the popup opened.
  for (const auto& [floor, opens] : {std::pair{1000, false}, {1001, true}}) {
    user().setHighFloor(normal, floor);
    show(12);
    tap("CALCULATOR");
    EXPECT_EQ(find("APPLY") != nullptr, opens) << floor;
  }
}

TEST_F(CellArtifactTest, ThePickaxeNeedsTheMineAndTheLastFiddleKeyStones) {
  // Gems and points are plentiful, so that the refusals below come from the other conditions.
  money().setGem(9000, false);
  money().setPoint(20000, false);
  show(34);
  tap("UPGRADE");
  EXPECT_TRUE(shows(ui::text("t_ui_error_5")));
  answer("t_ui_confirm");

  user().setEnchantStoneCount(1, 3, 9, false);
  show(105);
  // The stones last for one level; the second yes is refused although gems are left.
  for (int i = 0; i < 2; ++i) {
    tap("UPGRADE");
    answer("t_ui_yes");
  }
  EXPECT_EQ(level(105), 1);
  EXPECT_TRUE(isGrey("UPGRADE"));
  EXPECT_TRUE(shows(ui::text("t_ui_error_48")));
}

TEST_F(CellArtifactTest, ThePointButtonSellsLevelsToo) {
  money().setPoint(4, false);
  show(35);
  tap("UPGRADE_POINT");
  EXPECT_EQ(level(35), 1);
  hold("UPGRADE_POINT", 1.5f);
  // Each level costs one point, so the hold buys three more and then stops without a popup.
  EXPECT_EQ(level(35), 4);
  EXPECT_TRUE(isGrey("UPGRADE_POINT"));
  EXPECT_FALSE(explainsShortage());
}

TEST_F(CellArtifactTest, StoriesDependOnTheLevelAndOnHowItWasBought) {
  using artifact::Purchase;
  // Artifact 1 tells its story from level 25 on, also after a bulk purchase. For artifacts 3 and 8
  // the way of buying decides: at level 50, artifact 8 tells story 9 after a single purchase but
  // not after one with points or the calculator.
  const struct {
    E_ARTIFACT artifact;
    int level;
    Purchase purchase;
    int story;
    bool isTold;
  } cases[] = {
      {1, 24, Purchase::POINTS_OR_CALCULATOR, 10, false}, {1, 25, Purchase::POINTS_OR_CALCULATOR, 10, true},
      {3, 1, Purchase::SINGLE_LEVEL, 61, true},           {3, 49, Purchase::POINTS_OR_CALCULATOR, 61, false},
      {8, 50, Purchase::SINGLE_LEVEL, 9, true},           {8, 50, Purchase::POINTS_OR_CALCULATOR, 9, false},
  };
  for (const auto& each : cases) {
    // The fixture has opened all stories, so the one in question is closed first.
    StoryManager::getInstance()->setStoryOpen(each.story, false);
    artifact::celebrateLevel(each.artifact, each.level, each.purchase);
    EXPECT_EQ(StoryManager::getInstance()->isStoryOpen(each.story), each.isTold) << each.artifact;
  }
}

TEST_F(CellArtifactTest, ADiscountIsPaidOnceAndLowersItsGeneration) {
  const double price = GameData::getInstance()->GetArtifactUpgradeKey(normal, 1, 0);
  setCoins(49);
  show(89);
  tap("UPGRADE");
  EXPECT_TRUE(explainsShortage());

  setCoins(120);
  tap("UPGRADE");
  answer("t_ui_yes");
  EXPECT_EQ(level(89), 1);
  // The price is 50 coins, which is why 49 were refused above.
  EXPECT_EQ(money().getCostumeCoin(), "70");
  EXPECT_EQ(GameData::getInstance()->GetArtifactUpgradeKey(normal, 1, 0), price / 2);

  // Takes the level back although it has been paid for. Buying again must restore it with a
  // message and leave the 70 coins alone.
  setLevel(89, 0);
  show(89);
  tap("UPGRADE");
  answer("t_ui_yes");
  EXPECT_TRUE(shows(ui::text("t_ui_artifact_contents_discount_3")));
  EXPECT_EQ(level(89), 1);
  EXPECT_EQ(money().getCostumeCoin(), "70");
}

TEST_F(CellArtifactTest, ADiscountComesOnlyWithAYesButAlsoWhenItsRowIsGone) {
  setCoins(120);
  // Without a standing answer each request stays open until the test replies, so the moments in
  // between can be tested.
  http.always = nullptr;
  show(89);
  // An empty reply and a result of 2 must both leave the level at 0.
  for (const char* reply : {"", R"({"_result":2,"_total_count":1})"}) {
    tap("UPGRADE");
    answer("t_ui_yes");
    http.answer(reply);
    step();
    EXPECT_TRUE(shows(ui::text("t_ui_error_30")));
    answer("t_ui_confirm");
    EXPECT_EQ(level(89), 0);
  }
  tap("UPGRADE");
  answer("t_ui_yes");
  // Replaces the row while its request is still open. The answer must grant the level and close
  // the loading sign without it.
  show(1);
  http.answer(R"({"_result":1,"_price":50})");
  step();
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(level(89), 1);
  EXPECT_EQ(money().getCostumeCoin(), "120");
}

TEST_F(CellArtifactTest, ReinforcingIsUnlockedWithGemsAndThenCostsCubes) {
  show(1, CellArtifactTop::REINFORCE);
  EXPECT_FALSE(find("UPGRADE")->isShown());
  EXPECT_FALSE(find("REINFORCE"));

  // Reinforcing is offered only for an artifact at its maximum level.
  setLevel(1, 99999);
  money().setCube(1, false);
  show(1, CellArtifactTop::REINFORCE);
  tap("CALCULATOR");
  // Until reinforcing is unlocked, the calculator stays shut as well.
  EXPECT_FALSE(find("APPLY"));
  tap("REINFORCE");
  EXPECT_TRUE(explainsShortage());

  money().setGem(500, false);
  tap("REINFORCE");
  answer("t_ui_yes");
  EXPECT_EQ(money().getGem(), 0);
  tap("REINFORCE");
  EXPECT_EQ(user().getArtifactReinforce(normal, 1), 1);
  EXPECT_TRUE(shows("+1"));
  // Unlocking counts as one call and the first level as the other; the refused presses add none.
  EXPECT_EQ(reinforcements, 2);
  tap("REINFORCE");
  EXPECT_TRUE(explainsShortage());

  user().setArtifactReinforce(normal, 1, 1000, false);
  // Redraws at once instead of waiting for the refresh. At 1000 the reinforcing is complete and
  // its button goes.
  row->drawUpgrade();
  EXPECT_FALSE(find("REINFORCE")->isShown());
}

// Gathers the header's callbacks in one string, so that a single comparison shows which came, in
// what order, and that no others did.
class CellArtifactTopTest : public ArtifactTest {
 protected:
  CellArtifactTopTest() {
    money().setCube(77, false);
    header = ui::put(scene(), CellArtifactTop::create(normal), {0, 600});
    header->setCallbackShowRelic([this](int list) { calls += "list " + std::to_string(list) + ";"; });
    header->setCallbackTab([this](int tab) { calls += "tab " + std::to_string(tab) + ";"; });
  }
  std::string choose(const std::string& tab) {
    tap(tab);
    // Empties the record, so each press reports only its own calls.
    return std::exchange(calls, "");
  }

  CellArtifactTop* header = nullptr;
  std::string calls;
};

TEST_F(CellArtifactTopTest, TabsReportTheirListsAndReinforcingWaitsForACompleteArtifact) {
  // This tab is open from the start, so pressing it reports nothing.
  EXPECT_EQ(choose("TAB_CHAINS"), "");
  EXPECT_EQ(choose("TAB_RELICS"), "list 2;");
  EXPECT_EQ(choose("TAB_CHAINS"), "list 3;tab 1;");
  EXPECT_EQ(choose("TAB_REINFORCE"), "");
  EXPECT_TRUE(shows(ui::text("t_ui_arti_notice")));
  setLevel(8, 99999);
  // Reinforcing uses the same list 3 as the chains; only the tab number tells them apart.
  EXPECT_EQ(choose("TAB_REINFORCE"), "list 3;tab 100;");
  EXPECT_TRUE(shows("77"));
}

TEST_F(CellArtifactTopTest, TheAscensionAddsItsTabAndMovesTheCubes) {
  const Vec2 place = find("TAB_CHAINS")->position();
  header->reDrawCell();
  EXPECT_FALSE(find("TAB_INFINITE"));

  loadGrades(R"({"cur_grade":1,"isActive":true})");
  header->reDrawCell();
  header->reDrawCell();
  // Of the two redraws only the first reports the new list, and the new tab takes the place where
  // the chains were.
  EXPECT_EQ(std::exchange(calls, ""), "list 10;");
  EXPECT_EQ(find("TAB_INFINITE")->position(), place);
  EXPECT_FALSE(shows("77"));
  setLevel(1, 99999);
  choose("TAB_REINFORCE");
  EXPECT_TRUE(shows("77"));
}

}  // namespace
