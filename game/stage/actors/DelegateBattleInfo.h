#pragma once

#include "engine/base/Vector.h"

class Pet;
namespace Model {
class Hero;
class Monster;
}  // namespace Model

// A screen with a fight on it, as seen by those who only need its fighters.
class DelegateBattleInfo {
 public:
  // The one that has registered itself with the player's state, or null.
  static DelegateBattleInfo* running();
  // Its hero; null when no fight runs.
  static Model::Hero* runningHero();

  // Hero and pets of the running fight stand still, and change nothing of the player's state any more.
  static void stopRunningFight();

  virtual ~DelegateBattleInfo() = default;
  // Both are null until the fight has begun.
  virtual Model::Hero* getUnitHero() = 0;
  virtual Model::Monster* getUnitMonster() = 0;
  virtual Vector<Pet*> getUnitPets() = 0;
};
