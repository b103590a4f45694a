/*
 * Opens the detail popup for a pet's row and raises that pet's grade for costume coins.
 * showPetDetail remembers the row in _petRow and the request works on it, so without a popup shown
 * before, the request does nothing.
 */
#include "engine/nodes/Scene.h"
#include "game/devil/CostumeCoins.h"
#include "game/devil/DevilDom.h"
#include "game/devil/cells/CellDevilPet.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PopupPetDetail.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/popups/ShowPopup.h"

void DevilDom::showPetDetail(ModelCellDevil::CellDevilPet& row) {
  // A copy is walked, so a popup that leaves the scene while hiding can't disturb the loop.
  const Vector<Node*> shown = UtilsScene::getRunningScene()->children();
  for (Node* node : shown) {
    if (auto* former = dynamic_cast<PopupPetDetail*>(node)) former->hide();
  }
  _petRow = &row;
  showPopup<PopupPetDetail>(_petRow);
}

void DevilDom::requestPetGradeCostumeCoin() {
  if (!_petRow) return;
  const E_PET pet = _petRow->getPet();
  const int grade = UserInfo::getInstance()->getPetGradeDevil(pet);
  if (grade >= PetManager::maxGrade) return;

  const costumeCoins::Purchase purchase{
      .category = costumeCoins::Purchase::PET_GRADE,
      .coins = PetManager::getInstance()->getPetGradeUpgradePrice(place, pet, grade),
      .subject = pet,
      .step = grade};
  // Pet, grade and row are captured by value, so the purchase stays with them even if _petRow
  // changes before it is done.
  costumeCoins::spend(
      this, purchase, [pet, grade] { UserInfo::getInstance()->setPetGradeDevil(pet, grade + 1, true); },
      [this, row = _petRow] {
        row->follow();
        showPetDetail(*row);
      });
}
