/*
 * Splits a query or form at "&" before decoding, so that an encoded "&" stays within its value; of
 * fields with the same name the first counts.
 */
#include "server/base/Form.h"

#include <charconv>

#include "game/core/TovUtils.h"

std::string percentDecode(std::string_view text) {
  std::string decoded;
  for (size_t i = 0; i < text.size(); ++i) {
    const char* digits = text.data() + i + 1;
    unsigned char byte = 0;
    // Both digits must be there and valid: "%41" becomes "A", while "%4" and "%zz" stay as they
    // are.
    const bool isCode = text[i] == '%' && i + 2 < text.size() &&
                        std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
    decoded += isCode ? static_cast<char>(byte) : text[i];
    if (isCode) i += 2;
  }
  return decoded;
}

std::string formField(const std::string& form, const std::string& name) {
  for (const std::string& pair : TovUtils::split(form, '&')) {
    if (pair.starts_with(name + "=")) return percentDecode(std::string_view(pair).substr(name.size() + 1));
  }
  return "";
}
