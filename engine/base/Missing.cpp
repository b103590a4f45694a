/*
 * Holds the one watcher and calls it directly, before report returns.
 */
#include "engine/base/Missing.h"

namespace {
Missing::Watcher current;
}

void Missing::report(const std::string& kind, const std::string& name) {
  if (current) current(kind, name);
}

void Missing::watch(Watcher watcher) {
  current = std::move(watcher);
}
