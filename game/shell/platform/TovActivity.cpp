/*
 * Passes a call on to the Java class by name, and gives back `otherwise` when Java::call reports
 * that it failed.
 */
#include "game/shell/platform/TovActivity.h"

#include "engine/platform/Java.h"

Value TovActivity::ask(const char* method, const std::string& signature, const std::vector<Value>& arguments,
                       const Value& otherwise) {
  Value answer;
  return Java::call("com.tov.iab.TovActivity", method, signature, arguments, &answer) ? answer : otherwise;
}
