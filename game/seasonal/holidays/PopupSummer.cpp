/*
 * Explains the summer event in a column of texts and pictures, with the player's pearls and a
 * shortcut button below. The views are complete after init, but the number of pearls arrives only
 * with the reply to the request sent on entering. The shortcut runs a callback that the opener
 * sets.
 */
#include "game/seasonal/holidays/PopupSummer.h"

#include "engine/nodes/Sprite.h"
#include "game/core/net/TovHttpNew.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr const char* pearlPicture = "Assets/ui/daily_event/icon_pearl.png";

}  // namespace

bool PopupSummer::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({562, 600});
  addTitle(ui::text("t_ui_event_summer_title"), 28);
  addCloseButton();
  Node* area =
      ui::put(_frame, ui::group({512, 475}), {_frame->width() / 2, _frame->height() - 100}, {0.5f, 1});
  uiContents(area);
  uiPearls(area);
  return true;
}

void PopupSummer::uiContents(Node* area) {
  float top = area->height();
  const auto stack = [area, &top](Node* node, float margin) {
    ui::put(area, node, {area->width() / 2, top - margin}, {0.5f, 1});
    top -= margin + node->height();
  };
  const auto line = [area](const char* key, Rgb color = Rgb::white) {
    return ui::label(ui::text(key), {.size = 20, .color = color, .box = {area->width(), 0}});
  };
  stack(line("t_ui_event_summer_msg_1"), 0);
  stack(Sprite::create(pearlPicture), 6);
  stack(line("t_ui_event_summer_msg_2"), 6);
  stack(Sprite::create("Assets/ui/mine/week_weaponline.png"), 23);
  stack(line("t_ui_event_summer_msg_3"), 23);
  stack(line("t_ui_event_summer_msg_4"), 25);
  stack(line("t_ui_event_summer_msg_5", {255, 96, 96}), 0);
}

// These views are placed from the area's bottom, regardless of where the column of texts ends, so
// longer texts can run into them.
void PopupSummer::uiPearls(Node* area) {
  constexpr float rowY = 27, captionY = 76;
  ui::put(area, ui::pixelArt(pearlPicture, 1.5f), {0, rowY}, {0, 0.5f});
  // Stands at 0 until responseInfo writes the real number.
  _pearls = ui::put(area, ui::label("0"), {76, rowY}, {0, 0.5f});
  _pearls->setName("PEARLS");
  ui::put(area, ui::label(ui::text("t_ui_event_summer_msg_6"), {.size = 20}), {10, captionY}, {0, 0.5f});

  const float x = area->width() - 100;
  auto* shortcut = ui::button(
      "Assets/ui_common/btn_shotcut.png", ui::text("t_ui_shortcuts"), [this](Ref*) { onClickShortcuts(); },
      20);
  ui::put(ui::addMenu(area), shortcut, {x, rowY})->setName("SHORTCUT");
  ui::put(area, ui::label(ui::text("t_ui_event_summer_msg_7"), {.size = 20}), {x, captionY});
}

void PopupSummer::onEnter() {
  DelegatePopup::onEnter();
  requestInfo();
}

void PopupSummer::requestInfo() {
  TovHttpNew::aboutPlayer("/pearl/info/%d")
      .send(PopupLoading::whenAnswered(this, &PopupSummer::responseInfo));
}

void PopupSummer::responseInfo(const ServerReply& reply) {
  const Json total = reply["_total_pearl"];
  // A reply that lacks the total closes the popup rather than leaving the 0 standing.
  total ? _pearls->setString(std::to_string(total.toCount())) : hide();
}

void PopupSummer::onClickShortcuts() {
  // Calls a copy, so the function stays alive while it runs even if it closes the popup or sets
  // another callback. Without a callback the button does nothing.
  if (const auto shortcut = _shortcut) shortcut();
}
