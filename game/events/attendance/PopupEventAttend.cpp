/*
 * Shows an event's banner above a scrolling row of days and claims today's gift as soon as it is
 * opened. A derived class hands its event and banner to initFor, which builds the screen with no
 * day ticked. onEnter then asks the event for its state; callbackInfo sends the claim if one is
 * due, and the row is redrawn with the real day at the end. A failure at either step shows a
 * notice and closes the popup.
 */
#include "game/events/attendance/PopupEventAttend.h"

#include "engine/nodes/Sprite.h"
#include "engine/scroll/ScrollBox.h"
#include "game/events/attendance/EventAttendance.h"
#include "game/player/UserInfo.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float boxSide = 80, boxGap = 15;
constexpr float tableHeight = 190;

// The number counts from 1. Only the first gift of a day is shown, and the list must hold at least
// one entry, since front() needs it.
Node* createDay(const InfoEventAttendReward& day, int number, int today) {
  const Size size(boxSide, boxSide);
  const InfoItems* gift = day.getListReward().front();
  // The count of a BUFF is shown without the "x" that other gifts get.
  const bool isTime = gift && gift->getType() == "BUFF";
  const ui::ItemBoxLook look{.picture = "Assets/ui/return_event/return_reward_box.png",
                             .size = size,
                             .iconSide = 44,
                             .countSize = 16,
                             .countPrefix = isTime ? "" : "x"};
  Node* box = ui::itemBox(gift, look);
  // Each seventh day, such as 7 or 14, has its name in gold.
  const ui::Look nameLook{
      .size = 18, .color = number % 7 == 0 ? ui::gold : Rgb::white, .box = {boxSide - 5, 0}};
  ui::put(box, ui::label(ui::text("t_ui_return_event_day", number), nameLook), {boxSide / 2, boxSide + 5},
          {0.5f, 0});
  // With today 3, days 1 to 3 go on to get the cover and the tick. The layers are added from the
  // bottom up: the dark cover, the tick over it, and then the edge.
  if (number > today) return box;
  ui::put(box, NineSlice::create("Assets/ui/return_event/return_reward_black.png", {}, size),
          ui::middle(box));
  ui::put(box, Sprite::create("Assets/ui/return_event/return_reward_check.png"), ui::middle(box))
      ->setName("TICK");
  ui::put(box, NineSlice::create("Assets/ui/return_event/return_reward_box_edge.png", {}, size),
          ui::middle(box));
  return box;
}

// The line starts at the right edge of its box and is as long as the gap, so it just reaches the
// next box.
void addConnector(Node* box, bool isPassed) {
  NineSlice* line = NineSlice::create(isPassed ? "Assets/ui/return_event/return_reward_gauge_blue.png"
                                               : "Assets/ui/return_event/return_reward_gauge.png");
  line->setContentSize({boxGap, line->height()});
  ui::put(box, line, {boxSide, boxSide / 2}, {0, 0.5f});
}

}  // namespace

bool PopupEventAttend::initFor(EventAttendance* event, Banner banner) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  _event = event;
  _banner = banner;
  // The base class is asked for no frame, so _frame is made here, before initUI puts everything on
  // it.
  _frame =
      ui::put(this, NineSlice::create("Assets/ui_common/popup_mini_scale2_4.png", {27, 27, 6, 6}, {730, 422}),
              ui::middle(this));
  initUI();
  return true;
}

void PopupEventAttend::onEnter() {
  DelegatePopup::onEnter();
  _event->requestInfo(PopupLoading::whenAnswered(this, &PopupEventAttend::callbackInfo));
}

void PopupEventAttend::callbackInfo(bool success, int code) {
  constexpr int isOver = 2;
  if (!success) {
    // Code 2 has a notice of its own; other failures share the general one.
    PopupDefault::showNotice(code == isOver ? "t_ui_draw_msg_1" : "t_ui_error_30");
    return hide();
  }
  // With nothing to claim, the row can be drawn at once. Otherwise it waits for callbackReward, so
  // that today isn't ticked before the server has agreed.
  if (!_event->isRewardCondition()) return uiRefresh();
  auto show = PopupLoading::whenAnswered(this, &PopupEventAttend::callbackReward);
  // The gift flag is set before the popup's own handler runs, and without touching the popup. The
  // lambda keeps a copy of show, and mutable lets that copy be called as non-const.
  _event->requestReward([show](bool isSent, int result) mutable {
    if (isSent) UserInfo::getInstance()->setGiftHave(true);
    show(isSent, result);
  });
}

void PopupEventAttend::callbackReward(bool success, int) {
  if (success) return uiRefresh();
  PopupDefault::showNotice("t_ui_error_30");
  hide();
}

void PopupEventAttend::initUI() {
  // Both areas hang on the frame's upper edge: the banner stands on it, outside the frame, and the
  // table reaches down from it.
  const Vec2 top(_frame->width() / 2, _frame->height());
  _bannerArea = ui::put(_frame, ui::group({_frame->width(), 172}), top, {0.5f, 0});
  _tableArea = ui::put(_frame, ui::group({_frame->width() - 10, tableHeight}), top, {0.5f, 1});
  uiTopBanner();
  uiPopupTable();
  uiPopupBottom();
}

// The banner is redrawn too, because its countdown takes the end time from the event.
// uiPopupBottom is left out: it adds to the frame without clearing, so a second call would put
// another close button on top.
void PopupEventAttend::uiRefresh() {
  _today = _event->getToday();
  uiTopBanner();
  uiPopupTable();
}

void PopupEventAttend::uiTopBanner() {
  Node* area = _bannerArea;
  area->removeAll();
  ui::put(area, ui::pixelArt(_banner.picture, 3), ui::middle(area));
  const ui::Look titleLook{
      .size = 32, .color = {255, 236, 76}, .box = {area->width() - 30, 0}, .horizontal = Align::start};
  ui::put(area, ui::label(ui::text(_banner.title), titleLook), {20, area->height() - 10}, {0, 1})
      ->enableBold();
  const ui::Look messageLook{.box = {400, 72}, .horizontal = Align::start, .vertical = Align::start};
  ui::put(area, ui::label(ui::text(_banner.message), messageLook), {20, area->height() - 60}, {0, 1});

  CText* timeLeft =
      ui::put(area, ui::label("", {.size = 22, .color = ui::gold, .box = {area->width() - 20, 0}}),
              {area->width() / 2, 5}, {0.5f, 0});
  ui::countDown(timeLeft, _event->getEndTime(), [](ui::TimeLeft left) {
    return ui::text("t_ui_token_text_eventtime", left.days, left.hours, left.minutes);
  });
}

void PopupEventAttend::uiPopupTable() {
  _tableArea->removeAll();
  Node* shelf = ui::put(_tableArea,
                        NineSlice::create("Assets/ui/return_event/return_reward_bg_box.png", {}, {692, 150}),
                        {_tableArea->width() / 2, tableHeight - 30}, {0.5f, 1});
  ScrollBox* row =
      ui::put(shelf, ScrollBox::create({shelf->width() - 40, shelf->height()}, ScrollDirection::horizontal),
              ui::middle(shelf), {0.5f, 0.5f});

  const Vector<InfoEventAttendReward*> days = _event->getListInfoReward();
  const int count = static_cast<int>(days.size());
  // There is one gap less than there are boxes. Seven days need 7 * 95 - 15 = 650, which just fits
  // the visible 652; with more days the row scrolls.
  row->setInnerSize({static_cast<float>(count) * (boxSide + boxGap) - boxGap, row->height()});
  for (int i = 0; i < count; ++i) {
    Node* box = ui::put(row, createDay(*days[i], i + 1, _today),
                        {static_cast<float>(i) * (boxSide + boxGap), 20}, {0, 0});
    // The line after a day is blue once the next day has been reached: with _today 3, those after
    // days 1 and 2. The last day has no line.
    if (i + 1 < count) addConnector(box, i + 1 < _today);
  }
}

void PopupEventAttend::uiPopupBottom() {
  const float middle = _frame->width() / 2;
  // Below the table remain 422 - 190 = 232, and the text may take 87 of them; the rest is for the
  // button and the gaps.
  const float height = _frame->height() - tableHeight;
  const ui::Look look{.box = {_frame->width() - 60, height - 145}, .vertical = Align::start};
  ui::put(_frame, ui::label(ui::text("t_ui_return_event_msg_2"), look), {middle, height - 10}, {0.5f, 1});
  auto* close = ui::button(
      "Assets/ui_common/popup_btn_no.png", ui::text("t_ui_confirm"), [this](Ref*) { hide(); }, 30);
  close->setName("CLOSE");
  ui::put(ui::addMenu(_frame), close, {middle, 30}, {0.5f, 0});
}
