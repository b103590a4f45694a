/*
 * Asks for a confirmation before boxes are opened and can remember that the player does not want
 * to be asked for a while. The check box flips _isTicked, the use button runs _use, and both
 * buttons then leave through onHide, which writes the end of the silence to the Store. isSilenced
 * reads that value back without needing a popup, so it can be asked before one is created.
 */
#include "game/pets/boxes/PopupPetEquipUseMaxWarning.h"

#include <cstdlib>

#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/ui/Ui.h"

namespace {

// The end of the week for which the player has silenced the warning.
constexpr const char* silencedKey = "PET_EQUIP_MAX_WARNING";
constexpr int64_t day = 24 * 3600;

}  // namespace

bool PopupPetEquipUseMaxWarning::isSilenced() {
  // With nothing stored the default "0" parses to 0, the difference is negative and the warning
  // counts as active. If the box was ticked at time T, the stored end is T + 604800, so the
  // difference stays at 86400 or more up to T + 518400: six full days of silence.
  const int64_t end = std::strtoll(Store::text(silencedKey, "0").c_str(), nullptr, 10);
  // It shows again on the last day of that week.
  return end - UtilsDate::getTime() >= day;
}

bool PopupPetEquipUseMaxWarning::init(int count, E_PET_BOX_TYPE type) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({550, std::min(400.f, height())});
  addTitle(ui::text("t_pet_equip_box_name_3"), 30);
  const ui::Look look{.box = {_frame->width() - 40, 110}, .vertical = Align::start};
  ui::put(_frame, ui::label(ui::text("t_pet_equip_warn_limit_1"), look),
          {_frame->width() / 2, _frame->height() - 90}, {0.5f, 1});

  Node* menu = ui::addMenu(_frame);
  const auto addButton = [&](const char* name, const char* textKey, float x, MenuItem::Callback callback) {
    auto* button =
        ui::wideButton("Assets/ui_common/btn_1_1_on.png", {160, 80}, ui::text(textKey), std::move(callback));
    ui::put(menu, button, {x, 70})->setName(name);
  };
  addButton("CLOSE", "t_ui_cancel", 160, [this](Ref*) { onHide(); });
  addButton("USE", "t_ui_prison_use", _frame->width() - 160, [this, count, type](Ref*) {
    // _use is empty until setCallback has run, and calling an empty std::function would throw.
    if (_use) _use(count, type);
    onHide();
  });
  uiCheckBox(menu);
  return true;
}

void PopupPetEquipUseMaxWarning::uiCheckBox(Node* menu) {
  auto* box = TovNode::TovMenuItemSprite::create(ui::checkBox(false), nullptr, [this](Ref* sender) {
    _isTicked = !_isTicked;
    static_cast<TovNode::TovMenuItemSprite*>(sender)->setNormalImage(ui::checkBox(_isTicked));
  });
  ui::put(menu, box, {140, 160})->setName("CHECK_BOX");
  const ui::Look look{.box = {320, 0}, .horizontal = Align::start, .wraps = false};
  ui::put(_frame, ui::label(ui::text("t_ui_remind_week"), look),
          box->position() + Vec2(box->width() / 2 + 10, 0), {0, 0.5f});
}

void PopupPetEquipUseMaxWarning::onHide() {
  if (_isTicked) Store::setText(silencedKey, std::to_string(UtilsDate::getTime() + 7 * day));
  hide();
}
