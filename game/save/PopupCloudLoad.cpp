/*
 * Shows the device's progress and the server's save side by side and lets the player choose one.
 * Both panels come from uiSide, which takes all that differs between them, the button's method
 * included, from a Side. The right panel shows what requestLoad has left in DataManager, so the
 * load must have finished before this popup is created. Taking the server's save restarts the
 * game, while keeping the device's runs the callback and closes the popup.
 */
#include "game/save/PopupCloudLoad.h"

#include "engine/base/Text.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

using TovNode::TovMenuItemSprite;

namespace {

constexpr Rgb grey{203, 203, 203};

// The box is half as high again as the letters: size 32 gives a height of 48.
CText* outlined(const char* key, float size, Rgb color, float width) {
  return ui::outlinedLabel(ui::text(key), {.size = size, .color = color, .box = {width, size * 1.5f}});
}

}  // namespace

// What sets one panel apart from the other. A time that isn't given stays empty, and its label
// then shows nothing.
struct PopupCloudLoad::Side {
  float middle;
  int picture;
  const char* title;
  const char* subtitle;
  Rgb color;
  std::string time{};
  int highFloor;
  int totalFloor;
  const char* button;
  const char* buttonText;
  void (PopupCloudLoad::*onClick)();
};

bool PopupCloudLoad::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  setHideBackKey(false);
  setHideAll(false);
  _frame->setContentSize({658, 720});
  addTitle(ui::text("t_ui_checkdata_title_1"), 28);
  uiMessage();

  // Half a panel's width plus half the gap of 8, which is 149.5. In the frame of 658 the panels
  // are centred at 179.5 and 478.5, so they cover 34 to 325 and 333 to 624.
  constexpr float fromMiddle = (291 + 8) / 2.0f;
  const auto* data = DataManager::getInstance();
  const auto* user = UserInfo::getInstance();
  uiSide({
      .middle = _frame->width() / 2 - fromMiddle,
      .picture = 1,
      .title = "t_ui_checkdata_msg_2",
      .subtitle = "t_ui_checkdata_msg_7",
      .color = {65, 210, 255},
      .highFloor = user->getHighFloor(E_PLACE::NORMAL),
      .totalFloor = user->getTotalFloor(),
      .button = "Assets/ui_common/btn_1_2_on.png",
      .buttonText = "t_ui_checkdata_btn_1",
      .onClick = &PopupCloudLoad::onClickNow,
  });
  uiSide({
      .middle = _frame->width() / 2 + fromMiddle,
      .picture = 2,
      .title = "t_ui_checkdata_msg_3",
      .subtitle = "t_ui_checkdata_msg_8",
      .color = {255, 53, 88},
      .time =
          UtilsDate::getTimeString(data->getSaveTime(), UtilsDate::CUSTOM, ui::text("t_ui_checkdata_msg_6")),
      .highFloor = data->getSaveFloorHigh(),
      .totalFloor = data->getSaveFloorTotal(),
      .button = "Assets/ui_common/btn_1_1_on.png",
      .buttonText = "t_ui_checkdata_btn_2",
      .onClick = &PopupCloudLoad::onClickLoad,
  });
  return true;
}

void PopupCloudLoad::uiMessage() {
  const Vec2 middle(_frame->width() / 2, _frame->height() - 90);
  const float width = _frame->width() - 50;
  ui::put(_frame, ui::label(ui::text("t_ui_checkdata_msg_1"), {.box = {width, 70}}), middle, {0.5f, 1});
  ui::put(_frame,
          ui::label(ui::text("t_ui_checkdata_msg_9"), {.size = 20, .color = grey, .box = {width, 60}}),
          middle - Vec2(0, 85), {0.5f, 1});
}

void PopupCloudLoad::uiSide(const Side& side) {
  // The picture number picks the background and the icon alike, so both files must exist for it.
  Sprite* panel = Sprite::create(text::format("Assets/ui/transfer/login_data_bg%d.png", side.picture));
  panel->setContentSize({291, 430});
  ui::put(_frame, panel, {side.middle, 25}, {0.5f, 0});

  const float middle = panel->width() / 2;
  const float width = panel->width() - 30;
  ui::put(panel, Sprite::create(text::format("Assets/ui/transfer/login_data_icon%d.png", side.picture)),
          {middle, 375});
  ui::put(panel, outlined(side.title, 32, side.color, width), {middle, 315});
  ui::put(panel, outlined(side.subtitle, 24, side.color, width), {middle, 275});
  ui::put(panel, ui::label(side.time, {.size = 20, .color = grey}), {middle, 235});

  // The first row stands at 175 and the second at 140. Names are anchored at the left edge and
  // numbers at the right, so long numbers grow inwards.
  float y = 175;
  for (const auto& [key, floor] : {std::pair("t_ui_checkdata_msg_4", side.highFloor),
                                   std::pair("t_ui_checkdata_msg_5", side.totalFloor)}) {
    ui::put(panel, ui::label(ui::text(key), {.size = 20, .color = grey}), {20, y}, {0, 0.5f});
    ui::put(panel, ui::label(std::to_string(floor), {.size = 20, .color = ui::yellow}),
            {panel->width() - 20, y}, {1, 0.5f});
    y -= 35;
  }

  // Copies the method pointer, because the Side is a temporary that is gone when the button is
  // clicked.
  auto* button = TovMenuItemSprite::create(NineSlice::create(side.button, {33, 33, 2, 2}, {275, 80}), nullptr,
                                           [this, onClick = side.onClick](Ref*) { (this->*onClick)(); });
  button->setName(side.buttonText);
  ui::put(button, ui::label(ui::text(side.buttonText), {.size = 28, .box = {240, 60}}),
          {button->width() / 2, button->height() / 2});
  ui::put(ui::addMenu(panel), button, {middle, 55});
}

void PopupCloudLoad::onClickLoad() {
  auto* data = DataManager::getInstance();
  // A successful load removes everything from the running scene, so from then on only the
  // DataManager is used here and nothing of this popup.
  if (data->loadCloudData()) data->requestLoadFinish();
}

void PopupCloudLoad::onClickNow() {
  DataManager::getInstance()->refuseCloudData();
  // Runs after the refusal, so the callback finds the version already settled. The exchange
  // empties the member first, so a second click can't call it again.
  if (const auto callback = std::exchange(_callbackResult, nullptr)) callback();
  hide();
}
