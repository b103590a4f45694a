/*
 * Pins down how Json reads and how JsonText writes. A value that is absent or of another kind
 * gives the reader's fallback, and text that cannot be parsed gives a missing value. What JsonText
 * writes has to read back unchanged.
 */
#include "game/core/Json.h"

#include <gtest/gtest.h>

#include "game/core/JsonText.h"

namespace {

TEST(JsonTest, WhatHasAnotherKindReadsAsMissing) {
  const Json json = Json::parse(R"({"text":"5","number":5,"fraction":5.5,"none":null,"big":5000000000,
                                    "list":[1,{"a":[2]}]})");
  EXPECT_EQ(json["text"].toInt(7), 7);
  EXPECT_EQ(json["fraction"].toInt(7), 7);
  // 5000000000 does not fit an int, so the fallback 7 comes back instead of a cut-off number;
  // toInt64 can hold it.
  EXPECT_EQ(json["big"].toInt(7), 7);
  EXPECT_EQ(json["big"].toInt64(), 5000000000);
  EXPECT_EQ(json["number"].toDouble(), 5.0);
  EXPECT_EQ(json["number"].toText("none"), "none");
  EXPECT_FALSE(json["none"]);
  // Looking into something that is no object or list gives a missing value again, so long chains
  // need no checks in between.
  EXPECT_FALSE(json["number"]["deeper"][3]["still"]);
  EXPECT_EQ(json["list"][1]["a"][0].toInt(), 2);
  EXPECT_EQ(json["text"].size(), 0u);
}

TEST(JsonTest, BrokenAndBottomlessTextsAreMissing) {
  for (const std::string& text :
       {std::string(), std::string("{\"a\":1"), std::string("[1] 2"), std::string("{,}")})
    EXPECT_FALSE(Json::parse(text)) << text;
  // A million open brackets must not exhaust the stack.
  EXPECT_FALSE(Json::parse(std::string(1000000, '[')));
}

TEST(JsonTest, NumbersWithOddExponents) {
  const std::pair<const char*, double> cases[] = {
      {"0e300", 0}, {"-0.0e-320", 0}, {"1.5e-400", 0}, {"12e-1", 1.2}, {"25e-2000000000", 0}};
  // The fallback 7 would show if a number were refused; numbers too small for a double read as 0.
  for (const auto& [text, number] : cases)
    EXPECT_EQ(Json::parse("[" + std::string(text) + "]")[0].toDouble(7), number) << text;
}

TEST(JsonTest, CountsAndTimesCanBeCalculatedWith) {
  // Counts are held between 0 and 1000000000, so two of them still add up within an int. Times
  // keep 4000000000, but a negative one or the largest 64-bit value becomes 0.
  const struct {
    const char* text;
    int count;
    int64_t time;
  } cases[] = {{"5", 5, 5},
               {"4000000000", 1'000'000'000, 4'000'000'000},
               {"9223372036854775807", 1'000'000'000, 0},
               {"-2147483648", 0, 0},
               {"\"5\"", 0, 0}};
  for (const auto& test : cases) {
    EXPECT_EQ(Json::parse(test.text).toCount(), test.count) << test.text;
    EXPECT_EQ(Json::parse(test.text).toTime(), test.time) << test.text;
  }
}

TEST(JsonTest, WrittenValuesReadBack) {
  const std::string text = "line\n\"quoted\" \\ ü";
  const JsonText written = JsonText::object(
      {{"text", text}, {"numbers", std::vector<int>{1, -2}}, {"real", 0.1}, {"none", JsonText::list()}});
  const Json json = Json::parse(written.text());
  EXPECT_EQ(json["text"].toText(), text);
  EXPECT_EQ(json["numbers"][1].toInt(), -2);
  EXPECT_EQ(json["real"].toDouble(), 0.1);
  EXPECT_TRUE(json["none"].isList());
}

}  // namespace
