/*
 * Checks SafeFormat::fill, which fills printf patterns but looks at the arguments it is given.
 * Conversions that fit come out as printf writes them, and the others stay in the text as they
 * are.
 */
#include "game/core/SafeFormat.h"

#include <gtest/gtest.h>

#include "engine/base/Text.h"

namespace {

TEST(SafeFormat, FittingConversionsEqualPrintf) {
  const std::string name = "Cape";
  EXPECT_EQ(SafeFormat::fill("Floor %d of %5d%%", 12, 100), text::format("Floor %d of %5d%%", 12, 100));
  EXPECT_EQ(SafeFormat::fill("%05d|%-4d|%+d|%x|%u", 7, 8, 9, -1, -1),
            text::format("%05d|%-4d|%+d|%x|%u", 7, 8, 9, -1, -1));
  EXPECT_EQ(SafeFormat::fill("%lld %c", 1LL << 40, 'x'), text::format("%lld %c", 1LL << 40, 'x'));
  EXPECT_EQ(SafeFormat::fill("%.1f %lf %g %8.2e", 1.25, 2.0, 1e9, 3.5),
            text::format("%.1f %lf %g %8.2e", 1.25, 2.0, 1e9, 3.5));
  EXPECT_EQ(SafeFormat::fill("[%s] [%6s] [%-6.2s]", name, "a", name),
            text::format("[%s] [%6s] [%-6.2s]", name.c_str(), "a", name.c_str()));
  // Numbered conversions pick their argument by position, so a translation can change the order.
  EXPECT_EQ(SafeFormat::fill("%2$s %1$d", 5, "LV."), "LV. 5");
  // A caller may hold a wider number than the text was written for.
  EXPECT_EQ(SafeFormat::fill("%d", 1LL << 40), "1099511627776");
}

TEST(SafeFormat, EverythingElseStaysAsWritten) {
  EXPECT_EQ(SafeFormat::fill("%d %s"), "%d %s");
  EXPECT_EQ(SafeFormat::fill("%s and %s", "one"), "one and %s");
  // A conversion that does not fit still uses up its argument: 1 goes to %s, 2 to %.1f, and 3
  // reaches %d.
  EXPECT_EQ(SafeFormat::fill("%s %.1f %d", 1, 2, 3), "%s %.1f 3");
  // These three take no argument, so the 5 is left for the last %d.
  EXPECT_EQ(SafeFormat::fill("%n%p%*d %d", 5), "%n%p%*d 5");
  EXPECT_EQ(SafeFormat::fill("%99999999d", 5), "%99999999d");
  EXPECT_EQ(SafeFormat::fill("%3$d", 5), "%3$d");
  EXPECT_EQ(SafeFormat::fill("100%", 5), "100%");
  EXPECT_EQ(SafeFormat::fill("50% %d", 5), "50% 5");
  EXPECT_EQ(SafeFormat::fill("", 5), "");
}

}  // namespace
