/*
 * Plays a film over a poster while a countdown runs on the close button. init lays out poster,
 * video and button in that order, then starts the one-second timer whose tick moves _elapsed up to
 * _duration. The end of the film and the end of the countdown both lead to endVideo, which
 * uncovers the poster; a press on that opens the game's link. Only _elapsed decides whether
 * onClickClose reports WATCHED or asks first.
 */
#include "game/shell/ads/PopupAdsTovGames.h"

#include "engine/nodes/Sprite.h"
#include "engine/platform/VideoPlayer.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/TableManager.h"
#include "game/shell/ads/InfoMoreGame.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovNative.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {
constexpr int advertisedGame = 1;
}

PopupAdsTovGames::PopupAdsTovGames() = default;
PopupAdsTovGames::~PopupAdsTovGames() = default;

void PopupAdsTovGames::showFor(const std::string& slot, std::function<void(ADS_RESULT)> callback) {
  PopupAdsTovGames* popup = create();
  popup->setCallback(std::move(callback));
  popup->setLogParams("slot");
  popup->setLogValue(slot);
  popup->show();
}

bool PopupAdsTovGames::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  setHideAll(false);
  // A parameter of 0 or less keeps the default of 30 seconds. With a duration of 0 the close
  // button would pay at once.
  const double duration = ParameterManager::getInstance()->getParameterDouble("ads_tov_max_timer");
  if (duration > 0) _duration = static_cast<float>(duration);
  // Without rows _games stays empty, and a press on the poster then opens nothing.
  if (const auto rows = TableManager::getInstance()->getRows(E_TABLE::GAME_LIST, true)) {
    for (const Json& row : *rows) _games.push(InfoMoreGame::create(row));
  }

  uiPoster();
  uiVideo();
  uiCloseButton();
  startTimer(
      "countdown", [this](float seconds) { tick(seconds); }, 1);
  return true;
}

void PopupAdsTovGames::uiPoster() {
  const bool isKorean = TextManager::getInstance()->getLang() == "ko";
  Sprite* picture =
      Sprite::create(isKorean ? "Assets/TovAds/velloran_ko.png" : "Assets/TovAds/velloran_en.png");
  // Each axis is scaled by itself to fill the popup, so the proportions may change. The check
  // keeps a picture that didn't load out of the divisions.
  if (picture->hasPicture()) picture->setScale(width() / picture->width(), height() / picture->height());
  auto* poster = TovNode::TovMenuItemSprite::create(picture, nullptr, [this](Ref*) { onClickLink(); });
  poster->setName("ADS_LINK");
  ui::put(ui::addMenu(this), poster, ui::middle(this));
}

void PopupAdsTovGames::uiVideo() {
  _video = ui::put(this, VideoPlayer::create(contentSize()), {0, 0}, {0, 0});
  _video->setFile("Assets/TovAds/velloran.mp4");
  _video->onEvent([this](Ref*, VideoPlayer::Event event) {
    // Whatever is neither playing nor paused ends the film. The countdown runs on, so the player
    // still has to stay for the rest of it.
    if (event != VideoPlayer::Event::playing && event != VideoPlayer::Event::paused) endVideo();
  });
  _video->play();
}

void PopupAdsTovGames::uiCloseButton() {
  auto* button = ui::button("Assets/ui_common/btn_x_3_1.png", [this](Ref*) { onClickClose(); });
  button->setName("CLOSE");
  setCloseButton(button);
  button->setTouchRect(button->contentSize() * 2);
  ui::put(ui::addMenu(this), button, {width() - button->width(), height() - 37.5f});
  _readyMark = ui::put(button, Sprite::create("Assets/ui_common/btn_x_3_2.png"), ui::middle(button));
  _readyMark->setVisible(false);
  _countdownLabel =
      ui::put(button, ui::label("", {.size = 22, .box = button->contentSize()}), ui::middle(button));
}

void PopupAdsTovGames::tick(float seconds) {
  // The cap keeps the label from going below 0. With 30 seconds and ticks of 1 it shows 29 after
  // the first tick and 0 after the thirtieth, which goes on to the lines below.
  _elapsed = std::min(_elapsed + seconds, _duration);
  _countdownLabel->setString(std::to_string(static_cast<int>(_duration - _elapsed)));
  if (_elapsed < _duration) return;
  endVideo();
  _countdownLabel->setVisible(false);
  _readyMark->setVisible(true);
  stopTimers();
}

void PopupAdsTovGames::endVideo() {
  _video->stop();
  _video->setVisible(false);
}

InfoMoreGame* PopupAdsTovGames::getMoreGameFromIdx(int idx) const {
  for (InfoMoreGame* game : _games) {
    if (game->getIdx() == idx) return game;
  }
  return nullptr;
}

void PopupAdsTovGames::onClickLink() {
  const InfoMoreGame* game = getMoreGameFromIdx(advertisedGame);
  if (game && !game->getLink().empty()) TovNative::OpenUrl(game->getLink());
}

void PopupAdsTovGames::onClickClose() {
  // Before the end a press only asks, and the countdown isn't stopped for the question. Who
  // confirms leaves through hide alone, without the callback.
  if (_elapsed >= _duration) {
    if (_callback) _callback(ADS_RESULT::WATCHED);
    return hide();
  }
  PopupDefault::offer(ui::text("t_ui_error_14"), "t_ui_confirm", "t_ui_off",
                      whileAlive(this, [this] { hide(); }));
}

// Leaving early and closing after the countdown both pass here, so the event doesn't tell whether
// the ad was watched.
void PopupAdsTovGames::hide() {
  TovAnalyticsManager::LogEvent("m_ad_load", _logParams, _logValue, false);
  DelegatePopup::hide();
}
