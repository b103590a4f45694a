/*
 * Shows the picture of a pet's skin with its price and asks whether to buy it. The pet's name
 * passes from init to the helpers that choose the picture and its position. Buying calls the
 * stored callback and then closes the popup; the other button just closes it.
 */
#include "game/seasonal/holidays/PopupChristmasPetPrice.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

namespace {

// Only shown on the button. The callback does not receive it, so a change here changes no more
// than the label.
constexpr int priceInSnowflakes = 150;

// The name fills both gaps of the path: "hamster" gives hamster_skin_3/pet_hamster_walk_4.png,
// while "dragon" takes the idle picture.
std::string pictureOf(const std::string& pet) {
  const bool standsStill = pet == "dragon" || pet == "handsome" || pet == "hong";
  return SafeFormat::fill(standsStill ? "Assets/character_pet/normal/%s_skin_3/pet_%s_idle_4.png"
                                      : "Assets/character_pet/normal/%s_skin_3/pet_%s_walk_4.png",
                          pet, pet);
}

// Some pets stand off the middle of their pictures.
Vec2 offsetOf(const std::string& pet) {
  if (pet == "hamster") return {-5, 60};
  if (pet == "puriring") return {10, 60};
  return pet == "mole" ? Vec2(10, 10) : Vec2();
}

}  // namespace

bool PopupChristmasPetPrice::init(const std::string& petName) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({497, 469});
  addTitle(ui::text("t_ui_notice"), 28);
  uiContents(petName);
  uiButton();
  return true;
}

void PopupChristmasPetPrice::uiContents(const std::string& petName) {
  const Vec2 middle(_frame->width() / 2, _frame->height() - 215);
  ui::put(_frame, Sprite::create("Assets/ui/raid_event/pet_skin_popup1_1.png"), middle);
  // The order of adding matters: the pet goes between the back picture and the front one.
  ui::put(_frame, ui::pixelArt(pictureOf(petName), 1), middle + offsetOf(petName))->setName("PET_PICTURE");
  Sprite* front = ui::put(_frame, Sprite::create("Assets/ui/raid_event/pet_skin_popup1_2.png"), middle);
  ui::put(front, ui::label(ui::text("t_ui_skin_contents_3"), {.size = 25}), {front->width() / 2, 35});
}

void PopupChristmasPetPrice::uiButton() {
  auto* buy = ui::button("Assets/ui_common/btn_on.png", [this](Ref*) { onClickBuy(); });
  const float y = buy->height() / 2;
  ui::put(buy, Sprite::create("Assets/ui/raid_event/icon_snowflakes.png"), {buy->width() / 4, y});
  ui::put(buy, ui::label(std::to_string(priceInSnowflakes), {.size = 28}), {buy->width() * 0.6f, y});
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 70});
  menu->add(ui::button("Assets/ui_common/btn_popup_mini_close.png", [this](Ref*) { hide(); }), 0, "CLOSE");
  menu->add(buy, 0, "BUY");
  menu->alignInRow(10);
}

void PopupChristmasPetPrice::onClickBuy() {
  // The callback may remove the popup, and hide still needs it afterwards, so this reference keeps
  // it alive to the end of the method.
  const RefPtr<Node> keep(this);
  if (_buy) _buy();
  hide();
}
