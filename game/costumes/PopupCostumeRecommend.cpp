/*
 * Shows the picture and the bonus of one costume with a single button to take it. The popup grants
 * nothing itself: a press hands the part and number to the callback, and whoever set it does the
 * rest.
 */
#include "game/costumes/PopupCostumeRecommend.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"

bool PopupCostumeRecommend::init(E_COSTUME part, E_COSTUME_IDX number) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _part = part;
  _number = number;
  _frame->setContentSize({500, 455});
  addTitle(ui::text("t_ui_cosrec_title_1"));
  uiContent();
  uiBottom();
  return true;
}

void PopupCostumeRecommend::uiContent() {
  const InfoCostume* costume = CostumeManager::getInstance()->getCostume(_part, _number);
  // A costume that the catalogue doesn't have leaves the frame with its title and button alone.
  if (!costume) return;
  const float middle = _frame->width() / 2;
  ui::put(_frame, ui::pixelArt(GameData::getInstance()->GetCostumeIconPath(_part, _number), 4),
          {middle, 284});
  ui::put(_frame, ui::label(costume->getDesc(), {.size = 28, .box = {400, 80}}), {middle, 152});
}

void PopupCostumeRecommend::uiBottom() {
  auto* take = ui::wideButton("Assets/ui_common/btn_1_3_on.png", {240, 80}, ui::text("t_ui_cosrec_btn_1"),
                              [this](Ref*) { onClickCoupon(); });
  take->setName("TAKE_COSTUME");
  ui::put(ui::addMenu(_frame), take, {_frame->width() / 2, 64.5f});
}

void PopupCostumeRecommend::onClickCoupon() {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  // The one place that calls back, so closing the popup in another way counts as a refusal. The
  // callback is optional.
  if (_yes) _yes(_part, _number);
  hide();
}
