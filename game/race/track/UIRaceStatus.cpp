/*
 * Lays out the panel of one horse from top to bottom and gathers a bet in steps. The step buttons
 * change only a pending amount; sending it is a request, and its success is announced as an
 * investment event, on which the panel builds its betting area again. Closing takes a similar way
 * round: the close button and the back key only send a status event, and the panel removes itself
 * when that event names anything but its own horse.
 */
#include "game/race/track/UIRaceStatus.h"

#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/input/Input.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/race/EventRaceManager.h"
#include "game/race/RaceViews.h"
#include "game/race/track/UISubItemStatus.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr const char* blueButton = "Assets/ui/race_event/race_btn_blue.png";
constexpr const char* greyButton = "Assets/ui/race_event/race_btn_gary.png";
// Rows are 82 apart and buttons 64 high, which leaves 18 between them.
constexpr float buttonHeight = 64, rowPitch = 82;

EventRaceManager& race() {
  return *EventRaceManager::getInstance();
}

void unchoose() {
  race().invokeStatusEvent(EventRaceManager::noHorse);
}

// A row is 40 high and the next starts 48 lower, so 8 stay free between them.
void addStats(Node* area, const Vector<InfoEventRaceStat*>& stats, float top) {
  for (const InfoEventRaceStat* stat : stats) {
    ui::put(area, UISubItemStatus::create({412, 40}, *stat), {area->width() / 2, top}, {0.5f, 1});
    top -= 48;
  }
}

void repaint(TovNode::TovMenuItemSprite* button, const char* picture) {
  // The new picture is stretched to the button's present size, so a change of colour doesn't
  // change its measures.
  button->setNormalImage(NineSlice::create(picture, {}, button->contentSize()));
}

}  // namespace

UIRaceStatus::~UIRaceStatus() {
  EventRaceManager::unSubAllEvents(this);
}

bool UIRaceStatus::init(int idx) {
  _idx = idx;
  // The number has to be set before horse() can look it up. The check also covers initUI and
  // uiTop, which use the horse without asking again.
  if (!Node::init() || !horse()) return false;
  setContentSize({446, 858});
  initUI();
  listenToKeys(true);
  race().subRaceReadyEvent(EventRaceManager::listener(this, &UIRaceStatus::hide));
  race().subStatusEvent(EventRaceManager::listener(this, &UIRaceStatus::onEventClickStatus));
  race().subAdsEvent(EventRaceManager::listener(this, &UIRaceStatus::onEventAds));
  race().subInvestmentEvent(EventRaceManager::listener(this, &UIRaceStatus::onEventInvestment));
  return true;
}

bool UIRaceStatus::onKeyRelease(KeyCode key, Event*) {
  if (key != KeyCode::back) return false;
  unchoose();
  return true;
}

InfoEventRaceHorse* UIRaceStatus::horse() const {
  return race().getInfoHorse(_idx);
}

// --- Drawing ---------------------------------------------------------------------------------------------

void UIRaceStatus::initUI() {
  ui::put(this, NineSlice::create("Assets/ui/race_event/race_betting_box.png", {}, contentSize()),
          ui::middle(this));
  // The arrow points at the horse's lane, and lanes are 143 apart: at a height of 858 it is at 787
  // for horse 1 and at 501 for horse 3.
  ui::put(this, Sprite::create("Assets/ui/race_event/race_betting_box_arrow.png"),
          {6, height() - 71 - 143 * (_idx - 1)}, {1, 0.5f});

  constexpr float margin = 20;
  float top = height() - 10;
  // Lowers `top` by the area's height before placing it, so the order of the calls is the order on
  // the screen. From 848 the areas end at 768, 526 and 369; the betting area takes the 359 that
  // are left above the margin of 10.
  const auto addArea = [&](float areaHeight) {
    return ui::put(this, ui::group({width() - 2 * margin, areaHeight}), {margin, top -= areaHeight});
  };
  uiTop(addArea(80));
  Node* basic = addArea(242);
  addStats(basic, horse()->getListBasicStat(), basic->height());
  _hiddenArea = addArea(157);
  _bettingArea = addArea(top - 10);
  uiHiddenStatus();
  uiBetting();
}

void UIRaceStatus::uiTop(Node* area) {
  const float y = area->height() / 2;
  const Node* portrait = ui::put(area, raceViews::portrait(*horse()), {0, y}, {0, 0.5f});
  CText* name = raceViews::line(horse()->getName(), 30, ui::gold, {260, area->height() - 10}, Align::start);
  ui::put(area, name, {portrait->width() + 20, y}, {0, 0.5f})->setName("HORSE_NAME");
  auto* close = ui::button("Assets/ui_common/btn_x.png", [](Ref*) { unchoose(); });
  ui::put(ui::addMenu(area), close, {area->width(), y}, {1, 0.5f})->setName("HORSE_CLOSE");
}

void UIRaceStatus::uiHiddenStatus() {
  // This runs again after each ads event. New rows are needed because a row decides only while it
  // is built whether its value is covered.
  _hiddenArea->removeAll();
  Sprite* title = ui::put(_hiddenArea, Sprite::create("Assets/ui/race_event/race_info_hidden_title.png"),
                          {_hiddenArea->width() / 2, _hiddenArea->height()}, {0.5f, 1});
  const Size box(title->width() - 140, title->height() - 4);
  ui::put(title, raceViews::line(ui::text("t_ui_event_race_hidden_stat_0"), 26, {175, 185, 205}, box),
          ui::middle(title));
  if (horse()) addStats(_hiddenArea, horse()->getListHiddenStat(), title->boundingBox().y - 10);
}

void UIRaceStatus::uiBetting() {
  Node* area = _bettingArea;
  // This also drops the nodes behind _coinLine, _reset and _complete. All three must be set again
  // below before setPendingBet uses them.
  area->removeAll();
  const float middle = area->width() / 2;
  const Node* divider = ui::put(
      area, NineSlice::create("Assets/ui/race_event/race_betting_box_line.png", {}, {area->width(), 4}),
      {middle, area->height() - 5}, {0.5f, 1});
  // In an area 359 high the divider ends at 350, so the button rows start at 328 and 246 and the
  // coin box at 164.
  float top = divider->boundingBox().y - 22;
  uiBetButtonSet({100, 1000, 10000}, top);
  uiBetButtonSet({100000, -10, -50}, top -= rowPitch);

  Node* box = ui::put(area, NineSlice::create("Assets/ui/race_event/race_coin_count_box.png", {}, {277, 60}),
                      {0, top -= rowPitch}, {0, 1});
  ui::put(box, ui::pixelArt(raceViews::coinIcon, 0.75f), {10, 30}, {0, 0.5f});
  _coinLine =
      ui::put(box, raceViews::line("", 30, raceViews::cream, {215, 50}, Align::end), {267, 30}, {1, 0.5f});
  _coinLine->setName("BET_LINE");
  auto* most = raceViews::addButton(area, "BET_MAX", blueButton, {box->width() + 9, top - 60, 120, 60},
                                    [this] { onClickBet(allCoins); });
  raceViews::addCaption(most, ui::text("t_ui_max"), 30);
  uiSendButtons(area);
  // Fills the empty coin line and colours the new buttons. An amount that is still pending
  // outlives the rebuild this way.
  setPendingBet(_pendingBet);
}

void UIRaceStatus::uiSendButtons(Node* area) {
  const float middle = area->width() / 2;
  _reset = raceViews::addButton(area, "BET_RESET", greyButton, {middle - 200, 20, 190, buttonHeight},
                                [this] { onClickBetReset(); });
  raceViews::addCaption(_reset, ui::text("t_ui_event_race_bet_2"), 30);
  _complete = raceViews::addButton(area, "BET_SEND", greyButton, {middle + 10, 20, 190, buttonHeight},
                                   [this] { onClickBetComplete(); });
  raceViews::addCaption(_complete, ui::text("t_ui_event_race_bet_1"), 30);
}

void UIRaceStatus::uiBetButtonSet(const std::vector<int>& steps, float top) {
  constexpr float gap = 15;
  // In an area 406 wide, three steps get a pitch of 142 and buttons of 127. The row runs from -2.5
  // to 408.5, centred on the area.
  const float pitch = (_bettingArea->width() + 20) / steps.size();
  float x = (_bettingArea->width() - pitch * steps.size() + gap) / 2;
  for (const int step : steps) {
    auto* button = raceViews::addButton(_bettingArea, "BET_" + std::to_string(step), blueButton,
                                        {x, top - buttonHeight, pitch - gap, buttonHeight},
                                        [this, step] { onClickBet(step); });
    // A step of -10 reads "+ 10%".
    raceViews::addCaption(button, "+ " + (step > 0 ? raceViews::coins(step) : std::to_string(-step) + "%"),
                          30);
    x += pitch;
  }
}

void UIRaceStatus::setPendingBet(double coins) {
  _pendingBet = coins;
  const double placed = horse() ? horse()->getInvest() : 0;
  _coinLine->setString(
      SafeFormat::fill("%s {#00e600:+ %s}", raceViews::coins(placed), raceViews::coins(coins)));
  // The colour is only a hint: a grey button can still be pressed, so onClickBetComplete checks
  // both conditions itself.
  const bool canSend = coins > 0 && !EventRaceManager::isEventEndSeason();
  repaint(_complete, canSend ? "Assets/ui/race_event/race_btn_green.png" : greyButton);
  repaint(_reset, coins > 0 ? "Assets/ui/race_event/race_btn_red.png" : greyButton);
}

// --- Betting ---------------------------------------------------------------------------------------------

void UIRaceStatus::onClickBet(int step) {
  const double held = race().getCoin();
  // allCoins is tested first because it is below 0 too and would otherwise count as 1 percent.
  // Rounding gives whole coins: 10 percent of 2550 comes out a hair under 255, as 0.01f isn't
  // exact, and becomes 255.
  const double amount = step == allCoins ? held : step < 0 ? std::round(held * -step * 0.01f) : step;
  // Percentages are of all the coins held, not of those still free, so 50% pressed twice is
  // everything. Further steps stay at that limit.
  setPendingBet(std::min(_pendingBet + amount, held));
  raceViews::playClick();
}

void UIRaceStatus::onClickBetReset() {
  setPendingBet(0);
  raceViews::playClick();
}

void UIRaceStatus::onClickBetComplete() {
  if (_pendingBet <= 0 || !horse()) return;
  if (EventRaceManager::isEventEndSeason()) return race().invokeEventOverEvent();
  // The request names the horse by its skin, while the events use _idx. The amount stays pending
  // until the reply.
  race().requestInvestment(PopupLoading::whenAnswered(this, &UIRaceStatus::callbackInvestment),
                           horse()->getSkinIdx(), _pendingBet);
  raceViews::playClick();
}

void UIRaceStatus::callbackInvestment(bool succeeded, int) {
  if (!succeeded) {
    // The pending amount is kept, so the player can send it again.
    PopupDefault::showNotice("t_ui_error_30");
    return;
  }
  SoundManager::SoundEffectStart("Sound/booster.mp3", E_SOUND_TYPE::RACE);
  // Has to come before the event, whose listener draws the betting area from this value. The other
  // way round, the coins just sent would still be shown as pending.
  _pendingBet = 0;
  race().invokeInvestmentEvent(_idx);
}

// --- Hubs ------------------------------------------------------------------------------------------------

void UIRaceStatus::hide() {
  // The close button's own press can lead here through the status event, so the removal waits
  // until that press has been dealt with.
  run(action::sequence(action::wait(0.01f), action::removeSelf()));
}

void UIRaceStatus::onEventClickStatus(int horse) {
  // noHorse differs from the panel's number as well, which is how the close button works.
  if (horse != _idx) hide();
}

void UIRaceStatus::onEventAds(E_RACE_ADS) {
  uiHiddenStatus();
}

void UIRaceStatus::onEventInvestment(int) {
  uiBetting();
}
