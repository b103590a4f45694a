#include "game/stage/revive/PopupReviveConfirm.h"

#include "engine/widgets/Button.h"
#include "game/stage/revive/ReviveAutoSave.h"
#include "game/stage/revive/ReviveLooks.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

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
  const bool isOn = ReviveAutoSave::isOn(_place);
  // The switch is in the store from its first showing on.
  ReviveAutoSave::setOn(_place, isOn);
  Button* box = ui::put(_frame, Button::create(checkMark(isOn)), {_frame->width(), -10}, {1, 1});
  box->setName("AUTO_SAVE");
  box->setScale(0.8f);
  box->setPressZoom(0.05f);
  box->onClick([this, box](Ref*) { onClickAutoSaveCheck(box); });

  // The texts of the popup below would shine through this one.
  CText* label = ui::label(ui::text("t_ui_auto_save_check"));
  const Size size(label->width() + 24, box->height() * box->scale());
  auto* plate = NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, size);
  ui::put(_frame, plate, box->position() - Vec2(box->width() * box->scale() + 5, 0), {1, 1});
  ui::put(plate, label, ui::middle(plate));
}

void PopupReviveConfirm::onClickAutoSaveCheck(Button* box) {
  const bool isOn = !ReviveAutoSave::isOn(_place);
  ReviveAutoSave::setOn(_place, isOn);
  box->setPicture(checkMark(isOn));
  if (isOn) PopupDefault::showNotice("t_ui_auto_save_pop_reconfirmation");
}

void PopupReviveConfirm::choose(ReviveChoice choice) {
  if (_callbackResult) _callbackResult(choice == ReviveChoice::FREE ? revive::GREAT : _kind, choice);
  ReviveAutoSave::getInstance()->request(_place);
  hide();
}
