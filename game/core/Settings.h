#pragma once

#include <string>

// What differs between one installation of the game and another: addresses, keys and the ids of ads,
// leaderboards and achievements. They stand in content/settings.json; never show or log them.
class Settings {
 public:
  // Reads them and gives the cipher its key. Called at the start, before other threads run.
  static void load();

  // "" when the file doesn't name it.
  static std::string text(const std::string& name);
};
