/*
 * Keeps the difference between the server's clock and the device's in one offset, so that time
 * runs on between replies without asking again. setTimeServer writes it, getTime adds it, and the
 * texts are made from whatever seconds the caller passes. Until a server time is set, the offset
 * is 0 and the device's clock counts as it is.
 */
#include "game/core/UtilsDate.h"

#include <ctime>

#include "engine/base/Clock.h"
#include "game/core/TovUtils.h"

namespace {

bool serverTimeKnown = false;
// Seconds that the server is ahead of the device.
long long offset = 0;

std::string localTime(long long seconds, const char* format) {
  const time_t moment = seconds;
  tm parts{};
  localtime_r(&moment, &parts);
  char text[512];
  // A result that doesn't fit makes strftime return 0, and the text comes out empty.
  return std::string(text, strftime(text, sizeof text, format, &parts));
}

}  // namespace

UtilsDate* UtilsDate::getInstance() {
  static UtilsDate instance;
  return &instance;
}

void UtilsDate::setTimeServer(long serverTime) {
  serverTimeKnown = serverTime > 0;
  // Server 1000 and device 940 give 60; when the device reads 950, getTime returns 1010.
  offset = serverTimeKnown ? serverTime - Clock::seconds() : 0;
}

bool UtilsDate::isTimeServer() {
  return serverTimeKnown;
}

long long UtilsDate::getTime() {
  return Clock::seconds() + offset;
}

int UtilsDate::getMonth() {
  return std::stoi(localTime(getTime(), "%m"));
}

std::string UtilsDate::getTimeString(long long seconds, eType type, const std::string& format) {
  switch (type) {
    case CUSTOM:
      return localTime(seconds, format.empty() ? "%Y.%m.%d %H:%M:%S" : format.c_str());
    case DATE:
      return localTime(seconds, "%Y.%m.%d");
    case MONTH_DAY:
      return localTime(seconds, "%m.%d");
    case MONTH_DAY_TIME:
      return localTime(seconds, "%m.%d %H:%M:%S");
    case TIME:
      return localTime(seconds, "%H:%M:%S");
    case HOUR_MINUTE:
      return localTime(seconds, "%H:%M");
    case DURATION:
    case DURATION_MINUTES:
      return TovUtils::convertNumberToTime(static_cast<double>(seconds), type == DURATION);
  }
  return "";
}
