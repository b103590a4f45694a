#pragma once

#include <vector>

#include "game/stage/actors/Character.h"

class Animation;
class Sprite;

namespace Model {

// The player's hero, put together from the parts that he wears.
// TODO(stage): the fight, walking, what he says, skins, auras and the buffs around him.
class Hero : public Character {
 public:
  Hero();
  ~Hero() override;

  static Hero* create(E_PLACE place) { return make<Hero>(place); }
  virtual bool init(E_PLACE place);
  using Character::init;

  // Dresses him anew in what he wears now, from his next motion on. The first does nothing in the devil
  // world, the second only works there. A skin and a weapon can be tried on; 0 means the player's own.
  void setMotion(int skin, int weapon);
  void setMotionDevil(bool withoutMount);

  // Runs where he stands.
  void actionRun();
  void setTalkShow(bool /*talks*/) {}

 private:
  struct Part {
    Sprite* sprite;
    RefPtr<Animation> walk;
  };

  void dress(size_t part, const char* pattern, int number);

  std::vector<Part> _parts;
};

}  // namespace Model
