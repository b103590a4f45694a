#pragma once

#include <string>

// The clock of every timer, event window and cooldown: the device's, corrected by the server's.
class UtilsDate {
 public:
  // How getTimeString writes a time. The first six write a moment in the device's time zone.
  enum eType : int {
    CUSTOM,            // in the given format, see strftime; without one 2024.12.31 23:59:59
    DATE,              // 2024.12.31
    MONTH_DAY,         // 12.31
    MONTH_DAY_TIME,    // 12.31 23:59:59
    TIME,              // 23:59:59
    HOUR_MINUTE,       // 23:59
    DURATION,          // 25:01:01, hours not wrapped
    DURATION_MINUTES,  // 62:05, minutes not wrapped
  };

  static UtilsDate* getInstance();

  // Takes the server's time in seconds since the epoch; 0 forgets it.
  static void setTimeServer(long serverTime);
  static bool isTimeServer();
  // Seconds since the epoch.
  static long long getTime();
  // Today's month, from 1; and its season, where 1 is spring, which begins with March.
  static int getMonth();
  static int getSeason() { return (getMonth() + 9) % 12 / 3 + 1; }
  static std::string getTimeString(long long seconds, eType type, const std::string& format = "");
};
