#pragma once

#include <mutex>
#include <utility>

#include "game/core/SingletonRegistry.h"

// What stands behind getInstance and destroyInstance of the player's state: one object, made on first use and
// thrown away together with all managers when the game restarts.
template <class T>
class OneInstance {
 public:
  static T* get() { return _instance ? _instance : create(); }

  static void destroy() {
    const std::lock_guard lock(SingletonRegistry::mutex());
    if (!_instance) return;
    SingletonRegistry::remove(destroy);
    delete std::exchange(_instance, nullptr);
  }

 private:
  static T* create() {
    const std::lock_guard lock(SingletonRegistry::mutex());
    if (_instance) return _instance;
    _instance = new T();
    // Known to all before it runs: it asks formulas that ask for the instance again.
    if constexpr (requires(T * instance) { instance->init(); }) _instance->init();
    SingletonRegistry::add(destroy, false);
    return _instance;
  }

  inline static T* _instance = nullptr;
};
