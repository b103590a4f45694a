/*
 * Holds what the confirmation popups of both worlds share. A derived class calls initFrame first,
 * then adds its own content and its answers to the frame, and ends each choice with choose.
 */
#include "game/stage/revive/PopupReviveConfirm.h"

#include "engine/store/Store.h"
#include "game/save/AutoSaveSwitch.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/Ui.h"

bool PopupReviveConfirm::initFrame(E_PLACE world, int kind, Size size) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // World and kind must be set before the title and the switch are built, since title() reads the
  // kind and the switch's key depends on the world.
  _place = world;
  _kind = kind;
  _frame->setContentSize(size);
  addTitle(title());
  uiAutoSave();
  return true;
}

std::string PopupReviveConfirm::title() const {
  if (_kind == revive::GRAND) return ui::text("t_ui_revival_3");
  return ui::text(_kind == revive::GREAT ? "t_ui_revival_2" : "t_ui_revival_1");
}

std::string PopupReviveConfirm::question() const {
  return ui::text("t_ui_revive_msg_12", title());
}

TovNode::TovMenu* PopupReviveConfirm::addAnswers(Size no) {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 25 + no.height / 2});
  menu->add(
      ui::wideButton("Assets/ui_common/btn_1_1_on.png", no, ui::text("t_ui_no"), [this](Ref*) { hide(); }), 0,
      "NO");
  return menu;
}

void PopupReviveConfirm::uiAutoSave() {
  // The switch is in the store from its first showing on.
  const char* key = revive::autoSaveKey(_place);
  Store::setBoolean(key, Store::boolean(key));
  addAutoSaveSwitch(_frame, key, "t_ui_auto_save_pop_reconfirmation");
}

void PopupReviveConfirm::choose(ReviveChoice choice) {
  // A free revival is always of the GREAT kind, whichever kind the popup was opened for.
  if (_callbackResult) _callbackResult(choice == ReviveChoice::FREE ? revive::GREAT : _kind, choice);
  hide();
}
