/*
 * Checks which clock UtilsDate reads and how it lays out seconds as text. The fixture fixes the
 * zone and the device time first, so the expected texts don't depend on the machine. A server time
 * then takes the place of the device clock until -1 drops it.
 */
#include "game/core/UtilsDate.h"

#include "engine/base/Clock.h"
#include "tests/support/EngineTest.h"

namespace {

class UtilsDateTest : public EngineTest {
 protected:
  UtilsDateTest() {
    setTimeZone("XYZ-9");  // nine hours ahead of UTC
    setTime(1'000'000'000);
  }
  // The server time outlives the fixture and would shift the clock of the next test.
  ~UtilsDateTest() override { UtilsDate::setTimeServer(0); }
};

TEST_F(UtilsDateTest, ServerTimeCorrectsTheDeviceClock) {
  EXPECT_FALSE(UtilsDate::isTimeServer());
  EXPECT_EQ(UtilsDate::getTime(), 1'000'000'000);
  UtilsDate::setTimeServer(999'999'000);
  Clock::advance(5);
  EXPECT_TRUE(UtilsDate::isTimeServer());
  // The server time runs on with the clock: 999'999'000 plus the 5 seconds advanced.
  EXPECT_EQ(UtilsDate::getTime(), 999'999'005);
  UtilsDate::setTimeServer(-1);
  EXPECT_FALSE(UtilsDate::isTimeServer());
  EXPECT_EQ(UtilsDate::getTime(), 1'000'000'005);
}

// The hours of a duration don't wrap at a day: 90'061 is 25 * 3600 + 61. A type outside the known
// ones gives an empty text.
TEST_F(UtilsDateTest, Layouts) {
  const struct {
    long long seconds;
    UtilsDate::eType type;
    const char* expected;
  } cases[] = {
      {1'000'000'000, UtilsDate::CUSTOM, "2001.09.09 10:46:40"},
      {1'000'000'000, UtilsDate::DATE, "2001.09.09"},
      {1'000'000'000, UtilsDate::MONTH_DAY, "09.09"},
      {1'000'000'000, UtilsDate::MONTH_DAY_TIME, "09.09 10:46:40"},
      {1'000'000'000, UtilsDate::TIME, "10:46:40"},
      {1'000'000'000, UtilsDate::HOUR_MINUTE, "10:46"},
      {4'000'000'000, UtilsDate::DATE, "2096.10.02"},
      {90'061, UtilsDate::DURATION, "25:01:01"},
      {3'725, UtilsDate::DURATION_MINUTES, "62:05"},
      {3'725, static_cast<UtilsDate::eType>(8), ""},
  };
  for (const auto& [seconds, type, expected] : cases) {
    EXPECT_EQ(UtilsDate::getTimeString(seconds, type), expected);
  }
  EXPECT_EQ(UtilsDate::getTimeString(1'000'000'000, UtilsDate::CUSTOM, "Saved %d/%m at %H h"),
            "Saved 09/09 at 10 h");
}

}  // namespace
