#pragma once

#include <cstdint>
#include <map>

#include "game/core/TovSingleton.h"
#include "game/shell/ads/E_ADS_INTERSTITIAL_TYPE.h"

class Node;
class UIAdsCooldown;

// The wait between two rewarded ads, and the whole-page ads whose reward the server has not confirmed yet.
class AdsErrorManager : public TovSingleton<AdsErrorManager> {
 public:
  AdsErrorManager();
  ~AdsErrorManager() override;
  bool init() override;
  bool survivesRestart() const override { return true; }

  // --- The wait, in seconds
  static constexpr int fullCooldown = -1;
  int getAdsCooldown() const { return _adsCooldown; }
  int getAdsCooldownMax() const;
  // One second has passed. The game scenes call it while there is a wait.
  void addAdsCooldown();
  // With `show` the main stage and the devil domain show the counter.
  void setAdsCooldown(int seconds, bool show);
  // While there is a wait, brings the counter in front of all that is open.
  void showAdsCooldown();
  void adsCooldownHide();
  UIAdsCooldown* getUiAdsCooldown() const { return _widget; }
  // Moves the one counter near the top of a popup's area; 0 seconds start a full wait. The popup returns it.
  void lendUiAdsCooldown(Node* area, int seconds);
  void returnUiAdsCooldown();

  // --- Whole-page ads without a confirmed reward, each since when; forgotten on another day
  using Errors = std::map<E_ADS_INTERSTITIAL_TYPE, int64_t>;
  bool isErrorAdsInterstitial(E_ADS_INTERSTITIAL_TYPE type);
  // NONE when the type is not listed.
  E_ADS_INTERSTITIAL_TYPE getAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE type);
  void addAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE type, int64_t time);
  void removeAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE type);
  Errors getListAdsInterstitialError() const { return _errors; }

 private:
  void checkAdsInterstitialErrorTime();
  void loadListAdsInterstitialError();
  void saveListAdsInterstitialError() const;

  int _adsCooldown = 0;
  RefPtr<UIAdsCooldown> _widget;
  Errors _errors;
};
