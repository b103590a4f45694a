#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class AudioDevice;
class HttpDevice;
class ScreenDevice;
class StoreDevice;

// What the layer runs on. A part left out is silent: nothing is drawn, heard, sent or written to disk.
struct EngineSetup {
  EngineSetup();
  EngineSetup(EngineSetup&&);
  ~EngineSetup();

  std::string packageFolder;   // what ships with the game
  std::string writableFolder;  // what the game writes
  std::unique_ptr<ScreenDevice> screen;
  std::unique_ptr<AudioDevice> audio;
  std::unique_ptr<HttpDevice> http;
  std::unique_ptr<StoreDevice> store;  // without one the key-value store lives in memory only
};

// The frame loop. All game code runs on the engine thread, which is the one that called start.
//
// A frame is one call of step: input, functions posted to this thread, replies, updates and timers,
// actions, then drawing. A window calls it with the clock, a test by hand.
class Engine {
 public:
  static void start(EngineSetup setup);
  // Ends the running scene, the jobs and the devices. The engine can be started again.
  static void stop();

  // The time is seconds since the last frame. Does nothing while the loop is stopped.
  static void step(float seconds);
  // The number of the frame that runs, or ran last.
  static int64_t frame();
  // Steps with the clock until the application ends; used by the program with a window.
  static void run();
  // Ends run after this frame, also while paused.
  static void end();
  static bool isEnding();
  // For tests that start the application again on the same engine.
  static void forgetEnd();

  // While the loop is stopped nothing runs and nothing is lost. The time away is not caught up.
  static void startLoop();
  static void stopLoop();
  static bool isLoopRunning();

  // A plain flag, not counted. While paused no updates, timers and actions run; all else goes on.
  static void pause();
  static void resume();
  static bool isPaused();

  // Runs the function once on the engine thread, on a later frame, in order; from any thread.
  static void post(std::function<void()> function);

  // One line to the system log.
  static void log(const std::string& tag, const std::string& line);
  static void openAddress(const std::string& address);
};
