/*
 * Runs the mine's timers, pays out finished cycles and sells extra minerals for gems. Timers hold
 * work that is left, not seconds: update subtracts what the pickaxe and the pet equipment do in a
 * frame, and the getters divide by the same speed to show seconds. Minerals from 7 up are special,
 * and only the chosen one is mined. UserInfo keeps counts and timers, while the choice is kept
 * here and saved under its own key.
 */
#include "game/home/mine/MineralManager.h"

#include "engine/base/Text.h"
#include "game/core/CappedSum.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/save/Saved.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shop/Products.h"
#include "game/shop/pass/PassManager.h"

namespace {

// The mine belongs to the normal world, also while the hero is elsewhere.
constexpr E_PLACE place = E_PLACE::NORMAL;
constexpr const char* specialKey = "k_ms";

bool isSpecial(E_MINERAL mineral) {
  return mineral >= MineralManager::firstSpecial;
}

// Keeps the choice within 7 to 11; a number outside, whether stored or passed in, becomes 7.
E_MINERAL specialOrFirst(E_MINERAL mineral) {
  return isSpecial(mineral) && mineral <= MineralManager::lastSpecial ? mineral
                                                                      : MineralManager::firstSpecial;
}

double equipmentFactor(E_MINERAL mineral) {
  return PetManager::getInstance()->getPetEquipEffect(
      isSpecial(mineral) ? piece::specialMiningSpeed : piece::miningSpeed, 1);
}

// The set of number 19 allows one more purchase a day at the low price.
int cheapPurchases() {
  return CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, 19) ? 2 : 1;
}

}  // namespace

void MineralManager::update(float seconds) {
  auto* user = UserInfo::getInstance();
  // The highest weapon counts, not the one in hand.
  if (user->getEquipHigh(place) < openingWeapon) return;
  const double pickaxe = getPickaxEffect();
  // Slots 1 to 6 are the minerals themselves; slot 7 stands for whichever special one is chosen.
  for (E_MINERAL slot = 1; slot <= firstSpecial; ++slot) {
    const E_MINERAL mineral = isSpecial(slot) ? getSpecialMineral() : slot;
    // With pickaxe 2, equipment 1.5 and a frame of 0.1 seconds, 0.3 of the work is done.
    const double left = user->getMineTime(mineral) - pickaxe * equipmentFactor(mineral) * seconds;
    if (left > 0)
      user->setMineTime(mineral, left, false);
    else
      finishCycle(mineral);
  }
}

void MineralManager::finishCycle(E_MINERAL mineral) {
  auto* user = UserInfo::getInstance();
  const double yield = getAddCount(mineral);
  const double extra = PetManager::getInstance()->getPetEquipEffect(piece::extraMinerals, 0);
  // The timer is put back before the save, or each restart would pay this cycle again.
  user->setMineTime(mineral, GameData::getInstance()->GetMineSpendTime(mineral), false);
  // The extra is a share of the yield: owning 10, with a yield of 4 and an extra of 0.5, gives 16.
  // The sum is made in doubles, so it can't overflow an int before toInt.
  user->setMineMineralCount(mineral, text::toInt(getCount(mineral) + yield + extra * yield), true);
}

E_MINERAL MineralManager::getSpecialMineral() {
  // The cleaned choice is never 0, so the store is read just once.
  if (_special == 0) _special = specialOrFirst(Saved::integer(specialKey));
  return _special;
}

void MineralManager::setSpecialMineral(E_MINERAL mineral) {
  _special = specialOrFirst(mineral);
  Saved::set(specialKey, _special);
}

double MineralManager::getPickaxEffect() const {
  return UserInfo::getInstance()->getMinePickaxEffect(place, 0);
}

// Work 600 at pickaxe 2 and equipment 1.5 takes 200 seconds. Without speed the answer is 0 instead
// of a division by zero, so callers must not divide by it unchecked.
double MineralManager::secondsFor(double work, E_MINERAL mineral) const {
  const double speed = getPickaxEffect() * equipmentFactor(mineral);
  return speed > 0 ? work / speed : 0;
}

double MineralManager::getTimeMax(E_MINERAL mineral) const {
  return secondsFor(GameData::getInstance()->GetMineSpendTime(mineral), mineral);
}

double MineralManager::getTime(E_MINERAL mineral) const {
  return secondsFor(UserInfo::getInstance()->getMineTime(mineral), mineral);
}

int MineralManager::getCount(E_MINERAL mineral) const {
  return UserInfo::getInstance()->getMineMineralCount(mineral);
}

int MineralManager::getAddCount(E_MINERAL mineral) const {
  return GameData::getInstance()->GetMineMineralCount(mineral);
}

int MineralManager::getAddCountBuy(E_MINERAL mineral) const {
  constexpr int normalPacks[] = {1000, 1000, 1000, 400, 400, 130};
  constexpr int specialPack = 5;
  if (isSpecial(mineral)) return specialPack;
  if (mineral < 1) return 0;
  // Only normal packs grow with the equipment: 400 at an effect of 1.5 brings 600. The index needs
  // a mineral from 1 to 6, which the two checks above ensure.
  return text::toInt(normalPacks[mineral - 1] *
                     PetManager::getInstance()->getPetEquipEffect(piece::mineralPacks, 1));
}

int MineralManager::getBuyCount(E_MINERAL mineral) const {
  return UserInfo::getInstance()->getMineBuyMineral(mineral);
}

int MineralManager::getBuyCountMax() const {
  // The pass adds two purchases at the high price. With both the set and the pass, a slot sells
  // two at 100 gems and then two at 250; with neither, just one at 100.
  return cheapPurchases() + (PassManager::getInstance()->isBuyPass(E_PASS_TYPE::DUNGEON) ? 2 : 0);
}

int MineralManager::getBuyPrice(E_MINERAL mineral) const {
  return getBuyCount(mineral) < cheapPurchases() ? 100 : 250;
}

E_BUY_RESULT MineralManager::onBuy(E_MINERAL mineral) {
  auto* money = UserInfoMoney::getInstance();
  // Read before the count goes up, since the count decides the price.
  const int price = getBuyPrice(mineral);
  // Gems are checked first, so a player who lacks them gets BUY_TOO_POOR even when the day's limit
  // is reached.
  if (money->getGem() < price) return BUY_TOO_POOR;
  if (getBuyCount(mineral) >= getBuyCountMax()) return BUY_REFUSED;

  auto* user = UserInfo::getInstance();
  user->setMineBuyMineral(mineral, getBuyCount(mineral) + 1, true);
  user->setMineMineralCount(mineral, cappedSum(getCount(mineral), getAddCountBuy(mineral)), true);
  money->setGem(-price, true);
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::MINERAL_BUY, 1);
  TovAnalyticsManager::LogEvent(isSpecial(mineral) ? "z_buy_ore_sp" : "z_buy_ore_nl", false);
  return BUY_DONE;
}

int MineralManager::getBuyPurchaseType(E_MINERAL mineral) {
  // The products must stand in the order of the minerals: 9 is the third special pack, at
  // specialMinerals + 2.
  return isSpecial(mineral) ? product::specialMinerals + mineral - firstSpecial
                            : product::normalMinerals + mineral - 1;
}
