/*
 * Takes a level-up from the check of copies to the redraw, for both popups of a piece. The
 * subclass calls checkCopies and then requestLevelUp, and responseLevelUp sorts the answer:
 * applied runs the callback and the subclass's showNewLevel, refused fetches the equipment data
 * again, failed shows a notice. Level and amount are read through piece() each time, so no copy of
 * them can go stale here.
 */
#include "game/pets/equipment/PopupPetEquipPiece.h"

#include "game/core/SoundManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/equipment/CellPetEquip.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

using Outcome = PetManager::Outcome;

PopupPetEquipPiece::PopupPetEquipPiece() = default;
PopupPetEquipPiece::~PopupPetEquipPiece() = default;

bool PopupPetEquipPiece::initPiece(CellPetEquip* cell, float frameHeight) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _cell = cell;
  _frame->setContentSize({750, frameHeight});
  _frame->setAnchor(0.5f, 1);
  _frame->setY(height());
  addTitle(piece().getName());
  addCloseButton();
  return true;
}

const InfoPetEquip& PopupPetEquipPiece::piece() const {
  return *_cell->getEquipInfo();
}

int PopupPetEquipPiece::copiesNeeded() const {
  return PetManager::getInstance()->getPetEquipLevelUpData(piece().getLevel());
}

// Only compares and spends nothing. requestLevelUp does not repeat the test, so a caller has to
// make it first.
bool PopupPetEquipPiece::checkCopies() const {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  if (piece().getAmount() >= copiesNeeded()) return true;
  PopupDefault* notice =
      PopupDefault::create(ui::text("t_pet_equip_levelup"), ui::text("t_pet_equip_levelup_error"));
  notice->addButton(ui::text("t_ui_yes"));
  notice->show();
  return false;
}

void PopupPetEquipPiece::requestLevelUp() {
  PetManager::getInstance()->requestPetEquipLevelUp(
      piece().getIdx(), PopupLoading::whenAnswered(this, &PopupPetEquipPiece::responseLevelUp));
}

void PopupPetEquipPiece::responseLevelUp(Outcome outcome) {
  if (outcome == Outcome::FAILED) PopupDefault::showNotice("t_ui_error_2");
  // The server knows other levels or copies than this device.
  if (outcome == Outcome::REFUSED)
    PetManager::getInstance()->requestPetEquipData(
        PopupLoading::whenAnswered(this, &PopupPetEquipPiece::responsePetEquipData));
  if (outcome != Outcome::APPLIED) return;
  // The callback goes first because showNewLevel may close the popup that owns it, as
  // PopupPetEquipLevelup does. Calling an empty std::function would throw, hence the test.
  if (_onRaised) _onRaised();
  showNewLevel();
}

void PopupPetEquipPiece::responsePetEquipData(Outcome outcome) {
  if (outcome == Outcome::FAILED) PopupDefault::showNotice("t_ui_error_2");
  if (outcome != Outcome::APPLIED) return;
  _cell->drawAllCell();
  hide();
}
