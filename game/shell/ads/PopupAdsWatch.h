#pragma once

#include "game/shell/ads/PopupAdsOffer.h"

// Asks whether the player wants to watch a video for a reward.
class PopupAdsWatch : public PopupAdsOffer {
 public:
  // A count of 0 is not shown.
  static PopupAdsWatch* create(E_ADS_WATCH kind, int count) { return create(kind, std::to_string(count)); }
  static PopupAdsWatch* create(E_ADS_WATCH kind, const std::string& count);
  virtual bool init(E_ADS_WATCH kind, const std::string& count);

  // The callback comes when the player chooses to watch.
  void setCallbackResult(std::function<void()> callback) { _callbackResult = std::move(callback); }

 private:
  void uiCount(const std::string& text);

  std::function<void()> _callbackResult;
};
