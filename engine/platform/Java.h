#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Value.h"

// Stands in the place of the phone's Java side: a table of static methods, called by class, name and
// signature, such as "com.tov.iab.TovActivity", "share", "(Ljava/lang/String;)V". Signatures are written
// short: S for text, I int, Z bool, V nothing, [I a list of ints, as in "(SI)V".
class Java {
 public:
  using Arguments = std::vector<Value>;
  using Method = std::function<Value(const Arguments&)>;

  // False when there is no such method; the result then stays as it was.
  static bool call(const std::string& className, const std::string& method, const std::string& signature,
                   const Arguments& arguments = {}, Value* result = nullptr);

  static void provide(const std::string& className, const std::string& method, const std::string& signature,
                      Method function);
  static void withdrawAll();

  struct Call {
    std::string className, method, signature;
    Arguments arguments;
  };
  // Asked before the table, of every call; answers whether it gave the result. For tests.
  static void watch(std::function<bool(const Call& call, Value* result)> watcher);
};
