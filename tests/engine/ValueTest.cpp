/*
 * Checks the small base types: how a Value converts, how the Clock is set, how Random draws and
 * how a Transform is inverted. The tests share no state of their own, but Clock and Random are
 * global, so the clock is reset and the generator seeded where it matters.
 */
#include "engine/base/Value.h"

#include <climits>

#include "engine/base/Clock.h"
#include "engine/base/Geometry.h"
#include "engine/base/Random.h"

TEST(ValueTest, ReadsAsEveryKindThatMakesSense) {
  const struct {
    Value value;
    int asInt;
    bool asBool;
    double asDouble;
    std::string asText;
  } cases[] = {
      {Value(), 0, false, 0, ""},
      {7, 7, true, 7, "7"},
      {true, 1, true, 1, "1"},
      {-2.75, -2, true, -2.75, "-2.75"},
      {1e300, INT_MAX, true, 1e300, "1e+300"},
      {" +12 apples", 12, true, 12, " +12 apples"},
      {"-.5", 0, true, -0.5, "-.5"},
      {"-2e999", INT_MIN, true, -HUGE_VAL, "-2e999"},
      {"true", 0, true, 0, "true"},
      {"information", 0, false, 0, "information"},
      {"nan", 0, false, 0, "nan"},
      {std::vector<Value>{1, 2}, 0, false, 0, ""},
  };
  // Numbers too large for an int stop at its limits, and a text is read as far as its start is a
  // number. "-.5" is 0 as an int but still true, since it isn't zero. "information" and "nan"
  // begin like the words that C's own parser takes for infinity and no number, yet they read as 0.
  for (const auto& test : cases) {
    EXPECT_EQ(test.value.toInt(), test.asInt) << test.asText;
    EXPECT_EQ(test.value.toBool(), test.asBool) << test.asText;
    EXPECT_EQ(test.value.toDouble(), test.asDouble) << test.asText;
    EXPECT_EQ(test.value.toText(), test.asText);
  }
}

TEST(ValueTest, MapsNestAndMissingKeysReadAsNothing) {
  ValueMap inner{{"floor", 12}};
  const ValueMap map{{"inner", inner}, {"list", std::vector<Value>{1, "two"}}};
  inner["floor"] = 13;  // the outer map holds a copy

  EXPECT_EQ(map["inner"].toMap()["floor"].toInt(), 12);
  EXPECT_EQ(map["list"].toList().at(1).toText(), "two");
  // A missing key reads as an empty value, which in turn reads as an empty map, so a chain of
  // lookups needs no checks between.
  EXPECT_EQ(map["missing"].toMap()["deeper"].toText(), "");
  EXPECT_FALSE(map.has("missing"));
}

TEST(ClockTest, MovesOnlyWithTheFramesOnceItIsSet) {
  Clock::set(1000);
  for (int i = 0; i < 60; ++i) Clock::advance(1 / 60.0f);
  // 1/60 has no exact float, so whole milliseconds per frame would drift: 60 * 16 is just 960.
  EXPECT_EQ(Clock::milliseconds(), 2000);
  Clock::reset();
  // The real clock counts from 1970 and is far beyond this, while the set one stood at 2.
  EXPECT_GT(Clock::seconds(), 1'600'000'000);
}

TEST(RandomTest, DrawsRepeatAndStayInRange) {
  Random::seed(5489);
  EXPECT_EQ(Random::draw(), 3499211612u);  // the Mersenne Twister's own first number
  bool low = false, high = false;
  for (int i = 0; i < 1000; ++i) {
    const int number = Random::between(-1, 2);
    ASSERT_TRUE(number >= -1 && number <= 2);
    low |= number == -1;
    high |= number == 2;
    const double real = Random::real();
    ASSERT_TRUE(real >= 0 && real < 1);
  }
  EXPECT_TRUE(low && high);
  // With the limits the wrong way round, the first one is the answer.
  EXPECT_EQ(Random::between(5, 3), 5);
  // This range holds 2^32 numbers, one more than an unsigned 32-bit count can express.
  EXPECT_GE(Random::between(INT_MIN, INT_MAX), INT_MIN);
}

TEST(GeometryTest, InverseLeadsBack) {
  const Transform turned{0, 2, -3, 0, 10, -20};
  const Vec2 back = turned.inverse().apply(turned.apply(Vec2(4, 5)));
  EXPECT_NEAR(back.x, 4, 1e-5);
  EXPECT_NEAR(back.y, 5, 1e-5);
  // The determinant is 0 * 1 - 0 * 0 = 0, so there is no inverse, and the result sends the point
  // to the origin.
  EXPECT_EQ((Transform{0, 0, 0, 1, 5, 5}.inverse().apply(Vec2(3, 3))), Vec2());
  // x becomes 10 - 3y and y becomes 2x - 20. The corners thus span 4 to 10 and -20 to -18, and the
  // width and height stay positive.
  EXPECT_EQ(turned.apply(Rect(0, 0, 1, 2)), Rect(4, -20, 6, 2));
}
