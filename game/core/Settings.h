#pragma once

#include <string>

// What differs between one installation of the game and another: addresses, keys and the ids of ads,
// leaderboards and achievements. They stand in content/settings.json; never show or log them.
class Settings {
 public:
  // 0, false or "" when the file doesn't name it.
  static std::string text(const std::string& name);
  static int integer(const std::string& name);
  static bool flag(const std::string& name);

  // Reads the file of the package anew; done by itself on first use.
  static void load();
};
