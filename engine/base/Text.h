#pragma once

#include <string>
#include <string_view>

// Encodings and formatting that do not depend on the machine's locale.
namespace text {

// printf-style formatting to any length.
std::string format(const char* format, ...) __attribute__((format(printf, 1, 2)));

// The number that a text begins with, after blanks; 0 when there is none. What an int can't hold becomes
// the nearest one that it can.
double toDouble(std::string_view text);
int toInt(std::string_view text);
int toInt(double number);
// "true" and every number but 0.
bool toBool(std::string_view text);
// The shortest text that reads back as the same number.
std::string from(double number);

// Standard alphabet with padding, no line breaks. Decoding gives "" for anything else.
std::string toBase64(std::string_view bytes);
std::string fromBase64(std::string_view text);

// The character at the position, which moves on behind it; a stray byte is one of its own.
char32_t nextCharacter(std::string_view utf8, size_t& position);
// Number of characters, and the first `count` of them.
size_t characterCount(std::string_view utf8);
std::string firstCharacters(std::string_view utf8, size_t count);
// Leaves out the characters of four bytes, such as emoji.
std::string withoutEmoji(std::string_view utf8);

}  // namespace text
