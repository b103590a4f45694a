#include "engine/base/Clock.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/expedition/loots/LootGrades.h"
#include "server/Server.h"
#include "server/events/Events.h"
#include "server/raid/Raid.h"
#include "tests/support/GameTest.h"

// What the game would never ask of the raid, the spirits, the expedition, the town and the timed events.

namespace {

constexpr int64_t day = 24 * 60 * 60;

constexpr const char* oddValues[] = {"null",  "-1",     "-2147483648", "9223372036854775807",
                                     "1e300", R"("1")", "[1]"};

struct Wish {
  // One that ends in "/" is a GET, with the player's number behind it.
  std::string path;
  // Sound ones for the player of these tests.
  std::string fields = "";
  // The event without which it has to be refused.
  int event = 0;
};

// Each of these costs something or pays something, once those before it have been granted.
const Wish wishes[] = {
    {"/new/raid/AttackRaid", R"({"_season":1,"_count":1})"},
    {"/new/raid/BuyRaidAttackCount", R"({"_season":1,"_type":2})"},
    {"/new/raid/BuyDragonBall", R"({"_isADS":1})"},
    {"/new/raid/CompleteRaidQuest", R"({"_season":1,"_index":1})"},
    {"/new/raid/CompleteAllRaidQuest", R"({"_season":1})"},
    {"/new/raid/market/info", R"({"_isNew":1})"},
    {"/new/raid/BuyDragonMarket", R"({"_idx":1})"},
    {"/new/raid/SummonWeaponSpirit", R"({"_count":11})"},
    {"/new/raid/WeaponSpiritMileageReward", R"({"_index":1})"},
    {"/new/raid/ReinforcementWeaponSpirit", R"({"_index":1})"},
    {"/new/raid/SmeltingWeaponSpirit", R"({"_index":1})"},
    {"/new/raid/ComposeWeaponSpirit", R"({"_index":1,"_count":1})"},
    {"/new/raid/UpdateSpiritContract", "{}"},
    {"/expedition/mission/ticket/"},
    {"/expedition/cat/gift", R"({"_count":5})"},
    {"/expedition/cat/buyskill", R"({"_type":2})"},
    {"/expedition/cat/loot/levelup", R"({"_idx":1})"},
    {"/expedition/cat/loot/making", R"({"_slotidx":1,"_normal_count":6,"_rare_count":4})"},
    {"/expedition/cat/loot/making/savetime", R"({"_slotidx":1,"_count":9,"_cost":90})"},
    {"/expedition/cat/loot/make/complete", R"({"_slotidx":1})"},
    {"/v1/event/point/draw/update", R"({"_eventseason":4922,"_type":"FRIEND_POINT","_order":3})"},
    {"/user/town/reward", R"({"_type":1,"_condition":10})"},
    {"/event/bingo/useTicket/", "", timedEvent::bingo},
    {"/event/bingo/reward", R"({"_num":26})", timedEvent::bingo},
    {"/event/bingo/questReward", R"({"_idx":1})", timedEvent::bingo},
    {"/event/halloween/board/ads", "{}", timedEvent::boardGame},
    {"/event/halloween/board/reward", "{}", timedEvent::boardGame},
    {"/event/race/info", "{}", timedEvent::horseRace},
    {"/event/race/update/investment", R"({"_idx":1,"_count":1000})", timedEvent::horseRace},
    {"/event/race/reward",
     R"({"_rank_list":[{"idx":1,"rank":1},{"idx":2,"rank":2},{"idx":3,"rank":3},{"idx":4,"rank":4},
                       {"idx":5,"rank":5},{"idx":6,"rank":6}]})",
     timedEvent::horseRace},
    {"/event/limit/coin/summon", R"({"_boxidx":1,"_count":10})", timedEvent::limitedDraw},
    {"/event/limit/coin/reward", R"({"_count":5})", timedEvent::limitedDraw},
    {"/event/cooperative/reward", R"({"_type":101,"_level":1})", timedEvent::cooperation},
    {"/event/tradingmarket/buyTradingMarket", R"({"_index":1})", timedEvent::tradingMarket},
    {"/event/fishing/info/", "", timedEvent::fishing},
    {"/event/fishing/buyBait", R"({"_count":10,"_price":2})", timedEvent::fishing},
    {"/event/fishing/reward", R"({"_count":10})", timedEvent::fishing},
    {"/event/fishing/board/reward", "{}", timedEvent::fishing},
};

// These move no goods, or only after a wait.
const Wish otherWishes[] = {
    {"/new/raid/UpdateRaidAbility", R"({"_season":1,"_type":1,"_costume":1})"},
    {"/new/raid/WearWeaponSpirit", R"({"_index":1})"},
    {"/v1/expedition/mission/read/"},
    {"/v1/expedition/mission/update", R"({"_idx":1,"_pet":1,"_friend":1})"},
    {"/v1/expedition/mission/finish", R"({"_idx":1})"},
    {"/expedition/cat/name", R"({"_name":"Tom"})"},
    {"/v1/event/point/draw/bonusUpdate", R"({"_eventseason":4922,"_order":1})"},
    {"/event/race/update/ads", R"({"_type":1})"},
    {"/event/race/info", R"({"_costume_list":[1,1,-1]})"},
    {"/event/limit/cion/info", R"({"_stones":[1]})"},
    {"/event/cooperative/update", R"({"_type":1})"},
};

// The wish with each odd value in each of its fields.
std::vector<Wish> spoilt(const Wish& wish) {
  std::vector<Wish> all;
  for (const std::string& name : Document::parse(wish.fields).names()) {
    for (const char* odd : oddValues) {
      Document fields = Document::parse(wish.fields);
      fields[name] = Document::parse(odd);
      all.push_back({wish.path, fields.json().text()});
    }
  }
  return all;
}

class HostileRequestsTest : public GameTest {
 protected:
  HostileRequestsTest() {
    useGamePackage();
    useServer();
    _player = Json::parse(ask({"/v3/user/info", R"({"_userid":"kim"})"}).body)["_useridx"].toInt();
    // On this day the most events run together.
    setTime(Clock::seconds() + 15 * day);
    server().with(_player, [](Call& call) {
      for (const E_ITEMS item :
           {E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL, E_ITEMS::SPIRIT_STONE, E_ITEMS::TRADING_COIN})
        call.wallet().setBalance(item, 2000);
      for (const E_ITEMS item : {E_ITEMS::FRIENDSHIP, E_ITEMS::CAT_FOOD, E_ITEMS::KRAKEN_TICKET,
                                 E_ITEMS::EVENT_TICKET, E_ITEMS::BINGO_TICKET})
        call.wallet().setBalance(item, 60);
      for (const auto grade : loots::grades) call.wallet().setBalance(loots::pieceOf(grade), 20);
      for (const E_ITEMS kind : {E_ITEMS::WEAPON_SPIRIT, E_ITEMS::LOOT})
        call.wallet().setBalance({kind, 1}, 100);
      raid::stateOf(call)["counts"][static_cast<int>(raid::attacks)] = 15;
      call.document("cooperation")
          .keptFor("round", events::running(call, timedEvent::cooperation).firstDay())["total"] = 100;
    });
  }

  Answer ask(const Wish& wish, const std::string& key = "") {
    const std::string me = std::to_string(_player);
    const bool isGet = wish.path.ends_with('/');
    const Answer answer = server().answer({isGet ? "GET" : "POST", isGet ? wish.path + me : wish.path,
                                           "useridx=" + me, "_data=" + wish.fields, key});
    EXPECT_EQ(answer.status, 200) << wish.path << " " << wish.fields;
    return answer;
  }

  std::string wallet() {
    std::string text;
    server().with(_player, [&text](Call& call) { text = call.document("wallet").json().text(); });
    return text;
  }

  // Whether the request has paid or charged anything.
  bool movesGoods(const Wish& wish) {
    const std::string before = wallet();
    const std::string reward = Json::parse(ask(wish).body)["_reward"].toText("[]");
    return reward != "[]" || wallet() != before;
  }

  // Lets days pass until the event runs, or until it doesn't.
  void waitFor(int event, bool runs) {
    for (int days = 0; days < 28; ++days) {
      bool isRunning = false;
      server().with(_player,
                    [&](Call& call) { isRunning = static_cast<bool>(events::running(call, event)); });
      if (isRunning == runs) return;
      setTime(Clock::seconds() + day);
    }
    ADD_FAILURE() << "Waited in vain for event " << event;
  }

 private:
  int _player = 0;
};

TEST_F(HostileRequestsTest, NonsenseMovesNoGoodsAndSenseRunsDry) {
  constexpr int endless = 100;
  for (const Wish& wish : wishes) {
    if (wish.event != 0) waitFor(wish.event, true);
    for (const Wish& odd : spoilt(wish)) EXPECT_FALSE(movesGoods(odd)) << odd.path << odd.fields;
    int granted = 0;
    while (granted < endless && movesGoods(wish)) ++granted;
    EXPECT_GT(granted, 0) << wish.path;
    EXPECT_LT(granted, endless) << wish.path;
  }
}

TEST_F(HostileRequestsTest, WhatIsAskedAgainWithItsKeyIsPaidAndChargedOnce) {
  for (const Wish& wish : wishes) {
    if (wish.event != 0) waitFor(wish.event, true);
    const auto result = [&] { return Json::parse(ask(wish, wish.path).body)["_result"].toInt(); };
    const int first = result();
    const std::string left = wallet();
    EXPECT_EQ(result(), first) << wish.path;
    EXPECT_EQ(wallet(), left) << wish.path;
  }
}

TEST_F(HostileRequestsTest, NonsenseIsAnsweredWhereNothingIsPaid) {
  for (const Wish& wish : otherWishes) {
    ask(wish);
    for (const Wish& odd : spoilt(wish)) ask(odd);
  }
}

TEST_F(HostileRequestsTest, AnEventThatIsOverSellsAndPaysNothing) {
  for (const Wish& wish : wishes) {
    // Bingo never pauses.
    if (wish.event == 0 || wish.event == timedEvent::bingo) continue;
    waitFor(wish.event, true);
    // The race's stake is his before it ends.
    ask({"/event/race/info", "{}"});
    waitFor(wish.event, false);
    // In the days that close these two, prizes can still be fetched.
    if (wish.event == timedEvent::tradingMarket) waitFor(timedEvent::tradingMarketOver, false);
    if (wish.event == timedEvent::cooperation) waitFor(timedEvent::cooperationOver, false);
    EXPECT_FALSE(movesGoods(wish)) << wish.path;
  }
}

}  // namespace
