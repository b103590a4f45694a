#pragma once

// What the game and the server agree on about the calendar of the month.
namespace monthlyCalendar {

// The month's bonus stands in the table as this day, and comes with so many gifts.
inline constexpr int bonusDay = 0;
inline constexpr int daysForBonus = 20;

// The results with which the server refuses a claim.
inline constexpr int notRunning = 2, notClaimable = 3, calendarChanged = 5;

}  // namespace monthlyCalendar
