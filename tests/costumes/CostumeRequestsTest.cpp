/*
 * Checks the requests about costumes from the call to the player's balance, with either the test
 * server or a hand-written reply at the other end. A test passes note() as the callback, and
 * outcome() then lets time run and takes the result. Setting http.always to nullptr switches the
 * server off, and the test must answer each request itself. The balances on the server are what
 * the tests of payment compare, because the device may believe something else. The last test
 * leaves the fixture and goes through a whole restart.
 */
#include "game/core/UtilsDate.h"
#include "game/player/Honors.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"
#include "server/account/Receipts.h"
#include "tests/costumes/DressingRoomTest.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/give/Coins.h"

namespace {

using enum CostumeManager::Part;
constexpr E_ITEMS coins = E_ITEMS::COSTUME_COIN, material = E_ITEMS::MATERIAL;

class CostumeRequestsTest : public DressingRoomTest {
 protected:
  // The callback for any request.
  auto note() {
    // The generic tail swallows whatever further arguments a request hands to its callback.
    return [this](bool succeeded, auto...) { _succeeded = succeeded; };
  }
  // Takes the result of the latest request and clears it, so that a callback that never came can't
  // pass for the previous one. A missing callback fails the test and counts as a refusal.
  bool outcome() {
    run(0.1f);
    EXPECT_TRUE(_succeeded.has_value());
    return std::exchange(_succeeded, std::nullopt).value_or(false);
  }
  void refresh() {
    costumes().requestInfo(note());
    EXPECT_TRUE(outcome());
  }

 private:
  std::optional<bool> _succeeded;
};

TEST_F(CostumeRequestsTest, AReplyThatNamesNothingSoundChangesNothing) {
  http.always = nullptr;
  // The replies name a price of 9, so a balance other than 100 would show that a bad reply had
  // been charged.
  UserInfoMoney::getInstance()->setCostumeCoin("100");
  const std::function<void()> requests[] = {
      [&] { costumes().requestRent(HEAD, 2, 3, note()); },
      [&] { costumes().requestBuy(HEAD, 2, note()); },
      [&] { costumes().requestAuraBuy(SETITEM, 2, note()); },
      [&] { costumes().requestLegendBuy(HEAD, 40, 500, 20, note()); },
      [&] { costumes().requestHonorBuy(honor::weapon, 2, note()); },
      [&] { costumes().requestStoneBuy(stone::attack, 1, 70, stone::COINS, note()); },
  };
  for (
      const char* body :
      {"no JSON", R"({"_result":1,"_price":9})",
       R"({"_result":1,"_price":9,"_costumetype":1,"_costumenum":999,"_honor":1004,"_stonetype":5,"_stonecount":1})",
       R"({"_result":1,"_price":9,"_costumetype":8,"_costumenum":2,"_honor":1,"_stonetype":1,"_stonecount":-1})"}) {
    for (const auto& request : requests) {
      request();
      http.answer(body);
      EXPECT_FALSE(outcome()) << http.last().path() << " " << body;
    }
  }
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "100");
  EXPECT_EQ(costumes().getExistCount(), 6);
}

TEST_F(CostumeRequestsTest, AnHonorLevelFromTheServerStaysWithinItsRange) {
  http.always = nullptr;
  costumes().requestInfo(note());
  // The largest and the smallest 32-bit number are cut to the ends of the range, 100 and 0.
  http.answer(R"({"_honorlist":[{"_hn":1,"_hl":2147483647},{"_hn":2,"_hl":-2147483648}]})");
  ASSERT_TRUE(outcome());
  EXPECT_EQ(UserInfo::getInstance()->getHonorLevel(honor::weapon), 100);
  EXPECT_EQ(UserInfo::getInstance()->getHonorLevel(honor::quests), 0);
}

TEST_F(CostumeRequestsTest, TheServerSellsOnlyWhatIsOnSaleAtItsOwnPrices) {
  fund(coins, 600);
  // One short of the 20 that a legend level costs, while the 600 coins cover its 500.
  fund(material, 19);
  refresh();
  const std::function<void()> refused[] = {
      [&] { costumes().requestBuy(JEWEL, CostumeManager::giftedJewel, note()); },
      [&] { costumes().requestBuy(JEWEL, 30, note()); },
      [&] { costumes().requestBuy(JEWEL, honor::weapon, note()); },
      [&] { costumes().requestBuy(HEAD, 40, note()); },
      [&] { costumes().requestBuy(SETITEM, 2, note()); },
      [&] { costumes().requestRent(HEAD, 40, 0, note()); },
      [&] { costumes().requestRent(HEAD, 10, 0, note()); },
      [&] { costumes().requestAuraBuy(HEAD, 10, note()); },
      [&] { costumes().requestAuraBuy(SETITEM, 40, note()); },
      [&] { costumes().requestLegendBuy(CAPE, 2, 30, 18, note()); },
      // The coins would do, and must not go when the material doesn't.
      [&] { costumes().requestLegendBuy(HEAD, 40, 0, 0, note()); },
      [&] { costumes().requestHonorBuy(honor::weapon, 0, note()); },
      [&] { costumes().requestStoneBuy(stone::attack, 1, 1, stone::COINS, note()); },
      [&] { costumes().requestStoneBuy(stone::attack, 9, 70, stone::COINS, note()); },
      [&] { costumes().requestStoneBuy(stone::attack, -1, 70, stone::COINS, note()); },
      [&] { costumes().requestStoneBuy(stone::force, 2, 10, stone::COINS, note()); },
  };
  for (const auto& request : refused) {
    request();
    // The requests lie in an array and are taken by reference, so the difference of the addresses
    // is the index of the case.
    EXPECT_FALSE(outcome()) << "Case " << &request - refused;
  }
  EXPECT_EQ(balance(coins), 600);
  EXPECT_EQ(balance(material), 19);
}

TEST_F(CostumeRequestsTest, WhatWasPaidForComesBackAfterALostSave) {
  fund(coins, 1000);
  fund(E_ITEMS::HONOR_POINT, 2);
  refresh();
  costumes().requestBuy(HEAD, 2, nullptr);
  costumes().requestHonorBuy(honor::weapon, 2, nullptr);
  costumes().requestStoneBuy(stone::gold, 10, 70, stone::COINS, nullptr);
  // Renting the same head twice must count twice: the rental count of 2 is expected back below.
  for (int i = 0; i < 2; ++i) costumes().requestRent(HEAD, 3, 3, nullptr);
  run(0.1f);
  // The ten stones cost 700, the head 30 and each rental 3, which makes 736 of the 1000.
  EXPECT_EQ(balance(coins), 264);
  // As at the next start.
  server().with(AccountManager::getInstance()->getUserIdx(),
                [](Call& call) { receipts::settle(call, "100"); });

  UserInfo* user = UserInfo::getInstance();
  // Drops what the device knows about costumes. The honors and stones live in UserInfo and have to
  // be reset by hand.
  CostumeManager::destroyInstance();
  user->setHonorLevel(honor::weapon, 0, false);
  user->setEnchantStoneCount(stone::bought, stone::gold, 0, false);
  // These four were never bought, so the server has no record of them, and the reply must not take
  // them away.
  user->setEnchantStoneCount(stone::bought, stone::keys, 4, false);
  refresh();
  EXPECT_EQ(user->getHonorLevel(honor::weapon), 1);
  EXPECT_EQ(user->getEnchantStoneCount(stone::all, stone::gold), 10);
  EXPECT_EQ(user->getEnchantStoneCount(stone::all, stone::keys), 4) << "Stones of rewards stay.";
  EXPECT_EQ(costumes().getRentCount(HEAD, 3), 2);

  // Head 2 is already paid for. Buying it again succeeds, hands it over and leaves the balance at
  // 264.
  costumes().requestBuy(HEAD, 2, note());
  EXPECT_TRUE(outcome());
  EXPECT_TRUE(costumes().isExist(HEAD, 2));
  EXPECT_EQ(balance(coins), 264);
}

TEST_F(CostumeRequestsTest, TheVideosOfADayComeBackAtMidnight) {
  refresh();
  for (const bool pays : {true, true, true, false}) {
    costumes().requestAds(note());
    EXPECT_EQ(outcome(), pays);
  }
  // Three paid videos at 5 coins each; the refused fourth adds nothing.
  EXPECT_EQ(balance(coins), 15);
  setTime(UtilsDate::getTime() + 13 * 60 * 60);
  refresh();
  EXPECT_EQ(costumes().getAdsCount(), 3);
}

TEST_F(ApplicationTest, TheWardrobeOutlivesARestart) {
  playFromFirstStart();
  give::costumeCoins(server(), 100);
  CostumeManager::getInstance()->requestBuy(CAPE, 3, nullptr);
  CostumeManager::getInstance()->requestRent(HEAD, 5, 5, nullptr);
  run(0.3f);
  stayAway(60);
  playAgain();
  const CostumeManager* costumes = CostumeManager::getInstance();
  EXPECT_TRUE(costumes->isExist(CAPE, 3));
  EXPECT_EQ(costumes->getEquip(CAPE), 3);
  EXPECT_TRUE(costumes->isRent(HEAD, 5));
  // A rental lasts 86400 seconds. The bound leaves 400 of them for the absence and the restart,
  // and fails if the time doesn't survive.
  EXPECT_GT(costumes->getRentTime(HEAD), 86000);
  // The cape took 30 of the 100 coins and the rental 5.
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "65");
}

}  // namespace
