/*
 * Builds the calendar's screen: a sheet with a text strip, a title, a close button and a grid of
 * days, five to a row. initUi lays out the fixed parts and keeps _title and _list, so it has to
 * run before drawTitle and drawContetns, which fill those two from the popup's fields.
 * drawContetns empties the grid before it fills it, so it can run again after a claim or a new
 * month. A click on a day leads to onClickReward.
 */
#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/events/attendance/InfoAttend.h"
#include "game/events/attendance/MonthlyCalendar.h"
#include "game/events/attendance/PopupAttend2020.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialManager.h"

namespace {

constexpr int columns = 5;
constexpr float columnWidth = 120, lineHeight = 116;
constexpr Rgb sand{199, 172, 143};
constexpr const char* claimedBox = "Assets/ui/daily_event/event_attendance_box2_1.png";

void cover(Node* box, const std::string& picture) {
  ui::put(box, Sprite::create(picture), ui::middle(box));
}

}  // namespace

void PopupAttend2020::initUi() {
  Sprite* sheet = ui::put(this, Sprite::create("Assets/ui/daily_event/event_attendance_bg1.png"),
                          ui::middle(this) - Vec2(0, 100));
  const float middle = sheet->width() / 2;

  Node* strip = ui::put(sheet, ColorLayer::create(Rgba(sand, 255), {645, 95}), {middle - 645 / 2.0f, 35});
  const ui::Look ruleLook{.size = 20, .color = {45, 35, 28}, .box = {605, 85}, .horizontal = Align::start};
  ui::put(strip, ui::label(ui::text("t_ui_menu_monthly_attend_msg_1"), ruleLook), {20, strip->height() / 2},
          {0, 0.5f});
  uiContents(sheet);

  const std::string season =
      SafeFormat::fill("Assets/ui/daily_event/event_attendance_bg2_%d.png", UtilsDate::getSeason());
  // The picture stands on its lower edge, 40 below the top of the sheet, so the two overlap.
  ui::put(sheet, Sprite::create(season), {middle, sheet->height() - 40}, {0.5f, 0})->setZ(-1);
  const float titleY = sheet->height() - 38;
  _title = ui::put(sheet, ui::label("", {.size = 32, .color = ui::gold, .box = {450, 56}}), {middle, titleY});
  drawTitle();

  auto* close = ui::button("Assets/ui_common/btn_x_2.png", [this](Ref*) { hide(); });
  close->setName("CLOSE");
  // The area that takes touches is twice as wide and high as the picture.
  close->setTouchRect(close->contentSize() * 2);
  ui::put(ui::addMenu(sheet), close, {sheet->width() - close->width(), titleY});
}

// The list is 600 wide and starts 155 above the sheet's lower edge. Of the 251 taken from the
// height, that leaves 96 above the list.
void PopupAttend2020::uiContents(Node* sheet) {
  // What the title, the strip and the gaps take of the sheet's height.
  constexpr float taken = 251;
  _list = ui::put(sheet, ui::group({columns * columnWidth, sheet->height() - taken}),
                  {sheet->width() / 2, 155}, {0.5f, 0});
}

// The name of the month is a text of its own and goes into the title as an argument: _month 3
// looks up t_ui_month_3 first. The title keeps its old text until this runs again.
void PopupAttend2020::drawTitle() {
  _title->setString(
      ui::text("t_ui_menu_monthly_attend", ui::text(SafeFormat::fill("t_ui_month_%d", _month))));
}

void PopupAttend2020::drawContetns() {
  _list->removeAll();
  auto* menu = ui::addMenu(_list);
  for (int i = 0; i < static_cast<int>(_days.size()); ++i) {
    // The place is the middle of the box's left edge, hence the half line. Box 7 comes to column 2
    // of row 1, at x 240 and 174 below the top.
    const Vec2 place(static_cast<float>(i % columns) * columnWidth,
                     _list->height() - (static_cast<float>(i / columns) + 0.5f) * lineHeight);
    // The bonus is one of the rows and is known by its day number. It is a plain picture, so it
    // goes into the list and not into the menu of buttons.
    if (_days[i]->getDay() == monthlyCalendar::bonusDay) {
      ui::put(_list, createBonus(), place, {0, 0.5f});
    } else {
      ui::put(menu, createDay(_days[i]), place, {0, 0.5f});
    }
  }
}

Node* PopupAttend2020::createDay(InfoAttend* day) {
  const bool isClaimed = day->isReceive();
  const bool waitsToday = day->getDay() == _today && !isClaimed;
  // The button holds its own reference to the row, so the click still has a live row after _days
  // has been refilled.
  auto* box = ui::button(isClaimed    ? claimedBox
                         : waitsToday ? "Assets/ui/daily_event/event_attendance_box1_2.png"
                                      : "Assets/ui/daily_event/event_attendance_box1_1.png",
                         [this, day = RefPtr(day)](Ref*) { onClickReward(*day); });
  box->setName("DAY_" + std::to_string(day->getDay()));
  // Missed days stay clickable, since a video can make up for them. With _today 10, an unclaimed
  // day 8 can be clicked, but day 11 can't.
  box->setEnabled(!isClaimed && day->getDay() <= _today);
  ui::put(box, ui::label(std::to_string(day->getDay()), {.size = 19, .color = sand}),
          {32, box->height() - 35}, {1, 0})
      ->enableBold();
  // A day without a reward shows its number only.
  if (const InfoItems* reward = day->getReward()) {
    ui::put(box, ui::itemIcon(reward, 46), {box->width() / 2, 64});
    const Rgb color = isClaimed ? Rgb{173, 173, 173} : waitsToday ? Rgb::red : Rgb::white;
    const ui::Look look{.color = color, .box = {box->width() - 12, 0}, .wraps = false};
    ui::put(box, ui::label(reward->getCountText(), look), {box->width() / 2, 24})->enableBold();
  }

  if (waitsToday) {
    // The finger sits off the middle and can reach over the next box, which is added later; the
    // higher depth keeps it on top.
    box->setZ(1);
    ui::put(box, TutorialManager::createFinger(), ui::middle(box) + Vec2(20, 0));
  } else if (isClaimed) {
    // The cover is added after the number and the gift, so it lies over both.
    cover(box, claimedBox);
  } else if (day->getDay() < _today) {
    cover(box, "Assets/ui/daily_event/event_attendance_box2_2.png");
  }
  return box;
}

Node* PopupAttend2020::createBonus() const {
  Sprite* gift = Sprite::create("Assets/ui/daily_event/event_attendance_gift_01.png");
  const float middle = gift->width() / 2;
  ui::put(gift, ui::label(ui::text("t_ui_menu_monthly_attend_day"), {.size = 18, .font = fonts::number}),
          {middle - 10, 10}, {1, 0});
  // The caption ends 10 left of the middle and the count starts 10 right of it, so neither moves
  // when the other gets longer.
  const std::string progress = SafeFormat::fill("%d / %d", _claimedDays, monthlyCalendar::daysForBonus);
  ui::put(gift, ui::label(progress, {.size = 18, .color = ui::gold, .font = fonts::number}),
          {middle + 10, 10}, {0, 0});
  if (_hasBonus) cover(gift, "Assets/ui/daily_event/event_attendance_gift_02.png");
  return gift;
}
