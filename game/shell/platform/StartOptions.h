#pragma once

#include <string>
#include <vector>

// What the player may ask for when starting the program.
struct StartOptions {
  bool headless = false;
  int frames = 600;        // that a run without a screen takes
  bool toFight = false;    // such a run presses on by itself, and ends in the middle of a fight
  std::string picture;     // file for the last of these frames; "" for none
  std::string saves;       // folder that the game writes to
  std::string server;      // address of another's game server; "" for the one of the settings
  std::string invitation;  // the id of a friend whose link was taken; "" for none
  bool wantsHelp = false;
  std::string mistake;  // says what is wrong; "" when all can be understood

  static StartOptions read(const std::vector<std::string>& arguments);
  static std::string help();
  // Where programs keep what belongs to this user.
  static std::string defaultSaves();
};
