/*
 * Brings up crash reporting, analytics, remote config and ads, in this order, and then lays the
 * splash over itself.
 */
#include "game/shell/start/RootScene.h"

#include "game/core/Settings.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovFirebaseCrashlytics.h"
#include "game/shell/platform/TovRemoteConfig.h"

namespace {

void registerAds() {
  const std::string banner = Settings::text("ad_banner");
  TovGoogleRewardAds::InitGoogleRewardAd(Settings::text("ad_rewarded"));
  TovGoogleRewardAds::InitGoogleInterstitial(Settings::text("ad_interstitial"));
  TovGoogleRewardAds::InitGoogleBanner(banner);
  TovGoogleRewardAds::InitGoogleTopBanner(banner);
}

}  // namespace

bool RootScene::init() {
  if (!BaseScene::init()) return false;
  TovFirebaseCrashlytics::InitFirebaseCrashlytics();
  TovAnalyticsManager::InitAnalytics();
  TovRemoteConfig::InitRemoteConfigAndLoadDefaultData("remote_config_data.txt");
  // registerAds is handed over, not called, so the ad units are registered when InitAds calls
  // back.
  TovGoogleRewardAds::InitAds(registerAds);
  return true;
}

void RootScene::onEnterTransitionDidFinish() {
  BaseScene::onEnterTransitionDidFinish();
  // Pushed rather than replaced, so this scene stays below and can start the splash again.
  UtilsScene::scenePush(UtilsScene::SPLASH);
}
