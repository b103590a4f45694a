/*
 * Shows the drawn number with a countdown and holds the paid items back until it closes. A touch
 * and the end of the countdown both lead to hide, which hands the items to the toast.
 */
#include "game/events/bingo/PopupBingoNumber.h"

#include <algorithm>

#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastItems.h"

namespace {
constexpr const char* captionKey = "t_ui_shop_daily_reward_msg_2";
}

bool PopupBingoNumber::init(int number, const Vector<InfoItems*>& paid) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _paid = paid;
  // It hangs above the card, which stays in view.
  _frame->setContentSize({450, 260});
  _frame->setAnchor(0.5f, 1);
  // On a screen at least 1327 high the top edge is at 1147 and, with a height of 260, the lower
  // one at 887.
  _frame->setY(std::min(height(), 1327.0f) - 180);
  addTitle(ui::text("t_ui_event_bingo_aqnum"), 28);
  ui::put(_frame, ui::label(std::to_string(number), {.size = 80}), ui::middle(_frame) - Vec2(0, 5));
  _caption = ui::put(_frame, ui::label(ui::text(captionKey)), {_frame->width() / 2, 30}, {0.5f, 0});
  hideOnAnyTouch();
  startUpdate();
  return true;
}

void PopupBingoNumber::show() {
  DelegatePopup::show();
  // What the last draw has paid may still be on the screen.
  setZ(PopupToastItems::zOrder + 1);
}

void PopupBingoNumber::update(float seconds) {
  _secondsLeft -= seconds;
  // The cast cuts the fraction off, so 9.9 shows as 9 and the last second as 0.
  _caption->setString(ui::text(captionKey) + " (" + std::to_string(static_cast<int>(_secondsLeft)) + ")");
  if (_secondsLeft <= 0) hide();
}

void PopupBingoNumber::hide() {
  // The exchange empties the list, so a second call to hide shows no second toast.
  if (!_paid.empty()) PopupToastItems::show(std::exchange(_paid, {}));
  DelegatePopup::hide();
}
