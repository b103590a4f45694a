#pragma once

#include <string>

// Tells all services what players do. `once` logs an event only the first time on this device.
class TovAnalyticsManager {
 public:
  static void InitAnalytics();
  static void LogEvent(const std::string& event, bool once);
  static void LogEvent(const std::string& event, const std::string& parameter, int value, bool once);
  static void LogEvent(const std::string& event, const std::string& parameter, const std::string& value,
                       bool once);
};
