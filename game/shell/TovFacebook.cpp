/*
 * Hands the start of Facebook and its events on to the activity; the type of the value, number or
 * text, picks the overload, and both use the same method name.
 */
#include "game/shell/TovFacebook.h"

#include "game/shell/TovActivity.h"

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
