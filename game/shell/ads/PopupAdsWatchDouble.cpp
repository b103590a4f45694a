/*
 * Both buttons lead to the one callback and differ only in the flag they pass: false on the left,
 * true for the video.
 */
#include "game/shell/ads/PopupAdsWatchDouble.h"

bool PopupAdsWatchDouble::init(E_ADS_WATCH kind) {
  if (!initOffer(kind)) return false;
  addCloseButton();
  const auto take = [this](bool withAd) {
    return [this, withAd] {
      if (_callbackResult) _callbackResult(withAd);
    };
  };
  addButtons("Assets/ui_common/btn_popup_mini_2_1.png", take(false),
             "Assets/ui_common/btn_popup_mini_2_2.png", take(true));
  return true;
}
