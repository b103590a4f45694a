/*
 * Checks how gold, keys, gems and smaller currencies change, are saved and are announced. The
 * setters for gold, keys and gems add a signed amount to what is held, and a flag decides whether
 * the result reaches the store. Digit records and statistics are kept beside the amounts. Reading
 * a key back through Saved or Store shows whether a call wrote it.
 */
#include "game/player/UserInfoMoney.h"

#include "engine/store/Store.h"
#include "game/core/DelegateRefresh.h"
#include "game/core/RefreshManager.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Missions.h"

namespace {

// Takes the place of the currency bar and counts refreshes, whatever they carry, so a test can
// tell one refresh from none.
class CurrencyView : public Node, public DelegateRefresh {
 public:
  static CurrencyView* create() { return make<CurrencyView>(); }
  void refresh(E_REFRESH, const ValueMap&) override { ++count; }
  int count = 0;
};

class UserInfoMoneyTest : public GameTest {
 protected:
  UserInfoMoney& money = *UserInfoMoney::getInstance();
};

TEST_F(UserInfoMoneyTest, BigNumbersAddAndSubtract) {
  money.initGold();
  money.setGold("200", false, false);
  EXPECT_EQ(money.getGold(), "300");
  // Gold stops at 0 when more is taken than is held: 300 - 500 gives 0.
  money.setGold("-500", false, false);
  EXPECT_EQ(money.getGold(), "0");
  money.setGold("99999999999999999999", false, false);
  // Text that is no whole number is ignored and leaves the amount as it was.
  for (const char* amount : {"", "-", "12a", "-1-2"}) money.setGold(amount, false, false);
  EXPECT_EQ(money.getGold(), "99999999999999999999");
  EXPECT_FALSE(Store::has("k_ab"));

  // Fractions are rounded: 1234.6 counts as 1235, and taking 34 leaves 1201, where cutting would
  // leave 1200.
  money.setKey(1234.6, true);
  money.setKey(-34.0, true);
  EXPECT_EQ(money.getKey(), "1201");
  money.setDevilKey(5.0, false);
  money.setDevilKey("-7", true);
  EXPECT_EQ(money.getDevilKey(), "0");
  money.setDevilGoldZero(false);
  money.setDevilGold("70", true, false);
  // Saving is off here, so the store keeps 70 while the amount in memory is 63.
  money.setDevilGold("-7", false, false);
  EXPECT_EQ(money.getDevilGold(), "63");
  EXPECT_EQ(Saved::text("d_e"), "70");
}

TEST_F(UserInfoMoneyTest, RecordsOfDigitsNeverShrink) {
  money.initGold();
  money.setGold("899", true, false);
  EXPECT_EQ(money.getGold(), "999");
  EXPECT_EQ(money.getGoldLength(), 0);
  // This reaches 1000 without saving, and the record stays 0. The saved 1000 further down sets it
  // to 4, and falling back to 999 does not lower it.
  money.setGold("1", false, false);
  EXPECT_EQ(money.getGoldLength(), 0);
  money.setGold("-1", true, false);
  money.setGold("1", true, false);
  money.setGold("-1", true, false);
  EXPECT_EQ(money.getGoldLength(), 4);
  EXPECT_EQ(Saved::integer("k_l_ab"), 4);

  money.setGem(99, true);
  money.setGem(-95, true);
  EXPECT_EQ(money.getGemLength(), 2);
}

TEST_F(UserInfoMoneyTest, LoadsWhatWasSaved) {
  money.initGold();
  money.initKey();
  EXPECT_EQ(money.getGold(), "100");
  EXPECT_EQ(money.getKey(), "0");
  EXPECT_EQ(money.getGoldLength(), 0);

  Saved::set("k_ab", "12345");
  Saved::set("k_bc", "77");
  // A stored record wins over a shorter amount: 77 has two digits, yet the record stays 9. No
  // record was set for gold, so loading takes 5 from 12345 and saves it.
  Saved::set("k_l_bc", 9);
  Saved::set("k_cd", 512);
  money.initGold();
  money.initKey();
  money.initGem();
  EXPECT_EQ(money.getGold(), "12345");
  EXPECT_EQ(Saved::integer("k_l_ab"), 5);
  EXPECT_EQ(money.getKeyLength(), 9);
  EXPECT_EQ(money.getGem(), 512);
  EXPECT_EQ(money.getGemLength(), 3);

  // What is no number counts as missing.
  Saved::set("k_ab", "-5");
  Store::setText("k_bc", "damaged");
  money.initGold();
  money.initKey();
  EXPECT_EQ(money.getGold(), "100");
  EXPECT_EQ(money.getKey(), "0");
}

TEST_F(UserInfoMoneyTest, TheStatisticOfAllKeys) {
  const auto total = [] { return DataManager::getHistoryData(E_HISTORY_DATA::TOTAL_KEY); };
  money.setKey("10", false);
  EXPECT_EQ(total(), "10");
  money.setKey("5", false);
  money.setKey("-15", false);
  EXPECT_EQ(total(), "15");
  // The statistic follows the largest amount held, not the sum of what came in: after 15 were
  // spent, another 10 leaves it at 15.
  money.setKey("10", false);
  EXPECT_EQ(total(), "15");
}

TEST_F(UserInfoMoneyTest, GemsAreCounted) {
  give::endlessMissions();
  const auto spent = [] { return seen::missionCount(E_DAILY_QUEST::USE_GEM); };
  money.setGem(3, true);
  // Spending more gems than are held is refused as a whole: the 3 remain and the mission counts
  // nothing.
  money.setGem(-5, true);
  EXPECT_EQ(money.getGem(), 3);
  EXPECT_EQ(spent(), 0);
  money.setGem(-3, true);
  EXPECT_EQ(money.getGem(), 0);
  EXPECT_EQ(spent(), 3);
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::TOTAL_GEM), 3);
  money.setGem(2147483647, true);
  // The gems stop at the largest int instead of overflowing.
  money.setGem(10, true);
  EXPECT_EQ(money.getGem(), 2147483647);
}

TEST_F(UserInfoMoneyTest, CountsStayAboveZero) {
  // Overspending is treated in two ways: points and cubes refuse it and keep 5, while soul pieces
  // drop to 0. The coupon setter replaces the count instead of adding, so 8 and then 5 gives 5.
  money.setPoint(5, false);
  money.setPoint(-6, true);
  EXPECT_EQ(money.getPoint(), 5);
  money.setCube(5, true);
  money.setCube(-6, true);
  EXPECT_EQ(Saved::integer("k_ed"), 5);
  money.setMonsterSoulPiece(5);
  money.setMonsterSoulPiece(-6);
  EXPECT_EQ(money.getMonsterSoulPiece(), 0);
  money.setCostumeCoupon(8);
  money.setCostumeCoupon(5);
  EXPECT_EQ(money.getCostumeCoupon(), 5);
  EXPECT_EQ(Saved::integer("k_rlc"), 5);
}

TEST_F(UserInfoMoneyTest, WhichChangesTheCurrencyBarIsToldOf) {
  auto* view = CurrencyView::create();
  scene()->add(view);
  RefreshManager::getInstance()->addUI(E_REFRESH::CURRENCY, view);
  struct Case {
    const char* name;
    std::function<void()> change;
    int refreshes;
  };
  const Case cases[] = {{"gold", [&] { money.setGold("1", true, false); }, 0},
                        {"gold with refresh", [&] { money.setGold("1", false, true); }, 1},
                        {"new gold", [&] { money.resetNormal(); }, 0},
                        {"key", [&] { money.setKey("1", false); }, 1},
                        {"devil gold", [&] { money.setDevilGold("1", true, false); }, 0},
                        {"gem", [&] { money.setGem(1, false); }, 0},
                        {"saved gem", [&] { money.setGem(1, true); }, 1},
                        {"too few gems", [&] { money.setGem(-9, true); }, 0},
                        {"point", [&] { money.setPoint(1, false); }, 0},
                        {"saved point", [&] { money.setPoint(1, true); }, 1},
                        {"cube", [&] { money.setCube(1, false); }, 1},
                        {"material", [&] { money.setMaterial("1"); }, 1},
                        {"event ticket", [&] { money.setEventTicket("1"); }, 0},
                        {"race skin ticket", [&] { money.setEventRaceSkinTicket(1); }, 0}};
  // The cases run in order on one player, so amounts carry over: taking 9 gems fails because just
  // 2 were added before. Clearing the count keeps refreshes of earlier cases out.
  for (const Case& each : cases) {
    view->count = 0;
    each.change();
    EXPECT_EQ(view->count, each.refreshes) << each.name;
  }
}

}  // namespace
