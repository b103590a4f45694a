#include "game/shell/start/NewDay.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/app/Events.h"
#include "engine/app/Timers.h"
#include "engine/nodes/Scene.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/prison/LeavePrison.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/start/StartRequests.h"
#include "game/story/PopupDialog.h"
#include "game/story/PopupStory.h"
#include "game/ui/hud/PopupScreenLock.h"

namespace {

// By then the last answers of a try are in or given up.
constexpr int64_t secondsToNextTry = 2 * 60;
// The server's clock may be a little late.
constexpr int64_t secondsOfGrace = 3;
constexpr const char* newDay = "NEW_DAY";
// Longer than all that runs on without a touch, such as a race.
constexpr double secondsToForget = 120;

// Whether nobody has touched the game for minutes. Then an open window counts for nothing.
bool isForgotten() {
  const auto* screen = dynamic_cast<BaseGameScene*>(UtilsScene::getRunningLayer());
  return screen && screen->untouchedSeconds() >= secondsToForget && !BaseGameScene::isBusy() && !isInPrison();
}

// Whether a window is open that the player has to see, such as a story or a reward.
bool isPlayerAwaited() {
  // A story counts as read from its first page, and may have opened while nobody was there.
  if (UtilsScene::findChild<PopupStory>() || UtilsScene::findChild<PopupDialog>()) return true;
  return std::ranges::any_of(UtilsScene::getRunningScene()->children(), [](Node* node) {
    const auto* popup = dynamic_cast<DelegatePopup*>(node);
    return popup && !popup->isHideAll();
  });
}

}  // namespace

void NewDay::watch() {
  if (AccountManager::getInstance()->getUserIdx() == 0) return;
  planNextTry();
  planNextTurn();
  Timers::start(
      this, "look", [this](float) { look(); }, 0.25f);
}

void NewDay::tell(Node* view, std::function<void()> showNewDay) {
  Events::stop(view, newDay);
  Events::listen(view, newDay, [showNewDay = std::move(showNewDay)](Event*) { showNewDay(); });
}

void NewDay::ask(Node* view, const std::function<void()>& request) {
  tell(view, request);
  request();
}

void NewDay::look() {
  // One look is not enough: between the end of a video and its reward the screen is free for a frame.
  const bool wasFree = std::exchange(_wasFree, BaseGameScene::isFree() || isForgotten());
  const bool wasBusy = std::exchange(_wasBusy, BaseGameScene::isBusy());
  // What a window waits for would be lost to a request of the same kind, or to a view that is drawn anew.
  if (wasBusy || _wasBusy || !dynamic_cast<BaseGameScene*>(UtilsScene::getRunningLayer())) return;
  if (UtilsDate::getTime() >= _next) {
    _isComing = true;
    planNextTry();
    askTime();
  } else if (std::exchange(_areWindowsOld, false)) {
    Events::send(newDay);
  } else if (_isSceneOld && wasFree && _wasFree && !isPlayerAwaited()) {
    rebuildScene();
  }
}

std::function<void(bool)> NewDay::then(Step step) {
  return whileAlive(this, [this, step](bool succeeded) {
    if (succeeded) (this->*step)();
  });
}

// A clock that has run ahead for days would find the server still in yesterday.
void NewDay::askTime() {
  startRequests::askTime(then(&NewDay::askEvents));
}

void NewDay::askEvents() {
  EventManager::getInstance()->requestInfo(then(&NewDay::askFeatures));
}

void NewDay::askFeatures() {
  // A window has begun to ask the server meanwhile, so the next look begins again.
  if (BaseGameScene::isBusy()) return void(_next = 0);
  startRequests::askFeatures(
      whileAlive(this, [this, open = std::make_shared<int>(startRequests::featureCount)](int) {
        if (--*open == 0) askSummary();
      }));
}

// The features don't tell whether they got an answer; that the server still gives one afterwards does.
void NewDay::askSummary() {
  startRequests::askSummary(false, then(&NewDay::finish));
}

void NewDay::finish() {
  // Without the missions' answer the next try stays.
  if (planNextTurn()) _isSceneOld = _areWindowsOld = true;
}

void NewDay::planNextTry() {
  _next = UtilsDate::getTime() + secondsToNextTry;
}

bool NewDay::planNextTurn() {
  const int64_t endOfDay = ServerMissionManager::getInstance()->getResetTime(E_MISSION_RESET_TYPE::DAILY);
  if (endOfDay <= UtilsDate::getTime()) return false;
  _next = EventManager::getInstance()->nextTurn(endOfDay) + secondsOfGrace;
  return true;
}

void NewDay::rebuildScene() {
  _isSceneOld = _isComing = false;
  const bool wasLocked = PopupScreenLock::isShow();
  UtilsScene::sceneReplace(static_cast<UtilsScene::eType>(UtilsScene::getRunningScene()->tag()));
  if (wasLocked) PopupScreenLock::show();
}
