/*
 * Opens the detail popup of several items and checks its height, its shortcuts and the tap that
 * closes it. The fixture's stage notes each requested move as a number, so a test can tell a
 * shortcut that moved the player from one that merely closed the popup. The popup is never handed
 * the stage; it has to reach it through the scene.
 */
#include "game/ui/hud/PopupCurrencyDetail.h"

#include "engine/nodes/NineSlice.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/DelegateMove.h"
#include "game/stage/E_AREA_MOVE.h"
#include "tests/support/GameTest.h"

namespace {

// Is both the scene and the receiver of moves, and keeps the moves in the order in which they
// came.
class Stage : public BaseGameScene, public DelegateMove {
 public:
  static Stage* create() { return make<Stage>(); }
  void move(E_AREA_MOVE area) override { moves.push_back(static_cast<int>(area)); }
  std::vector<int> moves;
};

class PopupCurrencyDetailTest : public GameTest {
 protected:
  PopupCurrencyDetailTest() {
    useGamePackage();
    scene()->add(stage, 0, UtilsScene::layerTag);
  }

  PopupCurrencyDetail* open(E_ITEMS item) {
    PopupCurrencyDetail* popup = PopupCurrencyDetail::create(item);
    popup->show();
    run(0.3f);
    return popup;
  }
  bool isOpen() const { return find<PopupCurrencyDetail>(DelegatePopup::popupTag); }

  Stage* stage = Stage::create();
};

TEST_F(PopupCurrencyDetailTest, TheBoxGrowsWithTheWaysToEarn) {
  // The heights lie 70 apart: 295, 365 and 435.
  const std::pair<E_ITEMS, float> heights[] = {{E_ITEMS::GOLD, 365},
                                               {E_ITEMS::KEY, 435},
                                               {E_ITEMS::EXPEDITION, 295},
                                               {E_ITEMS::MINERAL_11, 365},
                                               {E_ITEMS::HELLTRIUM, 295}};
  for (const auto& [item, height] : heights) {
    PopupCurrencyDetail* popup = open(item);
    // The box has to be the popup's first child, or the cast gives null and the next line fails.
    const auto* box = dynamic_cast<NineSlice*>(popup->children().front());
    EXPECT_EQ(box->contentSize(), Size(506, height)) << static_cast<int>(item);
    popup->hide();
  }
}

TEST_F(PopupCurrencyDetailTest, ShortcutsLeadToTheirPlace) {
  open(E_ITEMS::KEY);
  // The shortcut buttons carry the number of their area as tag, which is how they are found here.
  press(static_cast<int>(E_AREA_MOVE::PRISON));
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(stage->moves, std::vector{3});

  // The guild's tutorial holds him there.
  AdventureManager::getInstance()->setIsAdventurePopupShow(true);
  open(E_ITEMS::ADVENTURE_TICKET);
  press(static_cast<int>(E_AREA_MOVE::ADVENTURE));
  EXPECT_FALSE(isOpen());
  // Still the one move to the prison: the popup closed, but nobody was sent anywhere.
  EXPECT_EQ(stage->moves.size(), 1u);
  // The flag lives in a singleton and is taken back, so that the same shortcut can now lead to
  // area 26.
  AdventureManager::getInstance()->setIsAdventurePopupShow(false);
  open(E_ITEMS::ADVENTURE_TICKET);
  press(static_cast<int>(E_AREA_MOVE::ADVENTURE));
  EXPECT_EQ(stage->moves.back(), 26);
}

TEST_F(PopupCurrencyDetailTest, AScreenWithTheShopLeadsThereItself) {
  int transfers = 0;
  // With this callback set, the shop button calls it once and the popup closes.
  open(E_ITEMS::DRAGON_BALL)->setCallbackTransferShop([&] { ++transfers; });
  press("SHOP");
  EXPECT_EQ(transfers, 1);
  EXPECT_FALSE(isOpen());
}

TEST_F(PopupCurrencyDetailTest, ATapBesideTheBoxCloses) {
  open(E_ITEMS::GEM);
  // The middle of the screen lies within the box. Even a box 435 high would end 217.5 from there,
  // at 449.5, so the tap at 100 is beside it.
  press(Vec2(375, 667));
  EXPECT_TRUE(isOpen());
  press(Vec2(375, 100));
  EXPECT_FALSE(isOpen());
}

}  // namespace
