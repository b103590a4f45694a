/*
 * Builds the labels, pictures and buttons that the spirits' screens have in common. Functions that
 * take a parent, a box or a mark hang their node there and return it for further changes; the
 * others return a node that the caller still has to place. How a spirit looks is decided from
 * isHas and its grade at the moment of the call, so a node has to be built again when these
 * change. announce asks the screens to refresh after such a change.
 */
#include "game/spirits/SpiritViews.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupToast.h"

namespace spiritViews {

// --- Texts --------------------------------------------------------------------------------------

std::string effectName(E_SPIRIT_EFFECT effect) {
  if (effect == E_SPIRIT_EFFECT::DAMAGE) return ui::text("t_ui_town_msg_2");
  return ui::text(effect == E_SPIRIT_EFFECT::GOLD ? "t_ui_town_msg_5" : "t_ui_town_msg_3");
}

std::string gradeName(int grade) {
  return ui::text(TovUtils::format("t_ui_spirit_grade_%d", grade));
}

std::string exactNumber(double value) {
  return TovUtils::addCommaToString(TovUtils::doubleToString(value), 3, ',');
}

// The anchor makes place the middle of the text's left edge, so a longer text grows only to the
// right. look is a copy, and the caller's own stays as it was.
CText* putLeft(Node* parent, const std::string& text, Vec2 place, ui::Look look) {
  look.horizontal = Align::start;
  look.wraps = false;
  return ui::put(parent, ui::label(text, look), place, {0, 0.5f});
}

CText* putRight(Node* parent, const std::string& text, Vec2 place, ui::Look look) {
  look.horizontal = Align::end;
  look.wraps = false;
  return ui::put(parent, ui::label(text, look), place, {1, 0.5f});
}

// The label moves into a group of its own size, the button's face. Pass a label that has no parent
// yet, and place the returned button instead of it.
Button* tellingExactly(CText* label, double percent) {
  Node* face = ui::group(label->contentSize());
  ui::put(face, label, ui::middle(face));
  // The height of the toast is worked out at the press: at creation the button has no place on the
  // screen yet, and it may move later.
  return Button::create(face, nullptr, [face, percent](Ref*) {
    constexpr float aboveFinger = 70;
    PopupToast::show(exactNumber(percent) + "%", 0, face->toWorld({0, face->height() + aboveFinger}).y);
  });
}

// --- Spirits ------------------------------------------------------------------------------------

Sprite* picture(const InfoWeaponSpirit& spirit, float scale) {
  Sprite* sprite = ui::pixelArt(spirit.getResourcePath(), scale);
  // A tint of 15 out of 255 leaves about 6% of each colour, so the outline shows but not the
  // picture.
  if (!spirit.isHas()) sprite->setColor({15, 15, 15});
  return sprite;
}

Sprite* box(const InfoWeaponSpirit& spirit) {
  Sprite* frame = ui::pixelArt(TovUtils::format(spirit.isHas() ? "Assets/ui/spirit/spirit_box1_%d.png"
                                                               : "Assets/ui/spirit/spirit_box3_%d.png",
                                                spirit.getGrade()),
                               1);
  ui::put(frame, picture(spirit, 1), ui::middle(frame))->setZ(1);
  return frame;
}

Sprite* addNamePlate(Node* box, const InfoWeaponSpirit& spirit) {
  Sprite* plate = Sprite::create(TovUtils::format(
      spirit.isHas() ? "Assets/ui/spirit/spirit_box2_%d.png" : "Assets/ui/spirit/spirit_box4_%d.png",
      spirit.getGrade()));
  // The name has 6 free on either side: a plate 140 wide leaves it 128.
  const ui::Look look{.size = 22, .box = {plate->width() - 12, 34}, .wraps = false};
  ui::put(plate, ui::label(spirit.isHas() ? spirit.getText() : "???", look),
          {plate->width() / 2, plate->height() - 23})
      ->enableBold();
  // The plate's upper edge meets the lower edge of the box, so it lies outside the box's own size,
  // and a layout has to leave room for it.
  return ui::put(box, plate, {box->width() / 2, 0}, {0.5f, 1});
}

Node* addHighlight(Node* box) {
  Node* frame = ui::put(box, ui::pixelArt("Assets/ui/spirit/spirit_box0_1.png", 1),
                        {box->width() / 2, box->height() + 5}, {0.5f, 1});
  frame->setZ(1);
  return pulse(frame, 1);
}

Node* smeltingPlate(int step, Size size, bool isAtMaximum) {
  Node* plate = NineSlice::create(
      isAtMaximum ? "Assets/ui_common/btn_2_8_on.png" : "Assets/ui_common/btn_2_6_on.png", {}, size);
  const ui::AmountLook look{.iconSide = 26,
                            .textSize = 25,
                            .color = isAtMaximum ? Rgb(70, 35, 10) : ui::yellow,
                            .maxWidth = size.width - 10};
  // At least two digits, so step 7 reads 07 and plates in a row look alike.
  ui::put(plate, ui::amount("Assets/ui_common/icon_star1_2.png", TovUtils::format("%02d", step), look),
          ui::middle(plate));
  return plate;
}

// Picture 0 is the empty place of every contract; only a made one uses the picture with its own
// number.
Sprite* contractMark(int contract, bool isMade, float scale) {
  Sprite* mark = ui::pixelArt(
      TovUtils::format("Assets/ui/spirit/spirit_contract_1_%d.png", isMade ? contract : 0), scale);
  if (isMade) addContractGlow(mark);
  return mark;
}

// Can also be called later, for a mark that was created without its glow. The name allows finding
// the glow among the mark's children.
Sprite* addContractGlow(Node* mark) {
  Sprite* glow = ui::put(mark, ui::pixelArt("Assets/ui/spirit/spirit_contract_2_0.png", 1), ui::middle(mark));
  glow->setName("CONTRACT_GLOW");
  return glow;
}

// --- Buttons ------------------------------------------------------------------------------------

Button* addButton(Node* parent, const std::string& name, Button* button, Vec2 place, Vec2 anchor) {
  button->setName(name);
  return ui::put(ui::addMenu(parent), button, place, anchor);
}

Button* priceButton(const std::string& picture, Size size, const std::string& caption, Node* price,
                    std::function<void()> press) {
  Button* button = ui::wideButton(picture, size, [press = std::move(press)](Ref*) { press(); });
  button->setDisabledImage(NineSlice::create("Assets/ui_common/btn_1_off.png", {}, size));
  const ui::Look look{.size = 26, .box = {size.width - 20, size.height / 2}, .wraps = false};
  // On a button of 200 by 100 the caption is centred at height 72 and the price at 34, so the two
  // lines don't meet.
  ui::put(button, ui::label(caption, look), {size.width / 2, size.height * 0.72f})->setTag(ui::captionTag);
  ui::put(button, price, {size.width / 2, size.height * 0.34f});
  return button;
}

void announce() {
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::SPIRIT);
}

void showShortage(const std::string& key) {
  PopupDefault* notice = PopupDefault::create(ui::text("t_ui_notice"), ui::text(key));
  notice->addButton(ui::text("t_ui_system_update_confirm"));
  notice->show();
}

}  // namespace spiritViews
