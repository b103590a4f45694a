/*
 * Builds a currency bar in a scene, changes the purse, the items or the refresh bus, and reads the
 * slots back as a player would see them. Each test calls add() first, since slotOf(), countOf()
 * and pressIcon() all work on the bar it remembers. Numbers reach the slots through the managers,
 * and presses go through scene coordinates to the icon or to the right end of a slot.
 */
#include "game/ui/hud/UICurrency.h"

#include "engine/nodes/Label.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "tests/support/GameTest.h"

namespace {

class UICurrencyTest : public GameTest {
 protected:
  UICurrencyTest() { useGamePackage(); }

  template <class Kinds>
  UICurrency* add(const Kinds& kinds) {
    return _bar = ui::put(scene(), UICurrency::create(kinds, {600, 50}), {375, 1000});
  }
  // A slot is found by its item number as tag inside the bar's first child. A kind without a slot
  // gives null, so countOf() and pressIcon() may be used only for kinds the bar shows.
  Node* slotOf(E_ITEMS item) const { return _bar->children().front()->find(static_cast<int>(item)); }
  static Label* countIn(Node* slot) { return slot->find<Label>("LABLE_COUNT"); }
  std::string countOf(E_ITEMS item) const { return countIn(slotOf(item))->text(); }
  void pressIcon(E_ITEMS item) {
    // The waits on both sides keep this press apart in time from the ones before and after it.
    run(0.2f);
    const Node* slot = slotOf(item);
    // 20 points from the left edge hits the icon. The test of the long key count presses 20 points
    // from the right edge instead, which expands the number.
    press(slot->toWorld({20, slot->height() / 2}));
    run(0.2f);
  }
  // Popups of different classes are found under the same tag, so a test tells them apart with
  // dynamic_cast. Null means that none is open.
  DelegatePopup* popup() const { return find<DelegatePopup>(DelegatePopup::popupTag); }

  UserInfoMoney* money = UserInfoMoney::getInstance();

 private:
  UICurrency* _bar = nullptr;
};

TEST_F(UICurrencyTest, EveryKindHasItsPlace) {
  setTable(E_TABLE::ITEMS, R"([{"idx":1,"type":"ITEM"}, {"idx":2,"version":"99"}, {"idx":3,"type":"ITEM"}])");
  // The table has to be replaced before the manager loads it, and both must happen before the bar
  // is built.
  ItemsManager::getInstance()->setLoad();
  add(std::vector{E_ITEMS::GOLD, E_ITEMS::KEY, E_ITEMS::GEM});
  EXPECT_EQ(slotOf(E_ITEMS::GOLD)->position().x, 0);
  EXPECT_EQ(slotOf(E_ITEMS::KEY), nullptr);
  // Three kinds share a width of 600, so places are 200 apart: 0, 200 and 400. The key gets no
  // slot, yet its place stays free and the gem does not move up to 200.
  EXPECT_EQ(slotOf(E_ITEMS::GEM)->position().x, 400);

  EXPECT_NE(UICurrency::create(std::vector<E_ITEMS>()), nullptr);
  EXPECT_EQ(UICurrency::create(std::vector{E_ITEMS::GEM})->contentSize(), Size(750, 40));
}

TEST_F(UICurrencyTest, CountsFollowThePlayersPurse) {
  add(std::vector{E_ITEMS::GOLD, E_ITEMS::GEM, E_ITEMS::COSTUME_COIN});
  EXPECT_EQ(countOf(E_ITEMS::COSTUME_COIN), "0") << "The server has not told yet.";
  // Gold is shortened, one letter for each three digits: 1500 becomes 1.5A and 1234567 becomes
  // 1.2B. Gems with the same amount are written out in full.
  money->setGold("1234567", true, true);
  money->setGem(1234567, true);
  money->setCostumeCoin("55");
  EXPECT_EQ(countOf(E_ITEMS::GOLD), "1.2B");
  EXPECT_EQ(countOf(E_ITEMS::GEM), "1234567");
  EXPECT_EQ(countOf(E_ITEMS::COSTUME_COIN), "55");
}

TEST_F(UICurrencyTest, CountsFollowEveryReply) {
  add(std::vector{E_ITEMS::DRAGON_BALL, E_ITEMS::SUMMON_TICKET, E_ITEMS::PRISON_HEART});
  auto* items = ItemsManager::getInstance();
  items->setItemsCurrency(R"([{"idx":86,"count":7}, {"idx":22,"count":4}])");
  // The ticket is not in the list above and comes in by this second way, so the bar has to follow
  // both.
  items->setReward(E_ITEMS::SUMMON_TICKET, 0, 3, false);
  EXPECT_EQ(countOf(E_ITEMS::DRAGON_BALL), "7");
  EXPECT_EQ(countOf(E_ITEMS::SUMMON_TICKET), "3");
  EXPECT_EQ(countOf(E_ITEMS::PRISON_HEART), "4");
}

TEST_F(UICurrencyTest, ThingsOfOneKindHaveTheirOwnCounts) {
  Vector<InfoItems*> cores;
  for (const int area : {1, 2}) {
    AdventureRelicManager::getInstance()->getInfoCore(area)->setCount(10 * area);
    cores.push(ItemsManager::getInstance()->getItems(E_ITEMS::ADVENTURE_CORE));
    cores.back()->setTypeParams(area);
  }
  const Node* bar = add(cores);
  // Both slots are of the same kind, which slotOf() could not tell apart, so they are taken by
  // their order.
  const Vector<Node*>& slots = bar->children().front()->children();
  EXPECT_EQ(countIn(slots[0])->text(), "10");
  EXPECT_EQ(countIn(slots[1])->text(), "20");
}

TEST_F(UICurrencyTest, GainsFloatUp) {
  UICurrency* bar = add(std::vector{E_ITEMS::GOLD, E_ITEMS::GEM});
  auto* bus = RefreshManager::getInstance();
  bus->refreshCurrencyUI(E_ITEMS::GOLD, "1500", false);
  // The bar has no slot for keys, so their gain must not float up.
  bus->refreshCurrencyUI(E_ITEMS::KEY, "70", false);
  EXPECT_TRUE(shows("+ 1.5A"));
  EXPECT_FALSE(shows("+ 70"));
  run(0.5f);
  // The first text must be gone by now, or the check after the effect is switched off would find
  // it again.
  EXPECT_FALSE(shows("+ 1.5A"));
  bar->setCurrencyEffect(false);
  bus->refreshCurrencyUI(E_ITEMS::GOLD, "1500", false);
  EXPECT_FALSE(shows("+ 1.5A"));
}

TEST_F(UICurrencyTest, ATapShowsAllDigitsOfTheKeys) {
  const std::string keys = "12345678901234567890123456789012345678901234567890";
  money->setKey(keys, true);
  add(std::vector{E_ITEMS::KEY, E_ITEMS::GEM});
  const std::string shortForm = countOf(E_ITEMS::KEY);
  // Without this difference the later comparisons would hold even if the press changed nothing.
  EXPECT_NE(shortForm, keys);
  // The key comes first, so its slot starts at the bar's left end and a right edge measured in the
  // slot can be held against the bar's width of 600.
  Node* slot = slotOf(E_ITEMS::KEY);
  press(slot->toWorld({slot->width() - 20, slot->height() / 2}));
  EXPECT_EQ(countOf(E_ITEMS::KEY), keys);
  // They fit into the bar, where they take the place of the gems.
  EXPECT_LE(countIn(slot)->boundingBox().right(), 600.5f);
  EXPECT_FALSE(slotOf(E_ITEMS::GEM)->isVisible());
  run(3.5f);
  press(slot->toWorld({slot->width() - 20, slot->height() / 2}));
  run(1);
  EXPECT_EQ(countOf(E_ITEMS::KEY), shortForm);
  EXPECT_TRUE(slotOf(E_ITEMS::GEM)->isVisible());
}

TEST_F(UICurrencyTest, IconsExplainTheThing) {
  add(std::vector{E_ITEMS::GEM, E_ITEMS::COSTUME_COUPON, E_ITEMS::ADVENTURE_TICKET});
  pressIcon(E_ITEMS::COSTUME_COUPON);
  ASSERT_TRUE(dynamic_cast<PopupDefault*>(popup()));
  // An open popup would still be found by popup() and spoil the next check for null.
  pressBack();
  pressIcon(E_ITEMS::ADVENTURE_TICKET);
  EXPECT_EQ(popup(), nullptr) << "The guild isn't open yet.";
  AdventureManager::getInstance()->setTutorialStep(AdventureManager::tutorialDone, false);
  pressIcon(E_ITEMS::ADVENTURE_TICKET);
  ASSERT_TRUE(dynamic_cast<PopupCurrencyDetail*>(popup()));
  popup()->hide();
  PrisonManager::getInstance()->setEnterAutoCount(1);
  pressIcon(E_ITEMS::GEM);
  EXPECT_EQ(popup(), nullptr) << "The way there would end the runs that are to follow.";
}

}  // namespace
