#pragma once

// What the score of a leaderboard's entry counts.
enum class E_RANK_TYPE : int { POINTS = 0, FLOOR = 1 };
