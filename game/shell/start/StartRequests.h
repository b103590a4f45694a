#pragma once

#include <functional>

// What the game asks the server for a player who is logged in: when it starts, and when a new day has begun
// while it runs.
namespace startRequests {

// Sets the game's clock by the server's.
void askTime(std::function<void(bool succeeded)> done);

// The counters that the main stage shows before their features have answered. A start also names the gifts
// that have come, so that lost ones are sent again; later some may still be on their way.
void askSummary(bool isStart, std::function<void(bool succeeded)> done);

// How many features are asked, all at the same time.
inline constexpr int featureCount = 27;
// Calls back with the number of each feature that has answered, whatever came of it.
void askFeatures(const std::function<void(int feature)>& done);

}  // namespace startRequests
