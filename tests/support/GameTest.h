#pragma once

#include <memory>
#include <set>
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
  // The tables, texts, settings and pictures that ship with the game. From now on the test fails on a text or
  // picture that is shown but missing, on a path that the server doesn't answer, and on its status 500.
  void useGamePackage();
  // For a test about what is missing: that text, picture or path is no failure.
  void allowMissing(const std::string& name) { _allowedMissing.insert(name); }
  // From now on the stand-in game server answers every request, with the next frame. Its draws are the same
  // in every run.
  Server& useServer();
  Server& server() { return *_server; }
  // Another one answers from now on. Gives back the one before.
  std::unique_ptr<Server> changeServer(std::unique_ptr<Server> other);
  // A game as it is after its start, on the test's empty scene: the package, the tables read, the platform's
  // services, the server, and a new player who is logged in there.
  void readyToPlay();
  // The player is known to the game from now on, as number 7; for tests that answer requests by hand.
  void logIn(const std::string& nickname = "");
  // Changes one of the installation's settings.
  void setSetting(const std::string& name, const std::string& value);
  void setRemoteValue(const std::string& key, const Value& value) { java.remoteValues[key] = value; }
  // Closes the topmost popup.
  void closePopup();
  // Saves the screen as "Suite.Test.name.png", when pictures are asked for.
  void picture(const std::string& name);

  // The checkout that the test was built in, with a "/" at its end.
  static std::string projectFolder();

 private:
  void noticeMissing(const std::string& kind, const std::string& name);

  std::unique_ptr<Server> _server;
  std::unique_ptr<ScreenDevice> _screen;
  bool _hasGamePackage = false;
  // What may be missing, together with what was reported already.
  std::set<std::string> _allowedMissing;
};
