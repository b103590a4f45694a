/*
 * Looks up one field in a URL-encoded form body and turns the percent escapes of its value back
 * into bytes.
 */
#include "server/Form.h"

#include <charconv>

#include "game/core/TovUtils.h"

std::string percentDecode(std::string_view text) {
  std::string decoded;
  for (size_t i = 0; i < text.size(); ++i) {
    unsigned char byte = text[i];
    const char* digits = text.data() + i + 1;
    if (byte == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2)
      i += 2;
    decoded += static_cast<char>(byte);
  }
  return decoded;
}

std::string formField(const std::string& form, const std::string& name) {
  for (const std::string& pair : TovUtils::split(form, '&')) {
    // Decoding comes after the split, so an escaped "%26" in a value can't end its pair early.
    if (pair.starts_with(name + "=")) return percentDecode(std::string_view(pair).substr(name.size() + 1));
  }
  return "";
}
