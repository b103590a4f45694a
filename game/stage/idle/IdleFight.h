#pragma once

#include <limits>
#include <map>
#include <string>

#include "game/stage/actors/KillRules.h"

// What the hero earned in a fight that nobody watched. As it is made, it is nothing.
struct IdleGains {
  // Where the hero stands afterwards, and before which monster of that floor; 0 is where he stood.
  int finalFloor = 0;
  int finalCount = 0;
  int floors = 0;
  int gems = 0;
  int points = 0;
  std::string keys = "0";
  std::string gold = "0";
  // Chances of a monster soul.
  int soulRolls = 0;
};

// The fight of the normal world, played hit by hit without a picture. It takes the hero as he is when it is
// made, so that a job can play it while the game goes on.
class IdleFight {
 public:
  struct Terms {
    double seconds = 0;
    // How much faster than usual the hero walks, in percent.
    double haste = 0;
    // The first kill that leaves the hero on this floor or above ends the fight.
    int lastFloor = std::numeric_limits<int>::max();
  };

  explicit IdleFight(Terms terms);

  // Changes nothing of the player. Takes long: for a job.
  IdleGains play() const;
  // The hit points of the floor's monster number 1 to 5, once the pets have taken their share.
  std::string monsterHp(int floor, int count) const;

 private:
  struct Fighter {
    std::string damage = "0";
    std::string criticalDamage = "0";
    // The chance is in percent.
    int criticalChance = 0;

    bool killsAtOnce(const std::string& hp, bool critical) const;
    void hit(std::string& hp, bool critical) const;
  };

  // One attack of the hero and one of the chick; true when the monster dies.
  bool attack(std::string& hp) const;
  std::string puriringKeys(int finalFloor) const;

  Terms _terms;
  int _floor = 1;
  int _count = 1;

  Fighter _hero, _chick;
  double _attackSeconds = 0;
  // The way to the next monster takes two of these, the stairs four more.
  double _stepSeconds = 0;

  // What the handsome pet leaves of a monster, in percent, and what the dragon takes of that, in per mille.
  // Empty without the pet.
  std::string _handsomePercent, _dragonPerMille;
  int _puriringLevel = 0;

  std::map<kill_rules::Rank, kill_rules::Bonus> _bonuses;
  int _pointsOfThousandth = 0;
  std::string _goldOfKill, _goldOfSecond;
};
