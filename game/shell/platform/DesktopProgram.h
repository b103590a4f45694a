#pragma once

#include <string>

#include "game/shell/platform/StartOptions.h"

// Runs the game as a program of the desktop, in a window or without any screen.
class DesktopProgram {
 public:
  explicit DesktopProgram(StartOptions options) : _options(std::move(options)) {}
  DesktopProgram(const DesktopProgram&) = delete;
  ~DesktopProgram();

  // Starts the engine and reads the settings. Says what is wrong when it answers false.
  bool open();
  // Until the player closes the window, or the frames are over; false when something went wrong.
  bool run();
  // The full path of a file beside the saved game.
  std::string savedFile(const std::string& name) const { return _options.saves + "/" + name; }

 private:
  // Two games would overwrite each other's progress. False when another one runs.
  bool lockSaves();
  bool playWithoutScreen() const;

  StartOptions _options;
  int _savesFolder = -1;  // open, and locked until the end
};
