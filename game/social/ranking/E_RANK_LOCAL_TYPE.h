#pragma once

// The boards that the game itself shows.
enum class E_RANK_LOCAL_TYPE : int { HIGH_FLOOR = 1, RAID = 3, EVENT_RACE = 4 };
