// The top of the pet-equipment scene: the room with the hero and his pets, and what the collection earns.

#include <cmath>

#include "engine/nodes/NineSlice.h"
#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"

namespace {

// Factor for the room's pixel art. It also turns the unscaled height of the front picture into the
// height of the room, so both uses have to stay the same.
constexpr float roomScale = 4;
constexpr float figureScale = 0.75f;
// The formulas give 0 for an empty collection, which leaves the damage as it is.
constexpr double noBonus = 1;

// The factor outgrows its decimals with the levels of the collection.
std::string damageBonusText() {
  // Up to a total of 319 levels the factor is written with two decimals; from 320 on shortNumber
  // writes it.
  constexpr int lastSmallTotal = 319;
  const PetManager* pets = PetManager::getInstance();
  const double factor = std::max(pets->getPetEquipCollectEffect(), noBonus);
  if (pets->getPetEquipCollectLevelTotal() > lastSmallTotal) return TovUtils::shortNumber(factor);
  // Rounded down before printing, so the text does not promise more than the player has: 1.239
  // becomes 1.23, where "%.2f" alone would print 1.24.
  return SafeFormat::fill("%.2f", std::floor(factor * 100) / 100);
}

}  // namespace

void PetEquipScene::uiRoom() {
  Sprite* back = ui::pixelArt("Assets/battle_bg/prison/pet_equipment_room_1.png", roomScale);
  Sprite* front = ui::pixelArt("Assets/battle_bg/prison/pet_equipment_room_2.png", roomScale);
  _room = ui::put(this, ui::group({width(), front->height() * roomScale}), {0, height()}, {0, 1});
  for (Sprite* picture : {back, front}) {
    // Stretches the width alone, to fill the scene: a picture 180 wide gets a factor of 4 in a
    // scene 720 wide. The check keeps a sprite without a picture out of the division.
    if (picture->hasPicture()) picture->setScaleX(width() / picture->width());
    ui::put(_room, picture, ui::middle(_room));
  }
  // The figures are added after both pictures and before the title and the buttons, so they stand
  // in front of the room and cover none of the controls.
  uiPet(_room);

  const float top = _room->height();
  Sprite* plate = ui::put(_room, Sprite::create("Assets/ui_common/base_text_1_2.png"),
                          {width() / 2, top - 10}, {0.5f, 1});
  ui::put(plate, ui::outlinedLabel(ui::text("t_pet_equip_title"), {.size = 28}, 1), ui::middle(plate));
  ui::put(_room, ui::label(ui::text("t_pet_equip_activelimit"), {.size = 22}), {width() / 2, 2}, {0.5f, 0});

  _closeButton = ui::button("Assets/ui/costume/btn_exit_2.png", [this](Ref*) { onClickClose(); });
  ui::put(ui::addMenu(_room), _closeButton, {width() - 70, top - 100})->setName("CLOSE");

  // The empty panel has to exist before the next call, which fills it. Later calls from uiRedraw
  // reuse the same panel.
  _bonusPanel = ui::put(_room, NineSlice::create("Assets/ui_common/popup_mini_scale2_7.png", {}, {256, 217}),
                        {width(), 0.3f * _room->height()}, {1, 0.5f});
  uiPetEquipBonusEffect();
}

void PetEquipScene::uiPet(Node* room) {
  // Where their feet are, from the back of the room to its front.
  constexpr std::pair<E_PET, Vec2> places[] = {
      {pet::dragon, {325, 165}},   {pet::hong, {240, 150}},   {pet::handsome, {60, 135}},
      {pet::princess, {150, 135}}, {pet::puriring, {70, 84}}, {pet::hamster, {155, 84}},
      {pet::mole, {245, 84}},      {pet::chick, {330, 84}},
  };
  for (const auto& [kind, feet] : places) {
    // Asks for the pets of E_PLACE::NORMAL, not of _place. The spot of a pet that the player lacks
    // stays empty, and the others do not move up.
    if (!UserInfo::getInstance()->getPet(E_PLACE::NORMAL, kind)) continue;
    Pet* actor = ui::put(room, Pet::create(kind), feet, {0.5f, 0});
    actor->setScale(figureScale);
    actor->pose();
  }

  Model::Hero* hero = Model::Hero::create(E_PLACE::NORMAL);
  hero->setTalkShow(false);
  hero->setMotion(0, 0);
  hero->actionRun();
  hero->getLayerCharacter()->setScale(figureScale);
  ui::put(room, hero, {520, 96});
}

void PetEquipScene::uiPetEquipBonusEffect() {
  const PetManager* pets = PetManager::getInstance();
  // All lines are built anew on each call; without this the new numbers would be drawn over the
  // old ones.
  _bonusPanel->removeAll();
  float y = _bonusPanel->height() - 30;
  ui::put(_bonusPanel, ui::label(ui::text("t_pet_equip_desc_title_1"), {.size = 26, .color = ui::gold}),
          {_bonusPanel->width() / 2, y});
  // Captures y by reference, so each call moves on from the line before. In a panel 217 high the
  // heading is at 187 and the lines follow at 142, 112, 72 and 42.
  const auto addLine = [&](float step, const std::string& line, Rgb color) {
    const ui::Look look{.size = 20,
                        .color = color,
                        .box = {_bonusPanel->width() - 25, 0},
                        .horizontal = Align::start,
                        .wraps = false};
    ui::put(_bonusPanel, ui::label(line, look), {15, y -= step}, {0, 0.5f});
  };
  addLine(45, ui::text("t_pet_equip_desc_content_3", pets->getPetEquipCollectLevelTotal()), ui::dimText);
  addLine(30, ui::text("t_pet_equip_box_dmgbonus") + " x" + damageBonusText(), Rgb::white);
  addLine(40, ui::text("t_pet_equip_desc_content_2"), ui::dimText);
  // The cast drops the decimals, so 2.9 is shown as 2. The lower bound is applied before it and
  // keeps the number at 1 or more.
  const auto ofHero = static_cast<long long>(std::max(pets->getPetEquipCollectEffectTamrin(), noBonus));
  addLine(30, ui::text("t_pet_equip_effect_per_tamrin", ofHero), Rgb::white);
}
