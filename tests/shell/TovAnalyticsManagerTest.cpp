/*
 * Logs events through TovAnalyticsManager and counts the calls that reach three services on the
 * Java side, to see which of them get an event again when it is meant to count once.
 */
#include "game/shell/platform/TovAnalyticsManager.h"

#include "engine/store/Store.h"
#include "tests/support/GameTest.h"

namespace {

class TovAnalyticsManagerTest : public GameTest {
 protected:
  std::vector<int> counts() const {
    return {java.count("LogEvent"), java.count("AppsFlyerTrackEvent"), java.count("FacebookLog")};
  }
};

TEST_F(TovAnalyticsManagerTest, EventsThatCountOnceAreLoggedOnce) {
  TovAnalyticsManager::LogEvent("x", true);
  TovAnalyticsManager::LogEvent("x", true);
  // The social network gets them all.
  EXPECT_EQ(counts(), (std::vector<int>{1, 1, 2}));
  // Two marks for three services: the one that gets every event needs none.
  EXPECT_EQ(Store::keys(), (std::vector<std::string>{"af_x_", "x_"}));
  TovAnalyticsManager::LogEvent("x", false);
  EXPECT_EQ(counts(), (std::vector<int>{2, 2, 3}));
}

TEST_F(TovAnalyticsManagerTest, AnalyticsTellParametersApart) {
  TovAnalyticsManager::LogEvent("x", "p", 7, true);
  TovAnalyticsManager::LogEvent("x", "q", "text", true);
  // LogEvent tells the two parameters apart and logs both, while AppsFlyer goes by the event's
  // name and takes only the first.
  EXPECT_EQ(counts(), (std::vector<int>{2, 1, 2}));
  EXPECT_EQ(java.calls.front().signature, "(SSI)V");
  EXPECT_EQ(java.last("LogEvent").at(2).toText(), "text");
  EXPECT_EQ(java.last("AppsFlyerTrackEvent").at(0).toText(), "x");
}

}  // namespace
