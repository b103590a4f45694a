/*
 * Watches the Java bridge: each call is recorded, then answered from remoteValues or answers, or
 * declined by returning false.
 */
#include "tests/support/FakeJava.h"

FakeJava::FakeJava() {
  Java::watch([this](const Java::Call& call, Value* result) {
    calls.push_back(call);
    // The key is the call's first argument. Keys without a value here fall through to the answers
    // by method.
    if (result && call.method.find("Remote") != std::string::npos && !call.arguments.empty()) {
      if (const auto value = remoteValues.find(call.arguments[0].toText()); value != remoteValues.end()) {
        *result = call.method == "isRemoteConfigValue" ? Value(true) : value->second;
        return true;
      }
    }
    const auto answer = answers.find(call.method);
    if (answer == answers.end()) return false;
    if (result) *result = answer->second;
    return true;
  });
}

FakeJava::~FakeJava() {
  // The watcher holds this object, so it must not outlive it.
  Java::watch(nullptr);
  Java::withdrawAll();
}

int FakeJava::count(const std::string& method) const {
  int count = 0;
  for (const Java::Call& call : calls) count += call.method == method;
  return count;
}

Java::Arguments FakeJava::last(const std::string& method) const {
  for (auto call = calls.rbegin(); call != calls.rend(); ++call) {
    if (call->method == method) return call->arguments;
  }
  return {};
}
