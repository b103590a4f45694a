/*
 * Talks to the race server without any screens and checks what bets, videos, finish orders and the
 * calendar do to coins, tickets and standings. The helpers send a request, let its reply arrive
 * and return its result code, while standings, skin tickets and letters are read inside the
 * server. Asking for the info is not a mere read: it also hands out the season's reward, and
 * coins() asks for it too, so the order of calls matters in the season tests.
 */
#include "game/core/net/TovHttpNew.h"
#include "tests/race/RaceTest.h"

namespace {

class RaceServerTest : public RaceTest {
 protected:
  void SetUp() override {
    RaceTest::SetUp();
    info();
  }
  Json send(TovHttpNew request) {
    Json answer;
    request.send([&](const ServerReply& reply) { answer = reply.json(); });
    // The callback writes to a local variable, so the reply has to arrive before this method
    // returns.
    step();
    return answer;
  }
  // The riders of every race are the skins 1 to 6.
  Json info() { return send(TovHttpNew::ofPlayer("/event/race/info")); }
  int bet(int skin, double count) {
    TovHttpNew request = TovHttpNew::ofPlayer("/event/race/update/investment");
    request.setData("_idx", skin);
    request.setDataDouble("_count", count);
    return send(request)["_result"].toInt();
  }
  int watch(E_RACE_ADS type) {
    TovHttpNew request = TovHttpNew::ofPlayer("/event/race/update/ads");
    request.setData("_type", static_cast<int>(type));
    return send(request)["_result"].toInt();
  }
  int finish(const std::vector<int>& winnerFirst = {1, 2, 3, 4, 5, 6}) {
    std::vector<TovHttpModelNew> placings;
    for (const int skin : winnerFirst) {
      std::vector<TovHttpModelNew> members(2);
      // The rank is the number of placings so far plus one, so it must be read before this placing
      // is added.
      members[0].setData("rank", static_cast<int>(placings.size()) + 1);
      members[1].setDataDouble("idx", skin);
      placings.emplace_back().setData("", members, true);
    }
    TovHttpNew request = TovHttpNew::ofPlayer("/event/race/reward");
    request.setDataObjecArray("_rank_list", placings);
    return send(request)["_result"].toInt();
  }
  int64_t coins() { return info()["_event_coin"].toInt64(); }
  std::vector<rankings::Standing> standings() {
    std::vector<rankings::Standing> all;
    onServer([&](Call& call) { all = rankings::standings(call, rankings::Board::EVENT_RACE); });
    return all;
  }
  int64_t skinTickets() {
    int64_t count = 0;
    onServer([&](Call& call) { count = call.wallet().balance(E_ITEMS::RACE_SKIN_TICKET); });
    return count;
  }
  size_t letters() {
    size_t count = 0;
    onServer([&](Call& call) {
      const std::string box = call.document("mail").json().text();
      // Starting one past the last hit counts each letter once. The text is JSON, so no hit can
      // lie at index 0.
      for (size_t at = 0; (at = box.find("Horse race, rank", at + 1)) != std::string::npos;) ++count;
    });
    return count;
  }
};

TEST_F(RaceServerTest, BetsPayByThePostedOrderAndAVideoDoublesOneWinner) {
  for (const int skin : {1, 2, 3, 4}) EXPECT_EQ(bet(skin, 100 * skin), 1);
  watch(E_RACE_ADS::DOUBLE_REWARD);
  watch(E_RACE_ADS::HIDDEN_STATS);
  const Json waiting = info();
  EXPECT_EQ(waiting["_event_coin"].toInt(), 9000);
  EXPECT_EQ(waiting["_player_list"][2]["investment"].toInt(), 300);
  EXPECT_EQ(waiting["_player_list"][2]["state"].size(), 7u);
  EXPECT_TRUE(waiting["_is_ads"].toBool());

  EXPECT_EQ(finish({3, 1, 4, 2, 5, 6}), 1);
  // Skin 3 wins 300 * 5, which is the usual 2.5 doubled by the video; skin 1 gets 100 * 1.5 and
  // skin 4 gets 400 * 0.5. Skin 2 comes fourth and gets nothing.
  constexpr int won = 1500 + 150 + 200;
  const Json next = info();
  EXPECT_EQ(next["_event_coin"].toInt(), 9000 + won);
  EXPECT_EQ(rankings::standingOf(standings(), player()).score, won);
  // Both videos count for one race, so the next starts with the plain scale and hidden stats.
  EXPECT_EQ(next["_scale"].toInt(), 1);
  EXPECT_FALSE(next["_is_ads"].toBool());
  EXPECT_EQ(next["_player_list"][2]["investment"].toInt(), 0);
}

TEST_F(RaceServerTest, WhatMakesNoSenseIsRefused) {
  EXPECT_EQ(finish(), 0);
  // Nothing, less than nothing, one coin more than the 10000 at hand, and a number too large for
  // an integer.
  for (const double count : {0.0, -5.0, 10001.0, 1e300}) EXPECT_EQ(bet(1, count), 0) << count;
  EXPECT_EQ(bet(7, 10), 0);
  EXPECT_EQ(watch(E_RACE_ADS{3}), 0);
  bet(1, 10);
  // A skin named six times, a list that is too short, and a skin that does not ride. After them
  // just the valid bet of 10 is gone, and no ticket.
  for (const std::vector<int>& order : {std::vector{1, 1, 1, 1, 1, 1}, {1, 2, 3}, {1, 2, 3, 4, 5, 9}})
    EXPECT_EQ(finish(order), 0);
  EXPECT_EQ(coins(), 9990);
  EXPECT_EQ(info()["_event_ticket"].toInt(), 5);
}

TEST_F(RaceServerTest, ARaceThatIsPostedTwicePaysOnce) {
  bet(1, 100);
  EXPECT_EQ(finish(), 1);
  EXPECT_EQ(finish(), 0);
  // 10000 - 100 + 250: the second post adds nothing and takes no ticket.
  EXPECT_EQ(coins(), 10150);
  EXPECT_EQ(info()["_event_ticket"].toInt(), 4);
}

TEST_F(RaceServerTest, TicketsRunOutUntilTomorrowAndTheBetWaits) {
  for (int ticket = 0; ticket < 6; ++ticket) {
    bet(6, 1);
    // The sixth race is refused for want of a ticket, but its bet stays, so the next day's finish
    // needs no new one.
    EXPECT_EQ(finish(), ticket < 5);
  }
  setDay(1);
  EXPECT_EQ(info()["_event_ticket"].toInt(), 5);
  EXPECT_EQ(finish(), 1);
}

TEST_F(RaceServerTest, OnlyWhoHasLostAllIsStakedAgain) {
  bet(6, 10000);
  // Asking for the info while the bet is still open gives no new stake; the 2000 come after the
  // race is lost.
  EXPECT_EQ(coins(), 0);
  finish();
  const Json staked = info();
  EXPECT_EQ(staked["_event_coin"].toInt(), 2000);
  EXPECT_EQ(staked["_reward"].toText(), "[]");
}

TEST_F(RaceServerTest, ASeasonEndsPaysOnceAndTheNextBeginsAfresh) {
  const int64_t bestSoFar = standings().at(0).score;
  EXPECT_EQ(standings().size(), 30u);
  bet(1, 100);
  finish();
  // Left open over the season's end, to show further down that the next season begins without it.
  bet(1, 100);
  setDay(lastDay);
  info();
  const int64_t bestAtTheEnd = standings().at(0).score;
  EXPECT_GT(bestAtTheEnd, bestSoFar);
  EXPECT_EQ(skinTickets(), 0);

  setDay(dayAfter);
  // After the end the answer is 2, which tells a closed season from the 0 of a refused request.
  EXPECT_EQ(bet(1, 1), 2);
  EXPECT_EQ(finish(), 2);
  EXPECT_EQ(watch(E_RACE_ADS::HIDDEN_STATS), 2);
  EXPECT_NE(info()["_reward"].toText(), "[]");
  EXPECT_EQ(info()["_reward"].toText(), "[]");
  EXPECT_EQ(skinTickets(), 3);
  EXPECT_EQ(standings().at(0).score, bestAtTheEnd);

  setDay(nextSeason);
  const Json fresh = info();
  EXPECT_EQ(fresh["_event_coin"].toInt(), 10000);
  EXPECT_EQ(fresh["_player_list"][size_t{0}]["investment"].toInt(), 0);
  // Rank 0 means that the player has no place in the new season yet.
  EXPECT_EQ(rankings::standingOf(standings(), player()).rank, 0);
  EXPECT_LT(standings().at(0).score, bestSoFar);
  EXPECT_EQ(letters(), 0u);
}

TEST_F(RaceServerTest, ARewardThatWasNotFetchedComesByMail) {
  setScore(1'000'000);
  // Day 0 is the seventh of its season and day 8 the first of the next, so seasons start 14 days
  // apart and this skips a whole one. The second info must not send a second letter.
  setDay(nextSeason + 14);
  EXPECT_EQ(info()["_reward"].toText(), "[]");
  info();
  EXPECT_EQ(letters(), 1u);
}

}  // namespace
