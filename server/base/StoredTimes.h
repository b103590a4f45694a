#pragma once

#include <cstdint>

class Players;

// The machine's clock may be ahead for a while: another system has set it, or somebody has mistyped the year.
// Whatever was stored meanwhile would then have to wait for that date.
namespace storedTimes {

// Comes before each request. When the clock has gone back, it moves what the documents have got from the time
// ahead by as much, so that waits go on with what was left of them, and days count as those that really were.
// When the disk is full, the next request tries it again.
void follow(Players& players, int64_t now);

}  // namespace storedTimes
