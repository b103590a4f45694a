/*
 * Sends events to the phone's side and remembers in Store which of those that count once are done.
 * Both public overloads end in one template.
 */
#include "game/shell/platform/TovFirebaseAnalytics.h"

#include "engine/store/Store.h"
#include "game/shell/platform/TovActivity.h"

namespace {

// The event is marked before it is sent, and a marked one is dropped from then on.
template <class Value>
void log(const std::string& event, const std::string& parameter, const Value& value, bool once) {
  if (once && TovFirebaseAnalytics::isLogEvent(event, parameter)) return;
  if (once) TovFirebaseAnalytics::setLogEvent(event, parameter);
  TovActivity::call("LogEvent", event, parameter, value);
}

}  // namespace

void TovFirebaseAnalytics::InitFirebaseAnalytics() {
  TovActivity::call("InitFirebaseAnalytics");
}

void TovFirebaseAnalytics::LogEvent(const std::string& event, const std::string& parameter, int value,
                                    bool once) {
  log(event, parameter, value, once);
}

void TovFirebaseAnalytics::LogEvent(const std::string& event, const std::string& parameter,
                                    const std::string& value, bool once) {
  log(event, parameter, value, once);
}

// The value is no part of the key: after "stage" with "level" 1, a once event with level 2 finds
// "stage_level" set and is dropped.
bool TovFirebaseAnalytics::isLogEvent(const std::string& event, const std::string& parameter) {
  return Store::boolean(event + "_" + parameter);
}

void TovFirebaseAnalytics::setLogEvent(const std::string& event, const std::string& parameter) {
  Store::setBoolean(event + "_" + parameter, true);
}
