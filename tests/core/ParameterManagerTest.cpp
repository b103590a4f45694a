/*
 * Checks ParameterManager, which finds integers, doubles and strings by key in the PARAMETER
 * table, and InfoSetting, which keeps one text and reads it as the kind that is asked for.
 */
#include "game/core/tables/ParameterManager.h"

#include "game/core/tables/InfoSetting.h"
#include "tests/support/GameTest.h"

namespace {

class ParameterManagerTest : public GameTest {};

TEST_F(ParameterManagerTest, ValuesByKey) {
  setTable(E_TABLE::PARAMETER, R"([{"key":"speed","value_integer":3,"value_double":5,"value_string":"fast"},
                                   {"key":"late","value_double":0.5,"version":"999"},
                                   {"key":"twice","value_integer":1},{"key":"twice","value_integer":2}])");
  ParameterManager* parameters = ParameterManager::getInstance();
  EXPECT_EQ(parameters->getParameterInteger("speed"), 3);
  EXPECT_EQ(parameters->getParameterDouble("speed"), 5.0);
  EXPECT_EQ(parameters->getParameterString("speed"), "fast");
  // A version of 999 does not hold a parameter back, unlike an item.
  EXPECT_EQ(parameters->getParameterDouble("late"), 0.5);
  // Of two rows with the same key the later one counts.
  EXPECT_EQ(parameters->getParameterInteger("twice"), 2);
  EXPECT_EQ(parameters->getParameterInteger("unknown"), 0);
  EXPECT_EQ(parameters->getParameterString("unknown"), "");

  setTable(E_TABLE::PARAMETER, "[{");
  // Loading a broken table keeps the values from before, so "speed" is still 3.
  parameters->setLoad();
  EXPECT_EQ(parameters->getParameterInteger("speed"), 3);
}

TEST_F(ParameterManagerTest, SettingRowsReadAsWhatIsAskedFor) {
  struct Case {
    const char* text;
    int integer;
    float real;
    bool flag;
  };
  // Numbers are read from the start of the text as far as they go: "12abc" gives 12, and "1.5" as
  // an integer gives 1. A flag is true for exactly "true"; "True" does not count.
  for (const Case& expected :
       {Case{"12abc", 12, 12, false}, Case{"1.5", 1, 1.5, false}, Case{"True", 0, 0, false},
        Case{"true", 0, 0, true}, Case{"", 0, 0, false}, Case{"-7", -7, -7, false}}) {
    InfoSetting* setting = InfoSetting::create();
    setting->setValue(expected.text);
    EXPECT_EQ(setting->getValueToInt(), expected.integer) << expected.text;
    EXPECT_EQ(setting->getValueToFloat(), expected.real) << expected.text;
    EXPECT_EQ(setting->getValueToBool(), expected.flag) << expected.text;
  }
}

}  // namespace
