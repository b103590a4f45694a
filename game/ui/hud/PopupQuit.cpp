/*
 * Builds the dialog that asks before the game closes: a title, a line that tells whether the
 * progress is stored, two fixed messages, and the buttons No and Yes. A timer redraws the first
 * line as long as the popup is open. No only hides the popup, while Yes saves and ends the engine.
 */
#include "game/ui/hud/PopupQuit.h"

#include "engine/app/Engine.h"
#include "engine/store/Store.h"
#include "game/save/DataManager.h"
#include "game/shell/GameApplication.h"
#include "game/ui/Ui.h"

bool PopupQuit::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({650, 650});
  addTitle(ui::text("t_ui_exit_ui_title"), 28);
  uiContents();
  uiButton();
  return true;
}

void PopupQuit::uiContents() {
  const float middle = _frame->width() / 2;
  constexpr float width = 540;
  _saved = ui::put(_frame, ui::label("", {.size = 32, .color = ui::gold, .box = {width, 140}}), {middle, 550},
                   {0.5f, 1});
  // Needs _saved, which it uses without a check, so the label is created first.
  showWhetherSaved();
  // Saving can begin or cease to fail while the popup is open, so the line is asked for again each
  // second.
  startTimer(
      "showWhetherSaved", [this](float) { showWhetherSaved(); }, 1);
  ui::put(
      _frame,
      ui::label(ui::text("t_ui_exit_ui_msg_2"), {.size = 28, .box = {width, 72}, .vertical = Align::start}),
      {middle, 339}, {0.5f, 1});
  ui::put(_frame, ui::label(ui::text("t_ui_exit_ui_msg_3"), {.size = 36, .box = {width, 56}}), {middle, 239});
}

void PopupQuit::showWhetherSaved() {
  _saved->setString(ui::text(Store::isFailing() ? "t_ui_exit_ui_unsaved" : "t_ui_exit_ui_msg_1"));
}

void PopupQuit::uiButton() {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 25 + 89 / 2.0f});
  const std::string picture = "Assets/ui_common/popup_btn_no.png";
  menu->add(ui::button(picture, ui::text("t_ui_no"), [this](Ref*) { hide(); }));
  menu->add(ui::button(picture, ui::text("t_ui_yes"), [](Ref*) { onClickQuit(); }));
  menu->alignInRow(10);
}

void PopupQuit::onClickQuit() {
  // The save and the reminder both come before Engine::end(), which closes the game.
  DataManager::getInstance()->saveAllData();
  constexpr int halfADay = 12 * 60 * 60;
  GameApplication::remindOfReward(halfADay);
  Engine::end();
}
