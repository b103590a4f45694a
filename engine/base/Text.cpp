#include "engine/base/Text.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <climits>
#include <cmath>
#include <cstdarg>
#include <cstdint>
#include <cstdio>
#include <cstdlib>

namespace text {
namespace {

constexpr char32_t replacement = 0xFFFD;
constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Bytes of the character that begins at the position; 1 for a stray byte.
size_t characterLength(std::string_view utf8, size_t position) {
  // The first byte tells the length. 0xC0, 0xC1 and 0xF8 upwards begin no valid character and
  // count as stray, as does a character that is cut off or lacks a continuation byte (10xxxxxx).
  const unsigned char first = utf8[position];
  const size_t length = first >= 0xF0 && first < 0xF8   ? 4
                        : first >= 0xE0 && first < 0xF0 ? 3
                        : first >= 0xC2 && first < 0xE0 ? 2
                                                        : 1;
  if (position + length > utf8.size()) return 1;
  for (size_t i = 1; i < length; ++i) {
    if ((utf8[position + i] & 0xC0) != 0x80) return 1;
  }
  return length;
}

}  // namespace

std::string format(const char* format, ...) {
  va_list arguments;
  va_start(arguments, format);
  va_list again;
  // The first vsnprintf uses up its argument list, so a second pass needs a copy.
  va_copy(again, arguments);
  char first[512];
  const int length = vsnprintf(first, sizeof first, format, arguments);
  va_end(arguments);
  std::string result;
  if (length >= 0 && static_cast<size_t>(length) < sizeof first) {
    result.assign(first, length);
  } else if (length >= 0) {
    // The length leaves out the closing zero: 511 characters still fit the buffer, 512 come here.
    // The second pass writes that zero onto the string's own terminator.
    result.resize(length);
    vsnprintf(result.data(), result.size() + 1, format, again);
  }
  va_end(again);
  return result;
}

double toDouble(std::string_view text) {
  // For a text of blanks only, the search gives npos, and min turns that into removing everything.
  text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n"), text.size()));
  const bool negative = !text.empty() && text[0] == '-';
  // The sign is taken off by hand because from_chars accepts no plus. A second sign then fails the
  // digit test and gives 0.
  if (negative || (!text.empty() && text[0] == '+')) text.remove_prefix(1);
  // A word such as "info" is no number, although it begins like infinity.
  if (text.empty() || !(std::isdigit(static_cast<unsigned char>(text[0])) || text[0] == '.')) return 0;
  double number = 0;
  const auto result = std::from_chars(text.data(), text.data() + text.size(), number);
  // Too large or too small for it: it then leaves the number as it was.
  if (result.ec == std::errc::result_out_of_range) number = std::strtod(std::string(text).c_str(), nullptr);
  return negative ? -number : number;
}

int toInt(std::string_view text) {
  return toInt(toDouble(text));
}

int toInt(double number) {
  if (std::isnan(number)) return 0;
  // Clamped first, since casting a double outside the int range is undefined: 3e9 becomes
  // 2147483647. Fractions are cut towards zero, so -2.9 gives -2.
  return static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX));
}

bool toBool(std::string_view text) {
  return text == "true" || toDouble(text) != 0;
}

std::string from(double number) {
  char digits[32];
  // to_chars writes no closing zero, so the end pointer marks the length.
  return std::string(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

std::string toBase64(std::string_view bytes) {
  std::string out;
  out.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    const size_t rest = std::min<size_t>(3, bytes.size() - i);
    uint32_t group = 0;
    for (size_t j = 0; j < 3; ++j)
      group = group << 8 | (j < rest ? static_cast<unsigned char>(bytes[i + j]) : 0);
    // A group of n bytes fills n + 1 digits, and the rest is padding. The single byte "A" (0x41)
    // makes the group 0x410000, whose digits are 16 and 16: "QQ==".
    for (size_t j = 0; j < 4; ++j) out += j <= rest ? alphabet[group >> (18 - 6 * j) & 63] : '=';
  }
  return out;
}

std::string fromBase64(std::string_view text) {
  static const auto values = [] {
    std::array<int8_t, 256> table;
    table.fill(-1);
    for (size_t i = 0; i < alphabet.size(); ++i)
      table[static_cast<unsigned char>(alphabet[i])] = static_cast<int8_t>(i);
    return table;
  }();
  if (text.size() % 4 != 0) return "";
  size_t padding = 0;
  while (padding < 2 && padding < text.size() && text[text.size() - 1 - padding] == '=') ++padding;
  // At most two padding signs are taken off; one anywhere else has no value in the table and makes
  // the result "".
  const size_t digits = text.size() - padding;
  std::string out;
  out.reserve(text.size() / 4 * 3);
  uint32_t group = 0;
  for (size_t i = 0; i < digits; ++i) {
    const int value = values[static_cast<unsigned char>(text[i])];
    if (value < 0) return "";
    group = group << 6 | static_cast<uint32_t>(value);
    // The first digit of four completes no byte, each later one does. For "QQ==", 16 << 6 | 16 is
    // 1040, and 1040 >> 4 is 65, "A". Older bits stay in the group, but the cast to char cuts them
    // off.
    if (i % 4 == 1) out += static_cast<char>(group >> 4);
    if (i % 4 == 2) out += static_cast<char>(group >> 2);
    if (i % 4 == 3) out += static_cast<char>(group);
  }
  return out;
}

char32_t nextCharacter(std::string_view utf8, size_t& position) {
  const size_t length = characterLength(utf8, position);
  const unsigned char first = utf8[position];
  // The position must lie inside the text. The mask keeps the payload of the first byte: for C3 A9
  // it leaves 3, and 3 << 6 | 0x29 is 0xE9.
  char32_t code = length == 1 ? (first < 0x80 ? first : replacement) : first & (0xFF >> (length + 1));
  for (size_t i = 1; i < length; ++i) code = code << 6 | (utf8[position + i] & 0x3F);
  position += length;
  return code;
}

size_t characterCount(std::string_view utf8) {
  size_t count = 0;
  for (size_t position = 0; position < utf8.size(); position += characterLength(utf8, position)) ++count;
  return count;
}

std::string firstCharacters(std::string_view utf8, size_t count) {
  size_t position = 0;
  while (position < utf8.size() && count-- > 0) position += characterLength(utf8, position);
  // Cuts between characters, never inside one; a count beyond the end gives the whole text.
  return std::string(utf8.substr(0, position));
}

std::string withoutEmoji(std::string_view utf8) {
  std::string kept;
  for (size_t position = 0, length = 0; position < utf8.size(); position += length) {
    length = characterLength(utf8, position);
    // Symbols of three bytes and stray bytes are kept.
    if (length < 4) kept += utf8.substr(position, length);
  }
  return kept;
}

}  // namespace text
