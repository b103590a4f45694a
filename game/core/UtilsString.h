#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Text.h"

// Cutting, joining and replacing of texts.
class UtilsString {
 public:
  static UtilsString* getInstance();

  // printf-style formatting.
  static constexpr std::string (*format)(const char* format, ...)
      __attribute__((format(printf, 1, 2))) = text::format;
  // 1234567 becomes 1,234,567.
  static std::string comma(long long value);
  // The text without the given characters at both ends.
  static std::string trim(std::string_view text, std::string_view characters);
  // A separator at the end is not followed by an empty piece.
  static std::vector<std::string> split(std::string_view text, char separator);
  static std::string splitJoin(const std::vector<std::string>& pieces, std::string_view separator);
  // Percent-encodes a text; request bodies take TovAes256::URLEncode instead.
  static std::string urlencode(std::string_view text);
  // Replaces from left to right; what was put in is not searched again.
  static std::string replaceAll(std::string text, std::string_view from, std::string_view to);
};
