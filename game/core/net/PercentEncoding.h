#pragma once

#include <string>
#include <string_view>

// Letters, digits and the kept symbols stay as they are; every other byte becomes "%" and its two
// hexadecimal digits, taken from the 16 given ones.
std::string percentEncode(std::string_view text, std::string_view keptSymbols, std::string_view hexDigits);
