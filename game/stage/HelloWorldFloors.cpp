/*
 * Carries out what changes when the hero comes to another floor: its scenery and music, the
 * points, pets and relic it brings, and the story, offers and records tied to its number.
 * upstairsDungeon sets up the hero and the fight, while arrive hands out what belongs to the
 * floor. moveScreenEffect darkens the stage when called with true, and with false it swaps the
 * tiles and lets the cover fade away again.
 */
#include "engine/actions/Actions.h"
#include "engine/nodes/ColorLayer.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/KillRules.h"
#include "game/stage/floors/FloorRecords.h"
#include "game/stage/floors/FloorStories.h"
#include "game/stage/floors/IsOneOf.h"
#include "game/stage/map/Scenery.h"
#include "game/stage/map/ScrollingMap.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/top/BuffRow.h"
#include "game/stage/top/ReviveButton.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/hud/PopupToastPet.h"
#include "game/ui/popups/PopupQueue.h"

namespace {

struct PetFloor {
  int floor;
  E_PET pet;
};
// A floor may stand here only with the exact number on which arrive is called, since grantPets
// compares for equality.
constexpr PetFloor petFloors[] = {
    {101, pet::chick},     {301, pet::hamster}, {601, pet::dragon},    {901, pet::princess},
    {1101, pet::puriring}, {4501, pet::hong},   {6501, pet::handsome},
};

int currentFloor() {
  return UserInfo::getInstance()->getFloor(E_PLACE::NORMAL);
}

void grantPoints(int floor) {
  // Passes 1, 1001, 2001 and so on; 1000 % 1000 is 0, so the round number itself brings nothing.
  if (floor % 1000 != 1) return;
  const int points = kill_rules::pointsOfThousandthFloor();
  UserInfoMoney::getInstance()->setPoint(points, true);
  RefreshManager::getInstance()->refreshCurrencyUI(E_ITEMS::POINT, std::to_string(points), false);
}

// The level of evolution that the floor brings the pet; 0 when it brings none.
int evolutionAt(int floor, E_PET pet) {
  constexpr int steps = 10;
  for (int step = 0; step < steps; ++step) {
    // Steps count from 0 but levels from 1, so a match at step 2 gives level 3.
    if (PetManager::getInstance()->getPetEvolutionFloor(E_PLACE::NORMAL, pet, step) == floor) return step + 1;
  }
  return 0;
}

void grantRelic(int floor) {
  constexpr E_RELIC lastRelic = 9;
  UserInfo* user = UserInfo::getInstance();
  for (E_RELIC relic = 1; relic <= lastRelic; ++relic) {
    // A relic that is owned already is passed over, or a later visit to its floor would hand it
    // out again at level 1. The return ends the search, so one arrival brings at most one relic.
    if (GameData::getInstance()->GetRelicOpenFloor(relic) == floor && !user->getRelic(E_PLACE::NORMAL, relic))
      return user->setRelicLevel(E_PLACE::NORMAL, relic, 1, true);
  }
}

}  // namespace

// --- Background and music -----------------------------------------------------------------------

void HelloWorld::createMap() {
  _map->createMap(scenery::tilesOf(currentFloor()));
  // The cover is made once, with the first map; later calls change nothing but the tiles.
  if (_blackCover) return;
  _blackCover = ColorLayer::create(Rgba(Rgb::black, 0), battleSize());
  _blackCover->setName("BLACK_COVER");
  cover(_blackCover);
}

void HelloWorld::playMusic() const {
  SoundManager::SoundBgmStart(scenery::musicOf(currentFloor()), true, E_SOUND_TYPE::GAME);
}

void HelloWorld::moveScreenEffect(bool leaving) {
  if (leaving) playMusic();
  // The map still shows the tiles of the last createMap, while the floor is read afresh. The stage
  // therefore darkens only if the floor number has been raised before the call with true. Floors
  // that share their tiles need no fade.
  if (scenery::tilesOf(currentFloor()) == _map->pictures()) return;
  if (!leaving) createMap();
  constexpr float fade = 0.5f;
  // A quick hero is upstairs before the cover has closed.
  _blackCover->stopActions();
  _blackCover->run(action::fadeTo(fade, leaving ? 255 : 0));
}

// --- Arriving on a floor ------------------------------------------------------------------------

void HelloWorld::upstairsDungeon() {
  _hero->setPositionHero(this, battleSize().height);
  moveScreenEffect(false);
  startDungeon();
  drawFloor();
  _top->reviveButton().drawLook();
}

void HelloWorld::arrive(int floor) {
  grantPoints(floor);
  // The floor is captured by value, because the queue may run this after arrive has returned.
  PopupQueue::getInstance()->addFirst([floor] { showStoriesOfFloor(floor); });
  grantPets(floor);
  grantRelic(floor);
  showFloorSpecials(floor);
  floorRecords::count(floor);

  // Must be read before updateNewbieStep, or there would be no former step left to compare with.
  const int formerStep = UserInfoConfig::getInstance()->getNewbieStep();
  if (const int step = updateNewbieStep(); step != formerStep && BuffRow::helps(step))
    _top->buffRow().announceNewbieStep();
  // openAtFloor compares the high floor for equality, at 75, 100 and 750 among others. An offer
  // added there for a new floor needs that floor in this list too.
  if (isOneOf(floor, {25, 50, 75, 100, 120, 750})) stepwiseContentsOpen(false, E_STEPWISE_TYPE::FLOOR);
  floorRecords::report(floor);
}

void HelloWorld::grantPets(int floor) {
  UserInfo* user = UserInfo::getInstance();
  for (const PetFloor& row : petFloors) {
    if (row.floor != floor || user->getPet(place, row.pet)) continue;
    user->setPetLevel(place, row.pet, 1, true);
    createPet(row.pet);
    PopupToastPet::show(row.pet);
    AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::PETS, 1, true);
  }
  // Runs after the loop above, so that a pet that has just joined is looked at as well.
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    const int level = user->getPet(place, pet) ? evolutionAt(floor, pet) : 0;
    // Evolution only goes up: a pet at level 3 that comes again to the floor of level 2 keeps its
    // 3.
    if (level <= user->getPetEvolutionLevel(place, pet)) continue;
    user->setPetEvolutionLevel(place, pet, level, true);
    evolutionPet(pet);
  }
}

void HelloWorld::showFloorSpecials(int floor) {
  // These boots raise the quests' gold from this floor on.
  constexpr E_COSTUME_IDX questBoots = 13;
  if (floor == 1001 && CostumeManager::getInstance()->isEquip(CostumeManager::FOOT, questBoots))
    reDrawQuest();
  // Each of these opens a slot for the pets' equipment.
  if (isOneOf(floor, {101, 301, 751, 2001})) _lists->reDrawPetSlots();
  drawRings();
}
