/*
 * Carries out the revival chosen in the popup, at once or after a rewarded video. Both ways meet
 * in onPrestige, which stops the fight and changes the player's state within playRevival's
 * callback.
 */
#include "game/core/SoundManager.h"
#include "game/devil/DevilDom.h"
#include "game/devil/DevilLists.h"
#include "game/devil/DevilRevival.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/popups/PopupLoading.h"

void DevilDom::callBackRevive(int kind, bool byAd, bool) {
  const DevilRevival revival{kind, byAd};
  if (!byAd) return onPrestige(revival);
  // Nobody should watch a video for a revival that he can't pay.
  if (checkGems(revive::gemPrice(kind)))
    TovRewardAdsManager::playRewardedAd(this, "", [this, revival] { onPrestige(revival); });
}

void DevilDom::onPrestige(const DevilRevival& revival) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  // Checked again because the gems may have changed while the video ran.
  if (!checkGems(revive::gemPrice(revival.kind))) return;
  PopupLoading::show();
  freezeFight();
  bringToRest(_lists);
  playRevival([this, revival] {
    // The state is reset first, so the next life starts from it.
    revival.carryOut();
    beginNextLife();
  });
}
