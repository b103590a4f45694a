/*
 * Pays out the keys for a kill and plays the pet's act over its walk. As the stage has sent the
 * pets on before, the end of the act leads back to walking and not to standing.
 */
#include "game/stage/pets/Puriring.h"

#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"

void Puriring::getKey() {
  SoundManager::SoundEffectStart("Sound/pururu_voice.mp3");
  const UserInfo* user = UserInfo::getInstance();
  const std::string keys = PetManager::getInstance()->getPetEffectPuriringKey(
      _place, level(), user->getFloor(_place), user->getFloorCount(_place));
  UserInfoMoney::getInstance()->setKey(keys, true);
  RefreshManager::getInstance()->refreshCurrencyUI(E_ITEMS::KEY, keys, false);
  act();
}
