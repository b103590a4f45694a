#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Text.h"

// Big numbers and small text helpers.
//
// A big number is a text of decimal digits without sign or leading zeros; "0" is zero. The arithmetic
// works on the seven leading digits and carries the lower ones along, so a result has the right length
// and the right leading digits, and costs one copy of the text at most. Given std::move(a), an operation
// reuses the text of a.
class TovUtils {
 public:
  // A negative b is subtracted.
  static std::string bigAddNum(const std::string& a, std::string_view b);
  static std::string bigAddNum(std::string&& a, std::string_view b);
  // Never below "0"; a sign of b is ignored.
  static std::string bigSubNum(const std::string& a, std::string_view b);
  static std::string bigSubNum(std::string&& a, std::string_view b);
  static std::string bigMulNum(const std::string& a, std::string_view b);
  static std::string bigMulNum(std::string&& a, std::string_view b);
  // Divides by ten for each dropped digit: a percentage is bigMulNum, then two digits dropped.
  static std::string dropDigits(std::string number, size_t count);
  // True when a is at least b.
  static bool compareStr(std::string_view a, std::string_view b);

  // 1234567 becomes 1.2B: A stands for thousands, B for millions and so on. A variable is changed too.
  static std::string& convertNumberToShort(std::string& number, bool blankBeforeUnit = false);
  static std::string convertNumberToShort(const std::string& number, bool blankBeforeUnit = false);
  static std::string shortNumber(double number) { return convertNumberToShort(doubleToString(number)); }
  // Puts the separator between groups of whole digits. A variable is changed too.
  static std::string& addCommaToString(std::string& number, int group, char separator);
  static std::string addCommaToString(const std::string& number, int group, char separator);
  // hh:mm:ss or mm:ss; the first number may grow beyond two digits.
  static std::string convertNumberToTime(double seconds, bool withHours);

  // Rounded to a whole number: the form in which a factor enters the big-number operations.
  static std::string doubleToString(double value);
  // Whole numbers and enumerators in full, fractions with up to six significant digits.
  template <class T>
  static std::string toString(const T& value);
  // The number at the start of the text; 0 when there is none.
  static int toInt(const std::string& text);
  static bool isNumeric(std::string_view text);

  // printf-style formatting.
  static constexpr std::string (*format)(const char* format, ...)
      __attribute__((format(printf, 1, 2))) = text::format;

  // A separator at the end is not followed by an empty piece.
  static std::vector<std::string> split(std::string_view text, char separator);
  static std::string splitCreate(const std::vector<std::string>& pieces, char separator);
  static std::string& eraseCharcter(std::string& text, char character);
  static std::string TrimRight(std::string text, std::string_view characters);

 private:
  static std::string fractionToString(double value);
};

template <class T>
std::string TovUtils::toString(const T& value) {
  if constexpr (std::is_enum_v<T>) {
    return std::to_string(static_cast<std::underlying_type_t<T>>(value));
  } else if constexpr (std::is_floating_point_v<T>) {
    return fractionToString(value);
  } else if constexpr (std::is_arithmetic_v<T>) {
    return std::to_string(value);
  } else {
    return std::string(value);
  }
}
