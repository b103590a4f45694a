#pragma once

#include <string>

// Values that the makers of the game can change from afar.
// TODO(shell): texts and switches, and the values that ship with the game.
class TovRemoteConfig {
 public:
  // 0 while nobody has set it.
  static int GetRemoteValueInt(const std::string& key);
};
