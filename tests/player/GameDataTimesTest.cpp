/*
 * Checks the answers of GameData that depend on the clock, on remote settings or on the server.
 * For notifications the path is longer: requestPushInfo sends a request, the test plays the server
 * with http.answer, and step lets the game handle it. What reaches the phone is recorded in
 * java.calls, from which planned and cancelled pick their entries. That record keeps growing, so a
 * test clears it before looking at a new request.
 */
#include "engine/base/Clock.h"
#include "game/core/JsonText.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/GameTest.h"

namespace {

class GameDataTimesTest : public GameTest {
 protected:
  // Seconds by notification.
  std::map<int, int> planned() {
    // If a notification is planned twice, the later call overwrites the seconds of the earlier
    // one.
    std::map<int, int> seconds;
    for (const Java::Call& call : java.calls) {
      if (call.method == "SendLocalNotifiaction")
        seconds[call.arguments[0].toInt()] = call.arguments[3].toInt();
    }
    return seconds;
  }
  // Keeps the order of the calls and any repeats, so comparing the result checks both.
  std::vector<int> cancelled() {
    std::vector<int> ids;
    for (const Java::Call& call : java.calls) {
      if (call.method == "deleteNotification") ids.push_back(call.arguments[0].toInt());
    }
    return ids;
  }

  const std::vector<int> all = {1003, 1004, 1005, 1006};
  GameData* data = GameData::getInstance();
};

TEST_F(GameDataTimesTest, SeasonsAndNewbieSteps) {
  // In UTC these are the last second before 1 April 2022, the first and last second of that day,
  // and the first one after it.
  for (const auto& [time, isFoolsDay] : std::map<int64_t, bool>{
           {1648771199, false}, {1648771200, true}, {1648857599, true}, {1648857600, false}}) {
    setTime(time);
    EXPECT_EQ(data->isEventFoolsDay(), isFoolsDay) << time;
  }

  struct Case {
    int highFloor, totalFloor, step;
  };
  // Either count is enough to reach a step: floor 2000 gives step 2 with a total of 10, and a
  // total of 600000 gives step 4 on floor 1.
  for (const Case& c : {Case{9, 5000, 0}, Case{10, 5000, 1}, Case{1999, 199999, 1}, Case{1999, 200000, 2},
                        Case{2000, 10, 2}, Case{3999, 400000, 3}, Case{6000, 10, 4}, Case{1, 600000, 4}})
    EXPECT_EQ(data->GetNewbieStep(c.highFloor, c.totalFloor, 5), c.step)
        << c.highFloor << " " << c.totalFloor;
  // With a remote value of 6, a third argument of 5 no longer earns a step, but 6 does.
  java.answers = {{"isRemoteConfigValue", true}, {"GetRemoteValueInt", 6}};
  EXPECT_EQ(data->GetNewbieStep(10, 5000, 5), 0);
  EXPECT_EQ(data->GetNewbieStep(10, 5000, 6), 1);
}

TEST_F(GameDataTimesTest, ThePhoneTellsWhenAWaitEnds) {
  data->requestPushInfo("jelly");
  EXPECT_THAT(http.last().url, testing::HasSubstr("/push/info"));
  EXPECT_THAT(http.last().body, testing::HasSubstr("%22_push_list%22%3A%5B%22jelly%22%5D"));
  const int64_t now = Clock::seconds();
  // The answer holds moments, not waits, so now + 600 is planned as 600 seconds. The prison's
  // moment has come already and isn't planned. The wait of 2^36 seconds doesn't fit an int and is
  // cut to its maximum.
  http.answer(
      JsonText::object({{"jelly", now + 600}, {"prison", now}, {"expedition", now + (1LL << 36)}}).text());
  step(0);
  // Just the requested jelly is cancelled, although the answer also plans the expedition.
  EXPECT_EQ(cancelled(), std::vector{1004});
  EXPECT_EQ(planned(), (std::map<int, int>{{1004, 600}, {1005, std::numeric_limits<int>::max()}}));
  java.calls.clear();

  // Without a sound answer, what was planned stays.
  data->requestPushInfo("");
  EXPECT_THAT(http.last().body,
              testing::HasSubstr("prison%22%2C%22jelly%22%2C%22expedition%22%2C%22expedition_cat"));
  http.answer("{}", 500);
  step(0);
  EXPECT_TRUE(cancelled().empty());
}

TEST_F(GameDataTimesTest, NobodyIsToldWhatIsSwitchedOff) {
  UserInfoConfig* config = UserInfoConfig::getInstance();
  config->setAlarm(E_ALARM_ACTIVE::PUSH_PRISON_JELLY, false);
  data->requestPushInfo({"expedition_cat", "jelly", "raid", "prison"});
  // Decoded, this is ["expedition_cat","prison"]: the names that remain keep the order in which
  // they were given.
  EXPECT_THAT(http.last().body, testing::HasSubstr("%5B%22expedition_cat%22%2C%22prison%22%5D"));
  config->setAlarm(E_ALARM_ACTIVE::PUSH_ALL, false);
  // With the main switch off nothing is sent, and the four notifications are cancelled without
  // waiting for a server.
  const size_t sent = http.requests.size();
  java.calls.clear();
  data->requestPushInfo("");
  EXPECT_EQ(http.requests.size(), sent);
  EXPECT_EQ(cancelled(), all);
}

}  // namespace
