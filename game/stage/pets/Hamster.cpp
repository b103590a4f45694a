/*
 * Pays out gold on a timer. Each lump starts from the gold of one second and is multiplied in turn
 * by the level, evolution, reinforcement and equipment, then added to the player's money and
 * shown.
 */
#include "game/stage/pets/Hamster.h"

#include <algorithm>

#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"

int Hamster::getAbilityMagnification() {
  // A level above the maximum brings no more than the maximum does.
  const int level = std::min(UserInfo::getInstance()->getPetLevel(E_PLACE::NORMAL, pet::hamster),
                             PetManager::getInstance()->getPetMaxLevel(E_PLACE::NORMAL, pet::hamster, 1));
  // Level 1 gives 25 and level 10 gives 1024.
  return level * level * level + 24;
}

void Hamster::update(float seconds) {
  if (!countDown(seconds)) return;
  restartCoolTime();
  SoundManager::SoundEffectStart("Sound/pururu_voice.mp3");
  earnGold();
  act();
}

void Hamster::earnGold() const {
  std::string gold = UserInfo::getInstance()->getEarnGoldFinal(E_PLACE::NORMAL, E_EARNGOLD::SECOND, false);
  // No factor could raise zero, so neither the money nor the display is touched.
  if (gold == "0") return;
  const auto multiply = [&](double factor) {
    gold = TovUtils::bigMulNum(std::move(gold), TovUtils::doubleToString(factor));
  };
  multiply(getAbilityMagnification());
  for (const double factor : {evolutionEffect(), reinforceEffect()}) {
    // Zero means that there is no such bonus; multiplying by it would wipe out the lump.
    if (factor > 0) multiply(factor);
  }
  for (const int worn : {piece::hamsterGold, piece::hamsterExtraGold}) multiply(equipEffect(worn, 1));
  UserInfoMoney::getInstance()->setGold(gold, true, true);
  RefreshManager::getInstance()->refreshCurrencyUI(E_ITEMS::GOLD, gold, true);
}
