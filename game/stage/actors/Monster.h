#pragma once

#include <string>

#include "game/player/Kinds.h"
#include "game/stage/actors/Character.h"
#include "game/stage/actors/KillRules.h"

class DamageNumbers;
class Label;
class ProgressBar;
class Sprite;

namespace Model {

class Hero;

// The monster that the hero fights. A stage has one for its whole life, and makes the next monster of it with
// setMotion, setMonsterHp and setPositionMonster. Its death pays the player and counts the floor.
class Monster : public Character {
 public:
  enum E_BOSS : int {
    ORDINARY = 0,
    FLOOR_END = 1,
    TENTH_FLOOR = 2,
    DEVIL_HUNDREDTH_FLOOR = 3,
    // The bosses of the normal world, one kind for each thousand floors.
    FIRST_BOSS = 4,
    SECOND_BOSS = 5,
    THIRD_BOSS = 6,
    LAST_BOSS = 13,
    PRISON_BOSS = 14,
    PRISON_TREASURE = 15,
    HELL_BOSS = 16,
    HELL_TREASURE = 17,
    // Those of the devil world's floors 1000 to 10000.
    FIRST_DEVIL_BOSS = 18,
    LAST_DEVIL_BOSS = 27,
  };

  Monster();
  ~Monster() override;

  static Monster* create(E_PLACE place, Hero* hero) { return make<Monster>(place, hero); }
  virtual bool init(E_PLACE place, Hero* hero);
  using Character::init;

  // --- Kind, picture and place (Monster.cpp) ----------------------------------------------------------
  // Brings it to life as the player's next monster. Only the prison says which kind that is.
  void setMotion(E_BOSS prisonKind = ORDINARY);
  // Puts the monster right of the screen.
  void setPositionMonster(const Node* stage, float battleHeight);
  // Comes up to the hero in the time that his walk takes.
  void actionMove();

  E_BOSS getMonsterType() const { return _kind; }
  // The number of its picture in the normal world.
  int getMonsterIdx() const { return _number; }
  Sprite* getMonsterSprite() const { return _sprite; }
  Sprite* getMonsterHPSprite() const { return _barGround; }

  // --- Hit points (MonsterHits.cpp) -------------------------------------------------------------------
  // Only the prison gives them. Elsewhere they follow from the floor, or are those that the monster had
  // left when the game ended.
  void setMonsterHp(const std::string& prisonHp = "0", const std::string& prisonMax = "0");
  const std::string& getMonsterHp() const { return _hp; }
  const std::string& getMonsterHpMax() const { return _maxHp; }
  // The next monster of the place starts with all its hit points.
  static void forgetSavedHp(E_PLACE place);
  // A dead monster takes no hits.
  void actionHit(E_CHARACTER attacker, const std::string& damage, bool critical, bool deathBlow);

  // Whether the fight against this monster has brought up the offer of a buff already.
  bool isBuffRecommend() const { return _buffRecommended; }
  void setBuffRecommend(bool recommended) { _buffRecommended = recommended; }

  // --- Death (MonsterDeath.cpp) -----------------------------------------------------------------------
  void actionDie();
  bool isDie() const { return _dead; }

 private:
  bool isNormalBoss() const { return _kind >= FIRST_BOSS && _kind <= LAST_BOSS; }
  kill_rules::Rank rank() const;
  std::string choosePicture(int floor, bool isFloorEnd);
  // Where the picture stands while nothing shakes it.
  Vec2 spriteHome() const;

  void startFresh();
  bool diesAtOnce() const;
  void saveHp() const;
  void flinch();

  void recordKill();
  void payNormalKill();
  void payDevilKill();
  void countKill();
  void showKeyAndGem(const char* keyPicture);
  // Where what it drops appears, in the space of the stage.
  Vec2 dropPoint() const;

  RefPtr<Hero> _hero;
  E_BOSS _kind = ORDINARY;
  int _number = 1;
  bool _dead = false;
  bool _buffRecommended = false;
  std::string _hp = "0";
  std::string _maxHp = "0";

  Sprite* _sprite = nullptr;
  // The same picture once more, whose light is added for a moment when the hero hits.
  Sprite* _glare = nullptr;
  Sprite* _barGround = nullptr;
  ProgressBar* _bar = nullptr;
  Label* _hpLabel = nullptr;
  DamageNumbers* _damageNumbers = nullptr;
};

}  // namespace Model
