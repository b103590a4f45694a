#pragma once

#include <functional>
#include <string>

#include "game/shell/ads/ADS_RESULT.h"

class Node;

// The ads of the phone's ad service: rewarded videos, whole pages and banners.
class TovGoogleRewardAds {
 public:
  // `ready` is called whenever the service says that units may be registered.
  static void InitAds(std::function<void()> ready);
  static void CBReceiveAdsInit();
  static void InitGoogleRewardAd(const std::string& unit);
  static void InitGoogleInterstitial(const std::string& unit);
  static void InitGoogleBanner(const std::string& unit);
  static void InitGoogleTopBanner(const std::string& unit);

  // The result goes to the last screen that asked, unless it is gone by then. See
  // TovRewardAdsManager::playRewardedAd for all that usually belongs to an ad.
  static void ShowGoogleRewardedVideo(Node* requester, std::function<void(ADS_RESULT)> callback);
  static void CBReceiveAdsReward(ADS_RESULT result);
  // The result goes to nobody.
  static void forgetRequester();

  static void ShowGoogleInterstitial();
  static void ShowGoogleBanner();
  static void HideGoogleBanner();
  static void ShowGoogleTopBanner();
  static void HideGoogleTopBanner();
};
