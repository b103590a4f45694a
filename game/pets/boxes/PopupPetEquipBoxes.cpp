/*
 * Draws the controls that both opening popups share, and makes the checks before an opening. A
 * derived class calls initBoxes once; its uiContents then calls clearContent, adds its pictures
 * and ends with uiControls, which relies on the _isEvent that clearContent has read. A press goes
 * to the derived onUseBox, which uses checkBoxes and checkRoom. When one of these returns false it
 * has already answered the player with a notice, an offer or a question, so the caller just stops.
 * The button pointers belong to the latest uiControls and are replaced by each rebuild.
 */
#include "game/pets/boxes/PopupPetEquipBoxes.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/pets/PetManager.h"
#include "game/pets/boxes/BoxTexts.h"
#include "game/pets/boxes/PopupPetEquipBoxPurchase.h"
#include "game/pets/boxes/PopupPetEquipUseMaxWarning.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/Gauge.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

const Size useButtonSize(220, 104);

// Lays a picture of the button's size over it and fades it out and in, a second each way, so that
// the button seems to glow.
void addPulse(Node* button, const char* picture) {
  ui::put(button, NineSlice::create(picture, {}, useButtonSize), ui::middle(button))
      ->run(action::forever(action::sequence(action::fadeOut(1), action::fadeIn(1))));
}

void decorateSpecial(Node* button) {
  // Glows only if there is a special box to open; the ribbon with its contents is there in any
  // case.
  if (PetManager::getInstance()->getEquipBoxSpecialCount() > 0)
    addPulse(button, "Assets/ui_common/btn_special_box_1_2.png");
  Node* ribbon = ui::put(button, NineSlice::create("Assets/ui_common/base_text_3_1.png", {}, {220, 39}),
                         {button->width() / 2, button->height() - 5}, {0.5f, 0});
  ui::put(ribbon, ui::label(boxText::specialContents(), {.size = 22}), ui::middle(ribbon));
}

}  // namespace

bool PopupPetEquipBoxes::initBoxes(float frameHeight, const char* titleKey, float contentDepth) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The height is only a wish, and a lower screen cuts it. With 666 and a depth of 150, a screen
  // that is high enough gets a content of 740 by 516.
  _frame->setContentSize({750, std::min(frameHeight, height())});
  addTitle(ui::text(titleKey), 30);
  addCloseButton();
  _content = ui::put(_frame, ui::group({_frame->width() - 10, _frame->height() - contentDepth}), {5, 5});
  // Goes through the virtual showNewCounts, so a popup that has more to refresh than its content
  // can do so on a new day too.
  NewDay::tell(this, [this] { showNewCounts(); });
  return true;
}

void PopupPetEquipBoxes::hide() {
  // Runs at each closing, whether or not a box was opened, and before the popup goes.
  if (_redraw) _redraw();
  DelegatePopup::hide();
}

// --- Building -----------------------------------------------------------------------------------

void PopupPetEquipBoxes::clearContent() {
  // Takes the three buttons away as well, so enableUseButtons must wait until uiControls has made
  // new ones.
  _content->removeAll();
  _isEvent = PetManager::isEquipBoxEvent();
}

void PopupPetEquipBoxes::uiControls(float top) {
  uiCounts(top - 45);
  uiMileage(top - 5);
  Node* menu = ui::addMenu(_content);
  uiHelp(menu, top - 20);
  // While the event runs, the first two buttons open event boxes, and none opens normal ones.
  const E_PET_BOX_TYPE usual = _isEvent ? E_PET_BOX_TYPE::EVENT : E_PET_BOX_TYPE::NORMAL;
  // Buttons are placed by their middle, so 20 + 110 = 130 leaves 20 to the edge. In a content 740
  // wide they stand at 130, 370 and 610, with 20 between them.
  const float side = 20 + useButtonSize.width / 2;
  _singleButton = uiUseButton(menu, 1, usual, side);
  _tripleButton = uiUseButton(menu, 3, usual, _content->width() / 2);
  _specialButton = uiUseButton(menu, 1, E_PET_BOX_TYPE::SPECIAL, _content->width() - side);
  // New buttons still need this call, because it switches off the triple one when the mileage is
  // full.
  enableUseButtons(true);
}

void PopupPetEquipBoxes::uiCounts(float top) {
  float y = top;
  const auto addCount = [&](const char* icon, E_PET_BOX_TYPE type) {
    ui::fit(ui::put(_content, ui::pixelArt(icon, 1), {45, y}), 66);
    CText* label = ui::put(_content, ui::outlinedLabel("", {.size = 28}), {84, y}, {0, 0.5f});
    // The game's shop can be opened on top of this popup, and has boxes too.
    addRefresher(label, 0.25f, [label, type] {
      label->setString("x" + std::to_string(PetManager::getInstance()->getEquipBoxCount(type)));
    });
    // Each call moves y down for the next, so the order of the calls is the order on the screen.
    y -= 64;
    return label;
  };
  addCount("Assets/icon/icon_pet_equipment_2.png", E_PET_BOX_TYPE::SPECIAL);
  CText* normal = addCount("Assets/icon/icon_pet_equipment.png", E_PET_BOX_TYPE::NORMAL);
  // Outside the event two rows are enough. During it the normal boxes are greyed and struck
  // through, and a third row shows those of the event.
  if (!_isEvent) return;
  normal->setTextColor(Rgb{150, 150, 150});
  normal->label()->setStrikeThrough(true);
  ui::put(_content, ui::outlinedLabel(ui::text("t_pet_equip_restrict"), {.size = 22}),
          normal->position() + Vec2(normal->width() + 10, 0), {0, 0.5f});
  addCount("Assets/icon/icon_pet_equipment_event.png", E_PET_BOX_TYPE::EVENT);
}

void PopupPetEquipBoxes::uiMileage(float top) {
  const PetManager* pets = PetManager::getInstance();
  Sprite* gauge = ui::put(_content, Sprite::create("Assets/ui/pet/boost_progress_1_1.png"),
                          {_content->width() / 2, top}, {0.5f, 1});
  // A full gauge plays its own pictures and needs neither bar nor caption.
  if (pets->isEquipBoxMileageFull()) {
    gauge->run(action::forever(ui::play("Assets/ui/pet/boost_progress_2_%d.png", 22)));
    return;
  }
  // The bar keeps a gap to its end, so that it never looks full before it is.
  constexpr float gap = 10;
  ProgressBar* bar = ui::addFill(gauge, "Assets/ui/pet/boost_progress_1_2.png");
  bar->setName("MILEAGE");
  // With a maximum of 100, a mileage of 99 fills 9900 / 110 = 90 percent. The gap also keeps the
  // divisor above zero if the maximum is 0.
  bar->setPercent(100 * static_cast<float>(pets->getEquipBoxMileage()) /
                  (static_cast<float>(pets->getEquipBoxMileageMax()) + gap));
  ui::put(gauge, ui::outlinedLabel(ui::text("t_pet_equip_box_boost"), {.size = 20}), ui::middle(gauge));
}

void PopupPetEquipBoxes::uiHelp(Node* menu, float top) {
  auto* help = ui::button("Assets/ui_common/icon_help.png", [](Ref*) { showRules(boxText::guide()); });
  ui::put(menu, help, {_content->width() - 45, top}, {1, 1})->setName("HELP");
  ui::put(help, ui::outlinedLabel(ui::text("t_ui_costume_info"), {.size = 20}), {help->width() / 2, 0},
          {0.5f, 1});
}

void PopupPetEquipBoxes::showRules(const std::string& text) {
  PopupDefault* rules = PopupDefault::showNoticeText(text);
  rules->setContentSize({655, 825});
  rules->setAlignment(Align::start, Align::centre);
}

MenuItem* PopupPetEquipBoxes::uiUseButton(Node* menu, int count, E_PET_BOX_TYPE type, float x) {
  const bool isSpecial = type == E_PET_BOX_TYPE::SPECIAL;
  const std::string caption =
      isSpecial ? ui::text("t_pet_equip_box_name_2") + "\n" + ui::text("t_ui_prison_use")
                : ui::text("t_pet_equip_box_name_1") + "\n" + ui::text("t_pet_equip_use", count);
  auto* button = ui::wideButton(
      isSpecial ? "Assets/ui_common/btn_special_box_1_1.png" : "Assets/ui_common/btn_1_1_on.png",
      useButtonSize, [this, count, type](Ref*) { onUseBox(count, type); });
  button->setDisabledImage(NineSlice::create("Assets/ui_common/btn_off.png", {}, useButtonSize));
  ui::put(button, ui::label(caption, {.box = useButtonSize + Size(-10, -5)}), ui::middle(button));
  button->setName(isSpecial ? "BOX_USE_SP" : "BOX_USE_" + std::to_string(count));
  if (isSpecial) decorateSpecial(button);
  // Holds for the special button too, as it also opens a single box.
  if (count == 1 && PetManager::getInstance()->isEquipBoxMileageFull()) {
    addPulse(button, "Assets/ui_common/btn_1_10_on.png");
    ui::put(button, Sprite::create("Assets/ui/pet/boost_1_2.png"), {15, button->height() - 15})
        ->setScale(0.7f);
  }
  return ui::put(menu, button, {x, 14}, {0.5f, 0});
}

void PopupPetEquipBoxes::enableUseButtons(bool isEnabled) {
  // Needs all three buttons, so it may be called only after uiControls. Passing true still leaves
  // the triple one off while the mileage is full.
  _singleButton->setEnabled(isEnabled);
  // The boost is for one box only.
  _tripleButton->setEnabled(isEnabled && !PetManager::getInstance()->isEquipBoxMileageFull());
  _specialButton->setEnabled(isEnabled);
}

// --- Before an opening --------------------------------------------------------------------------

bool PopupPetEquipBoxes::checkBoxes(int count, E_PET_BOX_TYPE type) {
  // The button may have been drawn while the event still ran. The counts are then asked for anew,
  // and the redraw that follows offers normal boxes.
  if (type == E_PET_BOX_TYPE::EVENT && !PetManager::isEquipBoxEvent()) {
    PopupDefault::showNotice("t_ui_draw_msg_1");
    askCounts();
    return false;
  }
  // The stock must cover the whole press: two boxes aren't enough for the triple button.
  if (PetManager::getInstance()->getEquipBoxCount(type) >= count) return true;
  if (type == E_PET_BOX_TYPE::SPECIAL) {
    PopupPetEquipBoxPurchase* offer = PopupPetEquipBoxPurchase::create();
    // After a purchase the server is asked for the counts, and their answer redraws the content.
    offer->setCallback(whileAlive(this, [this] { askCounts(); }));
    offer->show();
  } else {
    onBoxShop();
  }
  return false;
}

void PopupPetEquipBoxes::askCounts() {
  // Redraws whether or not the request succeeded, from what the manager holds by then.
  PetManager::getInstance()->requestEquipBoxInfo(whileAlive(this, [this](bool) { showNewCounts(); }));
}

bool PopupPetEquipBoxes::checkRoom(int count, E_PET_BOX_TYPE type) {
  const PetManager* pets = PetManager::getInstance();
  const int fullPieces = pets->getPetEquipMaxUseCount();
  // No opening if each piece is full, which is also the result for an empty list, as 0 >= 0.
  if (fullPieces >= std::ssize(pets->GetPetEquipData())) {
    PopupDefault::showNotice("t_pet_equip_warn_limit_3");
    return false;
  }
  // Of 20 pieces, 20 full ones stop the opening, none let it through, and 7 lead to the warning
  // unless it is silenced.
  if (fullPieces == 0 || PopupPetEquipUseMaxWarning::isSilenced()) return true;
  PopupPetEquipUseMaxWarning* warning = PopupPetEquipUseMaxWarning::create(count, type);
  warning->setCallback(
      whileAlive(this, [this](int boxes, E_PET_BOX_TYPE kind) { callbackUseBox(boxes, kind); }));
  warning->show();
  // False here only means not yet: if the player agrees, the warning itself calls callbackUseBox
  // with the count and the kind.
  return false;
}
