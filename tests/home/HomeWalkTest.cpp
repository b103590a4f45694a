/*
 * Walks through the home screens as a player does, by taps on the side menu and on named buttons,
 * and takes pictures on the way. Within a test the steps share one scene and one balance, so a
 * purchase spends what earlier ones left. The last test restarts the game instead and reads back
 * what the rooms kept.
 */
#include "game/home/mine/MineralManager.h"
#include "game/home/myhome/Room.h"
#include "game/home/town/TownManager.h"
#include "game/player/Buffs.h"
#include "game/story/PopupDialog.h"
#include "tests/home/HomeTest.h"
#include "tests/support/ApplicationTest.h"

namespace {

class HomeWalkTest : public HomeTest {
 protected:
  // The tap goes to the parent of the label, not to the label. A failed ASSERT only leaves this
  // helper, so the calling test carries on.
  void visit(const char* nameInSideMenu) {
    if (popup<PopupSubFunction>()) tap("CLOSE");
    run(0.5f);
    ASSERT_TRUE(shows(nameInSideMenu));
    tap(findText(nameInSideMenu)->parent());
    run(0.5f);
    ASSERT_TRUE(popup<PopupSubFunction>());
    picture(nameInSideMenu);
  }
};

TEST_F(HomeWalkTest, EveryScreenOpensFromTheStage) {
  user().setEquipHigh(E_PLACE::NORMAL, MineralManager::openingWeapon);
  for (int room = 1; room <= Room::count; ++room) user().setMyhomeLevel(room, 12 - 2 * room, true);
  setGems(5000);
  // Villa levels cost 10^33, 2 * 10^33 and 4 * 10^33, so 5 * 10^33 pays for two and falls short of
  // the third.
  money().setGold("5" + std::string(33, '0'), true, true);
  beVeteran();
  enterStage();

  visit("Mine");
  tap("BUY_2");
  EXPECT_GE(user().getMineMineralCount(2), 1000);

  visit("Items");
  buy("BUY_3");
  EXPECT_GT(user().getBuffTime(buff::attack), 1700);

  visit("My home");
  tap("ROOM_AD_5");
  run(0.3f);
  picture("offer");
  tap("AD");
  runUntil([] { return money().getCube() == 20; });
  run(4);
  tap("ROOM_ITEM_4");
  EXPECT_TRUE(shows(ui::text("t_ui_mineral_r")));
  picture("resting");

  TownManager* town = TownManager::getInstance();
  visit("Town");
  buy("TOWN_3");
  EXPECT_EQ(town->getTownLevel(TownManager::VILLA), 2);

  town->setTownLevel(TownManager::TOWER, 700);
  visit("Town");
  tap("SATELLITE_OPEN");
  ASSERT_TRUE(popup<PopupDialog>());
  popup<PopupDialog>()->hide();
  run(0.5f);
  tap("UI_ARROW_L");
  EXPECT_TRUE(find("UI_ARROW_R")->isVisible());
  EXPECT_TRUE(find("TOWN_6"));
}

TEST_F(HomeWalkTest, TheShopAndTheMineOpenFromTheDevilDomain) {
  user().setEquipHigh(E_PLACE::NORMAL, MineralManager::openingWeapon);
  beVeteran(10000);
  // The devil speed buff takes 250, which leaves 100 for the mineral.
  setGems(350);
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  run(0.3f);

  tap("SHOP");
  run(0.5f);
  buy("BUY_8");
  EXPECT_GT(user().getBuffTime(buff::devilSpeed), 1700);
  picture("shop");
  tap("CLOSE");

  tap("MINE");
  run(0.5f);
  tap("BUY_4");
  EXPECT_GE(user().getMineMineralCount(4), 400);
}

using HomeRestartTest = ApplicationTest;

TEST_F(HomeRestartTest, TheRoomsAndTheBoostAreStillThere) {
  playFromFirstStart();
  Room(1).reward();
  Room(1).upgrade();
  Room(1).reward();
  // Long enough for the game to note when the player was last there.
  run(11);
  stayAway(600);
  playAgain();
  EXPECT_EQ(Room(1).level(), 1);
  EXPECT_EQ(Room(1).watches(), 1);
  // Both rewards added 900 seconds of rest and 600 passed while away, which leaves 1200. The 30
  // allow for the time the game itself ran.
  EXPECT_NEAR(Room(1).restSeconds(), 2 * 900 - 600, 30);
  EXPECT_EQ(Room::boostSteps(), 2);
}

}  // namespace
