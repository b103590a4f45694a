#pragma once

#include <memory>
#include <string>

#include "game/core/tables/E_TABLE.h"
#include "tests/support/EngineTest.h"

class ScreenDevice;
class Server;

// Runs the game's own classes: every test begins with fresh managers and without tables. Between two presses
// of the game's buttons let a tenth of a second pass, as it takes no quicker ones.
//
// To see what a test sees, name a folder: PICTURES=/tmp ./test ui 'PopupHelp*' saves the last screen of each.
class GameTest : public EngineTest {
 protected:
  GameTest();
  ~GameTest() override;
  void TearDown() override;

  // The rows as JSON text; managers that have read the table already must load it again.
  void setTable(E_TABLE table, const std::string& rows);
  // The tables, texts, settings and pictures that ship with the game.
  void useGamePackage();
  // From now on the stand-in game server answers every request, with the next frame.
  Server& useServer();
  // The player is known to the game server from now on.
  void logIn(const std::string& nickname = "");
  // Of several popups the topmost one.
  void closePopup();

  // Of the sources.
  static std::string projectFolder();

 private:
  std::unique_ptr<Server> _server;
  std::unique_ptr<ScreenDevice> _screen;
};
