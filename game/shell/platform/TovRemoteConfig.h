#pragma once

#include <string>

// Values that the makers of the game can change from afar. Until they do, those of a file that ships with the
// game count; a key that is missing there too reads as "", 0 or false.
class TovRemoteConfig {
 public:
  static void InitRemoteConfigAndLoadDefaultData(const std::string& fileName);
  static void LoadRemoteConfigData(const std::string& fileName);

  // Whether the value was set from afar.
  static bool isRemoteConfigValue(const std::string& key);
  static std::string GetRemoteValueString(const std::string& key);
  static int GetRemoteValueInt(const std::string& key);
  static bool GetRemoteValueBool(const std::string& key);
};
