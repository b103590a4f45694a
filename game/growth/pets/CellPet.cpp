/*
 * Fills in the pet side of a row whose buying and levelling are driven by CellForGems through the
 * overridden methods. Levels are read from and stored in UserInfo, while PetManager supplies
 * names, prices, limits and effects. A pet that is already owned goes on the stage when its row is
 * made, and a new one when it is taken. Until then the row shows a hint with the floor and a badge
 * with the floors left, both of which drawButton switches on and off.
 */
#include "game/growth/pets/CellPet.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/E_REFRESH_REDDOT.h"
#include "game/core/items/RefreshReddotManager.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/UpgradeBtn.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PopupPetDefault.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/ExtraStrikes.h"
#include "game/stage/HelloWorld.h"
#include "game/story/StoryManager.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCell {
namespace {

// The story that tells how each pet joins, from the chick on.
constexpr int stories[] = {2, 3, 4, 5, 11, 28, 30, 29};
// Only the devil world's pets have other grades.
constexpr int firstGrade = 1;

bool isNormal(E_PET which) {
  return which >= pet::firstNormal && which <= pet::lastNormal;
}

}  // namespace

// The base comes first, as the steps below hang their nodes on its button and background. An empty
// row ends before the level is looked up, so it neither puts a pet on the stage nor starts
// following.
bool CellPet::init(E_PLACE place, E_PET pet) {
  if (!CellForGems::init()) return false;
  setName("PET_" + std::to_string(pet));
  _place = place;
  _pet = pet;
  _upgrade->setUpgradeLabelPositionCenter();
  addReddots();
  addFloorHint();
  if (pet == 0) return true;
  if (storedLevel() > 0) putOnStage();
  startFollowing(0.5f);
  return true;
}

void CellPet::addReddots() {
  if (!isNormal(_pet)) return;
  for (const auto first : {E_REFRESH_REDDOT::PET_EVOLUTION_CHICK, E_REFRESH_REDDOT::PET_REINFORCE_CHICK}) {
    // Relies on the topics of each group standing in the same order as the pets: the chick takes
    // the group's first topic, and the pet numbered two higher takes the third.
    const auto topic = static_cast<E_REFRESH_REDDOT>(static_cast<int>(first) + _pet - pet::chick);
    RefreshReddotManager::getInstance()->addUI(
        topic, addReddot(_iconButton, {3, _iconButton->height() - 3}, {0, 1}, false));
  }
}

// The mole has a text of its own without a floor, because isOpen doesn't ask for one there.
// Everything is made hidden, and drawButton decides what shows.
void CellPet::addFloorHint() {
  const Size row = _background->contentSize();
  const std::string hint =
      _pet == pet::mole
          ? ui::text("t_ui_pet_msg_16_1")
          : ui::text("t_ui_pet_msg_16", PetManager::getInstance()->getPetAcquireFloor(_place, _pet));
  _floorHint = ui::put(_background, ui::label(hint, {.size = 20, .box = {300, 32}, .horizontal = Align::end}),
                       {row.width - 10, row.height - 23.5f}, {1, 0.5f});
  _remainingBadge = ui::put(_background, Sprite::create("Assets/ui/pet/pet_remaining_f_1.png"),
                            {row.width - 10, 40.5f}, {1, 0.5f});
  _remainingLabel =
      ui::put(_remainingBadge, ui::label("", {.box = {90, 40}, .horizontal = Align::end, .wraps = false}),
              {_remainingBadge->width() - 10, _remainingBadge->height() / 2}, {1, 0.5f});
  _floorHint->setVisible(false);
  _remainingBadge->setVisible(false);
}

// --- Levels -------------------------------------------------------------------------------------

int CellPet::storedLevel() const {
  return UserInfo::getInstance()->getPetLevel(_place, _pet);
}

void CellPet::storeLevel(int level) {
  UserInfo::getInstance()->setPetLevel(_place, _pet, level, true);
}

int CellPet::maxLevel() const {
  return PetManager::getInstance()->getPetMaxLevel(_place, _pet, firstGrade);
}

int CellPet::price() const {
  return PetManager::getInstance()->getPetUpgradePrice(_place, _pet, _level, firstGrade);
}

// The pet joins one floor above its acquire floor: with 50 there, a player on floor 50 has 1 to
// go, and on floor 51 he has 0. The floor is that of the normal world, whatever _place is.
int CellPet::floorsToGo() const {
  return PetManager::getInstance()->getPetAcquireFloor(_place, _pet) + 1 -
         UserInfo::getInstance()->getFloor(E_PLACE::NORMAL);
}

// The mole waits for a weapon instead of a floor, so it has to be handled before the floors are
// compared.
bool CellPet::isOpen() const {
  if (_pet == pet::mole) return growth::hasLateWeapon(_place);
  return isNormal(_pet) && floorsToGo() <= 0;
}

void CellPet::onTaken() {
  // The index is the pet's distance from the first normal one, so the table needs an entry for
  // each pet up to the last normal one, in the order of their numbers.
  StoryManager::getInstance()->showStory(stories[_pet - pet::firstNormal]);
  AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::PETS, 1, true);
  putOnStage();
}

void CellPet::onBought() {
  AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::PET_LEVELS, 1, true);
}

void CellPet::putOnStage() const {
  // There may be no stage while the row is made or used; then nothing is created here.
  if (HelloWorld* stage = HelloWorld::getInstance()) stage->createPet(_pet);
}

void CellPet::onDetailView(Ref*) {
  showPopup<PopupPetDefault>(_pet);
}

// --- Drawing ------------------------------------------------------------------------------------

std::string CellPet::title() const {
  return PetManager::getInstance()->getPetName(_place, _pet, false);
}

void CellPet::drawTexts() {
  _levelLabel->setString(levelText(_level));
  setIcon(PetManager::getInstance()->getPetImagePath(_place, _pet));
  _icon->setScale(isNormal(_pet) ? 1.5f : 1);
  _descriptionLabel->setString(descriptionText());
  _effectLabel->setString(effectText());
  // The stage shows the cool time as well, so it is redrawn together with the row.
  if (HelloWorld* stage = HelloWorld::getInstance()) stage->redrawPetCoolTime(_pet, false);
}

// The base draws first, because the visibility of its button is read next. A normal pet at level 0
// without a button is one that still has to be waited for; the mole then gets the hint but no
// badge, as it has no floors to count.
void CellPet::drawButton() {
  CellForGems::drawButton();
  const bool isAwaited = _level == 0 && isNormal(_pet) && !_upgradeButton->isVisible();
  _floorHint->setVisible(isAwaited);
  _remainingBadge->setVisible(isAwaited && _pet != pet::mole);
  if (_remainingBadge->isVisible()) _remainingLabel->setString(ui::text("t_ui_pet_msg_17", floorsToGo()));
}

// The chick's text takes the seconds, and the one for pet::hong takes the seconds and the hits.
// The other texts are returned as they are, without filling or shortening.
std::string CellPet::descriptionText() const {
  const PetManager* pets = PetManager::getInstance();
  const std::string format = pets->getPetExplain(_place, _pet);
  const double seconds = pets->getPetCoolTime(_place, _pet);
  if (_pet == pet::chick) return shortened(SafeFormat::fill(format, seconds));
  if (_pet != pet::hong) return format;
  const int evolution = UserInfo::getInstance()->getPetEvolutionLevel(_place, _pet);
  // The cast cuts off the fraction: an effect of 2.5 gives 12 hits.
  const int hits = static_cast<int>(pets->getPetEvolutionEffect1(_place, _pet, evolution) + 10);
  return shortened(SafeFormat::fill(format, seconds, hits));
}

// The dragon shows a range and leaves early; the other pets fill in a single number.
std::string CellPet::effectText() const {
  const PetManager* pets = PetManager::getInstance();
  const UserInfo* user = UserInfo::getInstance();
  const std::string format = pets->getPetUpgradeExplain(_place, _pet);
  if (_pet == pet::dragon) {
    const DragonFire fire = dragonFire(_place);
    return shortened(SafeFormat::fill(format, fire.least, fire.most));
  }
  // A pet that hasn't joined yet shows what its first level does.
  const int level = std::max(_level, 1);
  // Whether the ninja's equipment helps him is decided at each of his hits, so his row shows his level alone.
  double effect = _pet == pet::hong ? level : pets->getPetEffect(_place, _pet, level);
  // These two effects are fractions and are shown as percents: 0.05 becomes 5.
  if (_pet == pet::chick || _pet == pet::puriring) effect *= 100;
  // The reinforcement is added to the level, so level 7 with an effect of 3 shows 10. A negative
  // effect counts as 0 and can't lower the number.
  if (_pet == pet::hong)
    effect +=
        std::max(0.0, pets->getPetReinforceEffect(_place, _pet, user->getPetReinforceLevel(_place, _pet)));
  return shortened(SafeFormat::fill(format, effect));
}

}  // namespace ModelCell
