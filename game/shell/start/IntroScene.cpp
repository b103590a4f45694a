/*
 * Runs the title screen from fresh managers to the first scene of play. Entering it loads tables
 * and texts, draws the picture and then starts two things side by side: the chain of steps, and a
 * timer that looks at `_jobs` ten times a second. Steps and replies report by setting bits; the
 * timer notices when the last one is set, and leads on to the reward for the time away and to
 * startGame. Failed requests gather in `_failed` until the player presses the retry button.
 */
#include "game/shell/start/IntroScene.h"

#include <algorithm>
#include <utility>

#include "engine/app/Jobs.h"
#include "engine/app/Scenes.h"
#include "engine/app/Timers.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "engine/widgets/EditBox.h"
#include "game/core/Settings.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/start/NewDay.h"
#include "game/shell/start/PopupNotic.h"
#include "game/stage/idle/OfflineRewardManager.h"
#include "game/stage/idle/PopupOffline.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

constexpr const char* jobTimer = "timeSchedule";
// Short, since the player waits up to this long for nothing after the last job.
constexpr float jobCheckSeconds = 0.1f;

// A new version of the game begins with the tables that ship with it.
void installTables() {
  constexpr const char* lastVersion = "ver";
  auto* tables = TableManager::getInstance();
  const std::string version = TovNative::GetGameVersion();
  // The stored version is replaced at once, so the flag is raised only on the first start of a
  // version, and ahead of setLoad.
  if (Store::text(lastVersion) != version) {
    Store::setText(lastVersion, version);
    tables->setVersionNew(true);
  }
  tables->setLoad();
}

}  // namespace

void IntroScene::onEnterTransitionDidFinish() {
  BaseScene::onEnterTransitionDidFinish();
  // Must come before initUi, which already reads texts and GameData: managers fetched earlier
  // would be destroyed here.
  initVar();
  initUi();
  TovNative::GetAdsID();
  startTimer(
      jobTimer, [this](float) { timeSchedule(); }, jobCheckSeconds);
  infoRequest();
}

void IntroScene::initVar() {
  SoundManager::InitSoundConfig();
  SoundManager::SetAutoPreload(true);
  SoundManager::SoundPreload("Sound/bgm_96.mp3");
  UtilsDate::setTimeServer(0);

  // The managers' timers, callbacks and downloads end with them. Each is made anew when it is first needed.
  Jobs::cancelAll();
  SingletonRegistry::destroyAll();

  // Before the server is asked: the very first start needs texts too, if only to say that it can't be
  // reached.
  installTables();
  TextManager::getInstance()->readAll();
}

// --- The screen ---------------------------------------------------------------------------------

void IntroScene::initUi() {
  Scenes::setOverlay(Layer::create());

  const GameData* data = GameData::getInstance();
  // Christmas is asked first, so its picture wins should both seasons be on.
  if (data->isEventChristmas()) {
    addCover("Assets/ui_intro/title_2020max.png");
  } else if (data->isNewYear()) {
    addCover("Assets/ui_intro/title_new2022.png");
  } else {
    addCover("Assets/ui_intro/title.png");
  }

  auto* logo =
      Sprite::create(TextManager::getInstance()->getLangFileName("Assets/ui_intro/title_logo_normal_%s.png"));
  logo->setAnchor(0.5f, 0);
  logo->setPosition(width() / 2, 48);
  add(logo);
  uiMessage();
}

void IntroScene::uiMessage() {
  // The bar is 148 high and hangs with its top at 48, so 100 of it are out of sight. The message
  // is placed at 24, the middle of the visible part.
  constexpr float barHeight = 48;
  // Its lower end lies below the screen.
  auto* bar =
      NineSlice::create("Assets/ui_common/popup_mini_scale2_3.png", {77, 23, 2, 2}, {width() * 0.8f, 148});
  ui::put(this, bar, {width() / 2, barHeight}, {0.5f, 1});
  _message = ui::label(ui::text("t_ui_intro_msg1"), {.box = {width() * 0.9f, barHeight}});
  _message->setName("LABEL_TEXT");
  ui::put(this, _message, {width() / 2, barHeight / 2});
}

void IntroScene::drawMessage(Message type) {
  if (type == Message::OFFLINE_REWARD) {
    // The clock picks none to three dots: a time of 1003 gives 1003 % 4 = 3.
    const std::string dots(static_cast<size_t>(UtilsDate::getTime()) % 4, '.');
    _message->setString(ui::text("t_ui_intro_msg3") + dots);
  } else if (_download.total != 0) {
    _message->setString(
        ui::text("t_ui_shop_download", _download.current, _download.total, _download.percent));
  } else {
    _message->setString(ui::text("t_ui_intro_msg1") +
                        TovUtils::format(" (%d/%d)", checkFinishJob(), checkFinishJobTotal()));
  }
}

void IntroScene::uiUrlSelect() {
  Layer* chooser = Layer::create();
  add(chooser);
  // The listed servers and the typed address both end here. The step stays open until then, so the
  // start waits for the choice.
  const auto choose = [this, chooser](const std::string& address) {
    // Without an address the game stays with the server that it was started with.
    if (!address.empty()) TovHttpNew::_strRootUrl = TovUtils::TrimRight(address, "/");
    chooser->removeFromParent();
    finishStep(jobServerSelect);
  };

  constexpr float rowHeight = 100;
  auto* menu = ui::addMenu(chooser);
  Vec2 place(width() / 2, height() - 2 * rowHeight);
  const auto addButton = [&](const std::string& text, MenuItem::Callback onClick) {
    ui::put(menu, ui::wideButton("Assets/ui_common/btn_1_1_on.png", {448, 82}, text, std::move(onClick)),
            place);
    place.y -= rowHeight;
  };
  for (const std::string& address : TovUtils::split(Settings::text("development_servers"), ' '))
    addButton(address, [choose, address](Ref*) { choose(address); });

  EditBox* field = EditBox::create({448, 78}, "Assets/ui/transfer/input.png");
  field->setFont(fonts::normal, 28, Rgb::white);
  ui::put(chooser, field, place, {0.5f, 0.5f});
  place.y -= rowHeight;
  addButton(ui::text("t_ui_confirm"), [choose, field](Ref*) { choose(field->text()); });
}

void IntroScene::showRetry(Request request) {
  const bool isShown = !_failed.empty();
  if (std::find(_failed.begin(), _failed.end(), request) == _failed.end()) _failed.push_back(request);
  if (isShown) return;
  const auto retry = [this](PopupDefault*) {
    // The list is emptied before the calls, so a request that fails again at once doesn't take the
    // old box for an open one and shows a new one. If requestTime and requestContents both failed,
    // one press repeats both.
    for (const Request failed : std::exchange(_failed, {})) (this->*failed)();
  };
  PopupDefault::showNotice("t_ui_error_2", whileAlive(this, retry));
}

// --- Into the game ------------------------------------------------------------------------------

void IntroScene::timeSchedule() {
  drawMessage(Message::PROGRESS);
  if (!_jobs.all()) return;
  // Stopped before going on, since the way into the game may wait for an answer of the player, and
  // another tick would begin it a second time.
  stopTimer(jobTimer);
  if (!UserInfoConfig::getInstance()->isFunction(E_FUNCTION_ACTIVE::OFFLINE)) return startGame();

  if (!TovHttpNew::_isGuest) return payTimeAway();
  // A guest with no time away is not bothered with a question. Otherwise he can be paid here or
  // have it kept by keepForHome, and either answer leads on to the game.
  if (OfflineRewardManager::getInstance()->getOfflineLastTimeDiff() == 0) return startGame();
  PopupDefault::ask(ui::text("t_ui_offline_title"), ui::text("t_ui_guest_offline"),
                    whileAlive(this, [this] { payTimeAway(); }), whileAlive(this, [this] {
                      OfflineRewardManager::getInstance()->keepForHome();
                      startGame();
                    }));
}

void IntroScene::payTimeAway() {
  drawMessage(Message::OFFLINE_REWARD);
  auto* offline = OfflineRewardManager::getInstance();
  // Set before the calculation begins, so that a result that comes at once finds it.
  offline->setCallbackCalculation(whileAlive(this, [this] { callbackOffline(); }));
  offline->rewardCalculation();
}

void IntroScene::callbackOffline() {
  if (!OfflineRewardManager::getInstance()->isOfflineTime()) return startGame();
  PopupOffline* popup = PopupOffline::create();
  popup->setCallbackResult(whileAlive(this, [this] { startGame(); }));
  popup->show();
}

void IntroScene::startGame() {
  DataManager* data = DataManager::getInstance();
  // Started on the manager and not on this scene, with a callback that holds only `data`, because
  // the scene is replaced below while the manager must go on being updated each second.
  Timers::start(
      data, "timerUpdate", [data](float seconds) { data->timerUpdate(seconds); }, 1);
  NewDay::getInstance()->watch();

  // A stored place of DEVIL leads straight back there, and this path skips both the leaderboard
  // and the notice.
  if (Store::integer("place") == static_cast<int>(E_PLACE::DEVIL))
    return UtilsScene::sceneReplace(UtilsScene::DEVIL);
  TovGooglePlay::UpdateLeaderBoardScore(Settings::text("leaderboard_floor"),
                                        UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL));
  UtilsScene::sceneReplace(UtilsScene::STAGE);
  if (PopupNotic* notice = PopupNotic::create()) notice->show(false);
}
