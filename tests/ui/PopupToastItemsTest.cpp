/*
 * Checks the toasts for items, buffs and pets: how amounts are written, how long lists are summed,
 * and how toasts of one kind queue up. Calls made in a row leave one toast on the screen while the
 * others wait, so the tests let time pass and count the toasts by their class.
 */
#include "game/ui/hud/PopupToastItems.h"

#include "game/core/items/InfoItems.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastBuff.h"
#include "game/ui/hud/PopupToastPet.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/support/GameTest.h"

namespace {

class PopupToastItemsTest : public GameTest {
 protected:
  PopupToastItemsTest() { useGamePackage(); }
  static InfoItems* item(const std::string& count, const std::string& type = "ITEM",
                         const std::string& detail = "", int idx = 1) {
    InfoItems* item = InfoItems::create(idx);
    item->setCount(count);
    item->setType(type);
    item->setTypeDetail(detail);
    item->setString(true);
    return item;
  }
  // Goes by class, because a toast can share its tag with other nodes in the scene.
  template <class Toast>
  size_t shown() const {
    const Vector<Node*>& nodes = scene()->children();
    return std::count_if(nodes.begin(), nodes.end(), [](Node* node) { return dynamic_cast<Toast*>(node); });
  }
};

TEST_F(PopupToastItemsTest, EachKindOfItemCountsInItsOwnWay) {
  // The unit depends on the kind: 1800 seconds of attack become 30 minutes, while the revival buff
  // counts in hours. Among the ads, index 48 counts in hours and 53 in days.
  PopupToastItems::show({item("1234567"), item("1800", "BUFF", "ATK"), item("24", "BUFF", "REVIVAL"),
                         item("3", "ADS", "", 48), item("7", "ADS", "", 53)});
  for (const char* text : {"1.2B", "30 min", "24 h", "3 h", "7 d"}) EXPECT_TRUE(shows(text)) << text;
}

TEST_F(PopupToastItemsTest, ALongListIsAddedUp) {
  Vector<InfoItems*> items;
  // Sixty entries of two kinds: 30 times 20 is 600 and 30 times 5 is 150.
  for (int i = 0; i < 30; ++i) {
    items.push(item("20"));
    items.push(item("5", "ITEM", "", 3));
  }
  PopupToastItems::show(items);
  for (const char* text : {"600", "150"}) EXPECT_TRUE(shows(text)) << text;
  EXPECT_FALSE(shows("20"));
}

TEST_F(PopupToastItemsTest, ToastsOfOneKindWaitForEachOther) {
  // The spinner has the same tag.
  PopupLoading::show();
  for (const char* count : {"1", "2", "3"}) PopupToastItems::show({item(count)});
  // An empty list shows nothing.
  PopupToastItems::show({});
  EXPECT_EQ(shown<PopupToastItems>(), 1);
  // The first toast gives way after about a second, and the second must not bring the third with
  // it.
  run(1.05f);
  EXPECT_TRUE(shows("2"));
  EXPECT_FALSE(shows("3"));
  run(1);
  EXPECT_TRUE(shows("3"));
  run(4);
  EXPECT_EQ(shown<PopupToastItems>(), 0);
  PopupLoading::hide(true);
}

TEST_F(PopupToastItemsTest, TheDaysNoticesWaitForTheNextReward) {
  const auto noticeOpacity = [this] {
    const Node* notice = findText(ui::text("t_ui_attend_msg_13"));
    // The opacity is that of the notice's parent; a notice that isn't there counts as invisible.
    return notice ? notice->parent()->opacity() : 0;
  };
  PopupToastItems::showAttend({item("1")});
  run(3);
  EXPECT_EQ(noticeOpacity(), 255);
  // The new reward hides the notice while it is shown, and the notice returns after it.
  PopupToastItems::show({item("2")});
  run(1);
  EXPECT_TRUE(shows("2"));
  EXPECT_EQ(noticeOpacity(), 0);
  run(2);
  EXPECT_EQ(noticeOpacity(), 255);
}

TEST_F(PopupToastItemsTest, BuffsFollowOneAnother) {
  PopupToastBuff::show(E_TOAST_BUFF::GOLD);
  // No known buff. Nothing is shown for it, yet it takes up its turn, which is the 0 between the
  // two toasts below.
  PopupToastBuff::show(static_cast<E_TOAST_BUFF>(9));
  PopupToastBuff::show(E_TOAST_BUFF::ALL);
  // The looks fall at 0.3, 1.2 and 2.1 s, with the last toast gone by 2.8 s.
  for (const size_t expected : {1, 0, 1}) {
    run(0.3f);
    EXPECT_EQ(shown<PopupToastBuff>(), expected);
    run(0.6f);
  }
  run(0.1f);
  EXPECT_EQ(shown<PopupToastBuff>(), 0);
}

TEST_F(PopupToastItemsTest, APetIsShownWithItsNameAndLevel) {
  UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
  // The level is set for the current place, where the toast looks it up.
  UserInfo::getInstance()->setPetLevel(E_PLACE::NORMAL, 3, 1, false);
  PopupToastPet::show(3);
  EXPECT_TRUE(shows("Lv1. Dragon"));
  run(2.4f);
  EXPECT_EQ(shown<PopupToastPet>(), 0);
}

}  // namespace
