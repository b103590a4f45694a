/*
 * Shows one pet of the devil domain and, when the pet is ready for it, a button that buys the next
 * grade. init takes the pet from the row and then builds from top to bottom: uiPet draws the scene
 * and the story, and initBottomUi the skill and the grade box. The grade is asked from UserInfo
 * wherever it is needed instead of being kept, but the views are built once and do not follow a
 * later change. Buying runs from the button through a question to a request to DevilDom.
 */
#include "game/pets/popup/PopupPetDetail.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "game/core/SoundManager.h"
#include "game/devil/CostumeCoins.h"
#include "game/devil/DevilDom.h"
#include "game/devil/cells/CellDevilPet.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PetTexts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/ItemViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

constexpr float pixelScale = 3;

}  // namespace

bool PopupPetDetail::init(ModelCellDevil::CellDevilPet* row) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Has to be set before the building below, which reads texts, pictures and the grade by it.
  _pet = row->getPet();
  _frame->setContentSize({674, 778});
  addTitle(row->title(), 36);
  addCloseButton();
  uiPet();
  initBottomUi();
  return true;
}

int PopupPetDetail::grade() const {
  return UserInfo::getInstance()->getPetGradeDevil(_pet);
}

// --- Building -----------------------------------------------------------------------------------

void PopupPetDetail::uiPet() {
  const Size size = _frame->contentSize();
  // The maps are numbered from 1 with two digits, so the first devil pet gets 01.
  const std::string map =
      SafeFormat::fill("Assets/battle_bg/devil/map_pet_%02d_2.png", _pet - pet::firstDevil + 1);
  ui::put(_frame, ui::pixelArt(map, pixelScale), {size.width / 2, size.height - 75}, {0.5f, 1});

  // The middle of the right column, about 461 in a frame 674 wide. The title plate and the story
  // board both hang from it.
  const float guideX = size.width * 2 / 3 + 12;
  Sprite* plate = ui::put(_frame, Sprite::create("Assets/ui/pet/pet_guide_title.png"),
                          {guideX, size.height - 96}, {0.5f, 1});
  ui::put(plate, ui::label(petText::detail(_pet, petText::TITLE), {.size = 20, .color = {255, 255, 0}}),
          ui::middle(plate));
  Sprite* guide = ui::put(_frame, Sprite::create("Assets/ui/pet/pet_guide_1.png"),
                          {guideX, size.height - 135}, {0.5f, 1});
  // Leaves a margin of 15 at the left and right of the board and 5 above and below.
  const ui::Look look{.size = 20, .box = guide->contentSize() + Size(-30, -10)};
  ui::put(guide, ui::label(petText::detail(_pet, petText::STORY), look), ui::middle(guide));

  // The point on which circle, ring and pet meet, about 168 by 524. The pet is anchored at its
  // feet and added last, so it stands in the middle of the circle and in front of it.
  const Vec2 ground(size.width / 4, size.height * 2 / 3 + 5);
  constexpr Rgb violet{201, 32, 247};
  ui::put(_frame, Sprite::create("Assets/ui/pet/pet_circle1_1.png"), ground)->setColor(violet);
  Sprite* ring = ui::put(_frame, Sprite::create("Assets/ui/pet/pet_circle1_2.png"), ground);
  ring->setColor(violet);
  // Repeats without end and stops only with the ring itself.
  ring->run(action::forever(
      action::animate(Animation::create(numberedPictures("Assets/ui/pet/pet_circle1_%d.png", 2, 3), 0.15f))));
  Pet* figure = ui::put(_frame, Pet::create(_pet), ground, {0.5f, 0});
  figure->setScale(pixelScale);
  figure->pose();
}

void PopupPetDetail::initBottomUi() {
  Node* page = ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_2.png", {}, {630, 368}),
                       {_frame->width() / 2, 22}, {0.5f, 0});
  // The only tab is always the chosen one.
  Node* tab = ui::put(page, NineSlice::create("Assets/ui_common/btn_tap_on.png", {}, {152, 64}),
                      {0, page->height() - 3}, {0, 0});
  ui::put(tab, ui::label(ui::text("t_ui_capability"), {.box = {tab->width() * 0.9f, 0}, .wraps = false}),
          ui::middle(tab));

  Node* description = ui::put(page, NineSlice::create("Assets/ui_common/box.png", {}, {600, 160}),
                              {page->width() / 2, 192}, {0.5f, 0});
  const ui::Look look{.size = 22, .box = {description->width() * 0.9f, 140}, .horizontal = Align::start};
  ui::put(description, ui::label(petText::detail(_pet, petText::CAPABILITY), look), ui::middle(description));
  // The box is put in place first, because uiGrade measures its parts by the size of the box.
  uiGrade(ui::put(page, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {600, 166}),
                  {page->width() / 2, 15}, {0.5f, 0}));
}

void PopupPetDetail::uiGrade(Node* box) {
  Sprite* ribbon =
      ui::put(box, Sprite::create("Assets/ui/pet/pet_guide_2.png"), {0, box->height() - 18}, {0, 1});
  ui::put(ribbon, ui::label(ui::text("t_ui_promo"), {.size = 20}), {10, ribbon->height() / 2}, {0, 0.5f});
  ui::put(box, ui::label(ui::text("t_ui_equip_msg_5", grade()), {.size = 26}), {25, 75}, {0, 0.5f});

  Node* menu = ui::addMenu(box);
  auto* info = ui::button("Assets/ui/pet/btn_pet_info.png", [this](Ref*) {
    PopupDefault::tell(ui::text("t_ui_promo"), petText::detail(_pet, petText::PROMOTION));
  });
  // Makes the area that takes a tap twice as wide and high as the small picture.
  info->setTouchRect(info->contentSize() * 2);
  // The ribbon hangs from its top edge, so half its height is taken off to find its middle, level
  // with the button.
  ui::put(menu, info, {180, ribbon->position().y - ribbon->height() / 2})->setName("PROMOTION_INFO");
  // Decided once, while the popup is built. A pet that cannot rise gets no button at all, not a
  // disabled one.
  if (canBePromoted())
    costumeCoins::showWhenKnown(ui::put(menu, createGradeButton(), {box->width() - 100, box->height() / 2}));
}

// --- The next grade -----------------------------------------------------------------------------

bool PopupPetDetail::canBePromoted() const {
  // The gatekeeper has no promotion. The last grade is ruled out before the level is compared with
  // the highest one of the present grade, so that limit is asked only for grades that have a next
  // one.
  return _pet != pet::gatekeeper && grade() < PetManager::maxGrade &&
         UserInfo::getInstance()->getPetLevel(_place, _pet) ==
             PetManager::getInstance()->getPetMaxLevel(_place, _pet, grade());
}

Node* PopupPetDetail::createGradeButton() {
  Node* button = ui::button("Assets/ui_common/btn_upgrade_bg.png", [this](Ref*) { showPopupPetGrade(); });
  button->setName("PROMOTE");
  const float middle = button->width() / 2;
  ui::put(button, ui::label(ui::text("t_ui_promo"), {.box = {button->width() - 16, 0}, .wraps = false}),
          {middle, button->height() * 0.72f});
  // The price of leaving the present grade. It is only shown here; the request that buys the grade
  // does not carry it.
  const int price = PetManager::getInstance()->getPetGradeUpgradePrice(_place, _pet, grade());
  ui::put(button,
          ui::amount("Assets/icon/icon_coin_2.png", std::to_string(price),
                     {.iconSide = 44, .textSize = 28, .color = {255, 223, 28}}),
          {middle, button->height() * 0.3f});
  return button;
}

void PopupPetDetail::showPopupPetGrade() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // The answer captures nothing of the popup, so it does not depend on the popup still being
  // there. It asks for the domain at that moment, and without one nothing is requested.
  PopupDefault::ask("", ui::text("t_ui_pet_msg_11"), [] {
    if (DevilDom* domain = DevilDom::getInstance()) domain->requestPetGradeCostumeCoin();
  });
}
