/*
 * Runs the climb through the devil domain: it chooses picture and music by the floor, places the
 * hero and the pets, and starts the fights. The floor is read from UserInfo each time it is
 * needed, so no copy can fall behind. A monster's death leads either to the next monster or, at
 * the end of a floor, to the walk upstairs, which upstairsDungeon ends before it draws the new
 * floor and fights on. arrive records the highest floor and lets enterLand give points, a story
 * and perhaps a pet at the start of a land.
 */
#include <algorithm>
#include <iterator>

#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/devil/DevilDom.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/KillRules.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/map/ScrollingMap.h"
#include "game/stage/pets/Gatekeeper.h"
#include "game/stage/pets/Hedgehog.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupQueue.h"

namespace {

// Floors 1 to 1000 are the first land and 1001 to 2000 the second.
constexpr int floorsPerLand = 1000;

// What the first floor of each land after the first brings, and the floor beyond the last land.
struct Arrival {
  int story;
  // 0 stands for a land that brings no pet.
  E_PET pet = 0;
};
constexpr Arrival arrivals[] = {
    {37, pet::penguin},
    {38, pet::hedgehog},
    {39, pet::gatekeeper},
    {40, pet::flash},
    {43},
    {46},
    {47},
    {48},
    {49},
    {story::endOfDevilDomain},
};

// Where the pets stand in the hero's layer, from the penguin on: the two small ones before the two tall ones.
struct PetPlace {
  Vec2 position;
  int z;
};
// createPet takes the entry at kind minus pet::firstDevil, so the order has to follow the pets'
// numbers and each kind up to pet::lastDevil needs an entry.
constexpr PetPlace petPlaces[] = {
    {{-205, -12}, 12}, {Hedgehog::restingPlace, 12}, {{-150, 36}, 11}, {{-255, 42}, 11}};

int currentFloor() {
  return UserInfo::getInstance()->getFloor(E_PLACE::DEVIL);
}

bool isBossFloor(int floor) {
  return floor % 100 == 0;
}

// Beyond the last floor its picture stays.
std::string mapOf(int floor) {
  // One is taken off before the division because a land ends on its full thousand: floor 1000
  // gives 999 / 1000 + 1 = 1 and, as a boss floor, map_01_2, while floor 1001 gives map_02_1.
  floor = std::clamp(floor, 1, DevilDom::lastFloor);
  return SafeFormat::fill("Assets/battle_bg/devil/map_%02d_%d.png", (floor - 1) / floorsPerLand + 1,
                          isBossFloor(floor) ? 2 : 1);
}

std::string ordinalOf(int life) {
  constexpr const char* byLastDigit[] = {"t_ui_dungeon_msg_8", "t_ui_dungeon_msg_9", "t_ui_dungeon_msg_10"};
  // A life of 22 takes the second text, while 20 and 25 take the shared last one.
  const int digit = life % 10;
  return ui::text(digit >= 1 && digit <= 3 ? byLastDigit[digit - 1] : "t_ui_dungeon_msg_11", life);
}

}  // namespace

// --- Background and music -----------------------------------------------------------------------

void DevilDom::createMap() {
  const std::vector<std::string> tiles{mapOf(currentFloor())};
  // Most climbs keep the picture, as floors 1 to 99 all give map_01_1, so the map is rebuilt only
  // when the name differs.
  if (tiles != _map->pictures()) _map->createMap(tiles);
}

void DevilDom::playMusic() {
  const char* music = isBossFloor(currentFloor()) ? "Sound/devil/boss_d_1.mp3" : "Sound/devil/bgm_d_1.mp3";
  SoundManager::SoundBgmStart(music, true, E_SOUND_TYPE::GAME);
}

// --- The hero and the monsters ------------------------------------------------------------------

void DevilDom::createHero() {
  addHero();
  _hero->setMotionDevil(false);
  _hero->setPositionHero(this, battleSize().height);
  // Places the pets that the player already has; those won later come through enterLand.
  for (E_PET kind = pet::firstDevil; kind <= pet::lastDevil; ++kind) {
    if (UserInfo::getInstance()->getPet(place, kind)) createPet(kind);
  }
}

void DevilDom::drawEquip() {
  _hero->setChangeParts();
}

void DevilDom::startDungeon() {
  // Beyond the last floor there is nobody left to meet, and the hero and the pets just keep
  // moving.
  if (currentFloor() <= lastFloor) return meetNextMonster(battleSize().height - 5);
  _hero->actionMove();
  for (Pet* pet : _pets) pet->move();
}

void DevilDom::onMonsterDead() {
  // Holds once the last kill on lastFloor has raised the floor past it.
  if (currentFloor() > lastFloor) {
    // It stays in the scene, since the hero and the pets still point at it.
    bringToRest(_monster);
    std::exchange(_monster, nullptr)->setVisible(false);
  }
  // The last kill of a floor has raised the floor already.
  if (UserInfo::getInstance()->getFloorCount(place) != 1) return startDungeon();
  // The music changes as the walk begins, while the picture waits for upstairsDungeon.
  playMusic();
  _hero->actionMoveUpstairs();
  startWalking();
}

// --- Arriving on a floor ------------------------------------------------------------------------

void DevilDom::upstairsDungeon() {
  _map->stopWalking();
  _hero->setPositionHero(this, battleSize().height);
  createMap();
  startDungeon();
  drawFloor();
}

void DevilDom::arrive(int floor) {
  // Floor 1001 leaves 1 and calls enterLand(1), which uses the first arrival. Floor 1 calls
  // enterLand(0), which gives points but has no arrival.
  if (floor % floorsPerLand == 1) enterLand(floor / floorsPerLand);
  UserInfo* user = UserInfo::getInstance();
  // A later life climbs through lower floors again, and they must not bring the record down.
  if (floor > user->getHighFloor(place)) user->setHighFloor(place, floor);
}

void DevilDom::enterLand(int landsBehind) {
  constexpr int points = 2;
  // The points come before the range check, so they are given for the first land too and again in
  // later lives.
  UserInfoMoney::getInstance()->setPoint(points, true);
  RefreshManager::getInstance()->refreshCurrencyUI(E_ITEMS::POINT, std::to_string(points), false);

  if (landsBehind < 1 || landsBehind > std::ssize(arrivals)) return;
  const Arrival& arrival = arrivals[landsBehind - 1];
  // The story waits in the queue, so its number is captured by value.
  PopupQueue::getInstance()->addFirst(
      [story = arrival.story] { StoryManager::getInstance()->showStory(story); });
  UserInfo* user = UserInfo::getInstance();
  // A pet that the player has keeps its level, and createHero has already placed it.
  if (arrival.pet == 0 || user->getPet(place, arrival.pet)) return;
  user->setPetLevel(place, arrival.pet, 1, true);
  createPet(arrival.pet);
}

void DevilDom::drawFloor() {
  const UserInfo* user = UserInfo::getInstance();
  _revivalLabel->setString(ordinalOf(user->getRevival(place)));
  const std::string floor = TovUtils::addCommaToString(std::to_string(currentFloor()), 3, ',');
  // Floor 1234 with a count of 3 reads as 1,234m 3/ followed by the number of monsters on a floor.
  _floorLabel->setString(
      SafeFormat::fill("%sm %d/%d", floor, user->getFloorCount(place), kill_rules::monstersPerFloor));
}

// --- Pets ---------------------------------------------------------------------------------------

void DevilDom::createPet(E_PET kind) {
  // The range check also keeps the index into petPlaces valid, and petOf prevents a second copy of
  // a pet that is already on the stage.
  if (kind < pet::firstDevil || kind > pet::lastDevil || petOf(kind)) return;
  const PetPlace& spot = petPlaces[kind - pet::firstDevil];
  Pet* pet = Pet::create(kind);
  pet->setAnchor(0, 0);
  pet->setPosition(spot.position);
  pet->setScale(3);
  // Null for the other pets. The result decides both whether a listener is attached and how the
  // cool time starts.
  auto* gatekeeper = dynamic_cast<Gatekeeper*>(pet);
  if (gatekeeper)
    gatekeeper->setBuffListener(
        [this](E_GATEKEEPER_BUFF buff, float seconds) { _hero->onGatekeeperBuff(buff, seconds); });
  // The hedgehog is ready at once, while the gatekeeper's first buff has to be waited for.
  pet->setCoolTime(PetManager::getInstance()->getPetCoolTime(place, kind), gatekeeper != nullptr);
  addPet(pet, spot.z);
}
