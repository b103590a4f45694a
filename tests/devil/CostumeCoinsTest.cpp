/*
 * Spends costume coins and devil keys on evolving equipment and grading pets, and checks what the
 * game and the server hold afterwards. A test sets up the item, the keys and the coins, enters the
 * domain, which fetches the balance, and then presses through to a purchase request. The goods are
 * granted when its reply succeeds. Where a reply must fail, come late or get lost, the test takes
 * the server's handler away or wraps it.
 */
#include "game/devil/CostumeCoins.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/player/Pets.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/devil/DevilTest.h"

namespace {

using devilEquipment::head;

class CostumeCoinsTest : public DevilTest {
 protected:
  // The hero is stuck, so that he finds no keys.
  void openHead(E_EQUIP_IDX item, int reinforce, const std::string& keys, int coins) {
    user().setFloor(devil, 900, true);
    user().setEquipDevil(head, item, true);
    user().setEquipReinforceLevelDevil(head, reinforce, true);
    user().setEquipLevelDevil(head, 30, true);
    setKeys(keys);
    // This has to come before entering, since entering is what fetches the balance from the
    // server.
    give::costumeCoins(server(), coins);
    enterDomain();
    tap("EQUIP");
    tap(in("EQUIP_1", "ICON"));
    run(0.3f);
  }
  void evolve() {
    tap("EVOLVE");
    tapText("t_ui_yes");
  }
  // Counts requests, not successes: a purchase that the server refuses is included.
  size_t purchases() const { return http.sentTo("/costume/consumecoin").size(); }
};

TEST_F(CostumeCoinsTest, EnteringFetchesTheBalanceAndAFailureKeepsTheOldOne) {
  give::costumeCoins(server(), 77);
  // An outdated figure in the game, which the 77 from the server must replace on entering.
  money().setCostumeCoin("5");
  enterDomain();
  EXPECT_EQ(costumeCoins::balance(), 77);

  http.always = nullptr;
  // An empty object, a text that can't be parsed and an error status with a plausible body: none
  // may change the balance or open a popup. The last would set it to 1 if the status were ignored.
  for (const auto& [body, status] : {std::pair{"{}", 200}, {"no JSON", 200}, {R"({"_coin":1})", 500}}) {
    costumeCoins::refresh(&domain());
    http.answer(http.requests.size() - 1, body, status);
    run(0.1f);
    EXPECT_EQ(costumeCoins::balance(), 77);
    EXPECT_FALSE(BaseGameScene::isPopupShow());
  }
}

TEST_F(CostumeCoinsTest, StepsNeedTheirLevelAndTheirItem) {
  const struct {
    E_EQUIP_IDX item;
    int level;
    int reached;
  } cases[] = {{1, 49, 0}, {1, 149, 2}, {2, 250, 3}, {3, 250, 5}, {9, 999, 9}, {10, 500, 10}};
  // Level and item both limit the steps: at level 250 the item 2 reaches three of them, the item 3
  // five. Each step up to that number must be reached and none beyond it.
  for (const auto& c : cases) {
    user().setEquipDevil(head, c.item, false);
    user().setEquipLevelDevil(head, c.level, false);
    for (int step = 1; step <= devilEquipment::optionSteps; ++step)
      EXPECT_EQ(devilEquipment::optionStep(head, step).isReached, step <= c.reached)
          << c.level << " " << step;
  }
  EXPECT_EQ(devilEquipment::optionStep(head, 9).text, "Quest time -20%");
  EXPECT_EQ(devilEquipment::optionStep(head, 10).text, "Gold of quests +500%");
}

TEST_F(CostumeCoinsTest, AnItemIsReinforcedAndThenEvolves) {
  // The last reinforcement costs 612 keys, the evolution 5000.
  openHead(2, 19, "5620", 230);
  tap("REINFORCE");
  evolve();
  run(0.3f);
  EXPECT_EQ(user().getEquipDevil(head), 3);
  EXPECT_EQ(user().getEquipLevelDevil(head), 0);
  EXPECT_EQ(user().getEquipReinforceLevelDevil(head), 0);
  // 5620 - 612 - 5000 leaves 8 keys, and 230 - 200 leaves 30 coins. The 8 keys are too few for the
  // new item's first reinforcement, hence the shortage below.
  EXPECT_EQ(money().getDevilKey(), "8");
  EXPECT_EQ(costumeCoins::balance(), 30);
  EXPECT_EQ(http.sentTo("/costume/consumecoin").at(0).fields()["_key"].toText(), "5000");
  tap("REINFORCE");
  EXPECT_TRUE(explainsShortage());
  tap("CLOSE");
  EXPECT_TRUE(shows(ui::text("t_equip_d2_title_1_3")));
}

TEST_F(CostumeCoinsTest, TheLastItemEndsWithItsReinforcement) {
  // Level 19 is one short of the last. The keys are plentiful, so the buttons vanish because
  // nothing follows item 17.
  openHead(17, 19, "1" + std::string(20, '0'), 200);
  tap("REINFORCE");
  EXPECT_FALSE(find("REINFORCE"));
  EXPECT_FALSE(find("EVOLVE"));
}

TEST_F(CostumeCoinsTest, AnEvolutionNeedsKeysAndCoinsThatTheServerKnows) {
  // The price is 500 keys and 200 coins. Each case lacks one of either, and the game must notice
  // that itself without sending a request.
  for (const auto& [keys, coins] : {std::pair{"499", 200}, {"500", 199}}) {
    openHead(1, 20, keys, coins);
    evolve();
    EXPECT_TRUE(explainsShortage());
    EXPECT_EQ(purchases(), 0);
  }
  // Now the game believes in 200 coins while the server still has 199. The request goes out, is
  // refused, and the item stays.
  money().setCostumeCoin("200");
  evolve();
  EXPECT_EQ(purchases(), 1);
  EXPECT_EQ(user().getEquipDevil(head), 1);

  http.always = nullptr;
  evolve();
  http.fail(http.requests.size() - 1);
  run(0.1f);
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  EXPECT_EQ(money().getDevilKey(), "500");
}

TEST_F(CostumeCoinsTest, WhatIsPaidForIsGrantedAfterItsScreenHasGone) {
  openHead(1, 20, "500", 200);
  http.always = nullptr;
  evolve();
  // The index is taken before the scene changes, because the stage may send requests of its own.
  const size_t request = http.requests.size() - 1;
  enterStage();
  http.answer(request, R"({"_suc":true,"_coin":0})");
  run(0.1f);
  EXPECT_EQ(user().getEquipDevil(head), 2);
}

TEST_F(CostumeCoinsTest, AnEvolutionWhoseReplyWasLostIsPaidOnce) {
  openHead(1, 20, "500", 450);
  const auto answer = http.always;
  // The server handles the request and books the coins, but the game is told of a timeout.
  http.always = [answer](const HttpDevice::Request& request) {
    answer(request);
    return HttpDevice::Reply{.succeeded = false, .status = 0, .body = "", .error = "timed out"};
  };
  evolve();
  tapText("t_ui_confirm");
  EXPECT_EQ(user().getEquipDevil(head), 1);

  http.always = answer;
  evolve();
  EXPECT_EQ(user().getEquipDevil(head), 2);
  // 450 - 200: the repeated request grants the item without being charged a second time.
  EXPECT_EQ(costumeCoins::balance(), 250);

  openHead(2, 20, "5000", 250);
  evolve();
  EXPECT_EQ(costumeCoins::balance(), 50) << "the next step has its own price";
}

TEST_F(CostumeCoinsTest, TheSpinnerGoesAlsoWhenTheSaveFails) {
  for (const bool isSaved : {false, true}) {
    useServer();
    openHead(1, 20, "500", 200);
    http.always = nullptr;
    evolve();
    // Two replies are given by hand, each to the newest request: first to the purchase, then to
    // the save that follows it. The loading popup must go whether that save ends with 500 or 200.
    http.answer(http.requests.size() - 1, R"({"_suc":true,"_coin":0})");
    run(0.1f);
    http.answer(http.requests.size() - 1, R"({"_success":true})", isSaved ? 200 : 500);
    run(0.1f);
    EXPECT_FALSE(PopupLoading::isShow());
  }
}

TEST_F(CostumeCoinsTest, AGradeBringsThePetsButtonBackUntilTheFifth) {
  user().setPetGradeDevil(pet::flash, 4, true);
  user().setPetLevel(devil, pet::flash, 100, true);
  give::costumeCoins(server(), 400);
  enterDomain();
  tap("PET");
  EXPECT_FALSE(in("PET_12", "UPGRADE")->isVisible());
  tap(in("PET_12", "ICON"));
  // The first try raises the grade from 4 to 5 for 200 coins. The second finds the highest grade
  // and must not send a request, so one purchase is counted.
  for (int tries = 0; tries < 2; ++tries) {
    domain().requestPetGradeCostumeCoin();
    run(0.2f);
  }
  EXPECT_EQ(purchases(), 1);
  EXPECT_EQ(user().getPetGradeDevil(pet::flash), 5);
  EXPECT_EQ(costumeCoins::balance(), 200);
  EXPECT_TRUE(in("PET_12", "UPGRADE")->isVisible());
}

TEST_F(CostumeCoinsTest, TheServerSellsOnlyWhatExistsAndAtItsPrice) {
  using Purchase = costumeCoins::Purchase;
  const Purchase cases[] = {{Purchase::EVOLUTION, 1, "0", 0, 1},
                            {Purchase::EVOLUTION, 200, "0", 4, 1},
                            {Purchase::EVOLUTION, 200, "0", 0, 17},
                            {Purchase::PET_GRADE, 200, "0", pet::chick, 1},
                            {Purchase::PET_GRADE, 200, "0", pet::flash, 5}};
  give::costumeCoins(server(), 1000);
  // None of these may succeed, and the success callback fails the test if one does. The first
  // offers 1 coin instead of 200; others ask for what doesn't exist, such as an evolution after
  // item 17 or a grade after the fifth.
  for (const Purchase& purchase : cases) {
    costumeCoins::spend(
        scene(), purchase, [] { FAIL(); }, nullptr);
    run(0.1f);
  }
  // The balance is fetched anew, so that the 1000 is the server's own count and shows that nothing
  // was booked.
  costumeCoins::refresh(scene());
  run(0.1f);
  EXPECT_EQ(costumeCoins::balance(), 1000);
}

}  // namespace
