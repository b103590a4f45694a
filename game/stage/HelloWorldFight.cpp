/*
 * Runs the fight: it puts the hero and his pets on the stage, calls the monsters, and keeps the
 * floor box, rings and cool times up to date. After a kill, onMonsterDead() either calls the next
 * monster or, when a new floor has begun, sends the hero upstairs. Pets are placed by the table
 * petPlaces, and createPet() also gives them their ring and pace, so one that arrives late needs
 * nothing more. The top layer and the lists must exist before the methods that draw on them are
 * called.
 */
#include <algorithm>
#include <iterator>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/pets/Princess.h"
#include "game/stage/pets/Puriring.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/top/FloorBox.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/Ui.h"

namespace {

// Where a pet stands in the hero's layer. The mole works in the mine and has no place here.
struct PetPlace {
  E_PET kind;
  Vec2 anchor;
  Vec2 position;
  int z;
  // Where a row leaves it out it is false, and createPet() sets no cool time: so for the dragon,
  // the princess, puriring and handsome.
  bool hasCoolTime = false;
};
constexpr PetPlace petPlaces[] = {
    {pet::chick, {0, 0}, {-65, -5}, 11, true},      {pet::hamster, {0.5f, 0}, {-60, -10}, 11, true},
    {pet::dragon, {0, 0}, {-120, 10}, 10},          {pet::princess, {0, 0}, {-245, 0}, 12},
    {pet::puriring, {0.5f, 0}, {-105.5f, -15}, 12}, {pet::hong, {0, 0}, {-65, 10}, 10, true},
    {pet::handsome, {0.5f, 0}, {-110, 20}, 10},
};

// On these floors the hero and his pets wear a ring over their heads.
bool isRingFloor() {
  const int floor = UserInfo::getInstance()->getFloor(E_PLACE::NORMAL);
  // Both ends belong to the range: 3000 has no ring, 3001 and 6000 have one, 6001 has none. The
  // floor he is on counts, not his highest.
  return floor >= 3001 && floor <= 6000;
}

}  // namespace

// --- The hero and the monsters ------------------------------------------------------------------

void HelloWorld::createHero() {
  addHero();
  _hero->setAttackCountCallBackListener([this] { showBuffRecommend(); });
  _hero->setMotion(0, 0);
  _hero->setPositionHero(this, battleSize().height);
  // The hero has to be there first, as the pets stand in his layer and the princess passes her
  // buffs to him.
  for (E_PET kind = pet::firstNormal; kind <= pet::lastNormal; ++kind) {
    if (UserInfo::getInstance()->getPet(place, kind)) createPet(kind);
  }
  drawRings();
}

void HelloWorld::startDungeon() {
  meetNextMonster(battleSize().height);
}

void HelloWorld::heroMoveDone() {
  _top->buffOffer().setVisible(false);
  StageScene::heroMoveDone();
}

void HelloWorld::onMonsterDead() {
  const UserInfo* user = UserInfo::getInstance();
  // The last kill of a floor has raised the floor already.
  if (user->getFloorCount(place) == 1) {
    // No monster is called in this branch; the hero walks first.
    moveScreenEffect(true);
    _hero->actionMoveUpstairs();
    startWalking();
  } else {
    startDungeon();
  }
  if (auto* finder = dynamic_cast<Puriring*>(petOf(pet::puriring))) finder->getKey();
  drawFloor();
}

void HelloWorld::drawFloor() {
  using Monster = FloorBox::Monster;
  _top->floorBox().drawFloor(!_monster ? Monster::NONE : _monster->isDie() ? Monster::DEAD : Monster::ALIVE);
}

void HelloWorld::drawEquip() {
  reSetHeroMotion();
  _lists->drawEquipLocks();
}

void HelloWorld::reSetHeroMotion() {
  _hero->setChangeParts();
  redrawPetCoolTime();
}

void HelloWorld::showHeroWeaponUpgrade() {
  constexpr int effectTag = 999;
  const Node* figure = _hero->getLayerCharacter();
  // A figure 90 wide and 120 high puts the effect at (-60, 60).
  Sprite* effect = ui::put(_hero, Sprite::create("Assets/ui_common/ef_change_1.png"),
                           {-figure->width() * 2 / 3, figure->height() / 2});
  effect->setTag(effectTag);
  effect->run(
      action::sequence(ui::play("Assets/ui_common/ef_change_%d.png", 8, 0.05f), action::removeSelf()));
}

// --- Pets ---------------------------------------------------------------------------------------

void HelloWorld::createPet(E_PET kind) {
  const auto* spot = std::find_if(std::begin(petPlaces), std::end(petPlaces),
                                  [kind](const PetPlace& row) { return row.kind == kind; });
  // A second call for the same pet changes nothing, so callers need not ask whether it is on
  // stage.
  if (spot == std::end(petPlaces) || petOf(kind)) return;
  Pet* pet = Pet::create(kind);
  pet->setAnchor(spot->anchor);
  pet->setPosition(spot->position);
  if (auto* princess = dynamic_cast<Princess*>(pet))
    princess->setBuffListener(
        [this](E_PRINCESS_BUFF buff, float seconds) { _hero->onPrincessBuff(buff, seconds); });
  if (isRingFloor()) pet->showRing();
  addPet(pet, spot->z);
  // Only after addPet(), because redrawPetCoolTime() looks for the pet among those on stage and
  // skips one that it can't find.
  if (spot->hasCoolTime) redrawPetCoolTime(kind, true);
}

void HelloWorld::redrawPetCoolTime() {
  // Goes through the lists, so it can't be used until they exist. createHero() runs earlier and
  // relies on the other overload.
  _lists->reDrawPets();
}

void HelloWorld::redrawPetCoolTime(E_PET kind, bool force) {
  if (Pet* pet = petOf(kind)) pet->setCoolTime(PetManager::getInstance()->getPetCoolTime(place, kind), force);
}

void HelloWorld::evolutionPet(E_PET kind) {
  if (Pet* pet = petOf(kind)) pet->setEvolution();
  int evolutions = 0;
  for (E_PET any = pet::firstNormal; any <= pet::lastNormal; ++any)
    evolutions += UserInfo::getInstance()->getPetEvolutionLevel(place, any);
  // Reports the total of all levels rather than one more: levels of 2, 1 and 0 give 3, however
  // often this is called.
  AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::PET_EVOLUTIONS,
                                                             evolutions, false);
  _lists->reDrawPet(kind);
}

void HelloWorld::drawRings() {
  const bool areShown = isRingFloor();
  areShown ? _hero->setShowRing() : _hero->setHideRing();
  for (Pet* pet : _pets) areShown ? pet->showRing() : pet->hideRing();
}
