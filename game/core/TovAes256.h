#pragma once

#include <string>

// The cipher of all saved values, and the encoding of request bodies.
class TovAes256 {
 public:
  static std::string Encrypt(const std::string& text);
  static std::string Decrypt(const std::string& text);
  // Keeps letters, digits and - _ . ~ as they are.
  static std::string URLEncode(const std::string& text);
};
