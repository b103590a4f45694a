/*
 * Shows the received items as a grid in a frame that grows with it, and can save the game on
 * closing. init measures from the bottom up, button, texts, grid and title, so the grid must be
 * built and scaled before the frame gets its height. The button leads to onClickClose, which hides
 * the popup at once or, if the stored switch is on, asks for a save and leaves the hiding to
 * callbackSave.
 */
#include "game/social/mail/MailReceivePopup.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/items/InfoItems.h"
#include "game/save/AutoSaveSwitch.h"
#include "game/save/DataManager.h"
#include "game/save/PopupToastAutoSave.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// The switch made in init and the check in onClickClose have to share this key, or the switch
// would have no effect.
constexpr const char* autoSaveKey = "AUTO_SAVE_GIFT";

constexpr float frameWidth = 450, lowestFrame = 568;
constexpr float titleHeight = 75, margin = 25;
constexpr Size buttonSize{165, 89};
// A higher grid shrinks, so that the button stays on the screen.
constexpr float highestGrid = 760;

Node* itemGrid(const Vector<InfoItems*>& items) {
  constexpr int columns = 3;
  constexpr float pitch = 130, side = 120;
  const ui::ItemBoxLook look{.picture = "Assets/ui_common/box_reward.png",
                             .size = {side, side},
                             .iconSide = 66,
                             .iconRise = 14,
                             .countSize = 24,
                             .countHeight = 22};
  const int count = static_cast<int>(items.size());
  // Rounds up: 6 items give 8 / 3 = 2 rows, 7 give 9 / 3 = 3.
  const int rows = (count + columns - 1) / columns;
  // The last column and row add a side and not a pitch, as no gap follows them: 7 items make 2 *
  // 130 + 120 = 380 both ways. Fewer than three items make a narrower grid, so that they stand in
  // the middle of the frame. At least one item is expected; finishRun opens no popup without any.
  Node* grid = ui::group({(std::min(count, columns) - 1) * pitch + side, (rows - 1) * pitch + side});
  for (int index = 0; index < count; ++index) {
    const int row = index / columns;
    // Rows are counted from the top while heights grow upwards. Item 4 is in column 1 of row 1, so
    // its upper left corner is at 130, and 130 below the grid's top.
    ui::put(grid, ui::itemBox(items[index], look), {pitch * (index % columns), grid->height() - pitch * row},
            {0, 1});
  }
  // Five rows are 640 high and fit. Six are 5 * 130 + 120 = 770, so from 16 items on the grid
  // shrinks, width and height alike.
  if (grid->height() > highestGrid) grid->setScale(highestGrid / grid->height());
  return grid;
}

}  // namespace

bool MailReceivePopup::init(const Vector<InfoItems*>& items, int failures) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  Node* grid = itemGrid(items);
  const float textTop = margin + buttonSize.height + (failures > 0 ? 160 : 110);
  // The scale is multiplied in, as height() gives the grid's own height without it. One row
  // without failures needs 224 + 120 + 50 + 75 = 469, so the lowest frame of 568 is used; three
  // rows need 729.
  const float needed = textTop + grid->height() * grid->scale() + 2 * margin + titleHeight;
  _frame->setContentSize({frameWidth, std::max(lowestFrame, needed)});

  addTitle(ui::text("t_ui_menu_present"), 28);
  ui::put(_frame, grid, {frameWidth / 2, (textTop + _frame->height() - titleHeight) / 2}, {0.5f, 0.5f});
  uiText(failures, textTop);
  uiButton();
  addAutoSaveSwitch(_frame, autoSaveKey, "t_ui_auto_save_pop_gift");
  return true;
}

void MailReceivePopup::uiText(int failures, float top) {
  constexpr float left = 50;
  const Sprite* tip = ui::put(_frame, Sprite::create("Assets/ui/mail/icon_tip.png"), {left, top}, {0, 1});
  const ui::Look look{.size = 24, .color = ui::yellow, .box = {frameWidth - 2 * left, 72}};
  ui::put(_frame, ui::label(ui::text("t_ui_mail_msg_2"), look), {left, top - tip->height()}, {0, 1});
  // The line on failures takes 124 to 164, just above the button. init raises textTop by 50 to
  // make room for it, so the two conditions must agree.
  if (failures < 1) return;
  ui::put(_frame, ui::label(ui::text("t_ui_mail_msg_5", failures), {.size = 20, .box = {400, 40}}),
          {frameWidth / 2, margin + buttonSize.height + 10}, {0.5f, 0});
}

void MailReceivePopup::uiButton() {
  auto* button = ui::wideButton("Assets/ui_common/btn_1_1_on.png", buttonSize, ui::text("t_ui_confirm"),
                                [this](Ref*) { onClickClose(); });
  ui::put(ui::addMenu(_frame), button, {frameWidth / 2, margin}, {0.5f, 0})->setName("CONFIRM");
  setCloseButton(button);
}

void MailReceivePopup::onClickClose() {
  // With the switch off nothing is saved here. With it on, the popup stays until the answer comes.
  if (!Store::boolean(autoSaveKey)) return hide();
  DataManager::getInstance()->requestSave(PopupLoading::whenAnswered(this, &MailReceivePopup::callbackSave));
}

void MailReceivePopup::callbackSave(bool isSaved) {
  if (isSaved) {
    auto* toast = PopupToastAutoSave::create();
    toast->setPosition(width() / 2, height() * 0.75f);
    toast->show();
  } else {
    PopupDefault::showNotice("t_ui_error_30");
  }
  // Also reached when the save failed: the items were given before this popup opened, and only the
  // save is missing.
  hide();
}
