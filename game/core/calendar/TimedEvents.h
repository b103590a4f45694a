#pragma once

// The timed events by name, with the numbers that the server and the event table know them by. An event that
// ends in "Over" is the time after another one, in which its prizes can still be fetched.
namespace timedEvent {

inline constexpr int dungeon = 5;
inline constexpr int newYear = 7;
inline constexpr int secondDungeon = 8;
inline constexpr int prison = 10;
inline constexpr int firstPurchase = 13;
inline constexpr int bingo = firstPurchase;
inline constexpr int returnPackage = 14;
inline constexpr int monthlyAttendance = 15;
inline constexpr int petEquipBox = 16;
inline constexpr int fishing = 17;
inline constexpr int dungeonNews = 19;
inline constexpr int limitedDraw = 20;
inline constexpr int bannerPackage = 21;
inline constexpr int costumeBanner = 22;
// The bingo's two phases: the days on which tickets are earned, and the rest.
inline constexpr int bingoTickets = 24;
inline constexpr int bingoOver = 25;
inline constexpr int boardGame = 26;
inline constexpr int boardGameOver = 27;
inline constexpr int tradingMarket = 28;
inline constexpr int tradingMarketOver = 29;
inline constexpr int cooperation = 30;
inline constexpr int cooperationOver = 31;
inline constexpr int returnAttendance = 32;
inline constexpr int horseRace = 33;
inline constexpr int horseRaceOver = 34;
inline constexpr int newPlayerAttendance = 35;
inline constexpr int christmas = 101;
inline constexpr int summer = 102;

}  // namespace timedEvent
