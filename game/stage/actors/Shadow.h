#pragma once

#include "game/stage/actors/Character.h"

class Animation;
class Sprite;

namespace Model {

// The hero's dark twin, who strikes from the monster's other side once the player has his relic. He is only a
// picture; the hero deals his damage.
class Shadow : public Character {
 public:
  Shadow();
  ~Shadow() override;

  // Hidden at first. He swings at the attack speed that the hero has now.
  static Shadow* create(E_PLACE place) { return make<Shadow>(place); }
  virtual bool init(E_PLACE place);
  using Character::init;

  void setShow();
  void setHide();
  bool isShow() const;
  void actionAttack();

 private:
  RefPtr<Animation> _attack;
  Sprite* _sprite = nullptr;
};

}  // namespace Model
