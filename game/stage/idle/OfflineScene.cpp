/*
 * Takes the player out of the fight to collect an owed absence, and back again. A timer waits for
 * a free screen, saves and replaces the scene; this scene then calculates, and its callback shows
 * the popup or, if no time was counted, returns at once.
 */
#include "game/stage/idle/OfflineScene.h"

#include <utility>

#include "engine/app/Timers.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/StageScene.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/stage/idle/PopupOffline.h"
#include "game/ui/popups/PopupLoadingLock.h"

namespace {

void backToTheFight() {
  UtilsScene::sceneReplace(UtilsScene::MAIN);
}

}  // namespace

void OfflineScene::showWhenFree() {
  OfflineRewardManager* offline = OfflineRewardManager::getInstance();
  constexpr const char* timer = "showWhenFree";
  // The flag lives inside the function object, so it carries over from one look to the next. The
  // scene changes after two free looks in a row, a quarter of a second apart.
  auto look = [offline, wasFree = false](float) mutable {
    if (!offline->isAbsenceOwed()) return Timers::stop(offline, timer);
    // One look is not enough: between the end of a video and its reward the screen is free for a frame.
    const bool wasFreeBefore = std::exchange(wasFree, StageScene::current() && BaseGameScene::isFree());
    if (!wasFreeBefore || !wasFree) return;
    // The fight is about to be replaced, so its state is saved first.
    DataManager::getInstance()->saveQuestTime(UserInfo::getInstance()->getCurrentPlace());
    DataManager::getInstance()->saveAllData();
    UtilsScene::sceneReplace(UtilsScene::OFFLINE);
  };
  if (offline->isAbsenceOwed()) Timers::start(offline, timer, look, 0.25f);
}

void OfflineScene::onEnterTransitionDidFinish() {
  BaseScene::onEnterTransitionDidFinish();
  addCover("Assets/ui_intro/title.png");
  // Only now has the fight ended for good.
  OfflineRewardManager* offline = OfflineRewardManager::getInstance();
  // The callback must be in place before the calculation starts, as the end of the job calls
  // whichever is set then.
  offline->setCallbackCalculation(PopupLoadingLock::whenAnswered(this, &OfflineScene::callbackOffline));
  offline->rewardCalculation();
}

void OfflineScene::callbackOffline() {
  if (!OfflineRewardManager::getInstance()->isOfflineTime()) return backToTheFight();
  auto* popup = PopupOffline::create();
  // The popup calls this after it has paid, so the fight starts again from the new floor.
  popup->setCallbackResult(backToTheFight);
  popup->show();
}
