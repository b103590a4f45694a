/*
 * Fetches the contest's daily scores whenever the popup is entered and builds the scoreboard from
 * the reply. Until then the frame has no contents. Each reply replaces the stored days, and the
 * views are rebuilt from them: a head, one row for each contest day and a row of totals. Without a
 * usable reply nothing is built and a touch closes the popup.
 */
#include "game/seasonal/holidays/PopupChrismasRecord.h"

#include <array>

#include "engine/nodes/Sprite.h"
#include "game/core/net/TovHttpNew.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr float ruleHeight = 90;
// The board has this many rows however many days were played. Scores beyond the tenth day would be
// neither shown nor added up.
constexpr size_t contestDays = 10;
constexpr int winnersPoints = 100, losersPoints = 50;

// The values of both enums are part of the picture names, so they must not be renumbered: RED with
// LOST gives record_result_2_3.png. The columns also have to start at DAY and follow one another,
// because placeOf uses them as an index.
enum Column { DAY = 1, RED, BLUE };
// The pictures of a column's cells.
enum Cell { PLAIN = 1, TOTAL, LOST, WON };

// The head is row 0.
Vec2 placeOf(const Node* area, Column column, size_t row) {
  // Rows go downwards in steps of 60. In an area 687 high the head lies at 677, day 1 at 627 and
  // the totals, row 11, at 27.
  constexpr std::array<float, 3> middles{50, 230, 460};
  return {middles[column - DAY], area->height() - (row == 0 ? 10 : 60.f * row)};
}

void addCell(Node* area, Column column, size_t row, Cell cell, CText* text = nullptr) {
  const std::string picture = SafeFormat::fill("Assets/ui/raid_event/record_result_%d_%d.png",
                                               static_cast<int>(column), static_cast<int>(cell));
  Sprite* sprite = ui::put(area, Sprite::create(picture), placeOf(area, column, row));
  if (text) ui::put(sprite, text, ui::middle(sprite));
}

}  // namespace

void PopupChrismasRecord::onEnter() {
  DelegatePopup::onEnter();
  requestRaidRecord();
}

void PopupChrismasRecord::requestRaidRecord() {
  TovHttpNew(HttpRequest::Type::GET, "/event/team_raid/record")
      .send(PopupLoading::whenAnswered(this, &PopupChrismasRecord::responseRaidRecord));
}

void PopupChrismasRecord::responseRaidRecord(const ServerReply& reply) {
  // An empty frame has no button, so any touch closes it.
  if (!reply.isDelivered() || reply.body().empty()) return hideOnAnyTouch();
  // Without this, a second reply would append its days to those of the first.
  _days.clear();
  for (const Json day : reply["_raid_info"]) _days.emplace_back(day["red"].toInt(), day["blue"].toInt());
  initUi();
}

void PopupChrismasRecord::initUi() {
  // A later reply builds the board again, so the former one has to go first.
  _frame->removeAll();
  // The extra 90 make room for the rule text, whose middle lies at 130 + 45 = 175, above the
  // confirm button.
  _frame->setContentSize({618, 926 + ruleHeight});
  const float middle = _frame->width() / 2, top = _frame->height();
  ui::put(_frame, Sprite::create("Assets/ui/raid_event/record_result_popup1.png"), {middle, top}, {0.5f, 1});
  ui::put(_frame, ui::label(ui::text("t_ui_raid_event_scoreboard"), {.size = 30, .color = ui::gold}),
          {middle, top - 45});
  uiContents(ui::put(_frame, ui::group({568, 687}), {middle, top - 100}, {0.5f, 1}));
  const ui::Look rule{.size = 22, .box = {540, ruleHeight - 10}};
  ui::put(_frame, ui::label(ui::text("t_ui_raid_event_rule"), rule), {middle, 130 + ruleHeight / 2});
  auto* confirm = ui::button(
      "Assets/ui_common/btn_gift_bg.png", ui::text("t_ui_confirm"), [this](Ref*) { hide(); }, 32);
  ui::put(ui::addMenu(_frame), confirm, {middle, 69})->setName("CLOSE");
}

void PopupChrismasRecord::uiContents(Node* area) {
  ui::put(area, ui::label(ui::text("t_ui_raid_event_day"), {.size = 26}), placeOf(area, DAY, 0));
  ui::put(area, ui::label(ui::text("t_ui_raid_event_red"), {.size = 26, .color = {255, 80, 100}}),
          placeOf(area, RED, 0));
  ui::put(area, ui::label(ui::text("t_ui_raid_event_blue"), {.size = 26, .color = {90, 160, 255}}),
          placeOf(area, BLUE, 0));

  int red = 0, blue = 0;
  for (size_t day = 1; day <= contestDays; ++day) {
    const bool isPlayed = day <= _days.size();
    const ui::Look look{.size = 23, .color = isPlayed ? Rgb::white : Rgb{128, 128, 128}};
    addCell(area, DAY, day, PLAIN,
            ui::label(ui::text("t_ui_raid_event_day_number", static_cast<int>(day)), look));
    // The check of isPlayed comes first and keeps the index within _days. Equal scores count as a
    // win for red.
    const bool redHasWon = isPlayed && _days[day - 1].first >= _days[day - 1].second;
    addCell(area, RED, day, !isPlayed ? PLAIN : redHasWon ? WON : LOST);
    addCell(area, BLUE, day, !isPlayed ? PLAIN : redHasWon ? LOST : WON);
    if (!isPlayed) continue;
    // Totals add up points for days, not the scores themselves. If red wins two of three days, it
    // has 100 + 100 + 50 = 250 and blue 50 + 50 + 100 = 200.
    red += redHasWon ? winnersPoints : losersPoints;
    blue += redHasWon ? losersPoints : winnersPoints;
  }
  constexpr size_t totals = contestDays + 1;
  addCell(area, DAY, totals, TOTAL, ui::label(ui::text("t_ui_raid_event_reward"), {.size = 23}));
  addCell(area, RED, totals, TOTAL, ui::label(std::to_string(red), {.size = 28}));
  addCell(area, BLUE, totals, TOTAL, ui::label(std::to_string(blue), {.size = 28}));
}
