/*
 * Gives spirit tests a stage, short ways to the spirit and raid managers, and helpers that change
 * the player's data on the server instead of in the client. Those helpers share one path: onServer
 * applies the change, has the spirit manager ask for its info again, and runs the game briefly so
 * that the answer can take effect before the test goes on.
 */
#pragma once

#include "game/core/tables/InfoSetting.h"
#include "game/raid/NewRaidManager.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "tests/support/StageTest.h"

// A player with the real tables and the stand-in server.
class SpiritTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    raid().setLoad();
  }

  static WeaponSpiritManager& spirits() { return *WeaponSpiritManager::getInstance(); }
  static InfoWeaponSpirit& spirit(int idx) { return *spirits().getInfoWeaponSpirit(idx); }
  static NewRaidManager& raid() { return *NewRaidManager::getInstance(); }
  static void setSetting(const std::string& key, const std::string& value) {
    raid().getRaidSetting(key)->setValue(value);
  }

  // Changes what the server knows of the player, and tells the game.
  void onServer(const std::function<void(Call&)>& change) {
    StageTest::onServer(change);
    spirits().requestInfo(nullptr);
    run(0.05f);
  }
  void pay(Wallet::Item item, int count) {
    onServer([&](Call& call) { call.wallet().pay(item, count); });
  }
  void giveSpirit(int idx, int copies, int level = 1, int smelting = 0) {
    onServer([&](Call& call) {
      call.wallet().pay({E_ITEMS::WEAPON_SPIRIT, idx}, copies);
      // The owned entry is replaced as a whole, so a second call for the same idx also resets
      // level and smelting.
      call.document("spirits")["owned"][idx] = JsonText::object({{"level", level}, {"smelting", smelting}});
    });
  }
  void setMileage(int mileage) {
    onServer([&](Call& call) { call.document("spirits")["mileage"] = mileage; });
  }
};
