/*
 * Looks after the pets in two separate errands. The first goes through the normal pets, takes
 * their evolution gifts and reinforces them with minerals the next weapon doesn't need. The second
 * changes to the equipment scene, opens all boxes before it turns to the slots, so that new copies
 * count, then raises pieces and wears the best. The small predicates above read the live records,
 * which is why the loops can use them as their condition after each press.
 */
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/pets/CellPetEquipSlot.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

bool hasEvolutionGift(E_PET pet) {
  const UserInfo* user = UserInfo::getInstance();
  // Gifts are taken one evolution at a time: with 2 taken at evolution 5, three are waiting.
  return user->getPetEvolutionReward(pet) < user->getPetEvolutionLevel(place, pet);
}

const PetManager& pets() {
  return *PetManager::getInstance();
}

bool canRaise(const InfoPetEquip& piece) {
  const int level = piece.getLevel();
  // The maximum is tested first, so no price is asked for a level beyond it.
  return level < pets().getPetEquipMaxLevel() && piece.getAmount() >= pets().getPetEquipLevelUpData(level);
}

// He keeps what the next legend needs.
bool canReinforce(E_PET pet) {
  const UserInfo* user = UserInfo::getInstance();
  const int level = user->getPetReinforceLevel(place, pet);
  if (!user->getPet(place, pet) || level >= PetManager::maxReinforcement) return false;
  const auto* next = GameData::getInstance()->GetEquipWeaponInfo(user->getEquipHigh(place) + 1);
  const std::vector<int> price = pets().getPetReinforceUpgradePrice(place, pet, level);
  // Position in the price list is the mineral's number. If a level costs 30 of one and the next
  // weapon 100, he needs 130 of it. Minerals the level doesn't use aren't checked, and without a
  // next weapon nothing is kept back.
  for (E_MINERAL mineral = 0; mineral < std::ssize(price); ++mineral) {
    const int kept = next ? next->getBuyMineCount(mineral) : 0;
    if (price[mineral] > 0 && user->getMineMineralCount(mineral) < price[mineral] + kept) return false;
  }
  return true;
}

}  // namespace

void ScriptedPlayer::visitPets() {
  showTab("PET");
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal && !HasFailure(); ++pet) {
    // A pet with nothing to do is skipped before its window is opened.
    if (!hasEvolutionGift(pet) && !canReinforce(pet)) continue;
    Node* row = find(numbered("PET_", pet));
    scrollTo(row);
    touchAndWait(findBelow(row, "ICON"));
    touchAndWait("PET_TAB_2");
    takeEvolutionGifts(pet);
    touchAndWait("PET_TAB_3");
    while (canReinforce(pet) && !HasFailure()) {
      const int level = UserInfo::getInstance()->getPetReinforceLevel(place, pet);
      touchAndWait("PET_REINFORCE");
      EXPECT_EQ(UserInfo::getInstance()->getPetReinforceLevel(place, pet), level + 1);
    }
    backToStage();
  }
}

void ScriptedPlayer::takeEvolutionGifts(E_PET pet) {
  const Vec2 lowerHalf(scene()->width() / 2, scene()->height() / 4);
  while (hasEvolutionGift(pet) && !HasFailure()) {
    // The last steps lie below the edge.
    if (!find("PET_REWARD")) Input::roll(lowerHalf, scene()->height());
    touchAndWait("PET_REWARD");
  }
}

// --- Their equipment ----------------------------------------------------------------------------

void ScriptedPlayer::visitPetEquipment() {
  // While a festival sells boxes of its own, the others stay locked.
  if (pets().getEquipBoxCount() == 0 || PetManager::isEquipBoxEvent()) return;
  showTab("PET");
  touchAndWait("PET_EQUIP");
  // The scene changes with a fade, so the touch alone doesn't mean that he has arrived.
  waitUntil([] { return isIn(UtilsScene::PET_EQUIP); }, "the pets' equipment");
  openPetBoxes();
  for (int slot = 0; slot < ModelCell::CellPetEquipSlot::slotCount && !HasFailure(); ++slot) {
    touchAndWait(numbered("PET_SLOT_", slot));
    improvePetEquipment(slot);
  }
  touchAndWait("CLOSE");
  waitUntil([] { return isIn(UtilsScene::STAGE); }, "the way back from the pets' equipment");
}

void ScriptedPlayer::openPetBoxes() {
  constexpr int mostSeconds = 10;
  touchAndWait("BOXES");
  while (pets().getEquipBoxCount() > 0 && !HasFailure()) {
    const int before = pets().getEquipBoxCount();
    // The buttons rest while a box opens, and a full gauge boosts only a single one.
    for (int seconds = 0; buttonsCalled("BOX_USE_1").empty() && seconds < mostSeconds; ++seconds) pass(1);
    // Seven boxes go as 3, 3 and 1, as long as the button for three is on offer; without it he
    // opens one at a time.
    const std::vector<Node*> three = before >= 3 ? buttonsCalled("BOX_USE_3") : std::vector<Node*>();
    touchAndWait(three.empty() ? find("BOX_USE_1") : three.front());
    // He is warned once a piece has all its levels.
    if (find("CHECK_BOX")) touchAndWait("USE");
    EXPECT_LT(pets().getEquipBoxCount(), before) << "The box doesn't open";
  }
  pass(1);
  backToStage();
}

// Takes all levels that copies pay for, and puts on the piece with the most.
void ScriptedPlayer::improvePetEquipment(int slot) {
  const InfoPetEquip* best = nullptr;
  for (const auto& [idx, piece] : pets().GetPetEquipData()) {
    // Pieces at level 0 are neither raised nor worn.
    if (piece->getSlot() != slot || piece->getLevel() == 0) continue;
    // Raising comes before the comparison below, so the best is chosen by final levels. On a tie
    // the piece met first stays.
    while (canRaise(*piece) && !HasFailure()) {
      const int level = piece->getLevel();
      touchAndWait(findBelow(find(numbered("PIECE_", idx)), "LEVEL_UP"));
      touchAndWait("RAISE");
      EXPECT_EQ(piece->getLevel(), level + 1) << "Piece " << idx << " gains no level";
    }
    if (!best || piece->getLevel() > best->getLevel()) best = piece;
  }
  const UserInfo* user = UserInfo::getInstance();
  // Only wearing depends on the floor; pieces for a slot that is still closed have been raised all
  // the same.
  const bool isOpen = user->getHighFloor(place) >= ModelCell::CellPetEquipSlot::getRequireFlor(slot);
  if (best && isOpen && user->getPetEquipSlot(slot) != best->getIdx())
    touchAndWait(findBelow(find(numbered("PIECE_", best->getIdx())), "WEAR"));
}
