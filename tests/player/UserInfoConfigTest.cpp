/*
 * Checks the switches for functions and alarms and the time of the last save, including what a new
 * player gets and what survives a restart.
 */
#include "game/player/UserInfoConfig.h"

#include "engine/store/Store.h"
#include "tests/support/GameTest.h"

namespace {

using Alarm = E_ALARM_ACTIVE;
using Function = E_FUNCTION_ACTIVE;

class UserInfoConfigTest : public GameTest {};

TEST_F(UserInfoConfigTest, SwitchesOfANewPlayer) {
  const auto* config = UserInfoConfig::getInstance();
  // Both loops go one step past each end, where the answer must be false.
  for (int i = -1; i <= 6; ++i)
    EXPECT_EQ(config->isFunction(static_cast<Function>(i)), i >= 0 && i <= 5) << i;
  for (int i = -1; i <= 7; ++i)
    EXPECT_EQ(config->isAlarm(static_cast<Alarm>(i)), i >= 0 && i <= 6 && i != 3 && i != 4) << i;
}

TEST_F(UserInfoConfigTest, SwitchesAreSavedAtOnce) {
  auto* config = UserInfoConfig::getInstance();
  config->setFunction(Function::OFFLINE, false);
  config->setFunction(static_cast<Function>(6), true);
  config->setAlarm(Alarm::PUSH_RAID, true);
  config->setAlarm(Alarm::PUSH_ALL, false);
  // The new instance has to get its values from the store. PUSH_RAID is on by itself, but PUSH_ALL
  // overrules it, and isAlarmOriginal shows the switch without that.
  UserInfoConfig::destroyInstance();
  config = UserInfoConfig::getInstance();
  EXPECT_FALSE(config->isFunction(Function::OFFLINE));
  EXPECT_FALSE(config->isAlarm(Alarm::PUSH_ALL));
  EXPECT_FALSE(config->isAlarm(Alarm::PUSH_RAID));
  EXPECT_TRUE(config->isAlarmOriginal(Alarm::PUSH_RAID));
}

TEST_F(UserInfoConfigTest, DaysSinceTheLastSave) {
  auto* config = UserInfoConfig::getInstance();
  setTime(1700000000);
  // The first question stores the present time, so the difference is 0.
  EXPECT_EQ(config->getSaveTimeDiff(), 0);
  EXPECT_EQ(Store::text("k_ke"), "1700000000");
  // 47 hours are one full day; the rest is dropped.
  setTime(1700000000 + 47 * 3600);
  EXPECT_EQ(config->getSaveTime(), 1700000000);
  EXPECT_EQ(config->getSaveTimeDiff(), 1);
  // Subtracting the lowest 64-bit number would overflow, so the answer must be 0.
  Store::setText("k_ke", "-9223372036854775808");
  EXPECT_EQ(config->getSaveTimeDiff(), 0) << "damaged";
}

}  // namespace
