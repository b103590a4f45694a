#pragma once

#include <mutex>

// The managers that exist now, so that a restart of the game can drop them all.
class SingletonRegistry {
 public:
  // Destroys the managers, the youngest first. Those that survive a restart go only when asked for.
  static void destroyAll(bool survivorsToo = false);

  // Held while any manager is made or destroyed: one mutex for all, since their init functions ask for
  // one another, from any thread.
  static std::recursive_mutex& mutex();

  // Called by TovSingleton, with the mutex held.
  static void add(void (*destroy)(), bool survivesRestart);
  static void remove(void (*destroy)());
};
