#pragma once

#include <array>
#include <string>

#include "game/stage/actors/Character.h"

class CText;
class FigurePart;

namespace Model {

// A hero who only shows himself: another player's in a list, or a look that is being tried on. The middle of
// his figure stands at his position.
class AnotherHero : public Character {
 public:
  static AnotherHero* create() { return make<AnotherHero>(); }
  bool init() override;

  // Dresses him in these parts; numbers beyond the last one show the last one. A skin stays over them.
  void setMotion(int weapon, int head, int body, int cape, int hand, int foot);
  // The same, and takes the skin off.
  void setImage(int weapon, int head, int body, int cape, int hand, int foot);
  // Skin 0 is none.
  void setSkin(int skin);

  // The name above his head; each `raise` moves it further up.
  void setName(const std::string& name, bool raise);
  using Character::setName;
  // His parts look to the left.
  void setHeroFlipX(bool flipped);

  void actionMove();
  // One swing; while it lasts, another one is ignored.
  void actionAttack(bool backToWalk);

 private:
  // Calls the function with the skin, or with each part.
  template <class Function>
  void forEachShown(Function function);
  void showLook();

  // The parts, in the order of FigurePart::wear.
  std::array<FigurePart*, 6> _parts{};
  FigurePart* _skin = nullptr;
  CText* _name = nullptr;
  bool _wearsSkin = false;
  bool _isAttacking = false;
};

}  // namespace Model
