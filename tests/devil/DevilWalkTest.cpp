/*
 * Walks through the devil domain as a newcomer who earns what he buys, as a veteran with much to
 * look at, and across restarts of the whole game. DevilWalkTest begins with the prepared player of
 * DevilTest and steers by the names of nodes. DevilRestartTest goes through a first start instead
 * and enters with playInDomain(); then it closes the game, loads a save or moves the clock, and
 * compares what comes back. Both groups change the same singletons, mostly before the scene that
 * shows them is entered.
 */
#include "engine/base/Clock.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/devil/equipment/PopupEquipDetail.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/home/PopupSubFunction.h"
#include "game/home/mine/MineralManager.h"
#include "game/pets/popup/PopupPetDetail.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/save/DataManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/stage/idle/PopupOffline.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/PopupQuit.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/devil/DevilTest.h"
#include "tests/support/ApplicationTest.h"

namespace {

class DevilWalkTest : public DevilTest {
 protected:
  // Presses a button, which must open that popup, and closes it again.
  template <class Popup, class Target>
  void visit(const Target& button, const std::string& name) {
    tap(button);
    run(0.6f);
    runUntil([] { return !PopupLoading::isShow(); });
    EXPECT_TRUE(popup<Popup>()) << name;
    picture(name);
    pressBack();
    run(0.3f);
    // No popup of whatever kind may be left, so a visit has to begin with none open.
    EXPECT_FALSE(popup<DelegatePopup>()) << name;
  }
};

TEST_F(DevilWalkTest, ANewcomerEntersPlaysBuysRevivesAndLeaves) {
  // The fixture's player knows all stories. This one is locked again, so that it turns up on the
  // way in.
  StoryManager::getInstance()->setStoryOpen(story::devilDomain, false);
  enterStage();
  tap("DUNGEON_INPUT");
  // Rows count from 0, so row 3 is DUNGEON_4. It has to be in view before it can be tapped.
  find<RowList>("DUNGEON_LIST")->scrollToRow(3);
  tap("DUNGEON_4");
  run(0.5f);
  ASSERT_EQ(scene()->tag(), UtilsScene::DEVIL);
  picture("story");
  ASSERT_TRUE(popup<DelegatePopup>()) << "the story, or the offer to download it";
  closePopup();

  // All that he buys is earned here.
  run(3);
  // The order matters: the first three seconds pay for this upgrade, and the six after it for the
  // three upgrades of the item.
  tap(in("QUEST_1", "UPGRADE"));
  run(6);
  picture("quests");
  tap("EQUIP");
  for (int taps = 0; taps < 3; ++taps) tap(in("EQUIP_0", "UPGRADE"));
  EXPECT_EQ(user().getEquipLevelDevil(0), 3);
  runUntil([] { return user().getFloor(devil) == 3; }, 90);
  picture("equipment");
  tap(in("EQUIP_0", "ICON"));
  tap("REINFORCE");
  EXPECT_EQ(user().getEquipReinforceLevelDevil(0), 1);
  run(0.5f);
  picture("item");
  tap("CLOSE");

  // A shortcut past the fights, so that a revival can be had at once.
  user().setFloor(devil, 300, true);
  tap("PRESTIGE");
  run(0.5f);
  picture("revive");
  tap("REVIVE_0");
  tap("YES");
  run(1);
  EXPECT_EQ(text("UI_TEXT_REVIVE"), "Dark life 2");
  tap("ARTIFACT");
  picture("artifacts");
  tap(in("SLATE_1", "UPGRADE"));
  EXPECT_TRUE(user().isArtifactHaveDevil(1));

  // With no popup open, going back asks whether to quit.
  pressBack();
  EXPECT_TRUE(popup<PopupQuit>());
  closePopup();
  tap("DUNGEON_INPUT");
  picture("dungeons");
  tap("DUNGEON_3");
  run(0.5f);
  EXPECT_EQ(scene()->tag(), UtilsScene::STAGE);
  EXPECT_EQ(user().getCurrentPlace(), E_PLACE::NORMAL);
}

TEST_F(DevilWalkTest, WhatWaitsHasADotOnEachStepOfItsWay) {
  const auto hasDot = [this](const char* name) {
    // A dot that exists but is hidden does not count. The node asked about has to exist, because
    // below() reads its children at once.
    const auto isDot = [](const Node* node) { return node->name() == UIReddot::nodeName && node->isShown(); };
    return below(find(name), isDot) != nullptr;
  };
  user().setGiftHave(true);
  enterDomain();
  run(2.5f);
  EXPECT_TRUE(hasDot("MENU"));
  EXPECT_TRUE(hasDot("DUNGEON_INPUT"));
  tap("DUNGEON_INPUT");
  EXPECT_TRUE(hasDot("DUNGEON_LIST"));
  picture("dots");
}

TEST_F(DevilWalkTest, AVeteranOpensEveryScreen) {
  user().setFloor(devil, 4321, true);
  for (E_PET kind = pet::firstDevil; kind <= pet::lastDevil; ++kind)
    user().setPetLevel(devil, kind, 8 + kind, true);
  // Each slot gets an item of its own: slot 2, whose detail is opened later, wears item 6 + 2 = 8.
  for (E_EQUIP_TYPE slot = 0; slot < 4; ++slot) {
    user().setEquipDevil(slot, 6 + slot, true);
    user().setEquipLevelDevil(slot, 260, true);
  }
  user().setEquipReinforceLevelDevil(2, 20, true);
  for (E_QUEST quest = 1; quest <= 7; ++quest) user().setQuestLevel(devil, quest, 120, true);
  for (const E_ARTIFACT artifact : {28, 29, 30, 35}) user().setArtifactLevel(devil, artifact, 99999, true);
  user().setBuffTime(buff::devilSpeed, 900, true);
  setKeys("123456789");
  give::costumeCoins(server(), 450);
  enterDomain();
  run(1);
  picture("riding");
  run(4);
  tap("PET");
  picture("pets");
  visit<PopupPetDetail>(in("PET_9", "ICON"), "pet");
  tap("EQUIP");
  picture("equipment");
  visit<PopupEquipDetail>(in("EQUIP_2", "ICON"), "evolution");
  tap("ARTIFACT");
  tap("ARTIFACT_TAB_5");
  picture("treasures");
  // Any popup will do here, as the test asks for the common base class.
  visit<DelegatePopup>(in("ARTIFACT_36", "CALCULATOR"), "calculator");
  visit<MenuPopup>("MENU", "menu");
  visit<PopupPurchase>("CASH", "shop");
  EXPECT_TRUE(in("COSTUME", UIReddot::nodeName));
  visit<PopupCostumeDefault>("COSTUME", "costumes");
  // in() finds a node by name whether it is shown or not, so the visit must have taken the dot out
  // of the tree, not merely hidden it.
  EXPECT_FALSE(in("COSTUME", UIReddot::nodeName));
}

TEST_F(DevilWalkTest, TheBuffShopTheItemShopAndTheMineServeTheDomain) {
  money().setGem(1000, true);
  user().setEquipHigh(E_PLACE::NORMAL, MineralManager::openingWeapon);
  enterDomain();
  tap(find("BUFF_DETAIL")->children().at(0)->find(buff::devilGold));
  run(0.5f);
  picture("buffs");
  tap(in("BUFF_11", "FOR_GEMS"));
  tapText("t_ui_yes");
  EXPECT_GT(user().getBuffTime(buff::devilGold), 0);
  BaseGameScene::hidePopupAll();
  run(3);
  // Asked for anew, the amount now includes the buff that was bought, and the rows must have
  // followed it.
  EXPECT_TRUE(shows(user().getQuestEarnGold(devil, 1, 1)));
  EXPECT_FALSE(shows("50"));

  visit<PopupSubFunction>("SHOP", "items");
  visit<PopupSubFunction>("MINE", "mine");
}

TEST_F(DevilWalkTest, TheMenuLeadsToTheAttendance) {
  enterDomain();
  tap("MENU");
  tapText("t_ui_menu_attend");
  run(1);
  EXPECT_TRUE(popup<PopupAttend>());
}

// Built on ApplicationTest, so in() and user() of DevilTest are not at hand; the tests press
// points and go to the singletons themselves.
class DevilRestartTest : public ApplicationTest {
 protected:
  // The hero is stuck there, with a thousand keys and a quest that takes a minute.
  void playInDomain() {
    // Comes before all else, since the lines below change the player that the first start has
    // made.
    playFromFirstStart();
    UserInfo* user = UserInfo::getInstance();
    user->setHighFloor(E_PLACE::NORMAL, 10000);
    user->setFloor(devil, 777, true);
    user->setQuestLevel(devil, 7, 1, true);
    UserInfoMoney::getInstance()->setDevilKey("1000", true);
    // A story or a tutorial that is still due could cover the domain and catch the taps.
    StoryManager::getInstance()->setStoryOpen(story::devilDomain, true);
    TutorialManager::getInstance()->endTutorial();
    TutorialManager::getInstance()->saveTutorialProgress();
    UtilsScene::sceneReplace(UtilsScene::DEVIL);
  }
};

TEST_F(DevilRestartTest, TheRunningQuestsDontWriteOverALoadedSave) {
  playInDomain();
  DataManager* data = DataManager::getInstance();
  data->requestSave(nullptr);
  run(0.5f);
  // Set after the save was requested, so the million must be gone once that save is loaded. The
  // quests keep running until the restart and must not write their gold over it. The limit of 1000
  // below leaves room for what they pay afterwards.
  UserInfoMoney::getInstance()->setDevilGold("1000000", true, true);
  data->requestLoad(nullptr);
  run(2);
  ASSERT_TRUE(data->loadCloudData());
  waitUntil([] { return !isInFight(); }, "the restart");
  enterFight();
  EXPECT_LT(std::stod(UserInfoMoney::getInstance()->getDevilGold()), 1000);
  EXPECT_EQ(UserInfoMoney::getInstance()->getDevilKey(), "1000");
}

TEST_F(DevilRestartTest, AGameThatIsClosedThereOpensThere) {
  playInDomain();
  run(20);
  tap("ARTIFACT");
  const Node* row = find("SLATE_1");
  // The button lies at the right end of the row: the point is 80 from the edge and halfway up,
  // turned into world coordinates.
  press(row->toWorld({row->width() - 80, row->height() / 2}));
  run(0.2f);

  stayAway(3 * 60 * 60);
  playAgain();
  const UserInfo* user = UserInfo::getInstance();
  ASSERT_EQ(scene()->tag(), UtilsScene::DEVIL);
  EXPECT_EQ(text("UI_TEXT_FLOOR"), "777m 1/5");
  EXPECT_TRUE(user->isArtifactHaveDevil(1));
  // 1000 keys less the 200 that the treasure cost.
  EXPECT_EQ(UserInfoMoney::getInstance()->getDevilKey(), "800");
  // A minute less the 20.2 seconds played leaves 39.8, and a little more passes before this check.
  // The three hours away must not count here.
  EXPECT_NEAR(user->getQuestTime(devil, 7), 39, 4) << "the quest goes on where it was";
  EXPECT_GT(user->getFloor(E_PLACE::NORMAL), 1) << "the time away has counted in the normal world";
}

TEST_F(DevilRestartTest, GoldThatWasSpentJustBeforeClosingStaysSpent) {
  playInDomain();
  // Quest 1 pays nothing at level 0 and quest 7 takes a minute, so the 100 set below are all the
  // gold there is. The scene is replaced once more to begin with this level.
  UserInfo::getInstance()->setQuestLevel(devil, 1, 0, true);
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  run(0.5f);
  UserInfoMoney::getInstance()->setDevilGoldZero(true);
  UserInfoMoney::getInstance()->setDevilGold("100", true, true);
  tap("EQUIP");
  const Node* row = find("EQUIP_0");
  // No run() stands between the press and the closing, so the purchase cannot count on later
  // frames to be saved.
  press(row->toWorld({row->width() - 80, row->height() / 2}));

  stayAway(5);
  playAgain();
  EXPECT_EQ(UserInfo::getInstance()->getEquipLevelDevil(0), 1);
  EXPECT_EQ(UserInfoMoney::getInstance()->getDevilGold(), "0");
}

TEST_F(DevilRestartTest, ASleepingDevicePaysTheTimeAwayAndReturnsThere) {
  playInDomain();
  run(2);
  // The clock jumps by 20 minutes while the game stays in memory; nothing is closed or started
  // again.
  setTime(Clock::seconds() + 20 * 60);
  ASSERT_TRUE(waitUntil([] { return UtilsScene::findChild<PopupOffline>(); }, "the offline reward"));
  run(1);
  picture("reward");
  enterFight();
  EXPECT_EQ(scene()->tag(), UtilsScene::DEVIL);
  EXPECT_EQ(text("UI_TEXT_FLOOR"), "777m 1/5");
  EXPECT_GT(UserInfo::getInstance()->getFloor(E_PLACE::NORMAL), 1);
}

}  // namespace
