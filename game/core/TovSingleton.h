#pragma once

#include <atomic>

#include "engine/base/Ref.h"
#include "game/core/SingletonRegistry.h"

// Gives a manager its one instance: class ShopManager : public TovSingleton<ShopManager>.
template <class T>
class TovSingleton : public Ref {
 public:
  // Never null; made on first use, from any thread. Other threads wait until init is through, while
  // init itself may already ask for the instance.
  static T* getInstance() {
    T* ready = _ready.load(std::memory_order_acquire);
    return ready ? ready : create();
  }

  // The next getInstance makes a fresh one.
  static void destroyInstance() {
    const std::lock_guard lock(SingletonRegistry::mutex());
    if (!_ready) return;
    SingletonRegistry::remove(destroyInstance);
    _ready = nullptr;
    _instance->release();
    _instance = nullptr;
  }

  static bool hasInstance() { return _ready != nullptr; }

  // Loads what the manager needs; runs once, right after construction.
  virtual bool init() { return true; }

  // True for a manager that keeps its state when the game restarts.
  virtual bool survivesRestart() const { return false; }

 private:
  static T* create() {
    const std::lock_guard lock(SingletonRegistry::mutex());
    if (_instance) return _instance;
    _instance = new T();
    _instance->init();
    SingletonRegistry::add(destroyInstance, _instance->survivesRestart());
    _ready.store(_instance, std::memory_order_release);
    return _instance;
  }

  // What this thread gets while init or the destructor runs.
  inline static T* _instance = nullptr;
  // What everybody gets from the end of init until the instance is destroyed.
  inline static std::atomic<T*> _ready = nullptr;
};
