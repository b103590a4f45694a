/*
 * Answers, topic by topic, whether a red dot should show, by reading the player's state afresh
 * each time. A badge given to addUI gets a repeated task that asks isReddotVisible and sets its
 * visibility. That method sends the topic to one of the checks, working out the pet's number from
 * the topic where needed. The checks keep no state and change nothing, so they can be called at
 * any time and in any order.
 */
#include "game/core/items/RefreshReddotManager.h"

#include "engine/nodes/Node.h"
#include "engine/store/Store.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassManager.h"
#include "game/ui/Refresher.h"

namespace {

// Included in the loop below, which starts at 1. It has to stay equal to minerals::last.
constexpr E_MINERAL lastMineral = 11;

// A price of 0 or less is met without looking at what the player owns, so unused minerals in a
// price list don't matter.
bool hasMineral(E_MINERAL mineral, int count) {
  return count <= 0 || UserInfo::getInstance()->getMineMineralCount(mineral) >= count;
}

}  // namespace

void RefreshReddotManager::addUI(E_REFRESH_REDDOT topic, Node* badge) {
  constexpr float secondsBetween = 0.5f;
  // The task holds the badge by plain pointer, so it must not run after the badge is gone. A
  // change can take half a second to show.
  addRefresher(badge, secondsBetween,
               [badge, topic] { badge->setVisible(getInstance()->isReddotVisible(topic)); });
}

bool RefreshReddotManager::isReddotVisible(E_REFRESH_REDDOT topic) {
  using enum E_REFRESH_REDDOT;
  const E_PLACE place = UserInfo::getInstance()->getCurrentPlace();
  // The pet's number, when the topic is that of one pet.
  const auto petAfter = [topic](E_REFRESH_REDDOT before) {
    // The pets' topics follow their marker in the order of the pets: EQUIP_CRAFT + 3 is the
    // evolution of pet 3, PET_EVOLUTION_ALL + 3 its reinforcement. Inserting a topic between them
    // would shift the pets.
    return static_cast<E_PET>(topic) - static_cast<E_PET>(before);
  };
  if (topic > EQUIP_CRAFT && topic < PET_EVOLUTION_ALL)
    return checkPetEvolution(place, petAfter(EQUIP_CRAFT));
  if (topic > PET_EVOLUTION_ALL && topic < PET_REINFORCE_ALL)
    return checkPetReinforce(place, petAfter(PET_EVOLUTION_ALL));
  switch (topic) {
    case EQUIP_CRAFT:
      return checkEquipCraft(place);
    case PET_EVOLUTION_ALL:
      return checkPetEvolutionAll();
    case PET_REINFORCE_ALL:
      return checkPetReinforceAll();
    case PET_EQUIP_BOX:
      return checkPetEquipBox();
    case DUNGEONPASS_REWARD:
      return checkDungeonPassReward();
    case PURCHASE_BANNER:
      return Store::boolean("k_pb_b");
    default:
      return false;
  }
}

bool RefreshReddotManager::checkEquipCraft(E_PLACE place) {
  constexpr int maxLevel = 5;
  const auto* user = UserInfo::getInstance();
  const auto* data = GameData::getInstance();
  const E_EQUIP weapon = user->getEquip(place);
  // The weapon in hand must have reached level 5, must not be the last, and must not be below the
  // highest one the player has had in this place.
  if (user->getEquipLevel(place) < maxLevel || weapon >= data->GetEquipMaxCount() ||
      weapon < user->getEquipHigh(place))
    return false;
  const ModelInfo::InfoEquipWeapon* next = data->GetEquipWeaponInfo(weapon + 1);
  if (!next || !next->isLegend()) return false;
  for (E_MINERAL mineral = 1; mineral <= lastMineral; ++mineral) {
    if (!hasMineral(mineral, next->getBuyMineCount(mineral))) return false;
  }
  return true;
}

bool RefreshReddotManager::checkPetEvolution(E_PLACE place, E_PET pet) {
  const auto* user = UserInfo::getInstance();
  const int level = user->getPetEvolutionLevel(place, pet);
  // The level belongs to a place, the reward only to the pet. At level 3 with a reward mark of 2
  // the dot shows; once the mark is 3 it goes.
  return user->getPet(place, pet) && level > 0 && level > user->getPetEvolutionReward(pet);
}

bool RefreshReddotManager::checkPetEvolutionAll() {
  const E_PLACE place = UserInfo::getInstance()->getCurrentPlace();
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    if (checkPetEvolution(place, pet)) return true;
  }
  return false;
}

bool RefreshReddotManager::checkPetReinforce(E_PLACE place, E_PET pet) {
  const auto* user = UserInfo::getInstance();
  const int level = user->getPetReinforceLevel(place, pet);
  // At the highest reinforcement there is no next step, so no price is asked for.
  if (!user->getPet(place, pet) || level >= PetManager::maxReinforcement) return false;
  const std::vector<int> price = PetManager::getInstance()->getPetReinforceUpgradePrice(place, pet, level);
  // The position in the price is the mineral's number, so the loop starts at 0 although minerals
  // count from 1. With an empty price nothing is lacking and the answer is yes.
  for (size_t mineral = 0; mineral < price.size(); ++mineral) {
    if (!hasMineral(static_cast<E_MINERAL>(mineral), price[mineral])) return false;
  }
  return true;
}

bool RefreshReddotManager::checkPetReinforceAll() {
  const E_PLACE place = UserInfo::getInstance()->getCurrentPlace();
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    if (checkPetReinforce(place, pet)) return true;
  }
  return false;
}

bool RefreshReddotManager::checkDungeonPassReward() {
  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  return pass && pass->isReward();
}

bool RefreshReddotManager::checkPetEquipBox() {
  const auto* pets = PetManager::getInstance();
  // Special boxes count at all times. Of the other two, only one is looked at: during the event
  // its own boxes, otherwise the ordinary ones.
  if (pets->getEquipBoxSpecialCount() > 0) return true;
  return EventManager::getInstance()->isActivatedEvent(timedEvent::petEquipBox)
             ? pets->getEquipBoxEventCount() > 0
             : pets->getEquipBoxCount() > 0;
}
