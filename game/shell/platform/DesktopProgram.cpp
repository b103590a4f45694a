/*
 * Takes the program from its options to a running game and back down again. open prepares the
 * folder of the saves, locks it, starts the engine on it and points the game at its server; run
 * then plays in the window or steps through frames without one. When the game can't start, refuse
 * shows the reason, and starts the engine itself if open hadn't come that far. The destructor
 * takes everything down and gives up the lock last.
 */
#include "game/shell/platform/DesktopProgram.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <set>
#include <stdexcept>

#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/base/Clock.h"
#include "engine/base/Missing.h"
#include "engine/device/AudioDevice.h"
#include "engine/device/Devices.h"
#include "engine/device/HttpDevice.h"
#include "engine/device/ScreenDevice.h"
#include "engine/device/StoreDevice.h"
#include "engine/files/Files.h"
#include "engine/nodes/Scene.h"
#include "game/core/Settings.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shell/GameApplication.h"
#include "game/shell/platform/DesktopActivity.h"
#include "game/shell/platform/GuestStore.h"
#include "game/shell/platform/Unattended.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/Ui.h"

namespace {

// Returns false so that it can stand behind || in a condition and both report and fail.
bool fail(const std::string& message) {
  std::cerr << message << "\n";
  return false;
}

void logOnce(const std::string& kind, const std::string& name) {
  // Remembers names only, so a name that is missing in two kinds is logged for the first of them.
  static std::set<std::string> logged;
  if (logged.insert(name).second) Engine::log("content", "There is no " + kind + " " + name);
}

// It lies beside the folder of the program.
std::string packageFolder() {
  // The link leads to the program itself, wherever it was started from: /opt/game/bin/play gives
  // /opt/game/package.
  return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "package";
}

}  // namespace

void DesktopProgram::open() {
  _options.saves = std::filesystem::absolute(_options.saves);
  std::error_code error;
  // With the error code given, this doesn't throw, so both kinds of failure end in the one message
  // below. A folder that already exists is no error.
  std::filesystem::create_directories(_options.saves, error);
  // The database would name this less well.
  if (!error && access(_options.saves.c_str(), W_OK) != 0) error.assign(errno, std::generic_category());
  if (error) throw std::runtime_error("Can't save in " + _options.saves + ": " + error.message());
  // Comes before the database is opened, so that a second game is turned away before it touches
  // the saves.
  lockSaves();
  GameApplication::start();
  std::unique_ptr<StoreDevice> saves = devices::database(savedFile("game.db"));
  // The guest's store wraps the same database, so both ways of playing share one file.
  if (!_options.server.empty()) saves = std::make_unique<GuestStore>(std::move(saves), _options.server);
  startEngine(std::move(saves));
  if (!ScreenDevice::current())
    throw std::runtime_error("There is no screen to play on; --headless does without");
  if (!Files::exists("settings.json"))
    throw std::runtime_error("The files of the game are missing in " + packageFolder());

  Missing::watch(logOnce);
  Settings::load();
  // Set first, because the next line chooses the address by it: the one from the options for a
  // guest, else the one from the settings.
  TovHttpNew::_isGuest = !_options.server.empty();
  TovHttpNew::_strRootUrl = TovHttpNew::_isGuest ? _options.server : Settings::text("server_address");
  DesktopActivity::provide();
  DesktopActivity::openInvitation(_options.invitation);
}

void DesktopProgram::lockSaves() {
  // The lock belongs to this open folder and lasts until it is closed. O_CLOEXEC keeps programs
  // that are started from here from holding on to it.
  _savesFolder = ::open(_options.saves.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  // LOCK_NB makes the call return at once instead of waiting for the other game to end;
  // EWOULDBLOCK then tells that another holds the lock.
  if (flock(_savesFolder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    throw std::runtime_error("The game is already running with the saves in " + _options.saves +
                             "; --saves takes others");
}

// The store may be null, as it is when refuse only needs a window for its message.
void DesktopProgram::startEngine(std::unique_ptr<StoreDevice> store) {
  const Size size(750, 1334);
  EngineSetup setup;
  setup.packageFolder = packageFolder();
  setup.writableFolder = _options.saves;
  setup.screen = _options.headless ? devices::picture(size) : devices::window("Endless Floors", size);
  if (!_options.headless) setup.audio = devices::speakers();
  setup.http = devices::network();
  setup.store = std::move(store);
  Engine::start(std::move(setup));
}

void DesktopProgram::refuse(const std::string& problem) {
  fail(problem);
  if (_options.headless) return;
  // open may have failed before or after the engine was started, so it is started only where there
  // is no screen yet. If there is none even then, the message on the error stream has to do.
  if (!ScreenDevice::current()) startEngine(nullptr);
  if (!ScreenDevice::current()) return;
  GameApplication::fitDesign();
  // The game itself doesn't begin, so the window only waits to be closed.
  GameApplication::end();
  Scene* scene = Scene::create();
  ui::put(scene, ui::playerText(problem, {.size = 32, .box = {650, 600}}), ui::middle(scene));
  Scenes::replace(scene);
  Engine::run();
}

bool DesktopProgram::run() {
  if (_options.headless) return playWithoutScreen();
  Engine::run();
  return true;
}

// Each frame is a sixtieth of a second of the game's own time, however fast it is made.
bool DesktopProgram::playWithoutScreen() const {
  Clock::set(Clock::milliseconds());
  if (!Application::current()->onLaunch()) return false;
  // Without --to-fight the run has arrived from the beginning, so only the number of frames
  // counts.
  const auto hasArrived = [this] { return !_options.toFight || unattended::showsFight(); };
  constexpr int64_t framesBetweenPresses = 15, mostFramesToFight = 10000;
  // With 600 frames and no fight asked for, exactly 600 steps are made. With --to-fight, presses
  // come at frames 0, 15, 30 and so on, and the run goes on past 600 until a fight shows, but for
  // 10600 steps at most.
  for (int64_t frame = 0; frame < _options.frames + mostFramesToFight && !Engine::isEnding(); ++frame) {
    if (frame >= _options.frames && hasArrived()) break;
    if (_options.toFight && frame % framesBetweenPresses == 0) unattended::pressOn();
    Engine::step(1 / 60.0f);
  }
  const bool arrived = hasArrived() || fail("The run has not come to a fight");
  // Saved even when no fight was reached, so the picture shows where the run got to.
  const bool saved = _options.picture.empty() || ScreenDevice::current()->savePicture(0, _options.picture);
  Application::current()->onBackground();
  // The picture is checked first, so its failure is reported even if the fight was missed too.
  return (saved || fail("Can't write " + _options.picture)) && arrived;
}

DesktopProgram::~DesktopProgram() {
  // The engine stops before the requests and singletons go, so that no further frame runs on what
  // is being destroyed.
  Engine::stop();
  TovHttpNew::_vecRequest.clear();
  SingletonRegistry::destroyAll(true);
  GameApplication::end();
  // Closing the folder releases the lock; -1 means that it was never opened.
  if (_savesFolder >= 0) close(_savesFolder);
}
