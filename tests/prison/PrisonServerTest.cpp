/*
 * Plays the prison's rules through the requests a client would send and reads the results back
 * from the server. Both forms of ask send, step once and return the reply; info, report and skip
 * build on them, while give and onServer change or read the player's data directly. Hearts,
 * quests, tickets and videos all follow the clock, which the tests move with wait.
 */
#include "game/core/UtilsDate.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/net/TovHttpNew.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/shell/account/AccountManager.h"
#include "server/Server.h"
#include "server/events/Events.h"
#include "tests/support/GameTest.h"

namespace {

constexpr int minute = 60, day = 24 * 60 * minute;

class PrisonServer : public GameTest {
 protected:
  using Fields = std::vector<std::pair<const char*, int>>;
  PrisonServer() { readyToPlay(); }

  Json ask(TovHttpNew request) {
    Json answer;
    request.send([&](const ServerReply& reply) { answer = reply.json(); });
    step();
    return answer;
  }
  Json ask(const std::string& path, const Fields& fields = {}) {
    TovHttpNew request = TovHttpNew::ofPlayer(path);
    for (const auto& [name, value] : fields) request.setData(name, value);
    return ask(request);
  }
  int info(const char* member, int type = 1) {
    return ask("/game/info", {{"_prison_type", type}})[member].toInt();
  }
  bool report(int kills) {
    // The count sent is the one the server holds at this moment. The test over midnight builds its
    // own request instead, to send a count from the day before.
    return ask("/v16/result", {{"_count", info("_count")}, {"_kill", kills}})["_resultsuc"].toBool();
  }
  bool skip(int runs, int type = 1) {
    return ask("/v16/result", {{"_heart", runs}, {"_prison_type", type}})["_resultsuc"].toBool();
  }
  void onServer(const std::function<void(Call&)>& step) {
    server().with(AccountManager::getInstance()->getUserIdx(), step);
  }
  void give(E_ITEMS item, int count) {
    onServer([=](Call& call) { call.wallet().pay(item, count); });
  }
  void wait(int seconds) { setTime(UtilsDate::getTime() + seconds); }
};

TEST_F(PrisonServer, HeartsGrowBackUpToFiveAndGiftsComeOnTop) {
  wait(600 * minute);
  ASSERT_TRUE(skip(5));
  EXPECT_FALSE(report(10));
  // A heart takes 15 minutes, so 40 bring two and leave the third 5 minutes short. The ten hours
  // passed with full hearts earlier count for nothing.
  wait(40 * minute);
  EXPECT_EQ(info("_heart"), 2);
  EXPECT_EQ(info("_heart_time"), 5 * minute);

  wait(day);
  give(E_ITEMS::PRISON_HEART, 200);
  EXPECT_EQ(info("_heart"), 205);
  wait(day);
  // 205 - 201 = 4. The wait begins on falling below five, so its full 15 minutes are still ahead
  // despite the day that went by.
  ASSERT_TRUE(skip(201));
  EXPECT_EQ(info("_heart"), 4);
  EXPECT_EQ(info("_heart_time"), 15 * minute);
  onServer([](Call& call) { EXPECT_EQ(call.endOfWait("prison").toInt64(), call.now + 15 * minute); });
}

TEST_F(PrisonServer, RefusesRunsThatCannotBe) {
  EXPECT_FALSE(skip(6));
  EXPECT_FALSE(skip(-1));
  EXPECT_FALSE(skip(1, 2));
  EXPECT_EQ(info("_heart"), 5);
}

TEST_F(PrisonServer, QuestsPayOnceADayAndRunsOnlyTheFirstTwenty) {
  give(E_ITEMS::PRISON_HEART, 100);
  ASSERT_TRUE(report(60));
  EXPECT_EQ(info("_coin"), 10 + 5 + 5 + 1);
  ASSERT_TRUE(report(30));
  // A lower report does not pull down the 60 already reached that day.
  EXPECT_EQ(info("_kill"), 60);
  EXPECT_EQ(info("_kill_h", 2), 0);
  ASSERT_TRUE(skip(40));
  // The last term is what the runs themselves pay: 1 after the first, and no more than 20 after
  // 42.
  EXPECT_EQ(info("_coin"), 45 + 5 + 5 + 20);

  // The prison's event runs in the following week.
  wait(7 * day);
  onServer([](Call& call) { ASSERT_TRUE(events::running(call, timedEvent::prison)); });
  EXPECT_EQ(info("_q1") + info("_kill") + info("_count"), 0);
  ASSERT_TRUE(report(0));
  // 75 are left from the week before (45 + 5 + 5 + 20). During the event the single run pays 2
  // instead of 1.
  EXPECT_EQ(info("_coin"), 75 + 10 + 2);
  // 43 runs (1 + 1 + 40 + 1) at 10 each.
  EXPECT_EQ(info("_returnCount"), 430);
  onServer([](Call& call) {
    Document& counts = call.document("prison_achievements")["counts"];
    EXPECT_EQ(counts[+prisonAchievement::RUNS].toInt(), 43);
    EXPECT_EQ(counts[+prisonAchievement::MOST_KILLS].toInt(), 60);
  });
}

TEST_F(PrisonServer, ARunOverMidnightDoesNotBringYesterdaysKillsAlong) {
  ASSERT_TRUE(report(500));
  wait(day);
  EXPECT_TRUE(ask("/v16/result", {{"_count", 1}, {"_kill", 530}})["_resultsuc"].toBool());
  EXPECT_EQ(info("_count"), 1);
  EXPECT_EQ(info("_kill"), 0);
}

TEST_F(PrisonServer, ATicketIsWorthTheSameBeforeAndAfterAQuest) {
  const auto use = [this] { return ask("/v1/useticket")["_result"].toInt(); };
  EXPECT_EQ(use(), 2);
  give(E_ITEMS::PRISON_TICKET, 6);
  ASSERT_TRUE(report(0));
  EXPECT_EQ(use(), 1);
  ASSERT_TRUE(report(0));
  // One run came before the ticket and one after, yet the quests' 20 is doubled as a whole. The 2
  // for the runs themselves is not multiplied.
  EXPECT_EQ(info("_coin"), 2 * 20 + 2);
  for (int more = 0; more < 4; ++more) EXPECT_EQ(use(), 1);
  // Five tickets are the day's limit. The sixth is refused, not spent, and still there the next
  // day.
  EXPECT_EQ(use(), 3);
  EXPECT_EQ(info("_coin"), 7 * 20 + 2);
  wait(day);
  EXPECT_EQ(ask("/game/info")["_event"].toDouble(), 1);
  EXPECT_EQ(info("_ticket"), 1);
}

TEST_F(PrisonServer, VideosPayAFewTimesADay) {
  for (const int hearts : {7, 9, 11, 0}) EXPECT_EQ(ask("/freeticket")["_heart"].toInt(), hearts);
  const auto extra = [this] {
    return ask(TovHttpNew(HttpRequest::Type::GET, "/v1/user/advertisement/reward/1/1"))["_result"].toInt();
  };
  EXPECT_EQ(extra(), 2);
  ASSERT_TRUE(report(0));
  EXPECT_EQ(extra(), 1);
  EXPECT_EQ(extra(), 3);
  wait(day);
  // 11 less one for the run, plus 2 from the extra video; above five, the night adds nothing.
  EXPECT_EQ(info("_heart"), 12);
  EXPECT_EQ(info("_ads_count"), 3);
}

}  // namespace
