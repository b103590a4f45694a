/*
 * Opens the settings panel by its button and presses entries, empty places and the scene beside
 * it. Whether the panel is open is judged by the text of one entry. make() puts the menu where the
 * tests press, and what the panel offers or marks comes from the language, a setting and the
 * player's state.
 */
#include "game/ui/hud/UISettingMenu.h"

#include "engine/widgets/Button.h"
#include "game/core/TextManager.h"
#include "game/player/UserInfo.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/MenuPopup.h"
#include "tests/support/GameTest.h"

namespace {

class UISettingMenuTest : public GameTest {
 protected:
  UISettingMenuTest() { useGamePackage(); }

  void make() {
    menu = UISettingMenu::create(E_PLACE::NORMAL);
    menu->setPosition(713, 1299);
    scene()->add(menu);
  }
  void tap(Vec2 point) {
    press(point);
    step();
  }
  // The middle of a place in the panel, counted from its top right corner.
  static Vec2 place(int column, int row) {
    // Columns count to the left and rows downwards: place(0, 0) is (679, 1201) and place(2, 0) is
    // (475, 1201).
    return Vec2(740 - 25 - 36, 1262 - 25 - 36) - Vec2(102.0f * column, 112.0f * row);
  }
  bool isOpen() const { return shows("Power save"); }

  RefPtr<UISettingMenu> menu;
  const Vec2 button{713, 1299};
};

TEST_F(UISettingMenuTest, TheForumIsForKoreans) {
  TextManager::getInstance()->setLang("ko");
  for (const char* page : {"", "/forum"}) {
    setSetting("community_forum", page);
    make();
    tap(button);
    // An empty page leaves the entry out even in Korean.
    EXPECT_EQ(shows("Forum"), *page != '\0');
    menu->removeFromParent();
  }
  // The setting still holds "/forum" from the last pass, so it is the language alone that hides
  // the entry now.
  TextManager::getInstance()->setLang("en");
  make();
  tap(button);
  EXPECT_TRUE(isOpen());
  EXPECT_TRUE(shows("Friends"));
  EXPECT_FALSE(shows("Forum"));
  EXPECT_FALSE(shows("Stories"));
}

TEST_F(UISettingMenuTest, ATouchBesideThePanelOnlyClosesIt) {
  int clicks = 0;
  auto* below = Button::create();
  below->setContentSize({750, 1334});
  below->setPosition(375, 667);
  below->onClick([&clicks](Ref*) { ++clicks; });
  // Added before the menu, this button covers the whole scene beneath it and counts each touch
  // that the menu lets through.
  scene()->add(below);
  make();

  tap(button);
  tap(place(3, 1));  // the panel's empty corner
  EXPECT_TRUE(isOpen());
  tap({100, 100});
  EXPECT_FALSE(isOpen());
  EXPECT_EQ(clicks, 0);
  EXPECT_EQ(menu->z(), 0);
  // The same point as before: with the panel closed, the touch reaches the button below.
  tap({100, 100});
  EXPECT_EQ(clicks, 1);
  tap(button);
  tap(button);
  EXPECT_FALSE(isOpen());
}

TEST_F(UISettingMenuTest, AnEntryOpensItsScreenAndCloses) {
  make();
  tap(button);
  tap(place(0, 1));
  EXPECT_TRUE(dynamic_cast<MenuPopup*>(find(DelegatePopup::popupTag)));
  closePopup();
  EXPECT_FALSE(isOpen());

  tap(button);
  tap(place(2, 0));
  EXPECT_TRUE(shows("You are not logged in."));
  closePopup();
  EXPECT_FALSE(isOpen());
}

TEST_F(UISettingMenuTest, RedDotsShowWhatWaits) {
  make();
  tap(button);
  const auto dots = [this] {
    int shown = 0;
    const std::function<void(Node*)> count = [&](Node* node) {
      // This looks at the dot's own visibility and not at that of its parents.
      shown += dynamic_cast<UIReddot*>(node) && node->isVisible();
      for (Node* child : node->children()) count(child);
    };
    count(menu);
    return shown;
  };
  EXPECT_EQ(dots(), 0);
  UserInfo::getInstance()->setGiftHave(true);
  run(2.1f);
  // The gift lights two dots and the attendance adds just one, so the counts go 0, 2, 3 and back
  // to 0.
  EXPECT_EQ(dots(), 2);
  UserInfo::getInstance()->setAttendHave(true);
  run(2.1f);
  EXPECT_EQ(dots(), 3);
  UserInfo::getInstance()->setGiftHave(false);
  UserInfo::getInstance()->setAttendHave(false);
  run(2.1f);
  EXPECT_EQ(dots(), 0);
}

}  // namespace
