/*
 * Fills a format from left to right: fillList copies plain characters, parses what begins at a
 * percent sign as a Conversion, picks the argument and lets Argument::print append it. print
 * builds the conversion anew from the checked options and a length that fits the stored value, so
 * the length letters in the format play no part.
 */
#include "game/core/SafeFormat.h"

#include <algorithm>

#include "engine/base/Text.h"

namespace {

// The conversion that begins at a percent sign: "%-5.2lf" or, with the number of its argument, "%1$s".
struct Conversion {
  explicit Conversion(std::string_view format) {
    constexpr std::string_view digits = "0123456789";
    const auto skip = [&](size_t from, std::string_view characters) {
      return std::min(format.find_first_not_of(characters, from), format.size());
    };
    size_t begin = 1;
    // In "%1$s" the digits end at 2, before the $, so the argument is 1 and the options begin at
    // 3. In "%5d" no $ follows, and the 5 is read again below as the width.
    if (const size_t end = skip(1, digits); end == 2 && format.substr(end).starts_with('$')) {
      argument = format[1] - '0';
      begin = end + 1;
    }
    const size_t width = skip(begin, "-+ #0");
    size_t end = skip(width, digits);
    bool tooWide = end - width > longestNumber;
    if (format.substr(end).starts_with('.')) {
      const size_t precision = end + 1;
      end = skip(precision, digits);
      tooWide = tooWide || end - precision > longestNumber;
    }
    const size_t last = skip(end, "hlLqjzt");
    if (tooWide || last == format.size()) return;
    options = "%" + std::string(format.substr(begin, end - begin));
    letter = format[last];
    length = last + 1;
  }

  // Digits of a width or a precision: no text may ask for a field of any size.
  static constexpr size_t longestNumber = 3;

  std::string options;
  char letter = 0;
  size_t length = 0;
  // Counted from 1; 0 stands for the next one.
  size_t argument = 0;
};

// Letter 0, left by a conversion that is cut short or too wide, is in no list, so print refuses
// it.
bool isOneOf(char letter, std::string_view letters) {
  return letters.find(letter) != std::string_view::npos;
}

}  // namespace

bool SafeFormat::Argument::print(const std::string& options, char conversion, std::string& out) const {
  const bool isWhole = _kind == whole || _kind == longWhole;
  if (isWhole && isOneOf(conversion, "di")) {
    out += text::format((options + "lld").c_str(), _whole);
  } else if (isWhole && isOneOf(conversion, "uoxX")) {
    // An int of -1 under %u gives 4294967295, as in printf; without the cast it would come out as
    // a 64-bit number.
    const unsigned long long value = _kind == whole ? static_cast<unsigned>(_whole) : _whole;
    out += text::format((options + "ll" + conversion).c_str(), value);
  } else if (isWhole && conversion == 'c') {
    out += text::format((options + "c").c_str(), static_cast<int>(_whole));
  } else if (_kind == fraction && isOneOf(conversion, "fFeEgGaA")) {
    out += text::format((options + conversion).c_str(), _fraction);
  } else if (_kind == characters && conversion == 's') {
    // Copied because a string_view need not end in a zero, which %s relies on.
    out += text::format((options + "s").c_str(), std::string(_text).c_str());
  } else {
    return false;
  }
  return true;
}

std::string SafeFormat::fillList(std::string_view format, std::initializer_list<Argument> arguments) {
  std::string out;
  size_t next = 0;
  while (!format.empty()) {
    size_t read = 1;
    if (format.starts_with("%%")) {
      out += '%';
      read = 2;
    } else if (format[0] == '%') {
      const Conversion conversion(format);
      // A conversion uses up its argument even when they don't fit, so that the later ones keep theirs.
      const bool takesNext = !conversion.argument && isOneOf(conversion.letter, "diuoxXcfFeEgGaAs");
      // For an unknown letter without a number, 0 - 1 wraps to the largest size_t and fails the
      // test below.
      const size_t index = takesNext ? next++ : conversion.argument - 1;
      if (index < arguments.size() &&
          arguments.begin()[index].print(conversion.options, conversion.letter, out)) {
        read = conversion.length;
      } else {
        // Only the percent sign is written; what follows it is read in the next rounds. So "%s %d"
        // with 5 and 7 gives "%s 7".
        out += '%';
      }
    } else {
      out += format[0];
    }
    format.remove_prefix(read);
  }
  return out;
}
