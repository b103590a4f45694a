/*
 * Opens the mine window, taps its buttons by name and checks the minerals, gems and artifact
 * levels that result, along with the texts and pictures shown. The tests write the player's state
 * directly, and openMine sets the highest weapon before it opens the window. Where a price or
 * limit matters, a test tries the refused purchase first and then the one that goes through.
 */
#include "engine/widgets/Button.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/Minerals.h"
#include "game/growth/InfoArtifact.h"
#include "game/home/mine/MineralManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/formulas/GameData.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/home/HomeTest.h"
#include "tests/support/give/Shop.h"

namespace {

class UILayoutMineTest : public HomeTest {
 protected:
  void openMine(E_EQUIP highestWeapon = MineralManager::openingWeapon) {
    user().setEquipHigh(E_PLACE::NORMAL, highestWeapon);
    open(PopupSubFunction::MINE);
  }
  // Tells grey by the picture alone. A grey button still takes taps, and the tests rely on that to
  // see why a purchase is refused.
  bool isGrey(const std::string& button) const {
    return find<Button>(button)->picture().ends_with("_max.png");
  }
  static int pickaxe() { return user().getArtifactLevel(E_PLACE::NORMAL, artifact::pickaxe); }
};

TEST_F(UILayoutMineTest, TheFirstVisitBringsTheMole) {
  StoryManager::getInstance()->setStoryOpen(story::mine, false);
  openMine();
  EXPECT_EQ(user().getPetLevel(E_PLACE::NORMAL, pet::mole), 1);
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(story::mine));
}

TEST_F(UILayoutMineTest, TheSpecialRowGoesRoundItsMinerals) {
  openMine();
  // Five minerals make the round, so the sixth tap is back at Opal. That is why the purchase below
  // has to yield opal.
  for (const char* name : {"Opal", "Aquamarine", "Emerald", "Amethyst", "Sapphire", "Opal"}) {
    tap("ICON_0");
    EXPECT_TRUE(shows(name)) << name;
  }
  tap("ICON_1");
  setGems(100);
  tap("BUY_0");
  constexpr E_MINERAL opal = 8;
  EXPECT_EQ(user().getMineMineralCount(opal), 5);
}

TEST_F(UILayoutMineTest, APurchaseNeedsGemsAndEndsAtTheDaysLimit) {
  give::dungeonPass();
  openMine();
  EXPECT_TRUE(isGrey("BUY_1"));
  tap("BUY_1");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();

  setGems(1000);
  // The window gets a little over a second to take notice of the new gems.
  run(1.1f);
  EXPECT_FALSE(isGrey("BUY_1"));
  tap("BUY_1");
  EXPECT_TRUE(shows("You have 1000"));
  EXPECT_TRUE(isGrey("BUY_1"));
  // This tap must cost nothing: one purchase takes 100 of the 1000 gems, and 900 are left at the
  // end.
  tap("BUY_1");
  EXPECT_TRUE(shows(ui::text("t_ui_dungeonpass_v2_6")));
  EXPECT_EQ(money().getGem(), 900);
}

TEST_F(UILayoutMineTest, TheShopsPackOfAMineralIsTakenOnceAWeek) {
  openMine();
  picture("packs");
  constexpr E_MINERAL copperOre = 2;
  tap("PACK_2");
  run(0.5f);
  tap("CONFIRM_PURCHASE");
  run(0.5f);
  answer("t_ui_confirm");
  EXPECT_EQ(user().getMineMineralCount(copperOre), 1000);
  EXPECT_TRUE(find<Button>("PACK_2")->picture().ends_with("_off.png"));
  run(4);
  picture("taken");

  tap("PACK_2");
  run(0.5f);
  EXPECT_TRUE(shows(ui::text("t_ui_shop_sold_out")));
}

TEST_F(UILayoutMineTest, EachMineralHasItsPack) {
  for (E_MINERAL mineral = 1; mineral <= minerals::last; ++mineral) {
    const InfoProduct* pack =
        CashManager::getInstance()->getProduct(MineralManager::getBuyPurchaseType(mineral));
    // Stops at the first mineral without a pack, since the next line dereferences it.
    ASSERT_TRUE(pack) << mineral;
    EXPECT_EQ(pack->getItems().front()->getIdx(), static_cast<int>(minerals::itemOf(mineral)));
  }
}

TEST_F(UILayoutMineTest, ThePickaxeCostsGemsUpToItsLastLevel) {
  openMine(75);
  tap("PICKAXE");
  EXPECT_TRUE(shows(ui::text("t_ui_error_5")));
  answer("t_ui_confirm");

  GameData* data = GameData::getInstance();
  const int last = data->GetArtifactInfo(artifact::pickaxe)->levelMax;
  // Starts one level short of the last, so that a single purchase reaches it. The price is looked
  // up with the level held, not the one to be gained.
  user().setArtifactLevel(E_PLACE::NORMAL, artifact::pickaxe, last - 1, true);
  const int price =
      static_cast<int>(data->GetArtifactUpgradeKey(E_PLACE::NORMAL, artifact::pickaxe, last - 1));
  // One gem too few must leave the level alone; the exact price, given later, must leave 0 gems.
  setGems(price - 1);
  openMine();
  buy("PICKAXE");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();
  EXPECT_EQ(pickaxe(), last - 1);

  setGems(price);
  buy("PICKAXE");
  EXPECT_EQ(pickaxe(), last);
  EXPECT_EQ(money().getGem(), 0);
  EXPECT_FALSE(find<Button>("PICKAXE")->isEnabled());
}

}  // namespace
