/*
 * Runs the boosts of the stage: the time jump, two kinds of fever and an attack buff offered for a
 * video. A time jump freezes the stage and shows its reward once both the calculation and the
 * overlay's time are over. At the start the revival fever goes before the item fever, which
 * follows when the first one ends. The pointers _fever and _itemFever are reset when their
 * overlays end, and tell whether one is running.
 */
#include <memory>

#include "engine/actions/Actions.h"
#include "engine/nodes/ColorLayer.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/idle/PopupTimeTravelReward.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/stage/overlays/FeverOverlay.h"
#include "game/stage/overlays/TimeTravelOverlay.h"
#include "game/stage/top/ReviveButton.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"

// --- Time jump ----------------------------------------------------------------------------------

void HelloWorld::callbackTimeTravel() {
  PopupLoadingLock::show();
  freeze();
  showTimeTravel();
  // The reward waits for both the calculation and the overlay's clock.
  const std::function<void()> oneHasEnded = whileAlive(this, [running = std::make_shared<int>(2)] {
    // Both holders of this function share one int through the shared_ptr, which goes from 2 to 1
    // to 0. A plain captured int would be copied along with the function, and neither copy would
    // reach 0.
    if (--*running == 0) callbackTimeTravelCalculation();
  });
  // Set before the calculation starts, so that even one which ends at once is heard.
  TimeTravelManager::getInstance()->setCallbackCalculation(oneHasEnded);
  TimeTravelManager::getInstance()->OnRewardCalculation();
  run(action::sequence(action::wait(TimeTravelOverlay::duration), action::call(oneHasEnded)));
}

void HelloWorld::showTimeTravel() {
  add(ColorLayer::create(Rgba(Rgb::black, 200)), COVER_Z);
  cover(TimeTravelOverlay::create(battleSize(), TimeTravelManager::getInstance()->getJumpSeconds()));
}

void HelloWorld::callbackTimeTravelCalculation() {
  PopupLoadingLock::hide();
  showPopup<PopupTimeTravelReward>();
}

// --- Fever --------------------------------------------------------------------------------------

void HelloWorld::startFever() {
  UserInfo* user = UserInfo::getInstance();
  user->setFeverWaiting(false);
  if (user->getFeverTime() > 0) {
    showFeverTime();
  } else if (user->getItemFeverTime() > 0) {
    showItemFeverTime();
  }
}

void HelloWorld::showFeverTime() {
  if (_fever) return;
  _fever = FeverOverlay::create(FeverOverlay::Kind::REVIVAL, battleSize(), [this] {
    // Without this reset the check above would keep out the next fever.
    _fever = nullptr;
    if (UserInfo::getInstance()->getItemFeverTime() > 0) showItemFeverTime();
  });
  cover(_fever);
}

void HelloWorld::showItemFeverTime() {
  // More time has come, for which the bar begins anew.
  if (_itemFever) _itemFever->removeFromParent();
  _hero->showItemFeverFx();
  _itemFever = FeverOverlay::create(FeverOverlay::Kind::ITEM, battleSize(), [this] {
    _itemFever = nullptr;
    _hero->hideItemFeverFx();
  });
  cover(_itemFever);
}

// --- The buff for a hero who is stuck -----------------------------------------------------------

void HelloWorld::showBuffRecommend() {
  Node& offer = _top->buffOffer();
  // A figure of 100 by 120 and an offer of 80 by 60 give a shift of -100 - 80 = -180 across and
  // 120 - 90 = 30 up. The hero's place goes through world coordinates, because the offer has
  // another parent.
  const Size figure = _hero->getLayerCharacter()->contentSize();
  const Vec2 hero = offer.parent()->toNode(toWorld(_hero->position()));
  // Behind his head, so that his face stays free.
  offer.setPosition(hero + Vec2(-figure.width - offer.width(), figure.height - 1.5f * offer.height()));
  offer.setVisible(true);
  TovAnalyticsManager::LogEvent("m_buff_recommend", false);
  _top->reviveButton().drawLook();
}

void HelloWorld::onBuffRecommend() {
  _top->buffOffer().setVisible(false);
  // The length of the buff is read when the reward comes, not when the offer is taken.
  TovRewardAdsManager::playRewardedAdQuietly(this, "buff_recommend", [] {
    UserInfo::getInstance()->setBuffTime(buff::attack9,
                                         TovRemoteConfig::GetRemoteValueInt("buff_recommend_time"), true);
  });
}
