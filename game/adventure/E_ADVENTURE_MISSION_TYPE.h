#pragma once

// The list that a mission of the guild stands in.
enum class E_ADVENTURE_MISSION_TYPE { DAILY = 1, WEEKLY = 2 };
