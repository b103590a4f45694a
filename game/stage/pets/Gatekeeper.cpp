#include "game/stage/pets/Gatekeeper.h"

#include "engine/base/Random.h"
#include "game/core/SoundManager.h"

void Gatekeeper::update(float seconds) {
  if (!countDown(seconds)) return;
  restartCoolTime();
  if (_onBuff) {
    constexpr E_GATEKEEPER_BUFF byQuarter[] = {1, 2, 4, 3};
    _onBuff(byQuarter[(Random::between(1, 100) - 1) / 25], static_cast<float>(levelEffect()));
  }
  act();
  SoundManager::SoundEffectStart("Sound/devil/pet_11.mp3");
  // A timer, since the end of the act stops all actions before this is due.
  startTimer(
      "buff sound", [](float) { SoundManager::SoundEffectStart("Sound/devil/pet_11_buff.mp3"); }, 0.5f, 1);
}
