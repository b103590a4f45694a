/*
 * Lets the player choose how to pay for a rental: coupon, coins or not at all. The two ways to pay
 * meet in choose, which passes the costume and the choice to the callback and closes; no money is
 * taken here.
 */
#include "game/costumes/PopupCostumeRent.h"

#include "game/core/SoundManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"

bool PopupCostumeRent::init(E_COSTUME part, E_COSTUME_IDX number) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _part = part;
  _number = number;
  _frame->setContentSize({500, 455});
  // For an unknown costume init still succeeds, but the frame stays without title, text and
  // buttons.
  if (const InfoCostume* costume = CostumeManager::getInstance()->getCostume(part, number)) {
    addTitle(costume->getTitle());
    uiContent();
    uiBottom();
  }
  return true;
}

void PopupCostumeRent::uiContent() {
  const float middle = _frame->width() / 2;
  const Size box(_frame->width() * 0.9f, 100);
  ui::put(_frame, ui::label(ui::text("t_ui_costume_msg_29"), {.size = 28, .box = box}), {middle, 305});
  ui::put(_frame, ui::label(ui::text("t_ui_costume_msg_42"), {.color = ui::gold, .box = box}), {middle, 195});
}

void PopupCostumeRent::uiBottom() {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 64.5f});
  const auto add = [&](const char* name, const char* picture, const std::string& text,
                       void (PopupCostumeRent::*onClick)()) {
    // The press comes long after add has returned, so the button keeps its own copy of onClick
    // instead of a reference.
    auto* button = ui::wideButton(picture, {150, 89}, text, [this, onClick](Ref*) {
      SoundManager::SoundEffectStart("Sound/button2.mp3");
      (this->*onClick)();
    });
    button->setName(name);
    menu->add(button);
    return button;
  };
  add("RENT_NO", "Assets/ui_common/btn_1_1_on.png", ui::text("t_ui_no"), &PopupCostumeRent::onClickNo);
  const int coupons = UserInfoMoney::getInstance()->getCostumeCoupon();
  // The number of coupons is read once, while the popup is built; with 0 the button is there but
  // not usable.
  ui::setUsable(add("RENT_COUPON", "Assets/ui_common/btn_1_3_on.png",
                    ui::text("t_ui_costume_msg_41", coupons), &PopupCostumeRent::onClickCoupon),
                coupons > 0);
  add("RENT_COINS", "Assets/ui_common/btn_1_1_on.png", ui::text("t_ui_costume_msg_43"),
      &PopupCostumeRent::onClickCoin);
  menu->alignInRow(10);
}

void PopupCostumeRent::onClickCoupon() {
  choose(true);
}

void PopupCostumeRent::onClickCoin() {
  choose(false);
}

void PopupCostumeRent::onClickNo() {
  // The callback isn't told of a refusal.
  hide();
}

void PopupCostumeRent::choose(bool usesCoupon) {
  if (_yes) _yes(_part, _number, usesCoupon);
  hide();
}
