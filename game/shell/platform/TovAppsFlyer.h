#pragma once

#include <string>

// Finds out which advertisement brought a player here.
class TovAppsFlyer {
 public:
  static void InitAppsFlyer(const std::string& developerKey);
  static void TrackEvent(const std::string& event, bool once);
};
