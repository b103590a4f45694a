#pragma once

#include "game/shell/ads/PopupAdsOffer.h"

// Lets the player take a reward as it is, or twice for a video.
class PopupAdsWatchDouble : public PopupAdsOffer {
 public:
  static PopupAdsWatchDouble* create(E_ADS_WATCH kind) { return make<PopupAdsWatchDouble>(kind); }
  virtual bool init(E_ADS_WATCH kind);

  // The callback doesn't come when the player closes the popup without taking either reward.
  void setCallbackResult(std::function<void(bool withAd)> callback) { _callbackResult = std::move(callback); }

 private:
  std::function<void(bool withAd)> _callbackResult;
};
