#pragma once

#include <string>

#include "engine/nodes/Sprite.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

class Animation;
namespace Model {
class Hero;
class Monster;
}  // namespace Model

enum class E_HERO_STATE { BUILT, IDLE, MOVE, ACT };

// A pet beside the hero, or as a figure in a screen. The base knows how all of them look, walk and stand; the
// class of each kind adds its skill. A new pet walks, and uses no skill before it is given a monster.
class Pet : public Sprite {
 public:
  Pet();
  ~Pet() override;

  // An object of the kind's own class; an empty picture for a number that is no pet.
  static Pet* create(E_PET kind);
  using Sprite::init;
  virtual bool init(E_PET kind);

  E_PET getType() const { return _kind; }
  E_HERO_STATE getState() const { return _state; }
  // Leaves the motions as they are.
  void changeState(E_HERO_STATE state) { _state = state; }
  // The world whose levels and formulas count for it.
  virtual void setPlace(E_PLACE place) { _place = place; }
  void setHero(Model::Hero* hero) { _hero = hero; }

  // Stands still and lets its cool time run. Most pets refuse that while the hero walks.
  void idle();
  // Stands still as a figure in a screen, and never uses its skill.
  void pose();
  virtual void move();
  // The hero has reached this monster.
  virtual void attack(Model::Monster& monster);
  // Seconds between two uses of its skill. The current wait only gets shorter, unless it is forced.
  void setCoolTime(double seconds, bool force);

  // Takes on the worn skin, else the look of its evolution. The second form shows another skin in place of
  // the worn one.
  void setEvolution();
  void setEvolutionDummy(int skin);
  // Counts from the next change of looks on.
  void setSkinUse(bool on) { _usesSkin = on; }
  void showRing();
  void hideRing();
  // Its drawing order beside the hero, to which it goes back after an effect.
  int getZorderNum() const { return _zOrder; }
  void setZorderNum(int z) { _zOrder = z; }

 protected:
  // What the player has made of this pet. An effect that it lacks is 0.
  int level() const;
  double levelEffect() const;
  double evolutionEffect() const { return evolutionEffect(_place, _kind); }
  static double evolutionEffect(E_PLACE place, E_PET kind);
  double reinforceEffect() const;
  // The effect of a piece of pet equipment, or the other value while it has none.
  static double equipEffect(int piece, int otherwise);

  // Lets the cool time run, and says whether it is over.
  bool countDown(double seconds);
  void restartCoolTime() { _remaining = _coolTime; }
  // For pets that rest on the way: ends the per-frame update while the pet walks, and says whether it did.
  bool restsWhileWalking();
  bool hasLivingTarget() const;
  // Standing or acting; such a pet has met the monster already.
  bool isInFight() const { return _state == E_HERO_STATE::IDLE || _state == E_HERO_STATE::ACT; }

  // Plays the act's pictures, or another motion, in place of all that it did, and then calls afterAct.
  void act();
  void act(TimedAction* motion);
  TimedAction* actPictures() const;
  virtual void afterAct() { idle(); }

  // So many thousandths of the target's hit points. A monster with next to none left loses them all.
  std::string perMilleOfTarget(double perMille) const;

  E_PLACE _place = E_PLACE::NORMAL;
  E_HERO_STATE _state = E_HERO_STATE::BUILT;
  // True from the stage's call to move until the pet meets a monster.
  bool _isMoving = false;
  // Seconds until its next act.
  double _remaining = 0;
  // The stage keeps both for as long as the pet.
  Model::Hero* _hero = nullptr;
  Model::Monster* _target = nullptr;

 private:
  void stand();
  // Repeats a motion in place of all that the pet did.
  void loop(Animation* motion);
  void endAct();

  E_PET _kind = 0;
  int _zOrder = 0;
  double _coolTime = 1;
  bool _usesSkin = true;
  // Where the pictures of the three motions come from.
  std::string _folder;
  RefPtr<Animation> _idleMotion;
  RefPtr<Animation> _moveMotion;
  RefPtr<Animation> _actMotion;
  Sprite* _ring = nullptr;
};
