/*
 * Shows the reward and the warning for the player's step in a small frame, then closes itself
 * after about two seconds.
 */
#include "game/shop/buffs/PopupBuffNewbie.h"

#include <algorithm>

#include "game/player/UserInfoConfig.h"
#include "game/ui/Ui.h"

bool PopupBuffNewbie::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Comes before uiContent, which places its texts by the frame's size.
  _frame->setContentSize({497, 460});
  addTitle(ui::text("t_ui_buff_newbie_title"));
  uiContent();
  hideOnAnyTouch();
  startTimer(
      "scheduleClose", [this](float seconds) { scheduleClose(seconds); }, 1);
  return true;
}

void PopupBuffNewbie::uiContent() {
  // A step below 1 shows the texts of step 1.
  const int step = std::max(1, UserInfoConfig::getInstance()->getNewbieStep());
  const float x = _frame->width() / 2, textWidth = _frame->width() * 0.9f;
  const std::string rewards = ui::text(SafeFormat::fill("t_ui_buff_newbie_reward_%d", step));
  ui::put(_frame, ui::label(rewards, {.size = 28, .box = {textWidth, 200}}), {x, _frame->height() - 105},
          {0.5f, 1});
  const std::string warning = ui::text(SafeFormat::fill("t_ui_buff_newbie_msg_%d", step));
  ui::put(_frame, ui::label(warning, {.size = 28, .color = {255, 96, 96}, .box = {textWidth, 110}}), {x, 30},
          {0.5f, 0});
}

void PopupBuffNewbie::scheduleClose(float seconds) {
  // Ticks of exactly one second lead from 2 over 1 and 0 to -1, so the third closes it; slightly
  // longer ones close it at the second.
  _secondsLeft -= seconds;
  if (_secondsLeft < 0) hide();
}
