/*
 * Tells the player in a small frame below the middle of the screen that a daily product has paid
 * out. It has no button: init swaps the popup's touch listeners for one that accepts a touch
 * anywhere and hides the popup on release.
 */
#include "game/shop/ui/PopupPurchaseDaily.h"

#include "engine/input/TouchListener.h"
#include "game/ui/Ui.h"

bool PopupPurchaseDaily::init(const std::string& productName) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Goes before addTouchListener, or it would remove the new listener as well.
  removeTouchListeners();
  auto* listener = TouchListener::create();
  listener->began = [](Touch*) { return true; };
  listener->ended = [this](Touch*) { hide(); };
  addTouchListener(listener);

  _frame->setContentSize({497, 250});
  // The toast with the reward comes at the same moment, and covers the middle of the screen.
  _frame->setY(height() / 2 - 220);
  addTitle(ui::text("t_ui_shop_daily_reward_title"));
  const float middle = _frame->width() / 2;
  const ui::Look message{.size = 28, .box = {_frame->width() * 0.9f, 90}};
  ui::put(_frame, ui::label(ui::text("t_ui_shop_daily_reward_msg_1", productName), message),
          {middle, 107.5f});
  ui::put(_frame, ui::label(ui::text("t_ui_shop_daily_reward_msg_2"), {.size = 20}), {middle, 20}, {0.5f, 0});
  return true;
}
