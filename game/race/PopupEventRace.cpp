/*
 * Runs the race's screen from its opening to the next race. Entering asks the server for the race,
 * and the reply builds the areas. A start is posted first and announced through the ready hub only
 * after the server's yes; once the result is closed, the screen asks for fresh data and redraws
 * the areas that depend on it. The manager holds the state, so the buttons are drawn anew from it
 * whenever a reply changes it. A failed reply closes the screen with a notice.
 */
#include "game/race/PopupEventRace.h"

#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/race/EventRaceManager.h"
#include "game/race/LayerEventRaceTopUI.h"
#include "game/race/RaceViews.h"
#include "game/race/UIRaceCommentary.h"
#include "game/race/track/LayerEventRaceMainGame.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/start/NewDay.h"
#include "game/social/ranking/PopupPageRanking.h"
#include "game/story/DialogManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr const char* firstOpenKey = "event_race_first_open";
constexpr const char* bankruptScene = "EVENT_RACE_EP01";

EventRaceManager& race() {
  return *EventRaceManager::getInstance();
}

bool isGranted(E_RACE_ADS type) {
  // Read from what the server last reported, so a video counts only once its grant has arrived.
  return type == E_RACE_ADS::DOUBLE_REWARD ? race().isRewardRaised() : race().isHiddenAds();
}

// No button of this screen does anything during a race.
std::function<void()> betweenRaces(std::function<void()> step) {
  return [step] {
    // Checked when the step is due and not when it is wrapped, since a race may begin in between.
    if (!race().isGameRunning()) step();
  };
}

// Gives the place at which the next thing on the button begins.
Vec2 addIcon(Node* button, const char* picture, float x) {
  const Sprite* icon = ui::put(button, Sprite::create(picture), {x, button->height() / 2}, {0, 0.5f});
  return {icon->boundingBox().right() + 6, button->height() / 2};
}

}  // namespace

PopupEventRace::~PopupEventRace() {
  EventRaceManager::unSubAllEvents(this);
}

bool PopupEventRace::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  race().subInvestmentEvent(EventRaceManager::listener(this, &PopupEventRace::onEventInvest));
  race().subRaceGameOverEvent(EventRaceManager::listener(this, &PopupEventRace::onEventGameOver));
  race().subEventOverEvent(EventRaceManager::listener(this, &PopupEventRace::onEventEventOver));
  // A new day during a race is passed over here; closing the result refreshes the screen anyway.
  NewDay::tell(this, betweenRaces([this] { refresh(); }));
  return true;
}

void PopupEventRace::onEnter() {
  DelegatePopup::onEnter();
  // Nothing is drawn before the reply, since the balances, horses and buttons all depend on it.
  // The areas are null until callbackInfo has run initUI.
  race().requestInfo(PopupLoading::whenAnswered(this, &PopupEventRace::callbackInfo));
}

void PopupEventRace::onExit() {
  DelegatePopup::onExit();
  // The banner was shown by uiAds and the sound taken over in callbackInfo; both are given up
  // together with the screen.
  TovGoogleRewardAds::HideGoogleBanner();
  raceViews::giveBackSound();
}

// --- Drawing ---------------------------------------------------------------------------------------------

void PopupEventRace::initUI() {
  constexpr float banner = 124, topBar = 56, track = 852, buttons = 100, ad = 108;
  removeAll();
  Node* content = raceViews::addContent(this);
  // The edge is needed only where the content leaves part of the popup's width free.
  if (content->width() < width()) {
    const Size size(content->width() + 3, content->height() + 3);
    ui::put(content, NineSlice::create("Assets/ui/race_event/race_popup_edge.png", {}, size),
            ui::middle(content));
  }
  float top = content->height();
  // Stacks the areas downwards: `top` is the upper edge of the free space and falls by the height
  // of each new area. With a content 1334 high the banner stands at 1210, the top bar at 1154 and
  // the track at 302.
  const auto addArea = [&](float height) {
    top -= height;
    return ui::put(content, ColorLayer::create(Rgb::black, {content->width(), height}), {0, top});
  };
  uiBanner(addArea(banner));
  _topArea = addArea(topBar);
  _trackArea = addArea(track);
  // The commentary gets what is left, in that example 302 - 100 - 108 = 94. On a low screen this
  // would fall below 0, hence the limit.
  _chatArea = addArea(std::max(top - buttons - ad, 0.0f));
  // Set anew, so that the buttons and the ad keep their place at the bottom even if the commentary
  // had no room.
  top = buttons + ad;
  _buttonArea = addArea(buttons);
  uiAds(addArea(ad));
  uiRace();
}

void PopupEventRace::uiBanner(Node* area) {
  ui::put(area, ui::pixelArt("Assets/ui/race_event/race_top_img.png", 2), ui::middle(area));
  ui::put(area, raceViews::logo(2), {area->width() - 20, area->height() / 2}, {1, 0.5f});
  setCloseButton(raceViews::addBackButton(area, betweenRaces([this] { hide(); })));
}

void PopupEventRace::uiAds(Node* area) {
  ui::put(area, NineSlice::create("Assets/ui/race_event/race_bottom_ad_box.png", {}, area->contentSize()),
          ui::middle(area));
  TovGoogleRewardAds::ShowGoogleBanner();
}

void PopupEventRace::uiRace() {
  // These four areas are rebuilt for each race, as their views show the horses, balances or grants
  // of the moment. The banner and the ad stay.
  uiTop();
  uiMainGame();
  uiChat();
  uiButton();
}

void PopupEventRace::uiTop() {
  // Destroying the old bar also takes it out of the hubs. The new one starts with its lobby in
  // view again.
  _topArea->removeAll();
  _topArea->add(LayerEventRaceTopUI::create(_topArea->contentSize()));
}

void PopupEventRace::uiMainGame() {
  _trackArea->removeAll();
  _trackArea->add(LayerEventRaceMainGame::create(_trackArea->contentSize()));
}

void PopupEventRace::uiChat() {
  _chatArea->removeAll();
  const Size size(_chatArea->width() - 20, std::max(_chatArea->height() - 4, 0.0f));
  ui::put(_chatArea, UIRaceCommentary::create(size), ui::middle(_chatArea), {0.5f, 0.5f});
}

void PopupEventRace::uiButton() {
  constexpr const char *blue = "Assets/ui/race_event/race_btn_big_blue.png",
                       *adIcon = "Assets/icon/icon_race_ad.png";
  constexpr auto twice = E_RACE_ADS::DOUBLE_REWARD, hidden = E_RACE_ADS::HIDDEN_STATS;
  // The whole row is made anew, because a grant, a running race or the season's end changes the
  // pictures.
  _buttonArea->removeAll();

  // The ranking needs no season and can't be used up, so it still opens after the season's end.
  Node* button =
      addRowButton("RACE_RANKING", "Assets/ui/race_event/race_btn_big_purple.png", {15, 8, 108, 84}, false,
                   false, [] { showPopup<PopupPageRanking>(E_RANK_LOCAL_TYPE::EVENT_RACE); });
  ui::put(button, Sprite::create("Assets/ui/ranking/icon_ranking.png"), {54, 79}, {0.5f, 1});
  ui::put(button, raceViews::caption(ui::text("t_ui_rank_title"), 24, {94, 40}), {54, 5}, {0.5f, 0});

  // A granted offer turns gray but stays enabled; onClickAds then ignores the press.
  button = addRowButton("RACE_DOUBLE", blue, {133, 8, 182, 84}, true, isGranted(twice),
                        [this] { onClickAds(twice); });
  ui::put(button, Sprite::create("Assets/ui/race_event/ad_x2_mini.png"), addIcon(button, adIcon, 14),
          {0, 0.5f});

  button = addRowButton("RACE_HIDDEN", blue, {325, 8, 182, 84}, true, isGranted(hidden),
                        [this] { onClickAds(hidden); });
  ui::put(button, raceViews::caption(ui::text("t_ui_event_race_hidden_ads_1"), 24, {108, 74}, Align::start),
          addIcon(button, adIcon, 14), {0, 0.5f});

  button = addRowButton("RACE_START", "Assets/ui/race_event/race_btn_big_yellow.png", {517, 8, 216, 84}, true,
                        false, [this] { onClickStart(); });
  ui::put(button, Sprite::create("Assets/ui/race_event/race_start_text.png"),
          addIcon(button, raceViews::ticketIcon, 20), {0, 0.5f});
}

Node* PopupEventRace::addRowButton(const char* name, const char* picture, Rect place, bool needsSeason,
                                   bool isUsedUp, std::function<void()> onClick) {
  const bool isClosed = needsSeason && EventRaceManager::isEventEndSeason();
  // Any of the three reasons makes the button gray, but only a closed season disables it. During a
  // race betweenRaces swallows the press, and the row is redrawn afterwards.
  if (isClosed || isUsedUp || race().isGameRunning()) picture = "Assets/ui/race_event/race_btn_big_gray.png";
  auto* button = raceViews::addButton(_buttonArea, name, picture, place, betweenRaces(std::move(onClick)));
  button->setEnabled(!isClosed);
  return button;
}

// --- Presses ---------------------------------------------------------------------------------------------

void PopupEventRace::onClickStart() {
  if (race().getTicket() < 1) {
    // If the event doesn't run tomorrow, the player without a ticket gets a different notice.
    const bool isLastDay = !EventManager::getInstance()->runsTomorrow(timedEvent::horseRace);
    PopupDefault::showNotice(isLastDay ? "t_ui_event_race_error_3" : "t_ui_event_race_error_2");
  } else if (race().getInvestCount() <= 0) {
    PopupDefault::showNotice("t_ui_event_race_error_1");
  } else if (EventRaceManager::isEventEndSeason()) {
    // The season may have ended since the buttons were drawn. The screen is then refreshed and no
    // race is posted.
    onEventEventOver();
  } else {
    race().requestGameStart(PopupLoading::whenAnswered(this, &PopupEventRace::callbackGameStart));
  }
}

void PopupEventRace::onClickAds(E_RACE_ADS type) {
  // The button stays enabled after the grant, so a second video for the same thing is stopped
  // here.
  if (isGranted(type) || TovRewardAdsManager::mustWait()) return;
  const char* slot = type == E_RACE_ADS::DOUBLE_REWARD ? "event_race_double" : "event_race_hidden";
  // The server is asked from the video's callback. The offer turns gray only with the server's
  // answer, in callbackAds.
  TovRewardAdsManager::playRewardedAd(this, slot, [this, type] {
    race().requestAds(PopupLoading::whenAnswered(this, &PopupEventRace::callbackAds), type);
  });
}

void PopupEventRace::refresh() {
  // Answered by callbackGameOver and not by callbackInfo: the race's areas are redrawn, without
  // building the frame, showing the help or taking over the sound again.
  race().requestInfo(PopupLoading::whenAnswered(this, &PopupEventRace::callbackGameOver));
}

// --- Replies ---------------------------------------------------------------------------------------------

void PopupEventRace::closeWithError() {
  PopupDefault::showNotice("t_ui_error_30");
  hide();
}

void PopupEventRace::callbackInfo(bool succeeded, int) {
  if (!succeeded) return closeWithError();
  initUI();
  // It tells why the two offers don't answer.
  AdsErrorManager::getInstance()->showAdsCooldown();
  raceViews::takeOverSound();
  // A missing key counts as true, so the help opens by itself on the first visit and not on later
  // ones.
  if (!Store::boolean(firstOpenKey, true)) return;
  raceViews::showHelp();
  Store::setBoolean(firstOpenKey, false);
}

void PopupEventRace::callbackGameStart(bool succeeded, int) {
  if (!succeeded) return closeWithError();
  // The manager already reports a running race, so this turns the row gray before the listeners of
  // the ready hub begin the countdown.
  uiButton();
  race().invokeRaceReadyEvent();
}

void PopupEventRace::callbackAds(bool succeeded, int, E_RACE_ADS type) {
  if (!succeeded) return closeWithError();
  // Shows the offer as used up; the hub then tells the other views what was granted.
  uiButton();
  race().invokeAdsEvent(type);
}

void PopupEventRace::callbackGameOver(bool succeeded, int) {
  succeeded ? uiRace() : closeWithError();
}

// --- Hubs ------------------------------------------------------------------------------------------------

void PopupEventRace::onEventInvest(int) {
  // The bar keeps the coins of the moment when it was made, so a bet needs a new one. The track is
  // left as it is.
  uiTop();
}

void PopupEventRace::onEventEventOver() {
  PopupToast::show(ui::text("t_ui_draw_msg_1"));
  // The reply may bring the season's reward, and the row is redrawn with the buttons that need a
  // season disabled.
  refresh();
}

// The first ruin has a story, every later one a notice.
void PopupEventRace::onEventGameOver(bool isBankrupt) {
  auto* dialogs = DialogManager::getInstance();
  // Without a ruin the screen is just refreshed, and a first ruin adds the scene to that. A later
  // one hands the refresh to the notice and returns, so that it isn't asked for twice.
  if (isBankrupt && dialogs->isViewDialog(bankruptScene) != DialogManager::UNSEEN) {
    PopupDefault::showNotice("t_ui_event_race_no_coin",
                             whileAlive(this, [this](PopupDefault*) { refresh(); }));
    return;
  }
  refresh();
  if (isBankrupt) dialogs->showDialog(bankruptScene);
}
