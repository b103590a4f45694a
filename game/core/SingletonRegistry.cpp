#include "game/core/SingletonRegistry.h"

#include <algorithm>
#include <vector>

namespace {
struct Entry {
  void (*destroy)();
  bool survivesRestart;
};

// Never destroyed, so that managers may still be reached while the program ends.
std::vector<Entry>& entries() {
  static auto* list = new std::vector<Entry>;
  return *list;
}
}  // namespace

void SingletonRegistry::destroyAll(bool survivorsToo) {
  const std::lock_guard lock(mutex());
  // Searched anew each time: a manager's destructor may have used, and so made, another one.
  const auto leaves = [&](const Entry& entry) { return survivorsToo || !entry.survivesRestart; };
  for (;;) {
    const auto youngest = std::find_if(entries().rbegin(), entries().rend(), leaves);
    if (youngest == entries().rend()) return;
    youngest->destroy();
  }
}

std::recursive_mutex& SingletonRegistry::mutex() {
  static auto* shared = new std::recursive_mutex;
  return *shared;
}

void SingletonRegistry::add(void (*destroy)(), bool survivesRestart) {
  entries().push_back({destroy, survivesRestart});
}

void SingletonRegistry::remove(void (*destroy)()) {
  std::erase_if(entries(), [&](const Entry& entry) { return entry.destroy == destroy; });
}
