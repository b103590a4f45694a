/*
 * Turns numbers into the texts that are shown or calculated with, and takes texts apart. Big
 * numbers stay digit texts throughout, so their length may exceed what a built-in type can hold.
 * The overloads that take a variable write the result of the const version back into it.
 */
#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <utility>

#include "game/core/TovUtils.h"
#include "game/core/UtilsString.h"

namespace {

// The unit of a group of three digits, named like the columns of a table: A to Z, AA, AB and so on.
std::string unitName(size_t index) {
  std::string name;
  // Unlike ordinary base 26 there is no zero digit, hence the - 1 in both steps. Index 26 starts
  // as 27, gives A, leaves 1 and gives A again: AA. The letters come last one first and are
  // reversed afterwards.
  for (size_t rest = index + 1; rest > 0; rest = (rest - 1) / 26)
    name += static_cast<char>('A' + (rest - 1) % 26);
  std::reverse(name.begin(), name.end());
  return name;
}

}  // namespace

std::string& TovUtils::convertNumberToShort(std::string& number, bool blankBeforeUnit) {
  // as_const picks the other overload; without it this one would call itself forever.
  return number = convertNumberToShort(std::as_const(number), blankBeforeUnit);
}

std::string TovUtils::convertNumberToShort(const std::string& number, bool blankBeforeUnit) {
  constexpr size_t longest = 54759;
  if (number.size() > longest) return "MAX";
  if (number.size() <= 3) return number;
  // The - 1 keeps a full group in front: 123456 has one lower group and three leading digits, so
  // it becomes 123.4A. Further digits are cut, not rounded: 1999 becomes 1.9A.
  const size_t lowerGroups = (number.size() - 1) / 3;
  const size_t leading = number.size() - 3 * lowerGroups;
  return number.substr(0, leading) + "." + number[leading] + (blankBeforeUnit ? " " : "") +
         unitName(lowerGroups - 1);
}

std::string& TovUtils::addCommaToString(std::string& number, int group, char separator) {
  return number = addCommaToString(std::as_const(number), group, separator);
}

std::string TovUtils::addCommaToString(const std::string& number, int group, char separator) {
  // Also keeps the remainder below from dividing by zero.
  if (group <= 0) return number;
  const size_t end = std::min(number.find('.'), number.size());
  const size_t first = number.starts_with('-') ? 1 : 0;
  std::string result;
  for (size_t i = 0; i < number.size(); ++i) {
    // Counts from the end of the whole digits. In -123456 with groups of 3, a separator goes
    // before the 4, but none between the sign and the 1.
    if (i > first && i < end && (end - i) % group == 0) result += separator;
    result += number[i];
  }
  return result;
}

std::string TovUtils::convertNumberToTime(double seconds, bool withHours) {
  // The limits keep the conversion within the range of long long. Fractions of a second are
  // dropped.
  const auto time = static_cast<long long>(std::clamp(seconds, -1e18, 1e18));
  return withHours ? format("%02lld:%02lld:%02lld", time / 3600, time % 3600 / 60, time % 60)
                   : format("%02lld:%02lld", time / 60, time % 60);
}

std::string TovUtils::doubleToString(double value) {
  // A factor that grew beyond every bound stays the largest number, so that nothing becomes free.
  constexpr double largest = std::numeric_limits<double>::max();
  if (std::isnan(value)) return "0";
  // Most values are small, and whole numbers are printed several times faster.
  if (std::abs(value) < 1e18) return std::to_string(std::llrint(value));
  // Room for the 309 digits of the largest double and a sign.
  char text[std::numeric_limits<double>::max_exponent10 + 3];
  const auto end = std::to_chars(std::begin(text), std::end(text), std::clamp(value, -largest, largest),
                                 std::chars_format::fixed, 0);
  return std::string(text, end.ptr);
}

std::string TovUtils::fractionToString(double value) {
  char text[32];
  // Drops zeros at the end and switches to an exponent for large values: 2.5 stays 2.5, while
  // 1234567 becomes 1.23457e+06.
  const auto end = std::to_chars(std::begin(text), std::end(text), value, std::chars_format::general, 6);
  return std::string(text, end.ptr);
}

int TovUtils::toInt(const std::string& text) {
  constexpr long least = std::numeric_limits<int>::min();
  constexpr long largest = std::numeric_limits<int>::max();
  // Numbers beyond int stop at its limits: 3000000000 gives 2147483647.
  return static_cast<int>(std::clamp(std::strtol(text.c_str(), nullptr, 10), least, largest));
}

bool TovUtils::isNumeric(std::string_view text) {
  // An empty text passes; a sign or a decimal point doesn't.
  return text.find_first_not_of("0123456789") == std::string_view::npos;
}

std::vector<std::string> TovUtils::split(std::string_view text, char separator) {
  std::vector<std::string> pieces;
  while (!text.empty()) {
    const size_t end = std::min(text.find(separator), text.size());
    pieces.emplace_back(text.substr(0, end));
    // Skips the separator too, if there is one. So "a,,b," gives a, an empty piece and b.
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return pieces;
}

std::string TovUtils::splitCreate(const std::vector<std::string>& pieces, char separator) {
  return UtilsString::splitJoin(pieces, {&separator, 1});
}

std::string& TovUtils::eraseCharcter(std::string& text, char character) {
  std::erase(text, character);
  return text;
}

std::string TovUtils::TrimRight(std::string text, std::string_view characters) {
  // When only such characters are left, the search gives npos, and adding 1 wraps to 0, which
  // erases the whole text.
  text.erase(text.find_last_not_of(characters) + 1);
  return text;
}
