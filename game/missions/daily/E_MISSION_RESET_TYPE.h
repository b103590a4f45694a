#pragma once

// How often a mission begins anew; the missions' table and the server know the numbers.
enum class E_MISSION_RESET_TYPE { DAILY = 0, WEEKLY = 1 };

inline constexpr E_MISSION_RESET_TYPE missionResetTypes[] = {E_MISSION_RESET_TYPE::DAILY,
                                                             E_MISSION_RESET_TYPE::WEEKLY};
