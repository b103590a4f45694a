/*
 * Hands events to the phone's side through TovActivity and filters none. Both overloads call the
 * same method name; just the type of the last value differs.
 */
#include "game/shell/platform/TovFacebook.h"

#include "game/shell/platform/TovActivity.h"

void TovFacebook::FacebookInit() {
  TovActivity::call("FacebookInit");
}

void TovFacebook::FacebookLog(const std::string& event, const std::string& parameter, int value) {
  TovActivity::call("FacebookLog", event, parameter, value);
}

void TovFacebook::FacebookLog(const std::string& event, const std::string& parameter,
                              const std::string& value) {
  TovActivity::call("FacebookLog", event, parameter, value);
}
