#include "game/shell/start/NewDay.h"

#include <functional>
#include <memory>
#include <utility>

#include "engine/app/Timers.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/start/StartRequests.h"
#include "game/ui/hud/PopupScreenLock.h"

namespace {

// By then the last answers of a try are in or given up.
constexpr int64_t secondsToNextTry = 2 * 60;
// The server's clock may be a little late.
constexpr int64_t secondsOfGrace = 3;

}  // namespace

void NewDay::watch() {
  if (AccountManager::getInstance()->getUserIdx() == 0) return;
  planNextTry();
  planNextTurn();
  _isSceneOld = false;
  Timers::start(
      this, "look", [this](float) { look(); }, 0.25f);
}

void NewDay::look() {
  // One look is not enough: between the end of a video and its reward the screen is free for a frame.
  const bool wasFree = std::exchange(_wasFree, BaseGameScene::isFree() || BaseGameScene::isForgotten());
  if (!wasFree || !_wasFree) return;
  if (_isSceneOld) {
    rebuildScene();
  } else if (UtilsDate::getTime() >= _next) {
    ask();
  }
}

void NewDay::ask() {
  planNextTry();
  EventManager::getInstance()->requestInfo(whileAlive(this, [this](bool succeeded) {
    if (succeeded) askStartRequests();
  }));
}

void NewDay::askStartRequests() {
  constexpr int all = startRequests::featureCount + 1;
  const std::function<void()> oneHasAnswered = whileAlive(this, [this, open = std::make_shared<int>(all)] {
    if (--*open == 0) planNextTurn();
  });
  startRequests::askSummary(false, [oneHasAnswered](bool succeeded) {
    if (succeeded) oneHasAnswered();
  });
  startRequests::askFeatures([oneHasAnswered](int) { oneHasAnswered(); });
}

void NewDay::planNextTry() {
  _next = UtilsDate::getTime() + secondsToNextTry;
}

void NewDay::planNextTurn() {
  const int64_t endOfDay = ServerMissionManager::getInstance()->getResetTime(E_MISSION_RESET_TYPE::DAILY);
  // The server's clock is late, or the missions are unknown: the next try stays.
  if (endOfDay <= UtilsDate::getTime()) return;
  _next = EventManager::getInstance()->nextTurn(endOfDay) + secondsOfGrace;
  _isSceneOld = true;
}

void NewDay::rebuildScene() {
  _isSceneOld = false;
  const bool wasLocked = PopupScreenLock::isShow();
  UtilsScene::sceneReplace(static_cast<UtilsScene::eType>(UtilsScene::getRunningScene()->tag()));
  if (wasLocked) PopupScreenLock::show();
}
