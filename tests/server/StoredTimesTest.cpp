/*
 * Sets the clock wrong, lets a player visit, sets it back, and looks at what has become of the
 * times the server stored meanwhile. Times that were set by the wrong clock have to keep what was
 * left of them, while those that the right clock set and still fit must stay. The helpers move one
 * clock that the game and the server share, and with() is the way to stored values, because it
 * lets the server notice the time first.
 */
#include "server/base/StoredTimes.h"

#include "engine/base/Clock.h"
#include "server/Server.h"
#include "server/account/Mail.h"
#include "server/events/Events.h"
#include "tests/support/GameTest.h"

namespace {

constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour, year = 365 * day;
// The login in the fixture's constructor is the first on a new server, so it gets this number.
constexpr int me = 1;

class StoredTimesTest : public GameTest {
 protected:
  StoredTimesTest() {
    useGamePackage();
    useServer();
    server().with(0, [](Call& call) { call.players.login("kim"); });
  }

  // What the server knows of him when he asks it for something.
  void with(const std::function<void(Call&)>& step) {
    // This question makes the server look at the clock before the step reads or changes what is
    // stored.
    server().answer({"GET", "/time/utc/timestamp"});
    server().with(me, step);
  }
  // He is there for half an hour, whatever the clock says meanwhile.
  void visit() {
    // Three visits are noted, ten minutes apart, and ten more minutes pass after the last one.
    for (int minutes = 0; minutes < 30; minutes += 10) {
      with([](Call& call) { events::noteVisit(call, me); });
      passTime(10 * minute);
    }
  }
  // He has come each evening of the last days.
  void playForDays(int days) {
    for (int evening = 0; evening < days; ++evening) {
      // Together with the half hour of the visit, each round takes exactly one day.
      passTime(day - 30 * minute);
      visit();
    }
  }
  // Clock::set takes milliseconds while Clock::seconds gives seconds. A negative number sets the
  // clock back.
  static void passTime(int64_t seconds) { Clock::set((Clock::seconds() + seconds) * 1000); }

  // What is left until the moment that he has stored there.
  int64_t left(const char* feature) {
    int64_t seconds = 0;
    with([&](Call& call) { seconds = call.document(feature)["end"].toInt64() - call.now; });
    return seconds;
  }
  void store(const char* feature, int64_t seconds) {
    with([=](Call& call) { call.document(feature)["end"] = call.now + seconds; });
  }
};

struct Change {
  const char* name;
  // How far the clock is set, and back after a visit.
  int64_t seconds;
  // What is left then of ten hours that began in that visit, and of 20 days that ran before it.
  int64_t leftOfWait, leftOfDays;
};

class StoredTimesChangeTest : public StoredTimesTest, public testing::WithParamInterface<Change> {};

TEST_P(StoredTimesChangeTest, WaitsGoOnWithWhatWasLeft) {
  // The days played first give the server a clock that it has reason to believe before the jump.
  playForDays(10);
  store("before", 20 * day);
  passTime(GetParam().seconds);
  store("meanwhile", 10 * hour);
  visit();
  passTime(-GetParam().seconds);
  // Half an hour of the visit has passed, so up to 40 minutes may be missing. With the second
  // visit it is an hour, hence 70 below; a second move, by five hours or more, would show.
  EXPECT_NEAR(left("meanwhile"), GetParam().leftOfWait, 40 * minute);
  EXPECT_NEAR(left("before"), GetParam().leftOfDays, 40 * minute);
  visit();
  EXPECT_NEAR(left("meanwhile"), GetParam().leftOfWait, 70 * minute) << "It is moved once";
}

// An end that still lies ahead of the wrong clock is moved back with it: 20 days become 17 at
// three days ahead, and stay 17. A year ahead the 20 days are long over, so that end is left alone
// and all 20 days are there again.
INSTANTIATE_TEST_SUITE_P(, StoredTimesChangeTest,
                         testing::Values(Change{"AYearAhead", year, 10 * hour, 20 * day},
                                         Change{"ThreeDaysAhead", 3 * day, 10 * hour, 17 * day},
                                         Change{"FiveHoursAhead", 5 * hour, 10 * hour, 20 * day - 5 * hour},
                                         // The right clock has nothing to mend then.
                                         Change{"FortyYearsBehind", -40 * year, 10 * hour - 40 * year,
                                                20 * day}),
                         [](const auto& change) { return change.param.name; });

TEST_F(StoredTimesTest, AClockThatIsSetRightByMinutesMovesNothing) {
  playForDays(2);
  store("wait", 10 * hour);
  passTime(-59 * minute);
  // The end stays at its moment, so the 59 minutes are added to what is left.
  EXPECT_EQ(left("wait"), 10 * hour + 59 * minute);
}

// A player of an earlier version has come back to the right clock before, or comes now.
TEST_F(StoredTimesTest, SavesFromBeforeAreHealed) {
  with([](Call& call) {
    const int today = call.today().day();
    call.document("visits")["first_visit"] = today - 100;
    // This day lies 365 days ahead, which shows how far the clock was off. The same year is taken
    // from the wait of jelly below, which leaves its 5 hours.
    call.document("attendance")["daily"]["last_day"] = today + 365;
    call.document("waits")["jelly"] = call.now + year + 5 * hour;
    call.document("transfer")["end"] = call.now + hour;
    call.document("mail")["expired"].push(JsonText::object({{"idx", 1}, {"end", call.now + 20 * day}}));
    // Without its notes about the clock, the server can only judge by the saves themselves.
    call.shared("clock").clear();
  });
  with([](Call& call) {
    EXPECT_EQ(call.document("attendance")["daily"]["last_day"].toInt(), call.today().day());
    EXPECT_EQ(call.endOfWait("jelly").toInt64(), call.now + 5 * hour);
    EXPECT_EQ(call.document("transfer")["end"].toInt64(), call.now + hour);
    EXPECT_TRUE(mail::waits(call, me));
  });
}

TEST_F(StoredTimesTest, ANewcomerWhoseFirstDayWasAheadIsANewcomerToday) {
  // He has no earlier visit, so his first day is stored a year ahead and has to come back with the
  // clock.
  passTime(year);
  visit();
  passTime(-year);
  visit();
  with([](Call& call) { EXPECT_EQ(call.document("visits")["first_visit"].toInt(), call.today().day()); });
}

TEST_F(StoredTimesTest, AClockMayBeSetRightInSteps) {
  playForDays(2);
  passTime(year);
  store("wait", 10 * hour);
  // The steps add up to the 365 days. Three visits take an hour and a half of the wait, which the
  // two hours allow for.
  for (const int64_t step : {-300 * day, -60 * day, -5 * day}) {
    visit();
    passTime(step);
    EXPECT_NEAR(left("wait"), 10 * hour, 2 * hour);
  }
}

TEST_F(StoredTimesTest, TheRaidsSeasonEndsWhenItWould) {
  playForDays(2);
  const int64_t untilMonday = Calendar(Clock::seconds()).nextWeek() - Clock::seconds();
  const auto end = [](Call& call) -> Document& { return call.shared("raid")["end"]; };
  with([&](Call& call) { end(call) = call.now + untilMonday; });
  passTime(untilMonday);
  visit();
  passTime(-untilMonday);
  // Moved back with the clock, the season would already be over. It has to end on the coming
  // Monday instead.
  with([&](Call& call) { EXPECT_EQ(end(call).toInt64(), call.today().nextWeek()); });
}

// A machine whose clock has stopped costs nothing, even if the game is left on for days.
TEST_F(StoredTimesTest, AClockBehindAllThatIsKnownIsBelievedOnceItHasGoneOnForLonger) {
  passTime(year);
  playForDays(3);
  store("wait", 10 * hour);
  // Now the clock is a year behind the right one, and three days are known from later on. Two days
  // here are too few to outweigh them, so the wait still seems to last for more than a year; after
  // five days it is mended.
  passTime(-2 * year);
  playForDays(2);
  EXPECT_GT(left("wait"), year);
  playForDays(3);
  EXPECT_LT(left("wait"), 10 * hour);
}

TEST_F(StoredTimesTest, WhatADayAMonthAndAMailboxHeldIsThereAgain) {
  // The points belong to one month, so asking in another month finds 0, and the first month's
  // points must still be there afterwards.
  const auto month = [](Call& call) -> Document& {
    return call.document("pass").keptFor("month", call.today().month())["points"];
  };
  with([&](Call& call) {
    month(call) = 7;
    mail::send(call, me, "A gift", R"([{"idx":4,"count":10}])");
  });
  for (const int64_t ahead : {year, 30 * day}) {
    passTime(ahead);
    with([&](Call& call) {
      EXPECT_EQ(month(call).toInt(), 0);
      EXPECT_FALSE(mail::waits(call, me));
      month(call) += 1;
      mail::send(call, me, "Another", R"([{"idx":4,"count":10}])");
    });
    passTime(-ahead);
    with([&](Call& call) {
      EXPECT_EQ(month(call).toInt(), 7);
      // The first gift and one more from each trip are there, ten each: 20 after the first trip
      // and 30 after the second.
      EXPECT_EQ(mail::countOf(call, 4), ahead == year ? 20 : 30);
    });
  }
  // This time the clock is not set back, so the month and the mails are really over.
  passTime(31 * day);
  with([&](Call& call) {
    EXPECT_EQ(month(call).toInt(), 0);
    EXPECT_FALSE(mail::waits(call, me));
  });
}

TEST_F(StoredTimesTest, TimeWithoutAdsOnlyPasses) {
  with([](Call& call) { call.wallet().pay(E_ITEMS::ADS_FREE_HOURS, 20); });
  for (int start = 0; start < 3; ++start) {
    passTime(9 * hour);
    visit();
    passTime(-9 * hour);
    // The step is empty, but with() lets the server see that the clock went back. Otherwise the
    // next nine hours forward would hide it.
    with([](Call&) {});
  }
  // Only the three visits of 30 minutes are used up. The 27 hours of jumps cost nothing.
  with([](Call& call) { EXPECT_EQ(call.wallet().adFreeEnd() - call.now, 20 * hour - 90 * minute); });
}

}  // namespace
