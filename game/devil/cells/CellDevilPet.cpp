/*
 * Supplies one pet's data to a row that sells its levels for gems. Level and grade come from
 * UserInfo at each call, while names, texts, limits and prices come from PetManager. The grade
 * enters both the limit and the price, so a change of grade affects both the next time they are
 * asked for. Setup ends in follow, which can be called again to pick up changes.
 */
#include "game/devil/cells/CellDevilPet.h"

#include "engine/nodes/Sprite.h"
#include "game/devil/DevilDom.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"

namespace ModelCellDevil {

bool CellDevilPet::init(E_PLACE place, E_PET pet) {
  if (!CellForGems::init()) return false;
  setName("PET_" + std::to_string(pet));
  _place = place;
  _pet = pet;
  setIcon(PetManager::getInstance()->getPetImagePath(place, pet));
  _icon->setScale(1.5f);
  _descriptionLabel->setString(PetManager::getInstance()->getPetExplain(place, pet));
  follow();
  return true;
}

void CellDevilPet::follow() {
  startFollowing(0.5f);
}

void CellDevilPet::onDetailView(Ref*) {
  if (DevilDom* stage = DevilDom::getInstance()) stage->showPetDetail(*this);
}

// --- Levels -------------------------------------------------------------------------------------

int CellDevilPet::grade() const {
  return UserInfo::getInstance()->getPetGradeDevil(_pet);
}

int CellDevilPet::storedLevel() const {
  // A negative stored level counts as 0, so the row works with levels from 0 up.
  return std::max(UserInfo::getInstance()->getPetLevel(_place, _pet), 0);
}

void CellDevilPet::storeLevel(int level) {
  UserInfo::getInstance()->setPetLevel(_place, _pet, level, true);
}

int CellDevilPet::maxLevel() const {
  return PetManager::getInstance()->getPetMaxLevel(_place, _pet, grade());
}

int CellDevilPet::price() const {
  return PetManager::getInstance()->getPetUpgradePrice(_place, _pet, _level, grade());
}

// --- Drawing ------------------------------------------------------------------------------------

std::string CellDevilPet::title() const {
  return PetManager::getInstance()->getPetName(_place, _pet, false);
}

void CellDevilPet::drawTexts() {
  const PetManager* pets = PetManager::getInstance();
  _levelLabel->setString(levelText(_level));
  // The pet's own text is the pattern, and the effect at the row's level fills it.
  _effectLabel->setString(shortened(
      SafeFormat::fill(pets->getPetUpgradeExplain(_place, _pet), pets->getPetEffect(_place, _pet, _level))));
  _topLabel->setString(gainText());
}

std::string CellDevilPet::gainText() const {
  constexpr int flashSlowsAt = 50;
  switch (_pet) {
    case pet::penguin:
      return "+50%";
    case pet::hedgehog:
      return "+0.1%";
    case pet::gatekeeper:
      return ui::text("t_pet_d2_gain_gatekeeper");
    default:
      // Level 49 still shows +1%, level 50 is the first to show +0.4%.
      return _level < flashSlowsAt ? "+1%" : "+0.4%";
  }
}

}  // namespace ModelCellDevil
