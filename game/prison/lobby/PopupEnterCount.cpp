/*
 * Lets the player pick a number of runs between one and his hearts, then hands it to one of two
 * callbacks. init reads the hearts first, since the labels are made from _max and _count. The
 * arrows change _count and its label, and both buttons end in choose.
 */
#include "game/prison/lobby/PopupEnterCount.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/items/E_ITEMS.h"
#include "game/prison/PrisonManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace {
constexpr float middleX = 250;
}  // namespace

bool PopupEnterCount::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Negative hearts count as none. The choice starts at 1, or at 0 when there are no hearts, and
  // that 0 is what choose looks for.
  _max = std::max(PrisonManager::getInstance()->getHeart(), 0);
  _count = std::min(_max, 1);
  _frame->setContentSize({2 * middleX, 444});
  addTitle(ui::text("t_ui_prison_enter_bt"), 28);
  addCloseButton();
  uiInfo();
  uiButtons();
  return true;
}

void PopupEnterCount::uiInfo() {
  Node* box = ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {476, 116}),
                      {middleX, 365}, {0.5f, 1});
  std::string message = ui::text("t_ui_prison_enter_msg");
  // The text about skipping goes with the skip button, which the hell prison does not get in
  // uiButtons either.
  if (!PrisonManager::getInstance()->isHell()) message += "\n" + ui::text("t_ui_prison_skip_msg");
  ui::put(box, ui::label(message, {.size = 28, .box = {456, 106}}), ui::middle(box));
  const std::string hearts = SafeFormat::fill("x%d", _max);
  ui::put(_frame, ui::amount("Assets/icon/icon_freepass_2.png", hearts, {.iconSide = 44, .textSize = 28}),
          {middleX, 220});

  const Vec2 middle(middleX, 160);
  ui::put(_frame, Sprite::create("Assets/ui/prison/bafometz/baphomet_numbox.png"), middle);
  _countLabel = ui::put(_frame, ui::label(std::to_string(_count), {.size = 32, .color = ui::yellow}), middle);
  // The menu's origin is the middle of the number, so the arrows lie 90 to its left and right.
  Node* menu = ui::addMenu(_frame, middle);
  for (const bool isUp : {false, true}) {
    auto* arrow = ui::button(isUp ? "Assets/ui/prison/bafometz/baphomet_arrow_r.png"
                                  : "Assets/ui/prison/bafometz/baphomet_arrow_l.png",
                             [this, isUp](Ref*) { onClickCountUpDown(isUp); });
    ui::put(menu, arrow, {isUp ? 90.0f : -90.0f, 0})->setName(isUp ? "MORE_RUNS" : "FEWER_RUNS");
    arrow->setLongClick(true);
  }
}

void PopupEnterCount::uiButtons() {
  constexpr const char* picture = "Assets/ui_common/popup_btn_no.png";
  auto* menu = ui::addMenu(_frame, {middleX, 69});
  menu->add(ui::button(
                picture, ui::text("t_ui_prison_enter"), [this](Ref*) { choose(_enter); }, 28),
            0, "START_RUNS");
  if (!PrisonManager::getInstance()->isHell()) {
    Node* skip = ui::button(picture, [this](Ref*) { choose(_skip); });
    const ui::AmountLook look{.iconSide = 61, .textSize = 28, .maxWidth = 200};
    ui::put(
        skip,
        ui::amount("Assets/ui/prison/icon_baformetz_1.png", ui::text("t_ui_prison_bafometz_gift_bt"), look),
        ui::middle(skip));
    menu->add(skip, 0, "SKIP_RUNS");
  }
  // Aligned after the last button is in, as there may be one or two.
  menu->alignInRow(10);
}

// The count goes round at both ends.
void PopupEnterCount::onClickCountUpDown(bool isUp) {
  // With 5 hearts, up from 5 gives 1 and down from 1 gives 5. With none, both ways stay at 0.
  if (isUp) {
    _count = _count < _max ? _count + 1 : std::min(_max, 1);
  } else {
    _count = _count > 1 ? _count - 1 : _max;
  }
  _countLabel->setString(std::to_string(_count));
}

void PopupEnterCount::choose(const Callback& callback) {
  // Without hearts the window stays open below the one about hearts, and no callback runs.
  if (_count < 1) return showPopup<PopupCurrencyDetail>(E_ITEMS::PRISON_HEART);
  // Called before hide, because the callback belongs to this window and may go with it.
  if (callback) callback(_count);
  hide();
}
