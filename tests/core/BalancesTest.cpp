/*
 * Checks that the coin balance stays right when two replies arrive in the wrong order or the older
 * one is missing. For each ordered pair of different requests the server works out both in the
 * order sent, and the replies are then handed to the game newest first. After each of them the
 * game's coins must equal what the server has left.
 */
#include "game/core/items/Balances.h"

#include "game/costumes/CostumeManager.h"
#include "game/player/Stones.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_COSTUME head = CostumeManager::HEAD;

CostumeManager& costumes() {
  return *CostumeManager::getInstance();
}

// Replies name balances in many ways: all that there is, what is left, or the price.
const std::function<void()> requests[] = {
    [] { costumes().requestInfo(nullptr); },
    [] { costumes().requestBuy(head, 2, nullptr); },
    [] { costumes().requestRent(head, 3, 0, nullptr); },
    [] { costumes().requestStoneBuy(stone::gold, 1, 70, stone::COINS, nullptr); },
    [] { PrisonManager::getInstance()->requestInfo(1, false); },
    [] {
      // Each change gets a name of its own; the pairs call this ten times, giving A to J.
      static char name = 'A';
      AccountManager::getInstance()->requestNickChange(std::string(1, name++), nullptr);
    },
};

using BalancesTest = GameTest;

TEST_F(BalancesTest, NeitherOvertakenNorLostRepliesLeaveAnOldBalance) {
  readyToPlay();
  const int me = AccountManager::getInstance()->getUserIdx();
  server().with(me, [](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, 10000); });
  costumes().requestInfo(nullptr);
  step();
  // Keeps the server's answering function for use by hand while the game gets no answer by itself.
  const auto answers = std::exchange(http.always, nullptr);
  for (const auto& older : requests) {
    for (const auto& newer : requests) {
      if (&older == &newer) continue;
      const size_t first = http.requests.size();
      older();
      newer();
      // Braces evaluate from left to right, so the server handles the older request first.
      const std::string bodies[] = {answers(http.requests[first]).body,
                                    answers(http.requests[first + 1]).body};
      std::string left;
      server().with(
          me, [&left](Call& call) { left = std::to_string(call.wallet().balance(E_ITEMS::COSTUME_COIN)); });
      const auto expectLeft = [&](const char* when) {
        step();
        EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), left)
            << &newer - requests << when << &older - requests;
      };
      http.answer(first + 1, bodies[1]);
      expectLeft(" without ");
      http.answer(first, bodies[0]);
      expectLeft(" before ");
    }
  }
}

}  // namespace
