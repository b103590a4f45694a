/*
 * Holds tables of requests and the state each table needs, and leaves the checking to HostileTest.
 * A test first notes what the player owns with give and changes what the server remembers of him
 * with prepare, then hands its rows to expectFairTrade, expectAnswers or expectNoTrade. Rows of a
 * test share one player and run in order, so a row may rest on what an earlier one was granted.
 * The second fixture does the same for timed events, with one list that is tried while the events
 * run and again after they end.
 */
#include "engine/base/Clock.h"
#include "game/core/TovUtils.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/expedition/loots/LootGrades.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "server/adventure/Guild.h"
#include "server/events/Events.h"
#include "server/missions/PrisonAchievements.h"
#include "server/prison/Prison.h"
#include "server/raid/Raid.h"
#include "tests/server/HostileTest.h"

// Every request that costs or pays something has a row here. The calls before a table give the player what
// its rows need.

namespace {

class HostileRequestsTest : public HostileTest {};

TEST_F(HostileRequestsTest, Prison) {
  // give only notes the amounts; expectFairTrade sets the wallet to them again before each row, so
  // no row can use up the tickets of the next.
  give(60, {E_ITEMS::PRISON_HEART, E_ITEMS::PRISON_TICKET});
  give(2000, {E_ITEMS::HELLTRIUM});
  // Unlike the purse, this state is set once for the whole table, so what one row takes from it is
  // missing for the rows after it.
  prepare([](Call& call) {
    prison::giftPoints(call) = 3000;
    call.document("jelly")["stored"] = 3;
  });
  // A row without a second text is sent as GET. One with {} is a POST that has no field to spoil,
  // so it is only asked soundly and repeated.
  expectFairTrade({
      {"/v16/result", "{}"},
      {"/freeticket", "{}"},
      {"/v1/user/advertisement/reward/{me}/1"},
      {"/v1/useticket", "{}"},
      {"/bafometz/reward/{me}/1"},
      {"/shop/user/purchase", R"({"_itemidx":301})"},
      {"/exchange/expand", R"({"_hellidx":2})"},
      {"/v1/exchange/trade", R"({"_hellidx":1,"_hell_count":1})"},
      {"/exchange/point", R"({"_hell_count":100})"},
      {"/jelly/buy", "{}"},
      {"/jelly/skill", R"({"_skillType":1})"},
      {"/jelly/explore/{me}"},
  });
}

TEST_F(HostileRequestsTest, Guild) {
  // The number beside an item is its kind, not an amount: the three relics are three separate
  // balances of 60.
  give(60, {E_ITEMS::ADVENTURE_TICKET,
            {E_ITEMS::ADVENTURE_CORE, 1},
            {E_ITEMS::ADVENTURE_RELIC, 1},
            {E_ITEMS::ADVENTURE_RELIC, 2},
            {E_ITEMS::ADVENTURE_RELIC, 3}});
  // The row for all missions comes after the single one has been asked until it gives nothing
  // more, and must still gain something. So more than mission 1 has to be due.
  prepare([](Call& call) {
    guild::levelOf(call, call.player) = 1;
    guild::count(call, guild::Task::SEND, 3);
    guild::count(call, guild::Task::CLAIM, 5);
  });
  // The first three rows name the same category and stage, so each meets the state that the ones
  // before it left.
  expectFairTrade({
      {"/adventure/UpdateAdventureArea", R"({"_category":1,"_stage":1,"_party_idx":1})"},
      {"/adventure/SkipAdventureArea", R"({"_category":1,"_stage":1,"_coin":5})"},
      {"/adventure/FinishAdventureArea", R"({"_category":1,"_stage":1})"},
      {"/adventure/RewardAdventureMission", R"({"_type":1,"_idx":1})"},
      {"/adventure/RewardALLAdventureMission", "{}"},
      {"/adventure/MakeAdventureRelic", R"({"_idx":1,"_count":1})"},
      {"/adventure/UpdateAdventureRelicLevel", R"({"_idx":1,"_count":1})"},
      {"/adventure/DecompositionAdventureRelic", R"({"_idx":1,"_count":10})"},
      {"/adventure/RewardAdventureRelicCollection", R"({"_idx":1})"},
  });
}

TEST_F(HostileRequestsTest, Missions) {
  constexpr int weeklyMission = 101, goals = 13;
  // One Calendar serves the prepared count and the rows, so that both name the same week. Should
  // the two differ, the row would ask for a week without the 5 counted here.
  const Calendar today(Clock::seconds());
  prepare([&today](Call& call) {
    call.document("missions")["week"].keptFor("season", today.week())["counts"][weeklyMission] = 5;
    prisonAchievement::reach(call, prisonAchievement::COSTUMES, 50);
  });
  expectFairTrade({
      {"/v1/mission/CompleteMission",
       TovUtils::format(R"({"_reset_type":1,"_season":%d,"_idx":%d})", today.week(), weeklyMission)},
      {"/v1/seasonpass/CompleteSeasonPass",
       TovUtils::format(R"({"_season":%d,"_index":1,"_type":0})", today.month())},
      {"/brisklark/specialmission/reward", R"({"_index":38})"},
      {"/v1/achievements/CompleteAchievements", R"({"_idx":8})"},
  });
  // The 13 goals are marked as claimed only now, so that the rows above meet a player for whom
  // they aren't marked yet. The last request then gets a table of its own.
  prepare([](Call& call) {
    for (int goal = 1; goal <= goals; ++goal) call.document("prison_achievements")["claimed"][0][goal] = true;
  });
  expectFairTrade({{"/achievements/FinishAchievements", "{}"}});
}

TEST_F(HostileRequestsTest, CostumesAndPets) {
  // The 100 is the kind of equipment, the same that the levelup row names as _equipidx; the amount
  // is 60 like the others. Costume coins needn't be given, as the fixture already notes 2000.
  give(60, {E_ITEMS::HONOR_POINT, E_ITEMS::PET_EQUIP_BOX, {E_ITEMS::PET_EQUIPMENT, 100}});
  expectFairTrade({
      {"/costume/v1/videocoin", "{}"},
      {"/costume/v1/rentcostume", R"({"_costumetype":6,"_costumenum":14})"},
      {"/costume/v5/buycostume", R"({"_costumetype":1,"_costumenum":2})"},
      {"/costume/v2/buycostumeset", R"({"_costumetype":7,"_costumenum":2})"},
      {"/costume/v1/buycostumelegend", R"({"_costumetype":1,"_costumenum":40})"},
      {"/costume/v1/buyhonor", R"({"_honor":1001})"},
      {"/costume/v3/buystone", R"({"_stonetype":1,"_stonecount":1,"_price":70})"},
      {"/v2/premiumSkin/buy", R"({"_shopidx":1})"},
      {"/v1/pet/buyCostume", R"({"_pet":1,"_costume":1,"_item_type":4,"_item_count":100})"},
      {"/pet/equip/v1/levelup", R"({"_equipidx":100,"_level":1})"},
      {"/pet/equip/v2/buybox", R"({"_idx":3})"},
      {"/pet/equip/v2/usebox", R"({"_type":1,"_count":1})"},
      {"/artifact/buy", R"({"_gen":1})"},
      {"/artifact/transcendence/buy", R"({"_grade":1})"},
      {"/costume/consumecoin", R"({"_category":2,"_type":9,"_num":1,"_coin":"200"})"},
  });
}

TEST_F(HostileRequestsTest, ShopAndGifts) {
  // These calls go out before the table, to set up the friend and the package that the rows need.
  // ask checks only for status 200 or 403, so a refusal told in the body would first show in the
  // row that rests on it.
  ask({"/v1/user/friend/request", R"({"_friend":1000001})"});
  ask({"/shop/timingPackage/activate", R"({"_idx":2,"_value":500})"});
  for (const int step : {500211, 500212, 500213})
    ask({"/shop/user/purchase", TovUtils::format(R"({"_itemidx":%d})", step)});
  // Item 202 is bought in the second row and its pension fetched in the third; swapped, the
  // pension would be asked for before it was bought.
  expectFairTrade({
      {"/shop/user/purchase", R"({"_itemidx":103})"},
      {"/shop/user/purchase", R"({"_itemidx":202})"},
      {"/v1/shop/user/pension/receive", R"({"_itemidx":202})"},
      {"/v1/shop/user/first/bonus/reward", R"({"_version":2})"},
      {"/v2/shop/user/growth/pass/receive", R"({"_itemidx":402,"_recvidx":1})"},
      {"/shop/timingPackage/free/reward", R"({"_idx":2,"_value":500})"},
      {"/shop/banner/bonus", R"({"_banneridx":2,"_grade":1})"},
      {"/v2/gift/receive/{me}/1"},
      {"/user/friend/point/all", "{}"},
      {"/v4/daily/kim"},
      {"/v3/dailySpecial/{me}/0/0/0/0"},
      {"/v1/event/monthlyAttendance/reward", R"({"_day":30,"_monthly":11,"_today":30})"},
      {"/user/town/reward", R"({"_type":1,"_condition":10})"},
  });
}

TEST_F(HostileRequestsTest, RaidAndExpedition) {
  give(2000, {E_ITEMS::SPIRIT_STONE});
  give(60, {E_ITEMS::FRIENDSHIP, E_ITEMS::CAT_FOOD, E_ITEMS::KRAKEN_TICKET});
  give(100, {{E_ITEMS::WEAPON_SPIRIT, 1}, {E_ITEMS::LOOT, 1}});
  for (const auto grade : loots::grades) give(20, {loots::pieceOf(grade)});
  // The counter is filed under raid::attacks as a number, hence the cast. It is set before the
  // table, so that the quest rows needn't wait for 15 real attacks.
  prepare([](Call& call) { raid::stateOf(call)["counts"][static_cast<int>(raid::attacks)] = 15; });
  // Making a loot, shortening the wait and fetching it all concern slot 1, so these three rows
  // have to stay in this order.
  expectFairTrade({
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
      {"/expedition/mission/ticket/{me}"},
      {"/expedition/cat/gift", R"({"_count":5})"},
      {"/expedition/cat/buyskill", R"({"_type":2})"},
      {"/expedition/cat/loot/levelup", R"({"_idx":1})"},
      {"/expedition/cat/loot/making", R"({"_slotidx":1,"_normal_count":6,"_rare_count":4})"},
      {"/expedition/cat/loot/making/savetime", R"({"_slotidx":1,"_count":9,"_cost":90})"},
      {"/expedition/cat/loot/make/complete", R"({"_slotidx":1})"},
      {"/v1/event/point/draw/update", R"({"_eventseason":4922,"_type":"FRIEND_POINT","_order":3})"},
  });
}

// These move no goods, or only after a wait, or do without the fields that hold nonsense.
TEST_F(HostileRequestsTest, TheRestIsAnswered) {
  prepare([](Call& call) {
    raid::stateOf(call)["exp"] = 1000000;
    raid::grantAbilityPoints(call, 5);
  });
  // expectAnswers never fills the purse, so these rows run without the amounts noted by give. It
  // demands no movement of goods, only an accepted status and no second effect for the same key.
  expectAnswers({
      {"/new/raid/BuyRaidAttackCount", R"({"_season":1,"_type":1})"},
      {"/new/raid/UpdateRaidAbility", R"({"_season":1,"_type":0,"_costume":0})"},
      {"/new/raid/UpdateRaidAbility", R"({"_season":1,"_type":1,"_costume":1})"},
      {"/new/raid/WearWeaponSpirit", R"({"_index":1})"},
      {"/v1/expedition/mission/read/{me}"},
      {"/v1/expedition/mission/update", R"({"_idx":1,"_pet":1,"_friend":1})"},
      {"/v1/expedition/mission/finish", R"({"_idx":1})"},
      {"/expedition/cat/name", R"({"_name":"Tom"})"},
      {"/v1/event/point/draw/bonusUpdate", R"({"_eventseason":4922,"_order":1})"},
      {"/event/race/update/ads", R"({"_type":1})"},
      {"/event/race/info", R"({"_costume_list":[1,1,-1]})"},
      {"/event/limit/cion/info", R"({"_stones":[1]})"},
      {"/event/cooperative/update", R"({"_type":1})"},
      {"/v16/result", R"({"_prison_type":2,"_heart":0,"_count":0,"_kill":9,"_hp":"5"})"},
      {"/achievements/UpdateAchievementsCount", R"({"_kind":3,"_count":9})"},
      {"/v1/mission/UpdatemissionCount", R"({"_reset_type":0,"_mission_list":[{"idx":1,"count":5}]})"},
      {"/badge/slot/update", R"({"_slot_list":[0,0,0,0,0]})"},
      {"/adventure/GiftAdventureGummie", "{}"},
      {"/shop/timingPackage/activate", R"({"_idx":2,"_value":500})"},
      {"/v2/shop/user/isPurchase", R"({"_itemidx":101})"},
      {"/v1/shop/banner", R"({"_grade":0})"},
  });
}

TEST_F(HostileRequestsTest, YesterdaysLostCheckInDoesNotAnswerTodays) {
  const Wish checkIn = {"/v3/dailySpecial/{me}/0/0/0/0"};
  const auto coins = [this] {
    int64_t balance = 0;
    prepare([&](Call& call) { balance = call.wallet().balance(E_ITEMS::COSTUME_COIN); });
    return balance;
  };
  // Five seconds on either side of midnight put the same key on two days. If the key alone named
  // the deed, the second check-in would be answered from memory and pay nothing.
  const int64_t midnight = Calendar(Clock::seconds()).nextDay();
  setTime(midnight - 5);
  ask(checkIn, "key");
  const int64_t yesterday = coins();
  setTime(midnight + 5);
  ask(checkIn, "key");
  const int64_t today = coins();
  EXPECT_GT(today, yesterday);
  // The same day and the same key: now it is a repeat, and the balance has to stay.
  ask(checkIn, "key");
  EXPECT_EQ(coins(), today);
}

// --- Timed events -------------------------------------------------------------------------------

class HostileEventsTest : public HostileTest {
 protected:
  // The base constructor has already moved the clock by 15 days, so today is the moved date. The
  // total of 100 is filed under the first day of the running round, so the cooperation has to be
  // running by now.
  HostileEventsTest() {
    give(2000, {E_ITEMS::TRADING_COIN});
    give(60, {E_ITEMS::EVENT_TICKET, E_ITEMS::BINGO_TICKET});
    prepare([](Call& call) {
      call.document("visits")["first_visit"] = call.today().day();
      call.document("visits")["return"] = call.today().day();
      call.document("cooperation")
          .keptFor("round", events::running(call, timedEvent::cooperation).firstDay())["total"] = 100;
      call.document("pet equipment")["event boxes"] = 3;
    });
  }

  // A visit of today begins the first three, of which the shortest comes first.
  const std::vector<Wish> wishes = {
      {"/shop/user/purchase", R"({"_itemidx":400000})", timedEvent::returnPackage},
      {"/event/returnuserattendance/reward", "{}", timedEvent::returnAttendance},
      {"/event/newuserattendance/reward", "{}", timedEvent::newPlayerAttendance},
      {"/event/bingo/useTicket/{me}", "", timedEvent::bingo},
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
      {"/event/fishing/info/{me}", "", timedEvent::fishing},
      {"/event/fishing/buyBait", R"({"_count":10,"_price":2})", timedEvent::fishing},
      {"/event/fishing/reward", R"({"_count":10})", timedEvent::fishing},
      {"/event/fishing/board/reward", "{}", timedEvent::fishing},
      {"/pet/equip/v2/usebox", R"({"_type":2,"_count":1})", timedEvent::petEquipBox},
  };
};

// waitFor only moves time forward, so the order of the list counts: an event that ends while an
// earlier row waits could be missed.
TEST_F(HostileEventsTest, WhileTheyRun) {
  expectFairTrade(wishes);
}

TEST_F(HostileEventsTest, OnceTheyAreOver) {
  for (const Wish& wish : wishes) {
    // Bingo never pauses.
    if (wish.event == timedEvent::bingo) continue;
    // Waiting first for the start makes the end that follows a real one, rather than the time
    // before the event.
    waitFor(wish.event, true);
    // The race's stake is his before it ends.
    ask({"/event/race/info", "{}"});
    waitFor(wish.event, false);
    // In the days that close these two, prizes can still be fetched.
    if (wish.event == timedEvent::tradingMarket) waitFor(timedEvent::tradingMarketOver, false);
    if (wish.event == timedEvent::cooperation) waitFor(timedEvent::cooperationOver, false);
    // expectNoTrade fills the purse first, so that a refusal doesn't come from empty pockets.
    expectNoTrade(wish);
  }
}

}  // namespace
