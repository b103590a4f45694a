#pragma once

#include <string>

// Values that lie in the store enciphered, so that nobody reads or changes them by hand. Without a value, or
// with an empty one, a key reads as the default.
class Saved {
 public:
  static std::string text(const std::string& key);
  static int integer(const std::string& key, int otherwise = 0);
  // A big number; also a damaged one reads as the default.
  static std::string number(const std::string& key, const std::string& otherwise);

  static void set(const std::string& key, const std::string& text);
  static void set(const std::string& key, long long value);
};
