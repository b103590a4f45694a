/*
 * Lists the steps of a pet's evolution and pays gems for those it has reached. Two numbers from
 * UserInfo decide how a row looks: the level reached and the number of steps already claimed. A
 * tap on the reward button raises the claimed number by one, pays the gems and rebuilds the list
 * where it stands.
 */
#include "game/pets/popup/LayerPetEvolution.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PetTexts.h"
#include "game/player/UserInfo.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"

namespace {

constexpr int gemsOfStep = 100;
constexpr Rgb passedFloor{89, 166, 195}, currentFloor{255, 226, 150};

}  // namespace

int LayerPetEvolution::numberOfCellsInTableView(TableView*) {
  return PetManager::maxEvolution;
}

TableViewCell* LayerPetEvolution::tableCellAtIndex(TableView* table, int index) {
  const PetManager* pets = PetManager::getInstance();
  // Rows count from 0 and steps from 1. Below, the effect is looked up by step but the floor by
  // index, so the first row asks for effect 1 and floor 0.
  const int step = index + 1;
  const int level = UserInfo::getInstance()->getPetEvolutionLevel(_place, _pet);
  const auto color = [&](Rgb ofReached) { return step > level ? unreached : ofReached; };

  TableViewCell* cell = table->takeEmptyCell();
  const char* picture =
      step == level ? "Assets/ui_common/list_bg_s_1_2.png" : "Assets/ui_common/list_bg_s_1_1.png";
  Node* row = ui::put(cell, NineSlice::create(picture, {10, 40, 10, 10}, {width(), 78}), {0, 2}, {0, 0});
  const float upperLine = row->height() - 17;
  ui::put(row, ui::label(petText::evolution(step), {.size = 22, .color = color(Rgb::white)}), {20, upperLine},
          {0, 0.5f});
  const ui::Look effect{
      .color = color(ui::gold), .box = {500, 40}, .horizontal = Align::start, .wraps = false};
  ui::put(row, ui::label(pets->getPetEvolutionExplain(_place, _pet, step), effect), {20, 26}, {0, 0.5f});
  const std::string floor = ui::text("t_ui_pet_msg_6_1", pets->getPetEvolutionFloor(_place, _pet, index) - 1);
  ui::put(row, ui::label(floor, {.size = 22, .color = color(step == level ? currentFloor : passedFloor)}),
          {row->width() - 10, upperLine}, {1, 0.5f});
  if (step <= level) uiReward(row, step);
  return cell;
}

void LayerPetEvolution::uiReward(Node* row, int step) {
  const Vec2 place(row->width() - 71, 26);
  const int claimed = UserInfo::getInstance()->getPetEvolutionReward(_pet);
  if (step <= claimed) ui::fit(ui::put(row, Sprite::create("Assets/ui_common/btn_check_01.png"), place), 40);
  // Rewards are claimed strictly in order. With level 5 and 2 steps claimed, steps 1 and 2 have a
  // check mark, step 3 has the button, and 4 and 5 show neither until their turn comes.
  if (step != claimed + 1) return;
  auto* button =
      ui::button("Assets/ui/pet/btn_pet_reward_1_1.png", [this, step](Ref*) { onClickReward(step); });
  ui::put(ui::addMenu(row), button, place)->setName("PET_REWARD");
  ui::put(button, ui::amount(E_ITEMS::GEM, gemsOfStep, {.iconSide = 28, .textSize = 22}), ui::middle(button));
}

void LayerPetEvolution::onClickReward(int step) {
  UserInfo* user = UserInfo::getInstance();
  const int claimed = user->getPetEvolutionReward(_pet);
  // Both numbers are read again at the tap. If the same button reports twice, the second call
  // finds its step already claimed and pays nothing.
  if (step > user->getPetEvolutionLevel(_place, _pet) || step <= claimed) return;
  user->setPetEvolutionReward(_pet, claimed + 1, true);
  ItemsManager::getInstance()->setReward(E_ITEMS::GEM, 0, gemsOfStep, true);
  drawList();
}
