/*
 * Builds the strip of four pet pieces with a preset button and a scene button, keeps its pictures
 * in step with UserInfo, and answers touches. init places the children and ends with redrawSlot,
 * which reads the worn pieces afresh on each call; the cell stores no copy of them, so redrawSlot
 * has to run after any change. The touch handlers ask which layer is running, so the same slot
 * chooses a table in the equipment scene but shows a toast on the main stage.
 */
#include "game/growth/pets/CellPetEquipSlot.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/draw/Texture.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/E_REFRESH_REDDOT.h"
#include "game/core/UtilsRect.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/growth/Cell.h"
#include "game/growth/dungeons/Leaving.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/pets/equipment/PetEquipScene.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/PictureButton.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupToast.h"

namespace ModelCell {
namespace {

// The floor that opens each slot. The list must stay in rising order, because getAvailableSlot
// runs a binary search on it.
constexpr int slotFloors[CellPetEquipSlot::slotCount] = {100, 300, 750, 2000};
constexpr const char* emptySlot = "Assets/ui/pet/btn_pet_icon_slot1_1.png";
constexpr const char* closedSlot = "Assets/ui/pet/btn_pet_icon_slot2_1.png";
constexpr const char* filledSlot = "Assets/ui/pet/btn_pet_icon_slot3_1.png";

// Null when a different kind of layer is running, so callers use it both as a test and to reach
// the screen.
template <class Screen>
Screen* running() {
  return dynamic_cast<Screen*>(UtilsScene::getRunningLayer());
}

int highestFloor() {
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL);
}

// Presets count from 0 but their pictures from 3, so preset 2 shows btn_pet_icon_slot4_5.png.
// Picture 2 of that series belongs to the scene button.
std::string presetPicture() {
  return SafeFormat::fill("Assets/ui/pet/btn_pet_icon_slot4_%d.png",
                          UserInfo::getInstance()->getPetEquipPreset() + 3);
}

void setPixelArt(Sprite* sprite, const std::string& picture) {
  sprite->setPicture(picture);
  // The setting belongs to the texture, not to the sprite, so it has to follow the change of
  // picture. A sprite without a texture is left alone.
  if (sprite->texture()) sprite->texture()->setPixelated(true);
}

}  // namespace

int CellPetEquipSlot::getRequireFlor(int slot) {
  return slot >= 0 && slot < slotCount ? slotFloors[slot] : 0;
}

int CellPetEquipSlot::getAvailableSlot() {
  // The index of the first floor beyond the player's highest equals the number of open slots. A
  // highest floor of 299 stops at the 300 and gives 1; exactly 300 stops at the 750 and gives 2;
  // from 2000 on the search runs to the end and gives 4.
  return static_cast<int>(std::ranges::upper_bound(slotFloors, highestFloor()) - slotFloors);
}

Sprite* CellPetEquipSlot::createEventMark() {
  constexpr const char* first = "Assets/ui/pet/event1_1.png";
  Sprite* mark = Sprite::create(first);
  // After its five pictures the sign returns to the first one and rests there for half a second
  // before the next round.
  mark->run(action::forever(action::sequence(ui::play("Assets/ui/pet/event1_%d.png", 5),
                                             action::animate(Animation::create({first}, 0.1f)),
                                             action::wait(0.5f))));
  return mark;
}

// --- Building -----------------------------------------------------------------------------------

bool CellPetEquipSlot::init(E_PLACE place, bool isInScene) {
  if (!TableViewCell::init()) return false;
  // Both are set before any child is made: addSceneButton reads _isInScene, and redrawSlot reads
  // _place.
  _place = place;
  _isInScene = isInScene;
  setContentSize({UtilsRect::getVisibleSize().width, Cell::rowHeight});
  const Vec2 middle(width() / 2, height() / 2);
  // A touch beside the buttons reaches nothing below.
  ui::put(this, Button::create(), middle)->setContentSize(contentSize());

  const Size size(width() * 0.98f, height() * 0.95f);
  NineSlice* background = ui::put(this, NineSlice::create("Tov/10x10.png", {}, size), middle);
  background->setColor({29, 41, 51});
  Node* menu = ui::addMenu(background);

  _presetButton = ui::swellingButton(presetPicture(), [this](Ref* sender) { switchPreset(sender); });
  ui::put(menu, _presetButton, {-10, size.height / 2}, {0, 0.5f})->setName("PET_PRESET");
  addSceneButton(menu, {size.width + 10, size.height / 2});
  // The preset button's right edge lies at its width less 10, so the slots start 16 units inside
  // that edge, moved right by 0.7% of the strip. This needs the finished preset button, so it
  // comes first.
  const float firstSlot = _presetButton->width() - 26 + 0.007f * size.width;
  for (int i = 0; i < slotCount; ++i)
    addSlot(menu, i, {firstSlot + 123 * static_cast<float>(i), size.height / 2});
  _slots[0].marker->setVisible(isInScene);
  redrawSlot();
  return true;
}

void CellPetEquipSlot::addSceneButton(Node* menu, Vec2 position) {
  // Settled once, when the cell is built. The picture, the caption and the visibility below all
  // follow from it, and don't change if the event starts or ends later.
  const bool leadsToBoxes = _isInScene && PetManager::isEquipBoxEvent();
  const char* picture = leadsToBoxes ? "Assets/ui/pet/event_btn_pet_icon_slot1_1.png"
                                     : "Assets/ui/pet/btn_pet_icon_slot4_2.png";
  _sceneButton = ui::swellingButton(picture, [this](Ref* sender) { goPetEquipScene(sender); });
  ui::put(menu, _sceneButton, position, {1, 0.5f})->setName("PET_EQUIP");
  // Inside the scene it leads nowhere but during the event.
  _sceneButton->setVisible(!_isInScene || leadsToBoxes);

  const Size size = _sceneButton->contentSize();
  if (!leadsToBoxes)
    ui::put(_sceneButton, Sprite::create("Assets/ui/pet/btn_pet_icon_slot_equipment.png"),
            {size.width / 2, size.height / 2});
  const std::string name = ui::text(leadsToBoxes ? "t_pet_equip_randombox_popup" : "t_pet_equip");
  const ui::Look look{.size = 20, .color = {255, 239, 158}, .box = {size.width * 0.7f, 30}, .wraps = false};
  ui::put(_sceneButton, ui::label(name, look), {size.width / 2, size.height / 4});

  if (PetManager::isEquipBoxEvent())
    ui::put(_sceneButton, createEventMark(), {size.width / 2, size.height}, {0.5f, 1});
  // The red dot points the way into the scene, so it is added and registered only for the button
  // outside it.
  if (_isInScene) return;
  UIReddot* dot = addReddot(_sceneButton, {size.width - 8, size.height - 8}, {1, 1}, false);
  RefreshReddotManager::getInstance()->addUI(E_REFRESH_REDDOT::PET_EQUIP_BOX, dot);
}

void CellPetEquipSlot::addSlot(Node* menu, int index, Vec2 position) {
  Slot& slot = _slots[index];
  slot.button = ui::put(menu, ui::swellingButton(emptySlot, [this](Ref* sender) { onClickSlot(sender); }),
                        position, {0, 0.5f});
  // onClickSlot reads the slot's index back from this tag.
  slot.button->setTag(index);
  slot.button->setName("PET_SLOT_" + std::to_string(index));
  const Size size = slot.button->contentSize();
  slot.piece = ui::put(slot.button, Sprite::create(), {size.width / 2, size.height / 2});
  slot.piece->setScale(2);
  slot.pet = ui::put(slot.button, Sprite::create(), {size.width * 0.23f, 30});
  slot.pet->setScale(2.1f);
  slot.marker =
      ui::put(slot.button, Sprite::create("Assets/ui/pet/btn_pet_icon_slot1_2.png"), {0, 0}, {0, 0});
  slot.marker->setVisible(false);
}

void CellPetEquipSlot::redrawSlot() {
  const UserInfo* user = UserInfo::getInstance();
  const int openSlots = getAvailableSlot();
  for (int i = 0; i < slotCount; ++i) {
    const Slot& slot = _slots[i];
    // A piece of 0 means that nothing is worn in the slot.
    const int piece = user->getPetEquipSlot(i);
    const bool isFilled = piece != 0;
    // Being closed outweighs being filled: with two slots open, slots 2 and 3 get the closed
    // picture whatever they hold.
    ui::setButtonPicture(slot.button, i >= openSlots ? closedSlot : isFilled ? filledSlot : emptySlot);
    slot.piece->setVisible(isFilled);
    slot.pet->setVisible(isFilled);
    if (!isFilled) continue;

    // Only the first five pets look different once they have evolved.
    const E_PET wearer = piece / 100;
    const bool hasEvolved = wearer <= pet::puriring && user->getPetEvolutionLevel(_place, wearer) >= 1;
    setPixelArt(slot.piece, SafeFormat::fill("Assets/ui/pet/icon_equip/icon_pet_equip_%d.png", piece));
    setPixelArt(slot.pet,
                SafeFormat::fill("Assets/ui/pet/peticon_0%d_s1_%d.png", wearer, hasEvolved ? 2 : 1));
  }
}

// --- Touches ------------------------------------------------------------------------------------

void CellPetEquipSlot::switchPreset(Ref*) {
  UserInfo* user = UserInfo::getInstance();
  // Goes round 0, 1, 2 and back to 0. The new preset is stored first, because presetPicture reads
  // it from UserInfo.
  user->setPetEquipPreset((user->getPetEquipPreset() + 1) % presetCount, true);
  ui::setButtonPicture(_presetButton, presetPicture());
  redrawSlot();
  // Some pieces change how often a pet acts.
  if (auto* stage = running<HelloWorld>()) stage->redrawPetCoolTime();
}

void CellPetEquipSlot::onClickSlot(Ref* sender) {
  const auto* button = static_cast<Node*>(sender);
  const int index = button->tag();
  const bool isOpen = index < getAvailableSlot();
  // In the equipment scene a touch chooses the table for this slot, open or not. The marker moves
  // to the slot only if it is open; on a closed one all markers disappear.
  if (auto* scene = running<PetEquipScene>()) {
    scene->setTable(index);
    for (int i = 0; i < slotCount; ++i) _slots[i].marker->setVisible(i == index && isOpen);
    return;
  }

  const Vec2 top = button->toWorld({button->width() / 2, button->height()});
  // A closed slot names the floor that opens it, just above the button, such as 750F for slot 2.
  if (!isOpen)
    return PopupToast::showImmediately(std::to_string(getRequireFlor(index)) + "F", top.x, top.y + 10);

  const PetManager* pets = PetManager::getInstance();
  const int piece = UserInfo::getInstance()->getPetEquipSlot(index);
  const auto found = pets->GetPetEquipData().find(piece);
  // The details appear only on the main stage, and only for a worn piece that the equipment data
  // knows. The end check has to come before found is read below.
  if (piece == 0 || found == pets->GetPetEquipData().end() || !running<HelloWorld>()) return;
  const std::string text =
      SafeFormat::fill("%s(Lv.%d)\n%s", found->second->getName(), found->second->getLevel(),
                       pets->getPetEquipExplain(found->second, 0));
  PopupToast::showImmediately(text, UtilsRect::getVisibleSize().width / 2, top.y + 20);
}

void CellPetEquipSlot::goPetEquipScene(Ref*) {
  if (running<HelloWorld>()) return leaveForScene(_sceneButton);
  // The event is asked about again at the touch, since the button's visibility dates from when the
  // cell was built. Without an event nothing happens.
  if (auto* scene = running<PetEquipScene>(); scene && PetManager::isEquipBoxEvent()) scene->onClickShowBox();
}

bool CellPetEquipSlot::checkScene() {
  // The login is checked only once the floor is high enough, so a player who is too low gets just
  // the notice about the floor.
  if (highestFloor() > slotFloors[0]) return checkLogin();
  PopupDefault::showNotice("t_pet_equip_require");
  return false;
}

void CellPetEquipSlot::leaveForScene(MenuItem* button) {
  // Nothing is saved and the stage isn't left unless the check passes. Saving comes before
  // leaving.
  if (!checkScene()) return;
  growth::saveBeforeLeaving();
  growth::leaveFor(UtilsScene::PET_EQUIP, button);
}

}  // namespace ModelCell
