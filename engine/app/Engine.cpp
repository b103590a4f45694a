#include "engine/app/Engine.h"

#include <chrono>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/actions/RunningActions.h"
#include "engine/app/Application.h"
#include "engine/app/Jobs.h"
#include "engine/app/Scenes.h"
#include "engine/app/Timers.h"
#include "engine/app/View.h"
#include "engine/audio/Audio.h"
#include "engine/base/Clock.h"
#include "engine/base/Ref.h"
#include "engine/device/AudioDevice.h"
#include "engine/device/HttpDevice.h"
#include "engine/device/Launch.h"
#include "engine/device/ScreenDevice.h"
#include "engine/device/StoreDevice.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/net/Http.h"
#include "engine/store/Store.h"

namespace {

using SteadyClock = std::chrono::steady_clock;
constexpr auto frameLength = std::chrono::microseconds(1000000 / 60);

std::unique_ptr<ScreenDevice> screen;
std::unique_ptr<Canvas> canvas;

int64_t frameNumber = 0;
bool loopRunning = false;
bool paused = false;
bool ending = false;

// When the last frame ran, in seconds of the device's clock; empty when the loop has just been started.
std::optional<int64_t> lastFrameTime;

std::mutex postedLock;
std::vector<std::function<void()>> posted;

std::vector<std::function<void()>> takePosted() {
  const std::lock_guard guard(postedLock);
  return std::exchange(posted, {});
}

Transform pointsToPixels() {
  const Vec2 origin = View::toPixels({0, 0});
  return {View::scale(), 0, 0, -View::scale(), origin.x, origin.y};
}

void draw() {
  const StateUnlocked unlocked;
  if (!screen || !screen->isSeen()) return;
  screen->beginFrame();
  canvas->setView(pointsToPixels(), screen->size());
  canvas->pushClip({{0, 0}, View::windowSize()});
  Scenes::draw(*canvas);
  canvas->popClip();
  canvas->flush();
  screen->endFrame();
}

// Tells the application when the clock has moved further since the last frame than any frame takes.
bool reportClockJump() {
  constexpr int64_t longestFrame = 30;
  const int64_t passed = Clock::seconds() - lastFrameTime.value_or(Clock::seconds());
  if (std::abs(passed) <= longestFrame || !Application::current()) return false;
  Application::current()->onClockJump(passed);
  return true;
}

void runFrame(float seconds) {
  // As after a stopped loop, the time away is not caught up.
  if (reportClockJump()) seconds = 0;
  Clock::advance(seconds);
  lastFrameTime = Clock::seconds();
  for (const auto& function : takePosted()) function();
  Http::poll();
  Audio::poll();
  if (!paused) Timers::advance(seconds);
  if (!paused) RunningActions::advance(seconds);
  Scenes::advance(seconds);
  draw();
}

}  // namespace

EngineSetup::EngineSetup() = default;
EngineSetup::EngineSetup(EngineSetup&&) = default;
EngineSetup::~EngineSetup() = default;

void Engine::start(EngineSetup setup) {
  stop();
  Files::setFolders(setup.packageFolder, setup.writableFolder);
  Store::open(std::move(setup.store));
  Http::open(std::move(setup.http));
  Audio::open(std::move(setup.audio));
  screen = std::move(setup.screen);
  if (screen) canvas = std::make_unique<Canvas>(*screen);
  View::setFrameSize(screen ? screen->size() : Size());
  View::setDesignSize({});
  loopRunning = true;
  lastFrameTime.reset();
  paused = ending = false;
}

void Engine::stop() {
  Jobs::cancelAll();
  Scenes::end();
  Timers::stopEverything();
  takePosted();
  Http::close();
  Audio::close();
  AutoreleasePool::drain();
  Textures::dropUnused();
  Store::close();
  canvas = nullptr;
  screen = nullptr;
  loopRunning = false;
}

void Engine::step(float seconds) {
  ++frameNumber;
  if (screen && !screen->pollEvents()) end();
  if (screen) Audio::setMuted(!screen->isSeen());
  if (loopRunning) runFrame(seconds);
  // The pool is drained also while the loop is stopped: the game saves on its way to the background.
  AutoreleasePool::drain();
  Store::frameDone();
}

int64_t Engine::frame() {
  return frameNumber;
}

void Engine::run() {
  if (Application::current() && !Application::current()->onLaunch()) return;
  auto last = SteadyClock::now();
  while (!ending) {
    const auto start = SteadyClock::now();
    const Scene* scene = Scenes::running();
    step(std::chrono::duration<float>(start - std::exchange(last, start)).count());
    // What a new scene took to load would swallow its first moments.
    if (Scenes::running() != scene) last = SteadyClock::now();
    const StateUnlocked unlocked;
    std::this_thread::sleep_until(start + frameLength);
  }
  // As on a phone, where the game leaves the screen before it ends.
  if (Application::current()) Application::current()->onBackground();
}

void Engine::end() {
  ending = true;
}

bool Engine::isEnding() {
  return ending;
}

void Engine::forgetEnd() {
  ending = false;
}

void Engine::startLoop() {
  if (std::exchange(loopRunning, true)) return;
  lastFrameTime.reset();
  // Fingers may have been lifted meanwhile.
  Input::cancelAll();
}

void Engine::stopLoop() {
  loopRunning = false;
}

bool Engine::isLoopRunning() {
  return loopRunning;
}

void Engine::pause() {
  paused = true;
}

void Engine::resume() {
  paused = false;
}

bool Engine::isPaused() {
  return paused;
}

void Engine::post(std::function<void()> function) {
  if (!function) return;
  const std::lock_guard guard(postedLock);
  posted.push_back(std::move(function));
}

void Engine::log(const std::string& tag, const std::string& line) {
  std::fprintf(stderr, "%s: %s\n", tag.c_str(), line.c_str());
}

void Engine::openAddress(const std::string& address) {
  // Addresses also come from the server: none may start anything but a browser or a letter.
  const auto begins = [&](const char* start) { return address.rfind(start, 0) == 0; };
  if (screen && (begins("https://") || begins("http://") || begins("mailto:"))) launch({"xdg-open", address});
}
