#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/platform/Java.h"

// Listens to all calls of the Java side. A method that the test doesn't answer is what the game's own
// table says, or missing.
class FakeJava {
 public:
  FakeJava();
  ~FakeJava();
  FakeJava(const FakeJava&) = delete;

  // Every call, in order, also of missing methods.
  std::vector<Java::Call> calls;
  // What each method answers, by its name.
  std::map<std::string, Value> answers;
  // What the remote configuration says, by key; all other keys keep their defaults.
  std::map<std::string, Value> remoteValues;

  int count(const std::string& method) const;
  // The arguments of its last call; none when it was never called.
  Java::Arguments last(const std::string& method) const;
};
