/*
 * Hands each request by name to TovActivity and keeps the callbacks for the answers that come back
 * later. InitAds goes first, and CBReceiveAdsInit then tells its caller that units may be
 * registered. There is one place for each callback, so a newer request replaces the older one.
 */
#include "game/shell/ads/TovGoogleRewardAds.h"

#include "engine/nodes/Node.h"
#include "game/shell/platform/TovActivity.h"

namespace {
std::function<void()> adsReady;
std::function<void(ADS_RESULT)> rewarded;
}  // namespace

void TovGoogleRewardAds::InitAds(std::function<void()> ready) {
  adsReady = std::move(ready);
  TovActivity::call("initAds");
}

void TovGoogleRewardAds::CBReceiveAdsInit() {
  // Copied and not taken, because the service may report more than once.
  const auto callback = adsReady;
  if (callback) callback();
}

void TovGoogleRewardAds::InitGoogleRewardAd(const std::string& unit) {
  TovActivity::call("initRewardedAd", unit);
}

void TovGoogleRewardAds::InitGoogleInterstitial(const std::string& unit) {
  TovActivity::call("initInterstitial", unit);
}

void TovGoogleRewardAds::InitGoogleBanner(const std::string& unit) {
  TovActivity::call("initBannerView", unit);
}

void TovGoogleRewardAds::InitGoogleTopBanner(const std::string& unit) {
  TovActivity::call("initTopBannerView", unit);
}

void TovGoogleRewardAds::ShowGoogleRewardedVideo(Node* requester, std::function<void(ADS_RESULT)> callback) {
  // Stored before the call, so that even an immediate answer finds it. Without a requester the
  // video is still asked for.
  rewarded = requester ? whileAlive(requester, std::move(callback)) : nullptr;
  TovActivity::call("showRewardedAd");
}

void TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT result) {
  // Emptied first, so one request is answered once, and a callback that asks for the next video
  // doesn't wipe out its own request.
  if (const auto callback = std::exchange(rewarded, nullptr)) callback(result);
}

void TovGoogleRewardAds::forgetRequester() {
  rewarded = nullptr;
}

void TovGoogleRewardAds::ShowGoogleInterstitial() {
  TovActivity::call("showInterstitial");
}

void TovGoogleRewardAds::ShowGoogleBanner() {
  TovActivity::call("showBannerView");
}

void TovGoogleRewardAds::HideGoogleBanner() {
  TovActivity::call("hideBannerView");
}

void TovGoogleRewardAds::ShowGoogleTopBanner() {
  TovActivity::call("showTopBannerView");
}

void TovGoogleRewardAds::HideGoogleTopBanner() {
  TovActivity::call("hideTopBannerView");
}
