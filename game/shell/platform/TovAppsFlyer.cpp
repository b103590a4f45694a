/*
 * Forwards install tracking to the phone's side by method name, and borrows the analytics memory
 * for events that count once.
 */
#include "game/shell/platform/TovAppsFlyer.h"

#include "game/shell/platform/TovActivity.h"
#include "game/shell/platform/TovFirebaseAnalytics.h"

void TovAppsFlyer::InitAppsFlyer(const std::string& developerKey) {
  TovActivity::call("InitAppsFlyer", developerKey);
}

void TovAppsFlyer::TrackEvent(const std::string& event, bool once) {
  // Remembered apart from what the analytics service got.
  const std::string name = "af_" + event;
  // With its empty parameter, event "start" is remembered under "af_start_".
  if (once && TovFirebaseAnalytics::isLogEvent(name, "")) return;
  if (once) TovFirebaseAnalytics::setLogEvent(name, "");
  TovActivity::call("AppsFlyerTrackEvent", event);
}
