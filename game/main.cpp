#include <filesystem>
#include <iostream>

#include "engine/app/Application.h"
#include "engine/app/Engine.h"
#include "engine/base/Clock.h"
#include "engine/device/AudioDevice.h"
#include "engine/device/Devices.h"
#include "engine/device/HttpDevice.h"
#include "engine/device/ScreenDevice.h"
#include "engine/device/StoreDevice.h"
#include "game/core/Settings.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/TovHttpNew.h"
#include "game/shell/DesktopActivity.h"
#include "game/shell/GameApplication.h"
#include "game/shell/StartOptions.h"
#include "server/Server.h"

namespace {

// As many frames as asked for, each a sixtieth of a second of the game's time.
bool playWithoutScreen(const StartOptions& options) {
  Clock::set(Clock::milliseconds());
  if (!Application::current()->onLaunch()) return false;
  for (int frame = 0; frame < options.frames && !Engine::isEnding(); ++frame) Engine::step(1 / 60.0f);
  const bool saved = options.picture.empty() || ScreenDevice::current()->savePicture(0, options.picture);
  if (!saved) std::cerr << "Can't write " << options.picture << "\n";
  Application::current()->onBackground();
  return saved;
}

}  // namespace

int main(int count, char** arguments) {
  const StartOptions options = StartOptions::read({arguments + 1, arguments + count});
  if (options.wantsHelp) {
    std::cout << StartOptions::help();
    return 0;
  }
  if (!options.mistake.empty()) {
    std::cerr << options.mistake << "\n\n" << StartOptions::help();
    return 2;
  }

  std::error_code error;
  const std::filesystem::path saves = std::filesystem::absolute(options.saves);
  std::filesystem::create_directories(saves, error);
  if (error) {
    std::cerr << "Can't save in " << options.saves << ": " << error.message() << "\n";
    return 1;
  }

  GameApplication::start();
  const Size size(750, 1334);
  EngineSetup setup;
  // The package lies beside the folder of the program.
  setup.packageFolder =
      std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "package";
  setup.writableFolder = saves;
  setup.screen = options.headless ? devices::picture(size) : devices::window("Endless Floors", size);
  if (!setup.screen) {
    std::cerr << "There is no screen to play on; --headless does without\n";
    return 1;
  }
  if (!options.headless) setup.audio = devices::speakers();
  setup.http = devices::network();
  setup.store = devices::database(saves / "game.db");
  Engine::start(std::move(setup));

  Settings::load();
  TovHttpNew::_strRootUrl = options.server.empty() ? Settings::text("server_address") : options.server;
  std::unique_ptr<Server> server;
  if (TovHttpNew::_strRootUrl.empty()) {
    server = std::make_unique<Server>(saves / "server.db");
    TovHttpNew::_strRootUrl = server->start();
  }

  DesktopActivity::provide();
  bool played = true;
  if (options.headless) {
    played = playWithoutScreen(options);
  } else {
    Engine::run();
  }
  Engine::stop();
  TovHttpNew::_vecRequest.clear();
  SingletonRegistry::destroyAll(true);
  GameApplication::end();
  return played ? 0 : 1;
}
