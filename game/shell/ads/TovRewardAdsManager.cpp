/*
 * Takes a rewarded ad from the offer to the payment. offerRewardedAd leads to playRewardedAd and
 * that to playRewardedAdQuietly, where a RewardedAd carries the screen and its callbacks through
 * the wait. Each result goes through finish to settle, which pays, falls back to PopupAdsTovGames
 * or reports the failure. A player without ads takes the same path with WATCHED, but no video is
 * shown.
 */
#include "game/shell/ads/TovRewardAdsManager.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Node.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsTovGames.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

// One ad, from the player's wish to the reward.
struct RewardedAd {
  Node* screen;
  std::string slot;
  std::function<void()> reward;
  std::function<void()> failure;

  // The cooldown is set at once, while the rest runs as an action of the screen. It works on a
  // copy, as this ad may be gone by then. adsFree is read once, so the cooldown and the history
  // agree.
  void finish(ADS_RESULT result) const {
    const bool adsFree = UserInfo::getInstance()->getAdsFree();
    if (result == ADS_RESULT::WATCHED && !adsFree)
      AdsErrorManager::getInstance()->setAdsCooldown(AdsErrorManager::fullCooldown, true);
    screen->run(action::call([ad = *this, result, adsFree] { ad.settle(result, adsFree); }));
  }

  void settle(ADS_RESULT result, bool adsFree) const {
    if (result == ADS_RESULT::WATCHED) {
      TovRewardAdsManager::setHistoryData(slot, adsFree);
      if (reward) reward();
    } else if (result == ADS_RESULT::NONE_AVAILABLE) {
      // That popup answers with WATCHED or not at all. Leaving it early therefore neither pays nor
      // calls failure, and settle can't come back to this branch through it.
      PopupAdsTovGames::showFor(slot, whileAlive(screen, [ad = *this](ADS_RESULT film) { ad.finish(film); }));
    } else if (failure) {
      failure();
    }
  }
};

}  // namespace

// A cooldown that is still running doesn't hold back a player without ads.
bool TovRewardAdsManager::isWaiting() {
  return !UserInfo::getInstance()->getAdsFree() && AdsErrorManager::getInstance()->getAdsCooldown() > 0;
}

bool TovRewardAdsManager::mustWait() {
  if (!isWaiting()) return false;
  PopupToast::show(ui::text("t_ui_error_52"));
  return true;
}

void TovRewardAdsManager::offerRewardedAd(Node* screen, const std::string& slot, E_ADS_WATCH picture,
                                          const std::string& count, const std::function<void()>& reward) {
  const auto play = [=] { playRewardedAd(screen, slot, reward); };
  if (UserInfo::getInstance()->getAdsFree()) return play();
  PopupAdsWatch* offer = PopupAdsWatch::create(picture, count);
  // play holds the bare pointer to the screen, so it may not run once the screen is gone.
  offer->setCallbackResult(whileAlive(screen, play));
  offer->show();
}

void TovRewardAdsManager::playRewardedAd(Node* screen, const std::string& slot, std::function<void()> reward,
                                         std::function<void()> failure) {
  playRewardedAdQuietly(screen, slot, std::move(reward), [failure = std::move(failure)] {
    PopupDefault::showNotice("t_ui_error_14");
    if (failure) failure();
  });
}

void TovRewardAdsManager::playRewardedAdQuietly(Node* screen, const std::string& slot,
                                                std::function<void()> reward, std::function<void()> failure) {
  const RewardedAd ad{screen, slot, std::move(reward), std::move(failure)};
  if (UserInfo::getInstance()->getAdsFree()) return ad.finish(ADS_RESULT::WATCHED);
  // The scene asks, so that the result still comes, and takes the spinner away, when the screen has closed.
  TovGoogleRewardAds::ShowGoogleRewardedVideo(
      UtilsScene::getRunningScene(),
      PopupLoading::whenAnswered(screen, [ad](ADS_RESULT result) { ad.finish(result); }));
}

void TovRewardAdsManager::setHistoryData(const std::string& slot, bool adsFree) {
  // The milestones go by the count before this ad. The first ad has 0 and logs none, the second
  // logs m_ads_watch_1; after 5 only 10, 15 and so on up to 50 are logged.
  const int before = DataManager::getHistoryDataInt(E_HISTORY_DATA::VIDEO_COUNT);
  DataManager::setHistoryData(E_HISTORY_DATA::VIDEO_COUNT, before + 1);
  const bool isMilestone = (before >= 1 && before <= 5) || (before >= 10 && before <= 50 && before % 5 == 0);
  if (isMilestone) TovAnalyticsManager::LogEvent("m_ads_watch_" + std::to_string(before), true);
  // An ad without a slot is counted, but has no slot event.
  if (!slot.empty()) TovAnalyticsManager::LogEvent("m_ads_slot_" + slot, "skip", adsFree ? "Y" : "N", false);
}
