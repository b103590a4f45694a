#include "game/stage/pets/Princess.h"

#include "engine/base/Random.h"
#include "game/core/SoundManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetEquipment.h"

namespace {

constexpr int turnsPerBuff = 10;

}  // namespace

void Princess::setPlace(E_PLACE place) {
  Pet::setPlace(place);
  if (place != E_PLACE::PRISON) return;
  // A run is too short to wait for her.
  _remaining = 0;
  _turns = turnsPerBuff - 1;
}

void Princess::update(float seconds) {
  // Her cool time passes twice as fast as that of the others.
  if (!countDown(2.0 * seconds)) return;
  restartCoolTime();
  if (++_turns >= turnsPerBuff) {
    _turns = 0;
    if (_onBuff) _onBuff(rollBuff(), static_cast<float>(levelEffect()));
  }
  if (Random::between(1, 3) == 1) SoundManager::SoundEffectStart("Sound/gongju.mp3");
  act();
}

E_PRINCESS_BUFF Princess::rollBuff() {
  // The three lesser buffs have 31 points of the roll each; her equipment moves some over to the best one.
  const double shift = equipEffect(piece::princessBestBuffChance, 0) * piece::bestBuffShare;
  const double roll = 1 + 99 * Random::real();
  E_PRINCESS_BUFF buff = 1;
  while (buff < bestBuff && roll > 31 * buff - shift) ++buff;

  if (_place == E_PLACE::PRISON && CostumeManager::getInstance()->isExist(CostumeManager::SETITEM, 39)) {
    if (_owesBestBuff) buff = bestBuff;
    _owesBestBuff = buff != bestBuff;
  }
  return buff;
}
