#include "game/stage/revive/PopupReviveConfirm.h"

#include "engine/store/Store.h"
#include "game/save/AutoSaveSwitch.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/Ui.h"

bool PopupReviveConfirm::initFrame(E_PLACE world, int kind, Size size) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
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

void PopupReviveConfirm::uiAutoSave() {
  // The switch is in the store from its first showing on.
  const char* key = revive::autoSaveKey(_place);
  Store::setBoolean(key, Store::boolean(key));
  addAutoSaveSwitch(_frame, key, "t_ui_auto_save_pop_reconfirmation");
}

void PopupReviveConfirm::choose(ReviveChoice choice) {
  if (_callbackResult) _callbackResult(choice == ReviveChoice::FREE ? revive::GREAT : _kind, choice);
  hide();
}
