#pragma once

#include <string>

enum class DeviceLanguage {
  english,
  french,
  german,
  spanish,
  russian,
  korean,
  japanese,
  portuguese,
  turkish,
  other
};

// What the game asks about the device itself.
class Device {
 public:
  static DeviceLanguage language();
  // Tests choose the language with this; reset reads the machine's again.
  static void setLanguage(DeviceLanguage language);
  static void resetLanguage();
  // Puts a text on the clipboard.
  static void copyText(const std::string& text);
  // Shows a notification on the desktop, unless the player sees the game anyway.
  static void notify(const std::string& title, const std::string& text);
};
