/*
 * Loads default values from JSON files and reads them back through TovRemoteConfig, first with
 * nothing set remotely and then with a value from the phone, which takes precedence.
 */
#include "game/shell/platform/TovRemoteConfig.h"

#include "tests/support/GameTest.h"

namespace {

class TovRemoteConfigTest : public GameTest {};

TEST_F(TovRemoteConfigTest, WhatIsNotSetFromAfarComesFromTheFile) {
  // Of two equal keys the first counts, so "a" is 5. A fraction, a list and 3000000000, which
  // exceeds a 32-bit int, are left out and read like the absent "g".
  addFile("values.txt", R"({"a": 5, "b": true, "c": "text", "d": 1.5, "a": 7, "e": 3000000000, "f": [1]})");
  TovRemoteConfig::InitRemoteConfigAndLoadDefaultData("values.txt");
  EXPECT_EQ(java.count("InitRemoteConfig"), 1);
  EXPECT_EQ(TovRemoteConfig::GetRemoteValueInt("a"), 5);
  EXPECT_TRUE(TovRemoteConfig::GetRemoteValueBool("b"));
  EXPECT_EQ(TovRemoteConfig::GetRemoteValueString("b"), "1");
  EXPECT_EQ(TovRemoteConfig::GetRemoteValueString("c"), "text");
  for (const char* key : {"d", "e", "f", "g"}) {
    EXPECT_EQ(TovRemoteConfig::GetRemoteValueString(key), "") << key;
    EXPECT_EQ(TovRemoteConfig::GetRemoteValueInt(key), 0) << key;
  }

  java.answers = {{"isRemoteConfigValue", true}, {"GetRemoteValueInt", 9}};
  EXPECT_EQ(TovRemoteConfig::GetRemoteValueInt("a"), 9);
  // The phone can't tell a text.
  EXPECT_EQ(TovRemoteConfig::GetRemoteValueString("c"), "text");
}

TEST_F(TovRemoteConfigTest, ABrokenFileLeavesNothing) {
  addFile("good.txt", R"({"a": 5})");
  addFile("broken.txt", R"({"a": 5)");
  for (const char* file : {"broken.txt", "missing.txt"}) {
    // Loaded anew in each round, so that the 0 below proves that the failed load has cleared the
    // old values.
    TovRemoteConfig::LoadRemoteConfigData("good.txt");
    EXPECT_EQ(TovRemoteConfig::GetRemoteValueInt("a"), 5);
    TovRemoteConfig::LoadRemoteConfigData(file);
    EXPECT_EQ(TovRemoteConfig::GetRemoteValueInt("a"), 0) << file;
  }
}

}  // namespace
