#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Offers an extra of the prison or an expedition, counts down, and then plays the video by itself.
class PopupAdsInterstitial : public DelegatePopup {
 public:
  // The kind is one of E_ADS_INTERSTITIAL_TYPE.
  static PopupAdsInterstitial* create(int kind) { return make<PopupAdsInterstitial>(kind); }
  virtual bool init(int kind);
  void onEnter() override;

  // Called once the video was watched.
  void setCallbackResult(std::function<void(int kind)> callback) { _callbackResult = std::move(callback); }

 private:
  void uiButtons();
  void tick();
  void onClickAds();

  int _kind = 0;
  int _countdown = 0;
  CText* _countdownLabel = nullptr;
  std::function<void(int kind)> _callbackResult;
};
