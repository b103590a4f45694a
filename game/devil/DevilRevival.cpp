/*
 * Works out the keys that a revival earns and applies the whole change to the player's state.
 * carryOut counts the keys first, then takes the gems, resets the devil domain, adds one to the
 * revivals, pays the keys and saves.
 */
#include "game/devil/DevilRevival.h"

#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/revive/ReviveRules.h"

namespace {

constexpr E_PLACE place = E_PLACE::DEVIL;

std::string keysOf(const DevilRevival& revival) {
  const int floor = UserInfo::getInstance()->getFloor(place);
  std::string keys = revive::withDevilEquipment(GameData::getInstance()->GetPrestigeKey(place, floor));
  // A video adds a tenth.
  if (revival.withAd) keys = TovUtils::bigAddNum(keys, TovUtils::dropDigits(keys, 1));
  return TovUtils::bigMulNum(std::move(keys), std::to_string(revive::keyFactor(place, revival.kind)));
}

}  // namespace

void DevilRevival::carryOut() const {
  // Before the reset takes the levels of the equipment, on which the keys depend.
  const std::string keys = keysOf(*this);
  UserInfoMoney* money = UserInfoMoney::getInstance();
  money->setGem(-revive::gemPrice(kind), true);

  UserInfo* user = UserInfo::getInstance();
  user->resetDevil();
  // The keys depend on the floor as well, so it may go back to 1 only after they are counted.
  user->setFloor(place, 1, true);
  user->setFloorCount(place, 1, true, true);
  user->setClimb(place, 1);
  Model::Monster::forgetSavedHp(place);
  user->setRevival(place, user->getRevival(place) + 1);
  money->setDevilGoldZero(true);
  money->setDevilKey(keys, true);
  DataManager::getInstance()->saveQuestTime(place);
  // Saving comes last, so the stored state holds the price, the reset and the reward together.
  DataManager::getInstance()->saveAllData();
}
