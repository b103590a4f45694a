/*
 * Starts, pauses, resumes and restarts the game as the window's state changes. Going to the
 * background saves the stage, notes the server's time and sets a reminder; coming back compares
 * that time with the present one. A short absence is handed to the offline reward, a long one
 * restarts the game. A restart first ends everything that is pending and only then returns to the
 * root scene.
 */
#include "game/shell/GameApplication.h"

#include "engine/app/Engine.h"
#include "engine/app/Jobs.h"
#include "engine/app/Timers.h"
#include "engine/app/View.h"
#include "engine/audio/Audio.h"
#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/save/DataManager.h"
#include "game/shell/BaseGameScene.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/start/SplashScene.h"
#include "game/stage/StageScene.h"
#include "game/stage/actors/DelegateBattleInfo.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/stage/idle/OfflineScene.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"

namespace {

std::unique_ptr<GameApplication> application;

constexpr int offlineNotification = 1000;
// Who was away this long starts anew.
constexpr int64_t minutesToRestart = 20;

}  // namespace

void GameApplication::start() {
  Engine::log("main", "The game starts");
  // Destroys the old application first; assigning directly would build the new one while the old
  // one still exists.
  application = nullptr;
  application = std::make_unique<GameApplication>();
}

void GameApplication::end() {
  application = nullptr;
}

bool GameApplication::onLaunch() {
  UtilsScene::scenePush(UtilsScene::ROOT);
  Engine::startLoop();
  cancelReminder();
  return true;
}

void GameApplication::stopGame() {
  Jobs::cancelAll();
  TovHttpNew::_vecRequest.clear();
  PopupLoading::hide(true);
  PopupLoadingLock::hide(true);
  PopupLoadingSequentialUpgrade::hide(true);
  TovGoogleRewardAds::forgetRequester();
  TovGooglePlay::forgetReviewer();
  Timers::stopEverything();
  DelegateBattleInfo::stopRunningFight();
  TovGoogleRewardAds::HideGoogleBanner();
}

void GameApplication::restart() {
  // Must precede the return to the root, or replies and timers of the old game could reach the new
  // one.
  stopGame();
  UtilsScene::scenePopRoot();
}

void GameApplication::fitDesign() {
  constexpr float width = 750, height = 1334;
  constexpr float widest = 3 / 4.0f, longest = 22 / 9.0f;
  const Size window = View::frameSize();
  if (window.width <= 0 || window.height <= 0) return;
  const Size used(std::min(window.width, window.height * widest),
                  std::min(window.height, window.width * longest));
  // The narrower shape keeps the width of 750 and grows in height: a window of 1080 x 2400 gives
  // 750 x 1667. The wider one keeps the height of 1334: 1200 x 1600 gives 1001 x 1334, rounded up
  // from 1000.5.
  if (used.width * height < width * used.height) {
    View::setDesignSize({width, width * used.height / used.width});
  } else {
    View::setDesignSize({std::ceil(used.width * height / used.height), height});
  }
}

void GameApplication::onBackground() {
  Engine::stopLoop();
  Audio::pauseAll();
  // Stays 0 during the splash or without the server's time; onForeground then neither restarts nor
  // pays.
  _backgroundServerTime = 0;
  _inBackground = true;

  const Layer* screen = UtilsScene::getRunningLayer();
  if (StageScene::current()) {
    DataManager::getInstance()->saveQuestTime(UserInfo::getInstance()->getCurrentPlace());
    DataManager::getInstance()->saveAllData();
  }
  if (!dynamic_cast<const SplashScene*>(screen) && UtilsDate::isTimeServer())
    _backgroundServerTime = UtilsDate::getTime();
  constexpr int eightHours = 8 * 60 * 60;
  remindOfReward(eightHours);
}

void GameApplication::remindOfReward(int seconds) {
  if (!UserInfoConfig::getInstance()->isFunction(E_FUNCTION_ACTIVE::OFFLINE)) return;
  const TextManager* texts = TextManager::getInstance();
  if (!texts->hasTexts()) return;
  TovNative::SendLocalNotification(offlineNotification, seconds, texts->text("t_ui_push_offlinereward_title"),
                                   texts->text("t_ui_push_offlinereward_contents"));
}

void GameApplication::cancelReminder() {
  TovNative::CancelLocalNotification(offlineNotification);
}

void GameApplication::onForeground() {
  // Clearing the flag makes a second call without a new background phase do nothing.
  if (!std::exchange(_inBackground, false)) return;
  Engine::startLoop();
  Audio::resumeAll();
  cancelReminder();
  const int64_t left = std::exchange(_backgroundServerTime, 0);
  if (left == 0) return;
  const int64_t away = UtilsDate::getTime() - left;
  // Whole minutes count: 1199 seconds give 19 and the game goes on, 1200 give 20 and it restarts.
  // A clock that went back as far restarts it too.
  if (std::abs(away / 60) >= minutesToRestart) {
    if (dynamic_cast<BaseGameScene*>(UtilsScene::getRunningLayer())) BaseGameScene::hidePopupAll();
    // The start pays the time away.
    return restart();
  }
  OfflineRewardManager::getInstance()->addAbsence(away);
  // A guest is asked at his next start.
  if (!TovHttpNew::_isGuest) OfflineScene::showWhenFree();
}

void GameApplication::onClockJump(int64_t seconds) {
  onBackground();
  // Moving the noted time back makes the jump look like an absence: after 600 seconds onForeground
  // finds 10 minutes and adds them to the offline reward. A 0 must stay 0, since it means unknown.
  if (_backgroundServerTime != 0) _backgroundServerTime -= seconds;
  onForeground();
}
