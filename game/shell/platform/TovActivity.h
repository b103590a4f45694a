#pragma once

#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/Value.h"

// The app's Java side, called by method name; the signature follows from the types. What it lacks does
// nothing.
class TovActivity {
 public:
  template <class... Arguments>
  static void call(const char* method, const Arguments&... arguments) {
    ask(method, signature<Arguments...>() + "V", {Value(arguments)...}, Value());
  }

  // `otherwise` is the answer when the method is missing.
  template <class Result, class... Arguments>
  static Result get(const char* method, const Result& otherwise, const Arguments&... arguments) {
    const Value answer =
        ask(method, signature<Arguments...>() + letter<Result>(), {Value(arguments)...}, otherwise);
    if constexpr (std::is_same_v<Result, bool>) {
      return answer.toBool();
    } else if constexpr (std::is_same_v<Result, int>) {
      return answer.toInt();
    } else {
      return answer.toText();
    }
  }

 private:
  template <class... Arguments>
  static std::string signature() {
    return "(" + (std::string() + ... + letter<Arguments>()) + ")";
  }
  template <class T>
  static std::string letter() {
    if constexpr (std::is_same_v<T, bool>) return "Z";
    if constexpr (std::is_same_v<T, int>) return "I";
    if constexpr (std::is_same_v<T, std::vector<Value>>) return "[I";
    return "S";
  }

  static Value ask(const char* method, const std::string& signature, const std::vector<Value>& arguments,
                   const Value& otherwise);
};
