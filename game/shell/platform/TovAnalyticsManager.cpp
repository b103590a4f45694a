/*
 * Sends each event of the game to three analytics services at once. Both kinds of value go through
 * one template, so a further service needs to be added only there and in InitAnalytics.
 */
#include "game/shell/platform/TovAnalyticsManager.h"

#include "game/core/Settings.h"
#include "game/shell/platform/TovAppsFlyer.h"
#include "game/shell/platform/TovFacebook.h"
#include "game/shell/platform/TovFirebaseAnalytics.h"

namespace {

template <class Value>
void logEverywhere(const std::string& event, const std::string& parameter, const Value& value, bool once) {
  TovFirebaseAnalytics::LogEvent(event, parameter, value, once);
  // This service gets only the name of the event, without parameter and value.
  TovAppsFlyer::TrackEvent(event, once);
  // `once` isn't passed on here, so it has no effect on this service.
  TovFacebook::FacebookLog(event, parameter, value);
}

}  // namespace

void TovAnalyticsManager::InitAnalytics() {
  TovFirebaseAnalytics::InitFirebaseAnalytics();
  TovAppsFlyer::InitAppsFlyer(Settings::text("attribution_key"));
  TovFacebook::FacebookInit();
}

void TovAnalyticsManager::LogEvent(const std::string& event, bool once) {
  // An event without a parameter goes out with an empty name and the number 1.
  logEverywhere(event, "", 1, once);
}

void TovAnalyticsManager::LogEvent(const std::string& event, const std::string& parameter, int value,
                                   bool once) {
  logEverywhere(event, parameter, value, once);
}

void TovAnalyticsManager::LogEvent(const std::string& event, const std::string& parameter,
                                   const std::string& value, bool once) {
  logEverywhere(event, parameter, value, once);
}
