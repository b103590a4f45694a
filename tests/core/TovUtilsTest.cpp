/*
 * Pins the arithmetic on decimal numbers kept as text and the conversions between numbers, times
 * and strings. The big operations are approximate by design: they calculate with the first seven
 * digits of a long operand and carry the remaining ones along. Expected values therefore often
 * differ from the exact result in their last digits. Each operation exists in a copying and a
 * reusing form, and expectAll() holds both to the same cases.
 */
#include "game/core/TovUtils.h"

#include <gmock/gmock.h>

#include <cmath>
#include <limits>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Repeats the pattern and cuts it to length, so digits("12", 3) is "121". The pattern must not be
// empty, or the loop would not end.
std::string digits(const char* pattern, size_t length) {
  std::string text;
  while (text.size() < length) text += pattern;
  text.resize(length);
  return text;
}

struct Sum {
  std::string a, b, expected;
};

using Operation = std::string (*)(const std::string&, std::string_view);
using ReusingOperation = std::string (*)(std::string&&, std::string_view);

// The two parameter types pick the matching overload when one name is passed twice. The reusing
// form gets a copy, as it may change its first operand.
void expectAll(const std::vector<Sum>& cases, Operation operation, ReusingOperation reusing) {
  for (const auto& [a, b, expected] : cases) {
    EXPECT_EQ(operation(a, b), expected) << a << " and " << b;
    EXPECT_EQ(reusing(std::string(a), b), expected) << a << " and " << b << ", reusing the first";
  }
}

TEST(BigNumbers, Add) {
  const std::string nines = digits("9", 30);
  // The first operand is split into a head of seven digits and a tail, and the second loses as
  // many digits as the tail has. For 12345678 + 99999999999 that is 1234567 + 9999999999 =
  // 10001234566, with the tail 8 put back: 100012345668, where the exact sum ends in 77.
  expectAll(
      {
          {"0", "123", "123"},
          {"123", "0", "123"},
          {"9999999", "1", "10000000"},
          {"99999994321", "10000", "100000004321"},
          {digits("1234567890", 20), digits("9", 13), digits("1234567890", 20)},
          {digits("1234567890", 20), "3" + digits("9", 13), "1234570" + digits("8901234567890", 13)},
          {"12345678", "99999999999", "100012345668"},
          {"5", nines, "1" + digits("0", 29) + "4"},
          {"12345678", "2" + nines, "3" + digits("0", 22) + "12345668"},
          {"7", "1" + digits("0", 40), "1" + digits("0", 39) + "7"},
          {"100", "-30", "70"},
      },
      TovUtils::bigAddNum, TovUtils::bigAddNum);
}

TEST(BigNumbers, SubtractNeverGoesBelowZero) {
  expectAll(
      {
          {"1000", "1", "999"},
          {"5", "7", "0"},
          {"100", "100", "0"},
          {"100", "-30", "70"},
          {"12345671", "12345678", "1"},
          {"123456700000", "123456700000", "0"},
          {"100000012345", "99999", "100000012345"},
          {"100000012345", "100000", "99999912345"},
          {"5", digits("9", 40), "0"},
      },
      TovUtils::bigSubNum, TovUtils::bigSubNum);
}

TEST(BigNumbers, MultiplyHeadsAndCarryTheTails) {
  // The heads are multiplied and the tails appended: 1234567 * 3 = 3703701 and the 8 give
  // 37037018. With two long operands both tails follow, first 8, then 0.
  expectAll(
      {
          {"0", digits("9", 20), "0"},
          {digits("9", 20), "0", "0"},
          {"9999999", "9999999", "99999980000001"},
          {"12345678", "3", "37037018"},
          {"12345678", "76543210", "944977211400780"},
      },
      TovUtils::bigMulNum, TovUtils::bigMulNum);
}

TEST(BigNumbers, AcceptTheirOwnTextAsSecondOperand) {
  std::string number = "12345678";
  // Both arguments are the same string, so the reusing form must not overwrite its buffer before
  // it is done reading the second operand.
  number = TovUtils::bigMulNum(std::move(number), number);
  EXPECT_EQ(number, "152415567748988");
  number = TovUtils::bigAddNum(std::move(number), number);
  EXPECT_EQ(number, "304831067748988");
}

TEST(BigNumbers, DropDigitsDivides) {
  EXPECT_EQ(TovUtils::dropDigits("12345", 2), "123");
  EXPECT_EQ(TovUtils::dropDigits("12", 2), "0");
}

TEST(BigNumbers, Compare) {
  // The longer number is the greater one, where plain text order would put "99" first. Equal
  // numbers give true.
  EXPECT_TRUE(TovUtils::compareStr("100", "99"));
  EXPECT_FALSE(TovUtils::compareStr("99", "100"));
  EXPECT_TRUE(TovUtils::compareStr("5", "5"));
  EXPECT_FALSE(TovUtils::compareStr("1234", "1243"));
}

TEST(TovUtils, ShortNumbers) {
  // Each letter step stands for three digits, and decimals are cut, not rounded. 78 zeros make
  // step 26, Z, and 81 make 27, AA. 54759 digits are step 18252 = 26*676 + 25*26 + 26, ZYZ, the
  // last one before MAX.
  const std::pair<std::string, std::string> cases[] = {
      {"999", "999"},
      {"1000", "1.0A"},
      {"123456", "123.4A"},
      {"1000000", "1.0B"},
      {"1" + digits("0", 78), "1.0Z"},
      {"1" + digits("0", 81), "1.0AA"},
      {"12" + digits("0", 3 * 702), "12.0ZZ"},
      {"1" + digits("0", 3 * 703), "1.0AAA"},
      {digits("1", 54759), "111.1ZYZ"},
      {digits("1", 54760), "MAX"},
  };
  for (const auto& [number, expected] : cases) EXPECT_EQ(TovUtils::convertNumberToShort(number), expected);
  std::string shown = "1000";
  // This form also writes the result back into its argument, which the next line checks.
  EXPECT_EQ(TovUtils::convertNumberToShort(shown, true), "1.0 A");
  EXPECT_EQ(shown, "1.0 A");
}

TEST(TovUtils, SeparatedGroups) {
  // Groups are counted from the decimal point leftwards: digits behind it stay together, and no
  // comma follows a minus sign.
  const std::pair<std::string, std::string> cases[] = {
      {"123", "123"},          {"1234", "1,234"}, {"1234567.8912", "1,234,567.8912"},
      {"-123456", "-123,456"}, {"", ""},
  };
  for (const auto& [number, expected] : cases)
    EXPECT_EQ(TovUtils::addCommaToString(number, 3, ','), expected);
  std::string changed = "12345";
  TovUtils::addCommaToString(changed, 2, ' ');
  EXPECT_EQ(changed, "1 23 45");
}

TEST(TovUtils, ClockTimes) {
  // Fractions of a second are cut. Without hours the minutes run on past 59, so 6000 seconds are
  // 100:00. Huge values are capped before they are converted, which is why 1e300 reads like 1e18.
  EXPECT_EQ(TovUtils::convertNumberToTime(3725.9, true), "01:02:05");
  EXPECT_EQ(TovUtils::convertNumberToTime(360000, true), "100:00:00");
  EXPECT_EQ(TovUtils::convertNumberToTime(125, false), "02:05");
  EXPECT_EQ(TovUtils::convertNumberToTime(6000, false), "100:00");
  EXPECT_EQ(TovUtils::convertNumberToTime(1e300, false), TovUtils::convertNumberToTime(1e18, false));
}

TEST(TovUtils, WholeNumbersAreRoundedLikePrintfDoes) {
  // Halves go to the even neighbour: 0.5 gives 0, 1.5 and 2.5 both give 2.
  for (const double value : {0.0, 0.5, 1.5, 2.5, 99.49999, -7.6, 1e15 + 0.5, 1.25e87, 1e22, 1.7e308}) {
    EXPECT_EQ(TovUtils::doubleToString(value), TovUtils::format("%.0f", value));
  }
  // Here it departs from printf, which would print "-0", "nan" and "inf".
  EXPECT_EQ(TovUtils::doubleToString(-0.2), "0");
  EXPECT_EQ(TovUtils::doubleToString(NAN), "0");
  EXPECT_EQ(TovUtils::doubleToString(INFINITY), TovUtils::doubleToString(std::numeric_limits<double>::max()));
}

TEST(TovUtils, ValuesBecomeTextAsStreamsPrintThem) {
  enum E_STONE { gold = 4 };
  EXPECT_EQ(TovUtils::toString(-5), "-5");
  EXPECT_EQ(TovUtils::toString(1LL << 40), "1099511627776");
  EXPECT_EQ(TovUtils::toString(true), "1");
  EXPECT_EQ(TovUtils::toString(gold), "4");
  EXPECT_EQ(TovUtils::toString(3.0), "3");
  EXPECT_EQ(TovUtils::toString(1.5f), "1.5");
  // Streams print six significant digits by default.
  EXPECT_EQ(TovUtils::toString(1234567.0), "1.23457e+06");
  EXPECT_EQ(TovUtils::toString<std::string>("text"), "text");
}

TEST(TovUtils, TextBecomesNumber) {
  // Reading stops at the first character that is no digit, and a number too large for an int ends
  // at its maximum.
  const std::pair<std::string, int> cases[] = {
      {" 42 apples", 42}, {"-7", -7}, {"+7", 7}, {"apples", 0}, {"", 0}, {"99999999999", 2147483647},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(TovUtils::toInt(text), expected) << text;
  EXPECT_TRUE(TovUtils::isNumeric("0123"));
  // Holds because no character breaks the rule, so callers have to check for empty text
  // themselves.
  EXPECT_TRUE(TovUtils::isNumeric(""));
  EXPECT_FALSE(TovUtils::isNumeric("-1"));
}

TEST(TovUtils, SplitAndJoin) {
  EXPECT_THAT(TovUtils::split("a,,b", ','), ElementsAre("a", "", "b"));
  // An empty last part is dropped while one in the middle is kept. Splitting "a,b," and joining it
  // again therefore loses the final comma.
  EXPECT_THAT(TovUtils::split("a,b,", ','), ElementsAre("a", "b"));
  EXPECT_THAT(TovUtils::split(",", ','), ElementsAre(""));
  EXPECT_THAT(TovUtils::split("", ','), IsEmpty());
  EXPECT_EQ(TovUtils::splitCreate({"a", "", "b"}, ','), "a,,b");
  EXPECT_EQ(TovUtils::splitCreate({}, ','), "");
}

TEST(TovUtils, RemovedCharacters) {
  std::string text = "1,234,567";
  TovUtils::eraseCharcter(text, ',');
  EXPECT_EQ(text, "1234567");
  EXPECT_EQ(TovUtils::TrimRight("1.500", "0"), "1.5");
  EXPECT_EQ(TovUtils::TrimRight("000", "0"), "");
  EXPECT_EQ(TovUtils::TrimRight("text", ""), "text");
}

}  // namespace
