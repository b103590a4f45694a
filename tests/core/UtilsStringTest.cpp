/*
 * Pins the edge cases of the text helpers, each called on literals without a fixture.
 */
#include "game/core/UtilsString.h"

#include <gmock/gmock.h>

namespace {

TEST(UtilsString, Trim) {
  EXPECT_EQ(UtilsString::trim(" \ta b ", " \t"), "a b");
  EXPECT_EQ(UtilsString::trim("   ", " "), "");
}

TEST(UtilsString, SplitAndJoin) {
  // An empty field between two separators is kept, but the one after the last separator is
  // dropped.
  EXPECT_THAT(UtilsString::split("a,,b,", ','), testing::ElementsAre("a", "", "b"));
  EXPECT_EQ(UtilsString::splitJoin({"a", "", "b"}, " - "), "a -  - b");
}

TEST(UtilsString, ReplaceAllDoesNotSearchWhatItPutIn) {
  EXPECT_EQ(UtilsString::replaceAll("first\\nsecond\\n", "\\n", "\n"), "first\nsecond\n");
  EXPECT_EQ(UtilsString::replaceAll("aaa", "a", "aa"), "aaaaaa");
  EXPECT_EQ(UtilsString::replaceAll("aaa", "aa", ""), "a");
  EXPECT_EQ(UtilsString::replaceAll("text", "", "x"), "text");
}

TEST(UtilsString, GroupedDigitsAndUrls) {
  EXPECT_EQ(UtilsString::comma(1234567), "1,234,567");
  EXPECT_EQ(UtilsString::comma(-123), "-123");
  // The two bytes of the UTF-8 letter are escaped one by one, in lower-case hex. The hyphen is
  // escaped as well, while * and ' stay.
  EXPECT_EQ(UtilsString::urlencode("a-b*'\xC3\xA9 /"), "a%2db*'%c3%a9%20%2f");
}

}  // namespace
