#pragma once

#include <string>

// What the phone itself does for the game.
// TODO(shell): clipboard, sharing, mail, device information.
class TovNative {
 public:
  // "0" when the phone doesn't tell.
  static std::string GetGameVersion();
  // Whether what is made for the given version may be used: it is empty, this one or an older one.
  static bool IsLessThanCurrVersion(const std::string& version);

  // Shown after the delay, also while the game is closed. A notification replaces the one with the same id.
  static void SendLocalNotification(int id, int seconds, const std::string& title, const std::string& text);
  static void CancelLocalNotification(int id);
};
