/*
 * Reads the command line, opens the game and, when no root address is set by then, starts a server
 * in this same process and points the game at it. The exit code is 2 for a bad option and 1 when
 * opening or running fails.
 */
#include <iostream>

#include "engine/app/Engine.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shell/platform/DesktopProgram.h"
#include "server/Server.h"

int main(int count, char** arguments) {
  // Skips the first argument, which is by custom the program's own name.
  const StartOptions options = StartOptions::read({arguments + 1, arguments + count});
  if (!options.mistake.empty()) {
    std::cerr << options.mistake << "\n\n" << StartOptions::help();
    return 2;
  }
  if (options.wantsHelp) {
    std::cout << StartOptions::help();
    return 0;
  }

  std::unique_ptr<Server> server;  // ends after the game, which may still ask it
  DesktopProgram program(options);
  try {
    program.open();
    if (TovHttpNew::_strRootUrl.empty()) {
      server = std::make_unique<Server>(program.savedFile("server.db"));
      TovHttpNew::_strRootUrl = server->start();
      Engine::log("server", "Another game can join with --server " + TovHttpNew::_strRootUrl);
    }
  } catch (const std::exception& problem) {
    program.refuse(problem.what());
    return 1;
  }
  return program.run() ? 0 : 1;
}
