/*
 * Keeps the bonus counters within their tops, in memory and, on request, in the store. Each saved
 * counter joins one list as the object is built; loading and listing the keys walk that list, and
 * the counters' getters and setters share one pair of functions for the limits.
 */
#include "game/player/UserInfoStack.h"

#include <algorithm>

#include "engine/store/Store.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/Artifacts.h"
#include "game/player/OneInstance.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/save/Saved.h"

UserInfoStack* UserInfoStack::getInstance() {
  return OneInstance<UserInfoStack>::get();
}

void UserInfoStack::destroyInstance() {
  OneInstance<UserInfoStack>::destroy();
}

void UserInfoStack::loadLocalData() {
  for (Stack& stack : _saved) set(stack, Saved::integer(stack.key), false);
  _princessEvolutionActive = Store::boolean("princessEvolutionActive", true);
}

std::vector<std::string> UserInfoStack::savedKeys() const {
  std::vector<std::string> keys;
  for (const Stack& stack : _saved) keys.emplace_back(stack.key);
  return keys;
}

int UserInfoStack::get(Stack& stack) {
  const bool full = stack.filledByJewel && CostumeManager::getInstance()->isEquip(CostumeManager::JEWEL, 11);
  // The fill is written into the counter itself, so it stays in memory until the next set.
  if (full || stack.count > stack.top) stack.count = stack.top;
  return stack.count;
}

void UserInfoStack::set(Stack& stack, int count, bool save) {
  // With a top of 40, setting 41 gives 1, while the quest 25 counter set to 301 stays at 300.
  if (count > stack.top) count = stack.startsAgain ? 1 : stack.top;
  stack.count = count;
  if (save) Saved::set(stack.key, count);
}

void UserInfoStack::setSetItemEffectIdx25Count(int count, bool) {
  _setItemEffectIdx25Count = std::min(count, 100);
}

bool UserInfoStack::getPrincessEvolutionActive(E_PLACE place) const {
  return _princessEvolutionActive && UserInfo::getInstance()->getPetEvolutionLevel(place, pet::princess) > 0;
}

void UserInfoStack::setPrincessEvolutionActive(E_PLACE, bool on) {
  _princessEvolutionActive = on;
  Store::setBoolean("princessEvolutionActive", on);
}

void UserInfoStack::addHeroHitCount() {
  // The hit that raises the counter is also the first of the next fifty, so from a start at 0 the
  // raises come with hits 51, 101 and 151.
  if (_heroHitCount++ < 50) return;
  _heroHitCount = 1;
  setHitBuff(getHitBuff() + 1, true);
}

void UserInfoStack::setTotalAttackCount(int count) {
  // It goes back to 1 and not to 0, because 0 is a multiple of both numbers below and would bring
  // their bonuses again.
  _totalAttackCount = count > 120000 ? 1 : count;
  const auto* costumes = CostumeManager::getInstance();
  if (_totalAttackCount % 1200 == 0 && costumes->isEquip(CostumeManager::HEAD, 38))
    setTotalAttackChickBuffTime(30);
  if (_totalAttackCount % 30000 == 0 && costumes->isEquip(CostumeManager::HAND, 36))
    UserInfo::getInstance()->addHighArtifact(E_PLACE::NORMAL, artifact::chain::killGold, 1);
}
