#include <algorithm>
#include <charconv>
#include <cstdint>

#include "game/core/TovUtils.h"

namespace {

constexpr size_t headDigits = 7;

// The value of at most 18 digits; any other character counts as 0.
uint64_t read(std::string_view digits) {
  uint64_t value = 0;
  for (const char digit : digits) value = value * 10 + (digit >= '1' && digit <= '9' ? digit - '0' : 0);
  return value;
}

// Where the digits begin that the arithmetic only carries along.
size_t headLength(std::string_view number) {
  return std::min(number.size(), headDigits);
}

size_t tailLength(std::string_view number) {
  return number.size() - headLength(number);
}

// The decimal text of a value; nothing for 0, so that it can stand before other digits.
class Digits {
 public:
  explicit Digits(uint64_t value)
      : _length(value ? std::to_chars(_text, _text + sizeof _text, value).ptr - _text : 0) {}
  std::string_view text() const { return {_text, _length}; }

 private:
  char _text[20];
  size_t _length;
};

void dropLeadingZeros(std::string& number) {
  if (number.starts_with('0')) number.erase(0, std::min(number.find_first_not_of('0'), number.size() - 1));
  if (number.empty()) number = "0";
}

// The number with a new value in place of its head and further digits behind its tail.
std::string replaceHead(const std::string& number, uint64_t head, std::string_view behind = {}) {
  const Digits digits(head);
  std::string result;
  result.reserve(digits.text().size() + tailLength(number) + behind.size());
  result.append(digits.text()).append(number, headLength(number)).append(behind);
  dropLeadingZeros(result);
  return result;
}

std::string replaceHead(std::string&& number, uint64_t head, std::string_view behind = {}) {
  const size_t length = headLength(number);
  // Appended first, since these digits may be the number's own.
  number.append(behind).replace(0, length, Digits(head).text());
  dropLeadingZeros(number);
  return std::move(number);
}

// The exact sum of a number of more than 18 digits and a small one, with further digits behind it.
std::string addSmall(std::string_view number, uint64_t small, std::string_view behind) {
  constexpr uint64_t overflow = 1'000'000'000'000'000'000;
  size_t position = number.size() - 18;
  const uint64_t sum = read(number.substr(position)) + small;
  std::string result;
  result.reserve(1 + number.size() + behind.size());
  result.append(number, 0, position);
  if (sum >= overflow) {
    while (position > 0 && result[position - 1] == '9') result[--position] = '0';
    if (position == 0) {
      result.insert(0, 1, '1');
    } else {
      ++result[position - 1];
    }
  }
  // The digit 1 in front keeps the leading zeros of the low digits.
  return result.append(Digits(sum % overflow + overflow).text(), 1).append(behind);
}

template <class Number>
std::string subtract(Number&& a, std::string_view b) {
  if (b.starts_with('-')) b.remove_prefix(1);
  const size_t tail = tailLength(a);
  if (b.size() <= tail) return std::forward<Number>(a);
  b.remove_suffix(tail);
  const std::string_view head = std::string_view(a).substr(0, headLength(a));
  if (b.size() > head.size()) return "0";
  const uint64_t from = read(head);
  const uint64_t amount = read(b);
  if (from < amount) return "0";
  return replaceHead(std::forward<Number>(a), from - amount);
}

template <class Number>
std::string add(Number&& a, std::string_view b) {
  if (b.starts_with('-')) return subtract(std::forward<Number>(a), b);
  if (a == "0") return std::string(b);
  const size_t tail = tailLength(a);
  if (b.size() <= tail) return std::forward<Number>(a);
  b.remove_suffix(tail);
  const uint64_t head = read(std::string_view(a).substr(0, headLength(a)));
  if (b.size() > 18) return addSmall(b, head, std::string_view(a).substr(headLength(a)));
  return replaceHead(std::forward<Number>(a), head + read(b));
}

template <class Number>
std::string multiply(Number&& a, std::string_view b) {
  const uint64_t product =
      read(std::string_view(a).substr(0, headLength(a))) * read(b.substr(0, headLength(b)));
  if (product == 0) return "0";
  return replaceHead(std::forward<Number>(a), product, b.substr(headLength(b)));
}

}  // namespace

std::string TovUtils::bigAddNum(const std::string& a, std::string_view b) {
  return add(a, b);
}

std::string TovUtils::bigAddNum(std::string&& a, std::string_view b) {
  return add(std::move(a), b);
}

std::string TovUtils::bigSubNum(const std::string& a, std::string_view b) {
  return subtract(a, b);
}

std::string TovUtils::bigSubNum(std::string&& a, std::string_view b) {
  return subtract(std::move(a), b);
}

std::string TovUtils::bigMulNum(const std::string& a, std::string_view b) {
  return multiply(a, b);
}

std::string TovUtils::bigMulNum(std::string&& a, std::string_view b) {
  return multiply(std::move(a), b);
}

std::string TovUtils::dropDigits(std::string number, size_t count) {
  if (number.size() <= count) return "0";
  number.resize(number.size() - count);
  return number;
}

bool TovUtils::compareStr(std::string_view a, std::string_view b) {
  return a.size() != b.size() ? a.size() > b.size() : a >= b;
}
