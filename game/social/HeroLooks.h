#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"

class Node;
namespace Model {
class AnotherHero;
}

// What another player's hero wears, wherever he is shown: in a row of friends, on a podium, in his profile.
struct HeroLooks {
  // From the weapon and the five parts in the order below. What the list lacks, or has as 0, is number 1.
  static HeroLooks of(const std::vector<int>& numbers);
  // What the player's own hero wears in the normal world.
  static HeroLooks ofPlayer();
  // The numbers of a text such as "3,0,12".
  static std::vector<int> numbersIn(const std::string& list);

  // Adds the hero, walking on the spot, with his feet at that point. At scale 1 his body is about 110 high.
  Model::AnotherHero* addHero(Node* parent, Vec2 feet, float scale) const;

  int weapon = 1;
  int head = 1;
  int body = 1;
  int cape = 1;
  int hand = 1;
  int foot = 1;
  // A premium skin covers all the rest; 0, or one that this version doesn't know, is none.
  int skin = 0;
};
