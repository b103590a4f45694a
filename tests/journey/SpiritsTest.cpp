/*
 * Checks that summoned spirits, with their bonus and mileage, are still there after a break, and
 * that the balances agree with the server.
 */
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "tests/journey/Balances.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

class SpiritsTest : public ScriptedPlayer {
 protected:
  static const WeaponSpiritManager& spirits() { return *WeaponSpiritManager::getInstance(); }
};

TEST_F(SpiritsTest, WhatHeHasSummonedIsThereAtTheNextStart) {
  playFromFirstStart();
  // The floor is saved on the device, while the 600 balls are paid into the server's wallet; the
  // visit needs its means from both sides.
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 1000);
  DataManager::getInstance()->saveAllData();
  server().with(AccountManager::getInstance()->getUserIdx(),
                [](Call& call) { call.wallet().pay(E_ITEMS::DRAGON_BALL, 600); });
  visitSpirits();
  const double bonus = spirits().getTotalDamageEffect();
  // Without this check a bonus of 0 before and after would pass as kept.
  EXPECT_GT(bonus, 0);

  takeABreak(24);
  EXPECT_EQ(spirits().getTotalDamageEffect(), bonus);
  EXPECT_TRUE(spirits().getInfoWearSpirit());
  EXPECT_EQ(spirits().getCurrentMileageLv(), 2);
  expectBalancesOf(server());
}

}  // namespace
