/*
 * Watches for an idle player and answers what lies open over the running screen. Building a screen
 * puts a touch layer on the running scene, and a timer started after the transition counts the
 * seconds since the last touch, wheel turn or typing, until the screen lock opens. The static
 * questions search the running scene's children from the top down, so they work without a pointer
 * to the screen.
 */
#include "game/shell/BaseGameScene.h"

#include "engine/app/Scenes.h"
#include "engine/draw/Textures.h"
#include "engine/input/Input.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Scene.h"
#include "engine/widgets/EditBox.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/prison/LeavePrison.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/social/ranking/RankingManager.h"
#include "game/stage/actors/AttackEffectManager.h"
#include "game/ui/UITouchEffect.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"

namespace {

constexpr double secondsToLock = 300;

// The children of the running scene while a popup is open, the topmost first.
Vector<Node*> fromTopWithPopups() {
  const Scene* scene = UtilsScene::getRunningScene();
  if (!scene || !scene->find(DelegatePopup::popupTag)) return {};
  // A copy, so hidePopupAll walks a fixed sequence even while popups close and leave the scene.
  Vector<Node*> nodes = scene->children();
  std::reverse(nodes.begin(), nodes.end());
  return nodes;
}

}  // namespace

BaseGameScene::~BaseGameScene() {
  Textures::dropUnused();
}

bool BaseGameScene::init() {
  if (!BaseScene::init()) return false;
  listenToKeys(true);

  if (Scene* scene = UtilsScene::getRunningScene()) {
    // A scene keeps a single touch layer, so an earlier one goes first. The new one lies above the
    // screen lock, and its sparkles show there too.
    scene->remove(touchLayerTag);
    auto* layer = UITouchEffect::create();
    scene->add(layer, PopupScreenLock::zOrder + 1, touchLayerTag);
    // One that swallowed would keep the mouse wheel from the lists.
    auto* listener = TouchListener::create(false);
    auto touched = whileAlive(this, [this] { _idleSeconds = _untouchedSeconds = 0; });
    listener->began = [touched](Touch*) mutable {
      touched();
      return false;
    };
    listener->rolled = touched;
    layer->addTouchListener(listener);
  }

  RankingManager::getInstance()->sceneChange();
  AttackEffectManager::getInstance()->stopAllEffect();
  AttackEffectManager::getInstance()->reactivationEffect();
  AdsErrorManager::getInstance()->adsCooldownHide();
  return true;
}

void BaseGameScene::onEnterTransitionDidFinish() {
  BaseScene::onEnterTransitionDidFinish();
  // The timer hands over the seconds passed, and scheduleTouch adds them up, so the count doesn't
  // depend on how often it runs.
  startTimer(
      "scheduleTouch", [this](float seconds) { scheduleTouch(seconds); }, 0);
  // The counter follows the player into this screen.
  AdsErrorManager::getInstance()->showAdsCooldown();
}

// Typing needn't touch the screen, so the focused field's text is compared with the text seen
// last. Moving to a field with different text counts as activity too.
void BaseGameScene::noteTyping() {
  const EditBox* field = EditBox::focused();
  if (!field || field->text() == _typedText) return;
  _typedText = field->text();
  _idleSeconds = _untouchedSeconds = 0;
}

void BaseGameScene::scheduleTouch(float seconds) {
  _untouchedSeconds += seconds;
  noteTyping();
  // From here on only the way to the lock is concerned. While locking is switched off, or the lock
  // or a notice is open, _idleSeconds stands still and keeps its value.
  if (!UserInfoConfig::getInstance()->isFunction(E_FUNCTION_ACTIVE::BATTERY_AUTO)) return;
  if (PopupScreenLock::isShow() || UtilsScene::getRunningScene()->find("Popup_Notic")) return;
  if (_idleSeconds >= secondsToLock) {
    // Without this the lock would return at once after it is closed; so another 300 idle seconds
    // must pass.
    _idleSeconds = 0;
    PopupScreenLock::show();
  } else {
    _idleSeconds += seconds;
  }
}

DelegatePopup* BaseGameScene::topPopup() {
  for (Node* node : fromTopWithPopups()) {
    if (auto* popup = dynamic_cast<DelegatePopup*>(node)) return popup;
  }
  return nullptr;
}

bool BaseGameScene::isLoading() {
  return PopupLoading::isShow() || PopupLoadingLock::isShow();
}

bool BaseGameScene::isPopupShow() {
  return isLoading() || topPopup();
}

void BaseGameScene::hidePopupAll() {
  for (Node* node : fromTopWithPopups()) {
    auto* popup = dynamic_cast<DelegatePopup*>(node);
    if (popup && popup->isHideBackKey() && popup->isHideAll()) popup->backkey();
  }
}

bool BaseGameScene::isBusy() {
  return Scenes::isFading() || UtilsScene::findChild<WaitingCover>();
}

bool BaseGameScene::isFree() {
  // The cast also fails on null, so a scene without a screen isn't free.
  return dynamic_cast<BaseGameScene*>(UtilsScene::getRunningLayer()) && !isBusy() && !isInPrison() &&
         !isPopupShow() && !PopupScreenLock::isShow();
}

// Each call takes one from every loot slot's time, so a second call within the same second would
// shorten those waits.
void BaseGameScene::countDownWaits() {
  AdsErrorManager::getInstance()->addAdsCooldown();
  UserInfo::getInstance()->setTimeAdsAllMinus();
  UserInfo::getInstance()->setTimeMyhomeAdsAllMinus();
  for (InfoLootSyntheticSlot* slot : LootsManager::getInstance()->getListInfoLootsSyntheticSlot())
    slot->setTime(slot->getTime() - 1);
}
