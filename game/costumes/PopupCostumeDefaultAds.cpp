/*
 * Pays costume coins for watching a video. A press on the button runs from onClickAds through the
 * offer and the video to callbackAds, which asks the manager for the coins, and callbackAdsResult
 * shows them and starts the next wait. The callbacks are bound to the popup's life, as it can be
 * closed at any of these steps.
 */
#include "engine/actions/Actions.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/player/UserInfo.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsTovGames.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

void PopupCostumeDefault::drawAdsSimple() {
  const bool pays = CostumeManager::getInstance()->getAdsCount() > 0;
  ui::setButtonPicture(_adButton, pays ? "Assets/ui_common/ad_time_remaining1_1.png"
                                       : "Assets/ui_common/ad_time_remaining1_2.png");
}

void PopupCostumeDefault::drawUiAdsCooldown(int seconds) {
  AdsErrorManager::getInstance()->lendUiAdsCooldown(_top, seconds);
}

void PopupCostumeDefault::onClickAds() {
  if (CostumeManager::getInstance()->getAdsCount() <= 0) {
    PopupDefault::showNotice("t_ui_error_15");
    return;
  }
  // Comes before the check of the wait, so a player without ads gets the coins at once, with
  // neither offer nor video.
  if (UserInfo::getInstance()->getAdsFree()) return callbackAds(ADS_RESULT::WATCHED);
  if (AdsErrorManager::getInstance()->getAdsCooldown() > 0) return;

  auto* offer = PopupAdsWatch::create(E_ADS_WATCH::COSTUME_COIN, CostumeManager::videoCoins);
  offer->setCallbackResult(whileAlive(this, [this] {
    // The scene asks, so that the spinner also goes when the popup has closed meanwhile.
    TovGoogleRewardAds::ShowGoogleRewardedVideo(
        UtilsScene::getRunningScene(), PopupLoading::whenAnswered(this, &PopupCostumeDefault::callbackAds));
  }));
  offer->show();
}

void PopupCostumeDefault::callbackAds(ADS_RESULT result) {
  // The ad service may still be on the screen during this frame.
  run(action::call([this, result] {
    if (result == ADS_RESULT::WATCHED) {
      CostumeManager::getInstance()->requestAds(
          PopupLoading::whenAnswered(this, &PopupCostumeDefault::callbackAdsResult));
    } else if (result == ADS_RESULT::NONE_AVAILABLE) {
      // The replacement film reports back to this same method, so WATCHED leads to the coins from
      // there too.
      PopupAdsTovGames::showFor("costumeshop",
                                whileAlive(this, [this](ADS_RESULT film) { callbackAds(film); }));
    } else {
      PopupDefault::showNotice("t_ui_error_14");
    }
  }));
}

void PopupCostumeDefault::callbackAdsResult(bool succeeded, int coins) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
    return;
  }
  PopupDefault::showNoticeText(
      ui::text("t_ui_costume_msg_22", coins, CostumeManager::getInstance()->getAdsCount()));
  // The count may have reached 0 with this video, which changes the button's picture.
  drawAdsSimple();
  // 0 starts a whole wait, which players without ads don't have.
  if (!UserInfo::getInstance()->getAdsFree()) drawUiAdsCooldown(0);
}
