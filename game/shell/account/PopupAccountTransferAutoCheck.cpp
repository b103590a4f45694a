/*
 * Shows a notice with the id of the account that a transfer leads to, and a button to confirm. The
 * owner sets the callback after create; confirming runs it and then hides the popup.
 */
#include "game/shell/account/PopupAccountTransferAutoCheck.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

bool PopupAccountTransferAutoCheck::init(const std::string& toUserId) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({500, 480});
  addTitle(ui::text("t_ui_notice"));
  addCloseButton();
  const float middle = _frame->width() / 2;

  Sprite* picture = Sprite::create("Assets/ui/menu/data_3_2.png");
  ui::put(_frame, picture, {middle, _frame->height() - 85}, {0.5f, 1});
  const ui::Look look{.size = 22, .box = {_frame->width() - 10, 180}, .vertical = Align::start};
  // Placed by the picture's lower edge, so the text moves along if the picture's height changes.
  ui::put(_frame, ui::label(ui::text("t_ui_transfer_msg_14", toUserId), look),
          {middle, picture->boundingBox().y + 10}, {0.5f, 1});

  auto* confirm = ui::wideButton(
      "Assets/ui_common/btn_1_1_on.png", {366, 82}, ui::text("t_ui_confirm"),
      [this](Ref*) { onClickConfirm(); }, 34);
  ui::put(ui::addMenu(_frame), confirm, {middle, 20}, {0.5f, 0});
  return true;
}

void PopupAccountTransferAutoCheck::onClickConfirm() {
  // Runs while the popup is still shown; without a callback the button only closes.
  if (_callback) _callback();
  hide();
}
