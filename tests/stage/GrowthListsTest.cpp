/*
 * Checks where the growth lists below the fight open, what they show, and how soon they follow a
 * change. Most tests write the player's data directly, then let a tab press, a refresh or a
 * purchase carry it into the lists, and read the result from the uppermost row or the texts on
 * screen. Setting data and showing it are separate steps, and several tests look at the moment
 * between the two.
 */
#include "engine/scroll/ScrollView.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/growth/weapons/Weapons.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/tabs/ArtifactOrder.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Pets.h"

namespace {

using ModelCell::CellArtifactTop;
constexpr E_PLACE place = E_PLACE::NORMAL;

class GrowthListsTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran(900);
  }
  // The name of the row at the upper edge of a list.
  std::string topRow(const std::string& name) const {
    // The probe lies 5 below the list's upper edge and is taken in world coordinates, so it holds
    // at any scroll offset. The name is empty if no row covers that point.
    const auto* list = find<ScrollView>(name);
    for (const Node* row : list->container()->children()) {
      if (row->covers(list->toWorld({100, list->height() - 5}))) return row->name();
    }
    return "";
  }
  // Goes from the row's button through the purchase popup, with time for each to act, and clears
  // the popups away so that the list can be read.
  void ascend() {
    tap("BUY_INFINITE");
    run(0.5f);
    tap("BUY_INFINITE_ARTIFACT");
    run(0.5f);
    BaseGameScene::hidePopupAll();
  }
  static void complete(E_ARTIFACT artifact) {
    // The highest level comes from the game's tables, so the helper needs no numbers of its own.
    user().setArtifactLevel(place, artifact, GameData::getInstance()->GetArtifactMaxLevel(artifact), false);
  }
  static UserInfo& user() { return *UserInfo::getInstance(); }
};

TEST_F(GrowthListsTest, ListsOpenWhereThePlayerIs) {
  user().setEquip(place, 12, true);
  enterStage();
  EXPECT_EQ(topRow("QUEST_LIST"), "QUEST_1");
  tap("EQUIP");
  EXPECT_EQ(topRow("WEAPON_LIST"), "WEAPON_12");
  user().setEquip(place, 30, true);
  // The list is open already, so it has to follow the new weapon on the refresh, without a tab
  // press.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::EQUIP);
  EXPECT_EQ(topRow("WEAPON_LIST"), "WEAPON_30");

  user().setQuestLevel(place, 9, 1, true);
  tap("QUEST");
  // Quest 9 is the furthest one begun, and the list opens one row before it.
  EXPECT_EQ(topRow("QUEST_LIST"), "QUEST_8");
  user().setQuestLevel(place, 25, 1, true);
  tap("QUEST");
  // Too few rows follow quest 25 to bring it to the top, so the list stops at its end, which is
  // offset 0.
  EXPECT_EQ(find<ScrollView>("QUEST_LIST")->offset().y, 0);
}

TEST_F(GrowthListsTest, ANewCostumeLowersThePricesAtOnce) {
  user().setEquip(place, 12, true);
  user().setEquipLevel(place, 2, true);
  enterStage();
  tap("EQUIP");
  CostumeManager::getInstance()->setExist(CostumeManager::HEAD, 3, 1);
  // Worked out after the head is owned, so this is the lowered price. The row keeps its old text
  // until the refresh.
  const std::string price = weapons::price(12, 2);
  EXPECT_FALSE(shows(TovUtils::convertNumberToShort(price)));
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME_BUY);
  EXPECT_TRUE(shows(TovUtils::convertNumberToShort(price)));
}

TEST_F(GrowthListsTest, PetsActAndAreShownAtTheirNewPaceAtOnce) {
  user().setPetLevel(place, pet::chick, 1, false);
  user().setPetLevel(place, pet::hong, 1, false);
  give::wornPetEquipment(600, 0.4);
  // The equipment is worn in another preset than the one chosen here, so its effect stays out
  // until the presses on PET_PRESET reach it.
  user().setPetEquipPreset(1, false);
  user().setArtifactLevel(place, artifact::attackSpeed, 5, false);
  UserInfoMoney::getInstance()->setKey("1" + std::string(300, '0'), true);
  enterStage();
  tap("ARTIFACT");
  tap("TAB_SPECIAL");
  run(5);
  // Pecks are counted by the sound they play.
  const auto pecks = [this] {
    return std::ranges::count(audio.plays, "Sound/krr_attack.mp3", &FakeAudio::Play::path);
  };

  // Five levels make his 1.5 seconds 0.5.
  const auto before = pecks();
  for (int level = 6; level < 10; ++level) tap(find("ARTIFACT_7")->toWorld({670, 67}));
  run(6);
  // At 0.70 seconds a peck, 6 / 0.7 is 8.57, so 8 pecks fit into the six seconds if the new pace
  // counts at once.
  EXPECT_GE(pecks() - before, 8);
  tap("PET");
  EXPECT_TRUE(shows("Pecks the monster every 0.70 seconds."));

  EXPECT_TRUE(shows("Strikes every 2.0 seconds, 10 times a monster."));
  // All but the head of the set that halves his time; a reward completes it.
  for (E_COSTUME part = CostumeManager::BODY; part <= CostumeManager::SETITEM; ++part)
    CostumeManager::getInstance()->setExist(part, 34, 1);
  // No refresh is called here: the reward itself has to bring the open list up to date.
  ItemsManager::getInstance()->setReward(R"({"idx": 11001, "type_params": 34, "count": 1})", false);
  EXPECT_TRUE(shows("Strikes every 1.0 seconds, 10 times a monster."));
  tap("PET_PRESET");
  tap("PET_PRESET");
  EXPECT_TRUE(shows("Strikes every 0.4 seconds, 10 times a monster."));
}

TEST_F(GrowthListsTest, RowsThatHaveScrolledUnderTheFightTakeNoPresses) {
  user().setQuestLevel(place, 9, 1, true);
  // More than enough gold, so that a press which buys nothing cannot be put down to the price.
  UserInfoMoney::getInstance()->setGold("1000000000000000000000", true, false);
  enterStage();
  run(1);
  const Node* button = stage().lists().questButton(4);
  const int level = user().getQuestLevel(place, 4);
  // With quest 9 begun the list opens at quest 8, so the button of quest 4 lies above the list's
  // edge, over the fight. It still has a place on the screen, and that is where the press goes.
  tap(button->toWorld({button->width() / 2, button->height() / 2}));
  EXPECT_EQ(user().getQuestLevel(place, 4), level);
}

TEST_F(GrowthListsTest, TheQuestHeaderSetsHowManyLevelsAPressBuys) {
  UserInfoMoney::getInstance()->setGold("1000000000", true, false);
  enterStage();
  tap("QUEST_STEP_2");
  // This point within a row is its buy button.
  tap(find("QUEST_1")->toWorld({670, 67}));
  EXPECT_EQ(user().getQuestLevel(place, 1), 20);
}

TEST_F(GrowthListsTest, AnArtifactIsListedOnceTheOneBeforeItIsComplete) {
  using Artifacts = std::vector<E_ARTIFACT>;
  EXPECT_EQ(artifactsOfTab(CellArtifactTop::SPECIAL),
            (Artifacts{45, 32, 52, 51, 50, 11, 10, 9, 2, 5, 6, 106, 7}));
  EXPECT_EQ(artifactsOfTab(CellArtifactTop::CHAINS), (Artifacts{1, 3, 4, 8, 12, 89}));
  EXPECT_EQ(artifactsOfTab(CellArtifactTop::REINFORCE), Artifacts{});
  // Completing 3 lists 14 and 90 among the chains. 3 itself stays there and also becomes the first
  // to reinforce.
  complete(3);
  EXPECT_EQ(artifactsOfTab(CellArtifactTop::CHAINS), (Artifacts{1, 3, 4, 8, 12, 89, 14, 90}));
  EXPECT_EQ(artifactsOfTab(CellArtifactTop::REINFORCE), Artifacts{3});

  enterStage();
  tap("ARTIFACT");
  // The rows run against the order of artifactsOfTab: its last entry, 90 here and 7 on the special
  // tab, is at the top.
  EXPECT_EQ(topRow("ARTIFACT_LIST"), "ARTIFACT_90");
  EXPECT_FALSE(find("ARTIFACT_7"));
  tap("TAB_SPECIAL");
  EXPECT_EQ(topRow("ARTIFACT_LIST"), "ARTIFACT_7");
}

TEST_F(GrowthListsTest, AscendingLeadsToTheInfiniteArtifactsAndOnToTheirNextGrade) {
  for (E_ARTIFACT artifact = 84; artifact <= 88; ++artifact) complete(artifact);
  constexpr int coins = 100000;
  UserInfoMoney::getInstance()->setCostumeCoin(std::to_string(coins));
  // The purchase is settled on the server too, so its wallet gets the same coins as the client.
  server().with(AccountManager::getInstance()->getUserIdx(),
                [](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, coins); });
  enterStage();
  tap("ARTIFACT");
  tap("TAB_CHAINS");
  EXPECT_EQ(topRow("ARTIFACT_LIST"), "INFINITE_ARTI_UPGRADE");
  ascend();
  picture("first");
  EXPECT_EQ(stage().getGameState(), HelloWorld::INFINITE_ARTIFACT);
  EXPECT_EQ(topRow("INFINITE_LIST"), "INFINITE_5");
  EXPECT_FALSE(find("INFINITE_ARTI_UPGRADE"));
  EXPECT_EQ(artifactsOfTab(CellArtifactTop::SPECIAL).size(), 16u);

  InfiniteArtifactManager* infinite = InfiniteArtifactManager::getInstance();
  // The comparison counts as 1 for CROSS and 0 for the others, which leaves CROSS one level short
  // of its highest. A single press on INFINITE_5 then completes the grade, and the row for the
  // next ascension appears on top.
  for (InfiniteArtifactInfo* info : infinite->getInfiniteArtiInfoAll())
    infinite->setInfiniteArtifactLevel(info,
                                       info->getMaxLv() - (info->getType() == INFINITE_ARTIFACT_TYPE::CROSS));
  UserInfoMoney::getInstance()->setKey("1" + std::string(300, '0'), true);
  run(0.6f);
  tap(find("INFINITE_5")->toWorld({670, 67}));
  EXPECT_EQ(topRow("INFINITE_LIST"), "INFINITE_ARTI_UPGRADE");
  ascend();
  EXPECT_EQ(infinite->getCurGrade(), 2);
  // The new grade starts again with the same row on top.
  EXPECT_EQ(topRow("INFINITE_LIST"), "INFINITE_5");
}

}  // namespace
