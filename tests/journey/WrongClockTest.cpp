/*
 * Checks that a session played with a clock that runs ahead leaves no trace once the clock is
 * right again. Two players are prepared alike and do the same things on the same evening, one with
 * the right time and one with the wrong one. Afterwards the end times the server reports and the
 * moments in its documents must be plausible, and on the next day both must be granted the same
 * things. The clock is set while no game is running, between quit and playAgain.
 */
#include <regex>
#include <set>

#include "engine/base/Clock.h"
#include "game/core/TovUtils.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "server/raid/Raid.h"
#include "tests/support/give/Adventure.h"
#include "tests/support/give/Progress.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

constexpr int64_t hour = 60 * 60, day = 24 * hour;

// The name becomes part of the test's name, so it has to consist of letters, digits or
// underscores.
struct Mistake {
  const char* name;
  int64_t secondsAhead;
};

// Two players come equally far on the same day. One of them has a single session with a clock that is ahead,
// and does there all that a day offers.
class WrongClockTest : public ScriptedPlayer, public testing::WithParamInterface<Mistake> {
 protected:
  struct Player {
    std::string device, userId;
    int number = 0;
  };

  // Prepares one player and quits, so that the next can start on a device of its own. Both go
  // through the same steps, because the comparison at the end takes one as the measure for the
  // other.
  Player begin(const std::string& device) {
    playFromFirstStart(device);
    give::veteranOnFloor(1001);
    UserInfo* user = UserInfo::getInstance();
    user->setHighFloor(E_PLACE::NORMAL, 1001);
    user->setEquipHigh(E_PLACE::NORMAL, 76);
    for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet)
      user->setPetLevel(E_PLACE::NORMAL, pet, 1, true);
    DataManager::getInstance()->saveAllData();
    const int number = AccountManager::getInstance()->getUserIdx();
    // Both get the same 3000 of each, so a difference found later can't come from their purses.
    server().with(number, [](Call& call) {
      for (const E_ITEMS item : {E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL, E_ITEMS::KRAKEN_TICKET,
                                 E_ITEMS::CAT_FOOD, E_ITEMS::LOOT_PIECE_1, E_ITEMS::DRAGON_BALL})
        call.wallet().setBalance(item, 3000);
    });
    const Player player = {device, AccountManager::getInstance()->getUserID(), number};
    quit();
    return player;
  }

  void doWhatADayOffers() {
    takeDailyGift();
    greetFriends(3);
    takeFreeProducts();
    visitGuild();
    visitRaid();
    visitExpedition();
    visitBook();
    visitPrison(1);
    claimMissions();
  }

  // Asks the server as this player without a running game. Without fields it is a GET, with fields
  // a POST; a request that should be a POST but has nothing to say therefore passes "{}".
  Json ask(const Player& player, const std::string& path, const std::string& fields = "") {
    return Json::parse(server()
                           .answer({fields.empty() ? "GET" : "POST", path,
                                    "useridx=" + std::to_string(player.number), "_data=" + fields})
                           .body);
  }
  // A fingerprint of what he owns: the wallet as text, followed by the number of the last mail.
  // New mail changes it even when the wallet stays the same.
  std::string goodsOf(const Player& player) {
    std::string goods;
    server().with(player.number, [&goods](Call& call) {
      goods = call.document("wallet").json().text() + call.document("mail")["last_idx"].json().text();
    });
    return goods;
  }

  // Tries all that comes once a day or after a wait, and tells what was granted.
  std::set<std::string> tryAll(const Player& player) {
    const std::string me = std::to_string(player.number);
    const Calendar today(Clock::seconds());
    // The remainder makes 12 turn into 1, so the month sent stays between 1 and 12. The season is
    // asked from the server, since the raid request below has to name the current one.
    const int month = today.month() % 12 + 1, season = ask(player, "/new/raid/info/" + me)["_season"].toInt();
    struct Wish {
      const char* name;
      std::string path, fields = "";
    };
    const Wish wishes[] = {
        {"daily gift", "/v4/daily/" + player.userId},
        {"stamp", "/v3/dailySpecial/" + me + "/0/0/0/0"},
        {"newcomer's gift", "/event/newuserattendance/reward", "{}"},
        {"monthly gift", "/v1/event/monthlyAttendance/reward",
         TovUtils::format(R"({"_day":%d,"_monthly":%d,"_today":%d})", today.dayOfMonth(), month,
                          today.dayOfMonth())},
        {"good of the day", "/shop/user/purchase", R"({"_itemidx":101})"},
        {"subscription", "/v1/shop/user/pension/receive", R"({"_itemidx":202})"},
        {"friends", "/user/friend/point/all", "{}"},
        {"costume video", "/costume/v1/videocoin", "{}"},
        {"prison video", "/freeticket", "{}"},
        {"raid", "/new/raid/AttackRaid", TovUtils::format(R"({"_season":%d,"_count":1})", season)},
        {"raid video", "/new/raid/BuyDragonBall", R"({"_isADS":1})"},
        {"party", "/adventure/FinishAdventureArea", R"({"_category":1,"_stage":1})"},
        {"kraken", "/expedition/mission/ticket/" + me},
        {"cat", "/expedition/cat/explore/" + me},
        {"loot", "/expedition/cat/loot/make/complete", R"({"_slotidx":1})"},
    };
    std::set<std::string> granted;
    for (const auto& [name, path, fields] : wishes) {
      // Taken anew before each wish, because the wishes before it may have changed the goods
      // already.
      const std::string before = goodsOf(player);
      // A reply without a reward reads as an empty list and counts as none. Some grants show in
      // the reply and others only in wallet or mail, so either sign is enough.
      const bool isRewarded = ask(player, path, fields)["_reward"].toText("[]") != "[]";
      if (isRewarded || goodsOf(player) != before) granted.insert(name);
    }
    return granted;
  }

  // The numbers in all documents that read as a moment within a year from the next month on.
  std::string momentsFarAhead() {
    std::string found;
    const int64_t now = Clock::seconds();
    // Player 1 merely opens a call; through it the documents of all players are read, and those
    // that belong to everybody.
    server().with(1, [&](Call& call) {
      std::vector<int> owners = call.players.all();
      owners.push_back(Players::everybody);
      for (const int owner : owners) {
        for (const std::string& feature : call.players.featuresOf(owner)) {
          const std::string text = call.players.readText(owner, feature);
          // Takes a key that doesn't begin with "round" and exactly ten digits after it, also when
          // they open a list, as in "end":[1700000000. Of a longer list only the first number is
          // seen, and longer numbers don't match.
          static const std::regex moment(R"re("(?!round)([^"]*)":\[?([0-9]{10})\b)re");
          for (std::sregex_iterator each(text.begin(), text.end(), moment), end; each != end; ++each) {
            const int64_t value = std::stoll((*each)[2]);
            // A moment written a year ahead lies about 365 days from now, well between the two
            // bounds. Ordinary waits of up to 40 days stay below them.
            if (value > now + 40 * day && value < now + 500 * day)
              found += feature + ": " + each->str() + "\n";
          }
        }
      }
    });
    return found;
  }
};

TEST_P(WrongClockTest, LeavesNothingBehind) {
  // Both players begin while the clock is right, so the wrong time touches a single session and
  // not their first start.
  const Player twin = begin("twin"), me = begin("home");
  // In the evening, so that five hours reach the next day.
  const int64_t evening = Calendar::startOf(Calendar(Clock::seconds()).day()) + 20 * hour;
  setTime(evening);
  playAgain(twin.device);
  doWhatADayOffers();
  quit();
  setTime(evening + GetParam().secondsAhead);
  playAgain(me.device);
  doWhatADayOffers();
  quit();
  // Subtracts from the time it is now, not from the evening, so the time spent playing stays on
  // the clock.
  setTime(Clock::seconds() - GetParam().secondsAhead);

  playAgain();
  EXPECT_EQ(UserInfoConfig::getInstance()->getSaveTimeDiff(), 0);
  const std::string number = std::to_string(me.number);
  // The limits are counted from the right time. A run of eight hours begun with the clock five
  // hours ahead would end thirteen hours from now and fail here.
  for (const Json run : ask(me, "/adventure/info/" + number)["_adventure_area_list"])
    EXPECT_LE(run["end_time"].toInt64(), Clock::seconds() + 8 * hour);
  for (const Json slot : ask(me, "/expedition/cat/loot/info/" + number)["_slotdata"])
    EXPECT_LE(slot["total_seconds"].toInt64(), 6 * hour);
  EXPECT_LE(ask(me, "/new/raid/info/" + number)["_end_season_time"].toInt64(), Clock::seconds() + 7 * day);
  quit();
  EXPECT_EQ(momentsFarAhead(), "");

  // From the evening, fourteen hours lead to about ten in the morning. That is a new day for both,
  // so what the twin is granted shows what the other should get too.
  setTime(Clock::seconds() + 14 * hour);
  EXPECT_EQ(tryAll(me), tryAll(twin));
}

INSTANTIATE_TEST_SUITE_P(, WrongClockTest,
                         testing::Values(Mistake{"FiveHours", 5 * hour}, Mistake{"AYear", 365 * day}),
                         [](const auto& mistake) { return mistake.param.name; });

}  // namespace
