/*
 * Buys the goods of the item shop in two ways: by calling onBuy, where result codes and gems are
 * compared, and by tapping the popup, where the texts count too. The place, the pass and the
 * stacks are set before the popup opens, so that its rows show them.
 */
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/home/shop/ShopItemManager.h"
#include "game/player/Buffs.h"
#include "game/shop/pass/PassInfo.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "tests/home/HomeTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Shop.h"

namespace {

class ItemShopTest : public HomeTest {
 protected:
  static ShopItemManager& shop() { return *ShopItemManager::getInstance(); }
};

TEST_F(ItemShopTest, EachBuffHasItsPriceAndOnlyTheNormalOnesLastLongerWithTheShoes) {
  // These shoes add 600 seconds to a normal buff, 1800 to 2400, while the devil rows stay at 1800.
  giveCostume(CostumeManager::FOOT, 21);
  const struct {
    E_SHOP good;
    E_BUFF_TYPE kind;
    int price, seconds;
  } cases[] = {
      {E_SHOP::ATTACK_BUFF, buff::attack, 100, 2400},
      {E_SHOP::SPEED_BUFF, buff::speed, 100, 2400},
      {E_SHOP::GOLD_BUFF, buff::gold, 100, 2400},
      {E_SHOP::DEVIL_SPEED_BUFF, buff::devilSpeed, 250, 1800},
      {E_SHOP::DEVIL_ATTACK_SPEED_BUFF, buff::devilAttackSpeed, 250, 1800},
      {E_SHOP::DEVIL_ATTACK_BUFF, buff::devilAttack, 100, 1800},
      {E_SHOP::DEVIL_GOLD_BUFF, buff::devilGold, 100, 1800},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(static_cast<int>(each.good));
    const int before = user().getBuffTime(each.kind);
    // One gem short must fail, and the exact price must leave zero.
    setGems(each.price - 1);
    EXPECT_EQ(shop().onBuy(each.good), BUY_TOO_POOR);
    setGems(each.price);
    EXPECT_EQ(shop().onBuy(each.good), BUY_DONE);
    EXPECT_EQ(user().getBuffTime(each.kind) - before, each.seconds);
    EXPECT_EQ(money().getGem(), 0);
  }
}

TEST_F(ItemShopTest, TheAttackBuffTellsWhatTheDungeonPassMakesOfIt) {
  PassInfo* pass = give::dungeonPass();
  pass->setBuyPass(true);
  pass->setResetTime(UtilsDate::getTime() + 100);
  open(PopupSubFunction::ITEM_SHOP);
  EXPECT_TRUE(shows(ui::text("t_item_d1_title_pass_1")));
  EXPECT_TRUE(shows("12 times the damage for 30 minutes"));
}

TEST_F(ItemShopTest, TheWhetstoneStacksFiveTimes) {
  setGems(1000);
  // For this buff the value counts stacks, not seconds. With 3 the row offers the fourth, and two
  // purchases, 40 gems in all, reach the limit of five.
  user().setBuffTime(buff::stack, 3, true);
  open(PopupSubFunction::ITEM_SHOP);
  EXPECT_TRUE(shows("Whetstone LV.4"));
  buy("BUY_1");
  EXPECT_TRUE(shows("Whetstone MAX!!"));
  buy("BUY_1");
  EXPECT_TRUE(shows("MAX"));
  // At the limit the tap must not even bring up the question.
  tap("BUY_1");
  EXPECT_FALSE(popup<PopupDefault>());
  EXPECT_EQ(money().getGem(), 960);

  tap("ICON_1");
  EXPECT_FALSE(user().getBuffVisible(buff::stack));
}

TEST_F(ItemShopTest, TheFeverWaitsForTheLastOneAndHasADaysLimit) {
  setGems(10000);
  user().setFeverTime(1);
  EXPECT_EQ(shop().onBuy(E_SHOP::FEVER), BUY_REFUSED);
  user().setFeverTime(0);
  for (int bought = 0; bought < 5; ++bought) {
    EXPECT_EQ(shop().onBuy(E_SHOP::FEVER), BUY_DONE);
    // Refused because the fever just bought still runs. Setting its time to 0 clears the way for
    // the next round.
    EXPECT_EQ(shop().onBuy(E_SHOP::FEVER), BUY_REFUSED);
    user().setItemFeverTime(0, true);
  }
  // No fever runs now, so this refusal comes from the limit of five a day. The five cost 1500
  // gems.
  EXPECT_EQ(shop().onBuy(E_SHOP::FEVER), BUY_REFUSED);
  EXPECT_EQ(money().getGem(), 8500);
}

TEST_F(ItemShopTest, GoldIsWhatItsRowPromised) {
  open(PopupSubFunction::ITEM_SHOP);
  // SetUp left no gems, so a yes leads to the currency popup instead of a sale.
  buy("BUY_7");
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();

  const std::string chest = user().getEarnGoldFinal(E_PLACE::NORMAL, E_EARNGOLD::CHEST, false),
                    before = money().getGold();
  // The row shows the amount in short form, but the payment below is compared digit by digit.
  EXPECT_TRUE(shows(TovUtils::convertNumberToShort(chest) + " gold at once"));
  setGems(shop().getBuyPrice(E_SHOP::GOLD_BIG));
  buy("BUY_7");
  EXPECT_EQ(money().getGold(), TovUtils::bigAddNum(before, chest));
  EXPECT_EQ(money().getGem(), 0);
}

TEST_F(ItemShopTest, TheDevilDomainHasGoodsAndVideosOfItsOwn) {
  user().setCurrentPlace(E_PLACE::DEVIL);
  user().setQuestLevel(E_PLACE::DEVIL, 1, 3, true);
  money().setDevilGoldZero(true);
  const std::string before = money().getDevilGold();
  setGems(100);
  open(PopupSubFunction::ITEM_SHOP);
  EXPECT_FALSE(find("BUY_7") || find("AD_SLOT_0"));
  EXPECT_TRUE(find("AD_SLOT_5"));
  buy("BUY_12");
  // The two zeros appended to the string make it 100 times the quest's income.
  EXPECT_EQ(money().getDevilGold(),
            TovUtils::bigAddNum(before, user().getQuestEarnGold(E_PLACE::DEVIL, 1, 3) + "00"));
}

}  // namespace
