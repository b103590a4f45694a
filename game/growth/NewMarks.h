#pragma once

// Keys of the store that make a tab flash. The stage sets them, and a purchase in that tab clears them.
namespace newMark {

inline constexpr const char* quest = "k_ne_q";
inline constexpr const char* weapon = "k_ne_e";

}  // namespace newMark
