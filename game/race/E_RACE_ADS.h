#pragma once

// What a video buys for one race, by the server's numbers.
enum class E_RACE_ADS : int { HIDDEN_STATS = 1, DOUBLE_REWARD = 2 };
