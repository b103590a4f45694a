#pragma once

#include <array>

// What the game and the server agree on about the stamp card.
namespace stampCard {

// What each stamp pays, in costume coins and in prison hearts alike.
inline constexpr std::array amounts = {10, 20, 30, 40, 100};
inline constexpr int stamps = amounts.size();
// A month has one card, and one more for each of these jewels that the player has.
inline constexpr std::array jewels = {10, 12, 15, 17};

}  // namespace stampCard
