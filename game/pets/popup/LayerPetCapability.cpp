/*
 * Draws the page from top to bottom: a box with the pet's description, a box with its evolution
 * and reinforcement, and a shortcut button at the right edge. drawInfo removes everything before
 * it builds, so it can be called again whenever the pet's numbers change. uiStatus reads both
 * levels from UserInfo on each draw, and the page keeps no copy of them.
 */
#include "game/pets/popup/LayerPetCapability.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/growth/pets/CellPetEquipSlot.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PetTexts.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"

namespace {

// depth runs from the top of the box down to the plate. The effect hangs below the plate in a text
// box 44 high, so rows need room for both: uiStatus puts them at 10 and 100.
void addStatus(Node* box, float depth, const std::string& heading, const std::string& effect) {
  Sprite* plate =
      ui::put(box, Sprite::create("Assets/ui/pet/pet_guide_2.png"), {0, box->height() - depth}, {0, 1});
  ui::put(plate, ui::label(heading, {.size = 20}), {10, plate->height() / 2}, {0, 0.5f});
  ui::put(plate, ui::label(effect, {.size = 20, .box = {630, 44}, .horizontal = Align::start}), {15, 0},
          {0, 1});
}

}  // namespace

void LayerPetCapability::drawInfo() {
  removeAll();
  const Vec2 top(width() / 2, height() - 25);
  Node* description =
      ui::put(this, NineSlice::createWithMargin("Assets/ui_common/box.png", 10, {670, 216}), top, {0.5f, 1});
  const ui::Look look{.size = 22, .box = {530, 186}, .horizontal = Align::start};
  ui::put(description, ui::label(petText::detail(_pet, petText::CAPABILITY), look),
          {25, description->height() / 2}, {0, 0.5f});

  uiStatus(ui::put(this, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {670, 186}),
                   top - Vec2(0, description->height() + 25), {0.5f, 1}));

  auto* shortcut = ui::wideButton("Assets/ui_common/btn_shortcuts_3.png", {96, 96},
                                  [this](Ref* sender) { onClickShortcuts(static_cast<MenuItem*>(sender)); });
  ui::put(ui::addMenu(this), shortcut, {width(), top.y}, {1, 1})->setName("PET_SHORTCUT");
  ui::put(shortcut, Sprite::create("Assets/ui/pet/btn_pet_icon_slot_equipment.png"),
          ui::middle(shortcut) - Vec2(0, 16));
}

void LayerPetCapability::uiStatus(Node* box) {
  const PetManager* pets = PetManager::getInstance();
  const std::string none = ui::text("t_pet_d1_none");
  const int step = UserInfo::getInstance()->getPetEvolutionLevel(_place, _pet);
  // Step 0 has no effect yet and would ask for the floor at index -1, so it shows the text for
  // none. Floors are counted from 0 and effects from 1: step 3 takes the floor at index 2 but the
  // effect of 3.
  addStatus(box, 10, petText::evolution(step),
            step == 0 ? none
                      : ui::text("t_ui_pet_msg_6", pets->getPetEvolutionFloor(_place, _pet, step - 1) - 1,
                                 pets->getPetEvolutionExplain(_place, _pet, step)));
  const int level = UserInfo::getInstance()->getPetReinforceLevel(_place, _pet);
  addStatus(box, 100, petText::reinforcement(level),
            level == 0
                ? none
                : ui::text("t_ui_pet_reinforce_total", pets->getPetReinforceTotal(_place, _pet, level)));
}

void LayerPetCapability::onClickShortcuts(MenuItem* button) {
  ModelCell::CellPetEquipSlot::leaveForScene(button);
}
