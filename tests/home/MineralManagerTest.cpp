/*
 * Drives the mine by hand: mineFor passes seconds to update, and the tests then read timers,
 * counts and saved lists. A timer counts down from a base time divided by the pickaxe's effect,
 * which is 100 at the start: iron needs 21600 / 100 = 216 seconds.
 */
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/mine/MineralManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Shop.h"

namespace {

constexpr E_MINERAL iron = 1, silver = 3, sapphire = 7, opal = 8;

class MineralManagerTest : public GameTest {
 protected:
  // 76 is enough to open the mine, while 75 leaves the timers standing. The members below are
  // already bound when this body runs.
  MineralManagerTest() { user.setEquipHigh(E_PLACE::NORMAL, 76); }

  void mineFor(double seconds) { mine.update(static_cast<float>(seconds)); }

  UserInfo& user = *UserInfo::getInstance();
  UserInfoMoney& money = *UserInfoMoney::getInstance();
  MineralManager& mine = *MineralManager::getInstance();
};

TEST_F(MineralManagerTest, TheMineOpensWithAWeaponAndYieldsOneCycleAFrame) {
  EXPECT_EQ(mine.getTimeMax(iron), 216);
  EXPECT_EQ(mine.getTimeMax(opal), 11340);
  user.setEquipHigh(E_PLACE::NORMAL, 75);
  mineFor(200);
  EXPECT_EQ(mine.getTime(iron), 216);

  user.setEquipHigh(E_PLACE::NORMAL, 76);
  mineFor(200);
  EXPECT_EQ(mine.getTime(iron), 16);
  EXPECT_EQ(mine.getCount(iron), 0);
  EXPECT_EQ(mine.getCount(silver), 1);
  // One update ends at most one cycle: 1000 seconds would cover the 16 left and four more cycles,
  // yet iron gains one and its timer starts again at 216.
  mineFor(1000);
  EXPECT_EQ(mine.getCount(iron), 1);
  EXPECT_EQ(mine.getTime(iron), 216);
}

TEST_F(MineralManagerTest, AFinishedCycleIsSavedWithItsTimerPutBack) {
  user.setMineTime(iron, 1, false);
  mineFor(1);
  EXPECT_TRUE(Saved::text("k_mm").starts_with("1,0,"));
  // The saved timer holds the base time, not the 216 that the pickaxe makes of it.
  EXPECT_TRUE(Saved::text("k_mt").starts_with("21600,"));
}

TEST_F(MineralManagerTest, TheSpecialMineralsShareOneTimer) {
  mineFor(11000);
  // The 11000 seconds already mined pass to opal, so 340 more complete its 11340.
  mine.setSpecialMineral(opal);
  mineFor(340);
  EXPECT_EQ(mine.getCount(sapphire), 0);
  EXPECT_EQ(mine.getCount(opal), 1);

  const auto afterRestart = [] {
    // The fixture's mine is bound to the instance destroyed here, so what follows has to ask
    // getInstance again.
    MineralManager::destroyInstance();
    return MineralManager::getInstance()->getSpecialMineral();
  };
  EXPECT_EQ(afterRestart(), opal);
  // 3 is silver, which is not a special mineral, and 12 lies beyond the last one.
  for (const int damaged : {3, 12}) {
    Saved::set("k_ms", damaged);
    EXPECT_EQ(afterRestart(), sapphire);
  }
}

TEST_F(MineralManagerTest, TheMolesEquipmentHelps) {
  give::wornPetEquipment(701, 2, 0);
  give::wornPetEquipment(702, 4, 1);
  give::wornPetEquipment(703, 2.5, 2);
  give::wornPetEquipment(704, 1.5, 3);
  EXPECT_DOUBLE_EQ(mine.getTimeMax(iron), 21600 / mine.getPickaxEffect() / 2);
  EXPECT_DOUBLE_EQ(mine.getTimeMax(opal), 1134000 / mine.getPickaxEffect() / 4);
  // 216 / 2 = 108 seconds make one cycle, and its yield of 2.5 is counted as 3.
  mineFor(108);
  EXPECT_EQ(mine.getCount(iron), 3);
  EXPECT_EQ(mine.getAddCountBuy(6), 195);
  EXPECT_EQ(mine.getAddCountBuy(opal), 5);
}

TEST_F(MineralManagerTest, PurchasesAreLimitedBySlotAndDay) {
  money.setGem(349 - money.getGem(), true);
  EXPECT_EQ(mine.onBuy(sapphire), BUY_DONE);
  EXPECT_EQ(mine.onBuy(opal), BUY_TOO_POOR);
  money.setGem(1751, true);
  // Opal was never bought, so it shares its limit with sapphire. With too few gems the same call
  // answered BUY_TOO_POOR, so the price is checked before the limit.
  EXPECT_EQ(mine.onBuy(opal), BUY_REFUSED);
  EXPECT_EQ(mine.getBuyPrice(iron), 100);

  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part)
    CostumeManager::getInstance()->setExist(part, 19, 1);
  PassInfo* pass = give::dungeonPass();
  pass->setBuyPass(true);
  pass->setResetTime(UtilsDate::getTime() + 100);
  for (const E_BUY_RESULT result : {BUY_DONE, BUY_DONE, BUY_DONE, BUY_REFUSED})
    EXPECT_EQ(mine.onBuy(opal), result);
  // 349 + 1751 = 2100 gems went in, so the four purchases cost 700 together.
  EXPECT_EQ(money.getGem(), 2000 - 100 - 250 - 250);
  EXPECT_EQ(mine.getCount(sapphire), 5);
  EXPECT_EQ(mine.getCount(opal), 15);

  // One below the cap: the purchase adds more than fits, and the count stops at 2,100,000,000.
  user.setMineMineralCount(iron, 2'099'999'999, false);
  mine.onBuy(iron);
  EXPECT_EQ(mine.getCount(iron), 2'100'000'000);
}

}  // namespace
