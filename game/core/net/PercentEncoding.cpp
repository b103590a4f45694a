/*
 * Writes a text byte by byte in percent encoding, with the symbols to keep and the digits chosen
 * by the caller.
 */
#include "game/core/net/PercentEncoding.h"

std::string percentEncode(std::string_view text, std::string_view keptSymbols, std::string_view hexDigits) {
  constexpr std::string_view alphanumeric = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
  const auto contains = [](std::string_view set, char character) {
    return set.find(character) != std::string_view::npos;
  };
  std::string encoded;
  encoded.reserve(text.size());
  for (const char character : text) {
    // Unsigned, since a negative char shifted right would index outside the 16 digits; 0xE9 takes
    // digits 14 and 9.
    const unsigned char byte = character;
    if (contains(alphanumeric, character) || contains(keptSymbols, character)) {
      encoded += character;
    } else {
      encoded += {'%', hexDigits[byte >> 4], hexDigits[byte & 15]};
    }
  }
  return encoded;
}
