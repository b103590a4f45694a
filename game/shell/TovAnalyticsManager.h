#pragma once

// Tells the analytics services what players do.
// TODO(shell): the other services, and events with a value.
class TovAnalyticsManager {
 public:
  // `once` logs the event only the first time on this device.
  static void LogEvent(const char* event, bool once);
};
