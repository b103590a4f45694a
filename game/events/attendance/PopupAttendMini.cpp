/*
 * Asks whether to open the attendance popup, and closes by itself when a countdown ends. onEnter
 * starts a timer that calls scheduleHide every second; this lowers _secondsLeft and shows it on
 * the "no" button. "Yes" opens PopupAttend and hides this popup.
 */
#include "game/events/attendance/PopupAttendMini.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupAttendMini::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUi();
  return true;
}

void PopupAttendMini::onEnter() {
  DelegatePopup::onEnter();
  startTimer(
      "countdown", [this](float) { scheduleHide(); }, 1);
}

void PopupAttendMini::initUi() {
  _frame->setContentSize({500, 444});
  addTitle(ui::text("t_ui_menu_attend"), 28);
  uiContents();
}

void PopupAttendMini::uiContents() {
  Node* area = ui::put(_frame, ui::group({_frame->width() - 50, _frame->height() - 125}), {25, 25});
  const float middle = area->width() / 2;
  ui::put(area, ui::pixelArt("Assets/ui/attendance_icon.png", 1.5f), {middle, area->height() - 40});
  ui::put(area, ui::label(ui::text("t_ui_attend_msg_4"), {.box = {area->width() * 0.9f, 76}}),
          {middle, area->height() - 130});

  constexpr const char* picture = "Assets/ui_common/popup_btn_no.png";
  auto* no = ui::button(picture, [this](Ref*) { onClickClose(); });
  // drawButton writes into this label, so it must be set first.
  _noLabel = ui::put(no, ui::label(""), ui::middle(no));
  drawButton();
  auto* menu = ui::addMenu(area, {middle, area->height() / 4});
  menu->add(no);
  menu->add(ui::button(picture, ui::text("t_ui_yes"), [this](Ref*) { onClickAttend(); }));
  menu->alignInRow(10);
}

void PopupAttendMini::drawButton() {
  _noLabel->setString(ui::text("t_ui_no") + SafeFormat::fill("(%d)", _secondsLeft));
}

void PopupAttendMini::scheduleHide() {
  // The count is lowered before the test. From 6, the first six ticks show 5 down to 0, and the
  // seventh reaches -1 and hides the popup.
  --_secondsLeft < 0 ? hide() : drawButton();
}

void PopupAttendMini::onClickClose() {
  hide();
}

void PopupAttendMini::onClickAttend() {
  showPopup<PopupAttend>();
  hide();
}
