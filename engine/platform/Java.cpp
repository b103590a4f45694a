/*
 * Looks up and runs functions that stand in for static Java methods. A call goes to the watcher
 * first and, if that doesn't answer, to the table entry with the same class, name and signature.
 * Table and watcher are shared by the whole program.
 */
#include "engine/platform/Java.h"

namespace {

struct Entry {
  std::string className, method, signature;
  Java::Method function;
  bool is(const std::string& itsClass, const std::string& itsMethod) const {
    return className == itsClass && method == itsMethod;
  }
};

std::vector<Entry> methods;
std::function<bool(const Java::Call&, Value*)> watcher;

}  // namespace

bool Java::call(const std::string& className, const std::string& method, const std::string& signature,
                const Arguments& arguments, Value* result) {
  if (watcher && watcher({className, method, signature, arguments}, result)) return true;
  for (const Entry& entry : methods) {
    if (!entry.is(className, method) || entry.signature != signature) continue;
    const Method function = entry.function;  // it may change the table
    // The entry must not be used from here on: a provide or withdrawAll inside the function can
    // move or destroy it.
    const Value value = function(arguments);
    if (result) *result = value;
    return true;
  }
  return false;
}

void Java::provide(const std::string& className, const std::string& method, const std::string& signature,
                   Method function) {
  for (Entry& entry : methods) {
    if (!entry.is(className, method) || entry.signature != signature) continue;
    // Replacing keeps one entry for each class, name and signature.
    entry.function = std::move(function);
    return;
  }
  methods.push_back({className, method, signature, std::move(function)});
}

void Java::withdrawAll() {
  // The watcher stays in place.
  methods.clear();
}

void Java::watch(std::function<bool(const Call&, Value*)> function) {
  // There is one watcher at a time; an empty function removes it.
  watcher = std::move(function);
}
