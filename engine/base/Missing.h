#pragma once

#include <functional>
#include <string>

// Hears of content that was asked for and isn't there. Nothing on the screen tells a mistyped name from an
// empty place.
class Missing {
 public:
  // Is told the kind, such as "picture", and the name.
  using Watcher = std::function<void(const std::string& kind, const std::string& name)>;

  static void report(const std::string& kind, const std::string& name);
  // There is one watcher; without one, reports go nowhere.
  static void watch(Watcher watcher);
};
