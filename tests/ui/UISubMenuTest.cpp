/*
 * Builds the bar of menu entries, presses them by their place from the right and folds the bar
 * with a press at its own position. Game state set through the managers decides which entries
 * appear, whether they are locked and which picture the season has. The bar needs time to follow
 * such changes, so tests run the clock before they look or press again.
 */
#include "game/ui/hud/UISubMenu.h"

#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/player/UserInfo.h"
#include "game/shop/CashManager.h"
#include "game/shop/Products.h"
#include "game/shop/ui/PopupAdsSkip.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/TutorialManager.h"
#include "tests/support/GameTest.h"

namespace {

class UISubMenuTest : public GameTest {
 protected:
  UISubMenuTest() { useGamePackage(); }

  void make() {
    menu = UISubMenu::create(E_PLACE::NORMAL);
    menu->setPosition(712, 500);
    scene()->add(menu);
    run(1);
  }
  // On an entry, counted from the right.
  void tap(int entry) {
    // Entry 0 is at x 638 and each further one 88 to the left, so entry 2 is at 462 and entry 3 at
    // 374.
    press(Vec2(742 - 70 - 34 - 88.0f * entry, 500 - 30 + 15 + 22));
    step();
  }
  void fold() {
    press(Vec2(712, 500));
    run(1.1f);
  }
  // Tag 100 is the bar's own dot, which stays hidden while the bar is open.
  bool hasReddot() const { return menu->find<UIReddot>(100)->isVisible(); }

  RefPtr<UISubMenu> menu;
};

TEST_F(UISubMenuTest, StartsOpenAndFolds) {
  make();
  EXPECT_TRUE(shows("My home"));
  EXPECT_TRUE(shows("No ads"));
  EXPECT_FALSE(shows("Season"));
  // Rewards wait at home, which the folded bar points at.
  EXPECT_FALSE(hasReddot());
  fold();
  EXPECT_FALSE(shows("My home"));
  EXPECT_TRUE(hasReddot());
}

TEST_F(UISubMenuTest, TheSeasonHasItsPicture) {
  auto* event = InfoActivatedEvent::create();
  event->setIdx(15);
  event->setEventStart(1);
  // The span from 1 to 2000000000 seconds contains all the times tested below.
  event->setEventEnd(2000000000);
  EventManager::getInstance()->addActivatedEvent(event);
  make();
  EXPECT_TRUE(shows("Season"));
  // The first days of December, March, June and September, and the days before them.
  const std::pair<int64_t, const char*> cases[] = {{1701388800, "04"}, {1701388799, "03"}, {1709251200, "01"},
                                                   {1709251199, "04"}, {1717200000, "02"}, {1717199999, "01"},
                                                   {1725148800, "03"}, {1725148799, "02"}};
  // Each pair holds midnight UTC on the first day of a season and the second before it. December
  // to February gives 04, March 01, June 02 and September 03, so 1701388799 is still autumn.
  for (const auto& [time, number] : cases) {
    setTime(time);
    EXPECT_EQ(menu->getMenuPath(UISubMenu::E_TYPE::SEASON),
              std::string("Assets/ui/main/icon_attendance_") + number + ".png")
        << time;
  }
}

TEST_F(UISubMenuTest, LocksAnswerUntilTheyOpen) {
  make();
  tap(2);
  EXPECT_TRUE(shows("This opens once you have had weapon 76."));
  closePopup();
  tap(3);
  step();
  EXPECT_TRUE(shows("Opens with mission 34, or on floor 100."));
  // This message is left to pass by itself. If it were still there, the last check of this test
  // would find it.
  run(5);

  TutorialManager::getInstance()->setOpenData("WEAPON_76", true);
  // The mission alone is enough, as the message says "or": floor 100 has not been reached.
  TutorialManager::getInstance()->setOpenData(E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION, 34, true);
  run(1.1f);
  tap(2);
  tap(3);
  step();
  EXPECT_FALSE(shows("This opens once you have had weapon 76."));
  EXPECT_FALSE(shows("Opens with mission 34, or on floor 100."));
}

TEST_F(UISubMenuTest, TimeWithoutAdsIsMarkedWhileThereIsSomeToTake) {
  CashManager* shop = CashManager::getInstance();
  EXPECT_FALSE(PopupAdsSkip::isWaiting());
  shop->setPurchaseRemaining(product::adFree, 1);
  EXPECT_TRUE(PopupAdsSkip::isWaiting());
  // While it runs, only more of it would help.
  shop->setAdsfreeTime(UtilsDate::getTime() + 3600);
  EXPECT_FALSE(PopupAdsSkip::isWaiting());
  shop->setPurchaseRemaining(product::adFreeLonger, 1);
  // With an hour still running, the ordinary offer no longer counts, but the longer one does.
  EXPECT_TRUE(PopupAdsSkip::isWaiting());
}

}  // namespace
