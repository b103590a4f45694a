#pragma once

#include <string>

// The social network's own count of events. It gets every event, also one that counts once.
class TovFacebook {
 public:
  static void FacebookInit();
  static void FacebookLog(const std::string& event, const std::string& parameter, int value);
  static void FacebookLog(const std::string& event, const std::string& parameter, const std::string& value);
};
