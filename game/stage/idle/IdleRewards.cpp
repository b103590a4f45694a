/*
 * Plays a fight in a job and holds its gains until `grant` applies them to the player. `calculate`
 * hands the job its own copy of the fight; the result then passes through `settle`, is stored, and
 * is announced by the callback. `finalFloor` and `evolvesOnTheWay` read the stored gains, so their
 * answers change when these are cleared. `grant` empties the gains at its end, so a second call
 * pays no currency.
 */
#include "game/stage/idle/IdleRewards.h"

#include "engine/app/Jobs.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/Percent.h"
#include "game/stage/actors/Monster.h"

namespace {
constexpr E_PLACE normal = E_PLACE::NORMAL;
}

std::string IdleRewards::getMonsterHp(int floor, int count) {
  return IdleFight({}).monsterHp(floor, count);
}

void IdleRewards::calculate(std::optional<IdleFight::Terms> terms, std::function<void(IdleGains&)> settle) {
  _gains = {};
  // Replacing the token makes the weak pointer of an older job expire, so its result is dropped.
  // The same happens when this object is destroyed, which keeps the job's end from using a dead
  // `this`.
  _wanted = std::make_shared<bool>();
  std::optional<IdleFight> fight;
  if (terms) fight.emplace(*terms);
  // The fight was made above, on the calling thread, and is copied into the job. Without terms an
  // empty result takes the same way, so the callback still comes later.
  Jobs::start([fight] { return fight ? fight->play() : IdleGains(); },
              [this, wanted = std::weak_ptr(_wanted), settle](IdleGains gains) {
                if (wanted.expired()) return;
                // At this point the gains are not stored yet, so `settle` has to use its argument
                // and not the getters.
                if (settle) settle(gains);
                _gains = std::move(gains);
                // The callback is copied first, so it may set another one while it runs.
                if (const auto callback = _callback) callback();
              });
}

int IdleRewards::finalFloor() const {
  return _gains.finalFloor >= 1 ? _gains.finalFloor : UserInfo::getInstance()->getFloor(normal);
}

bool IdleRewards::evolvesOnTheWay(E_PET pet, int fromFloor) const {
  const UserInfo* user = UserInfo::getInstance();
  if (!user->getPet(normal, pet)) return false;
  const int floor =
      PetManager::getInstance()->getPetEvolutionFloor(normal, pet, user->getPetEvolutionLevel(normal, pet));
  // The floor to which he is climbing has yet to bring its evolution.
  const bool isAhead = floor > fromFloor || floor == user->getClimb(normal);
  // Reaching the floor before the evolution is enough: an evolution at floor 101 counts when the
  // climb ends at 100.
  return isAhead && floor - 1 <= finalFloor();
}

void IdleRewards::grant(bool doubled) {
  UserInfo* user = UserInfo::getInstance();
  UserInfoMoney* money = UserInfoMoney::getInstance();
  const auto big = [doubled](const std::string& amount) {
    return doubled ? percentOf(amount, "200") : amount;
  };
  // Adds the amount to itself under a cap, as a plain doubling could overflow an int.
  const auto small = [doubled](int amount) { return cappedSum(amount, doubled ? amount : 0); };
  money->setGold(big(_gains.gold), true, true);
  money->setKey(big(_gains.keys), true);
  money->setGem(small(_gains.gems), true);
  money->setPoint(small(_gains.points), true);

  // Both are read before the floor is overwritten, because the check of the wounds and the
  // evolutions compare with where he stood.
  const int fromFloor = user->getFloor(normal), fromCount = user->getFloorCount(normal);
  const int count = _gains.finalCount >= 1 ? _gains.finalCount : fromCount;
  // The wounds that were saved are those of the monster before which he stood.
  if (finalFloor() != fromFloor || count != fromCount) Model::Monster::forgetSavedHp(normal);
  user->setFloor(normal, finalFloor(), true);
  user->setFloorCount(normal, count, true, true);
  user->setTotalFloor(cappedSum(user->getTotalFloor(), _gains.floors));

  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    // Each new level sets another evolution floor, so a long climb can bring one pet several
    // evolutions.
    while (evolvesOnTheWay(pet, fromFloor))
      user->setPetEvolutionLevel(normal, pet, user->getPetEvolutionLevel(normal, pet) + 1, true);
  }
  AchievementManager::getInstance()->initNormalAchieveCount();
  for (int roll = 0; roll < _gains.soulRolls; ++roll) kill_rules::rollMonsterSoul(false);
  // Comes last, since the steps above, the evolutions among them, still read the gains.
  _gains = {};
}
