#pragma once

#include <string>

// The analytics service. Screens log through TovAnalyticsManager.
class TovFirebaseAnalytics {
 public:
  static void InitFirebaseAnalytics();
  static void LogEvent(const std::string& event, const std::string& parameter, int value, bool once);
  static void LogEvent(const std::string& event, const std::string& parameter, const std::string& value,
                       bool once);

  // Whether an event that counts once was logged on this device.
  static bool isLogEvent(const std::string& event, const std::string& parameter);
  static void setLogEvent(const std::string& event, const std::string& parameter);
};
