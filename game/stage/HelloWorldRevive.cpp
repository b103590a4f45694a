/*
 * Leads from the revive button to the next life. The popup's answer reaches callbackRevive, which
 * goes to onPrestige either directly or by way of a rewarded ad. onPrestige records the revival,
 * freezes the stage and starts the scene, whose callback reStart carries the revival out and
 * begins the next life.
 */
#include "game/core/SoundManager.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/seasonal/cooperation/CooperationRules.h"
#include "game/seasonal/cooperation/Event7thManager.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/stage/revive/Revival.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupLoading.h"

void HelloWorld::onClickoRevive() {
  if (UserInfo::getInstance()->getFloor(place) >= revive::firstFloor) {
    StoryManager::getInstance()->showStory(story::aboutRevival);
    TovAnalyticsManager::LogEvent("z_revival_click", false);
  }
  // Below that floor the popup opens all the same; only the story and the logged click are left
  // out.
  auto* popup = PopupRevive::create();
  popup->setCallbackResult(
      whileAlive(this, [this](int kind, bool withAd, bool free) { callbackRevive(kind, withAd, free); }));
  popup->show();
}

void HelloWorld::callbackRevive(int kind, bool withAd, bool free) {
  const Revival revival{kind, withAd, free};
  if (!withAd) return onPrestige(revival);
  // Asked before the ad, so that nobody watches one for a revival he cannot pay. onPrestige asks
  // again, as it is also reached without an ad.
  if (!checkGems(revival.gems())) return;
  TovRewardAdsManager::playRewardedAd(this, "revival", [this, revival] {
    UserInfo* user = UserInfo::getInstance();
    user->setRevivalAds(place, user->getRevivalAds(place) + 1);
    onPrestige(revival);
  });
}

void HelloWorld::onPrestige(const Revival& revival) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  if (!checkGems(revival.gems())) return;
  if (UserInfo::getInstance()->getRevival(place) == 1) TutorialManager::getInstance()->setFirstReviver(true);
  PopupLoading::show();
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::REVIVE, 1);
  if (EventManager::getInstance()->isActivatedEvent(timedEvent::cooperation))
    Event7thManager::getInstance()->requestUpdate(cooperation::revivals, nullptr);
  UserInfoStack::getInstance()->setReviveSpecial(revival.kind, true);
  freeze();
  // The parameter is a reference to an object of the caller that may be gone by the time the scene
  // calls back, so the lambda keeps its own copy.
  playRevival([this, revival] { reStart(revival); });
}

void HelloWorld::freeze() {
  freezeFight();
  bringToRest(_lists);
}

void HelloWorld::reStart(const Revival& revival) {
  revival.carryOut();
  beginNextLife();
}
