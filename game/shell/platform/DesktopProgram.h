#pragma once

#include <memory>
#include <string>

#include "game/shell/platform/StartOptions.h"

class StoreDevice;

// Runs the game as a program of the desktop, in a window or without any screen.
class DesktopProgram {
 public:
  explicit DesktopProgram(StartOptions options) : _options(std::move(options)) {}
  DesktopProgram(const DesktopProgram&) = delete;
  ~DesktopProgram();

  // Starts the engine and reads the settings. Throws when the game can't be played, and says why.
  void open();
  // Until the player closes the window, or the frames are over; false when something went wrong.
  bool run();
  // Says in the window, if there is one, why the game doesn't start.
  void refuse(const std::string& problem);
  // The full path of a file beside the saved game.
  std::string savedFile(const std::string& name) const { return _options.saves + "/" + name; }

 private:
  // Two games would overwrite each other's progress. Throws when another one runs.
  void lockSaves();
  void startEngine(std::unique_ptr<StoreDevice> store);
  bool playWithoutScreen() const;

  StartOptions _options;
  int _savesFolder = -1;  // open, and locked until the end
};
