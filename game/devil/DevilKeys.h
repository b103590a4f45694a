#pragma once

#include <string>

#include "engine/base/Color.h"

// Paying with the keys of the devil world. Prices are big numbers.
namespace devilKeys {

inline constexpr const char* icon = "Assets/icon/icon_gold_2.png";
// The colour of prices in them.
inline constexpr Rgb color{78, 231, 48};

bool cover(const std::string& price);
// A player who has too few is told where to get them.
bool check(const std::string& price);
// Checks so, and takes them.
bool pay(const std::string& price);

}  // namespace devilKeys
