#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "game/player/Kinds.h"
#include "game/stage/idle/IdleFight.h"

// What the offline reward and the time jump have in common: a fight is calculated in a job, its gains wait
// here for the player to see them, and then they are granted.
class IdleRewards {
 public:
  // Called on the engine thread whenever a calculation has ended, never inside the call that starts it.
  void setCallbackCalculation(std::function<void()> callback) { _callback = std::move(callback); }

  // The floors that were gained; 0 while no gains wait.
  int getRewardFloor() const { return _gains.floors; }
  int getRewardGem() const { return _gains.gems; }
  int getRewardPoint() const { return _gains.points; }
  const std::string& getRewardKey() const { return _gains.keys; }
  const std::string& getRewardGold() const { return _gains.gold; }

  // The hit points of the floor's monster number 1 to 5, as the calculation sees them.
  static std::string getMonsterHp(int floor, int count);

 protected:
  // Plays the fight in a job, lets `settle` see and change the gains, and keeps them. Without terms nothing
  // is gained. A calculation that still runs comes to nothing.
  void calculate(std::optional<IdleFight::Terms> terms, std::function<void(IdleGains&)> settle = nullptr);
  // Pays the currencies, moves the hero, evolves the pets and rolls the souls; then no gains wait any more.
  void grant(bool doubled);

  // The floor to which the gains take the hero.
  int finalFloor() const;
  // Whether the climb from that floor to the final one brings the pet's next evolution.
  bool evolvesOnTheWay(E_PET pet, int fromFloor) const;

 private:
  IdleGains _gains;
  std::function<void()> _callback;
  // Held for as long as the result of the running calculation is wanted.
  std::shared_ptr<void> _wanted;
};
