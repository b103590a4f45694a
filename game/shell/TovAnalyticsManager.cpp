/*
 * Passes an event's name to the Java activity, with an empty text and a 1 beside it.
 */
#include "game/shell/TovAnalyticsManager.h"

#include "engine/platform/Java.h"
#include "engine/store/Store.h"

void TovAnalyticsManager::LogEvent(const char* event, bool once) {
  if (once) {
    // The stored mark is the event's name plus an underscore, so renaming an event lets it be
    // logged once more.
    const std::string key = std::string(event) + "_";
    if (Store::boolean(key)) return;
    Store::setBoolean(key, true);
  }
  Java::call("com.tov.iab.TovActivity", "LogEvent", "(SSI)V", {event, "", 1});
}
