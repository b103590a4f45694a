#pragma once

#include <functional>
#include <string>

class Ref;

// Timers of any object, told apart by name. They end with their object. A node's timers stand still
// while it is not in the running scene.
//
// The first call comes after the delay when one is given, else after one interval; never inside start.
// At most one call a frame; its argument is the time really passed since the last one.
class Timers {
 public:
  using Function = std::function<void(float seconds)>;
  static constexpr int forever = -1;

  // An interval of 0 calls every frame. `times` is the number of calls. Starting a running timer
  // changes nothing.
  static void start(Ref* owner, const std::string& name, Function function, float interval,
                    int times = forever, float delay = -1);
  static bool isRunning(const Ref* owner, const std::string& name);
  static void stop(const Ref* owner, const std::string& name);
  static void stopAll(const Ref* owner);
  // Every timer and per-frame update of the game; starting new ones works right after.
  static void stopEverything();

  // The layer's own, once a frame.
  static void advance(float seconds);
};
