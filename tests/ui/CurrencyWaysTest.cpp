/*
 * Follows each button that a currency's explanation offers and checks where it leads. The fixture
 * enters the stage as an advanced player with the cash data loaded; explain opens the popup for an
 * item, and follow taps the button whose tag is the number of the area.
 */
#include "game/core/items/E_ITEMS.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/social/friends/PopupFriend.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/StageTest.h"

namespace {

// The ways that the explanation of a currency names are followed in the real game.
class CurrencyWaysTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
    CashManager::getInstance()->setLoad();
    enterStage();
  }
  void explain(E_ITEMS item) {
    showPopup<PopupCurrencyDetail>(item, PopupCurrencyDetail::E_TYPE::INFORMATION);
    run(0.3f);
    picture(std::to_string(static_cast<int>(item)));
  }
  void follow(E_AREA_MOVE area) {
    tap(static_cast<int>(area));
    run(0.5f);
  }
};

TEST_F(CurrencyWaysTest, TheShopOpensOnceAndOnATabThatHasTheThing) {
  // Each currency is paired with the name of a product that must be on show once the shop has
  // filled, which proves that the right tab was opened. Two of them share one product.
  const std::pair<E_ITEMS, const char*> products[] = {{E_ITEMS::MATERIAL, "t_product_705"},
                                                      {E_ITEMS::PRISON_HEART, "t_product_125"},
                                                      {E_ITEMS::COSTUME_COIN, "t_product_702"},
                                                      {E_ITEMS::PRISON_TICKET, "t_product_125"}};
  for (const auto& [item, name] : products) {
    explain(item);
    EXPECT_TRUE(find("SHOP"));
    follow(E_AREA_MOVE::SHOP);
    // The shop fills only after several replies.
    runUntil([] { return !PopupLoading::isShow(); });
    EXPECT_TRUE(shows(ui::text(name))) << name;
  }
  explain(E_ITEMS::GEM);
  tap("SHOP");
  // Closes a single popup. Had the tap opened the shop twice, the second would still be found
  // below.
  closePopup();
  EXPECT_FALSE(popup<PopupPurchase>());
}

TEST_F(CurrencyWaysTest, WhatTheShopLacksLeadsOnlyToItsOwnPlace) {
  explain(E_ITEMS::HELLTRIUM);
  // No SHOP button may appear for something that the shop doesn't sell.
  EXPECT_FALSE(find("SHOP"));
  follow(E_AREA_MOVE::HELL_PRISON);
  EXPECT_TRUE(shows(ui::text("t_ui_prison")));

  explain(E_ITEMS::HONOR_POINT);
  follow(E_AREA_MOVE::RAID);
  // The raid is answered here with the text of its condition, in a popup that has to be closed
  // before the next explanation.
  EXPECT_TRUE(shows(ui::text("t_ui_new_raid_condition_1")));
  closePopup();

  explain(E_ITEMS::CAT_FOOD);
  EXPECT_FALSE(find("SHOP"));
  follow(E_AREA_MOVE::EXPEDITION);
  EXPECT_TRUE(shows(ui::text("t_ui_expedition")));

  explain(E_ITEMS::FRIENDSHIP);
  EXPECT_FALSE(find("SHOP"));
  follow(E_AREA_MOVE::FRIEND);
  EXPECT_TRUE(popup<PopupFriend>());
}

}  // namespace
