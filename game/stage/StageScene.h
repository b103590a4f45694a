#pragma once

#include <functional>
#include <initializer_list>
#include <string>

#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"
#include "game/shell/BaseGameScene.h"
#include "game/stage/actors/DelegateBattleInfo.h"

class ScrollingMap;

// What the stages of both worlds share: a map at the top of the screen, on which the hero and his pets walk
// from monster to monster, and the clocks that run wherever the player is.
//
// The fight is a chain. The hero walks until heroMoveDone and strikes until onMonsterDead; from there the
// world sends him to the next monster, or up the stairs, which ends in upstairsDungeon and arrive.
class StageScene : public BaseGameScene, public DelegateBattleInfo {
 public:
  StageScene();
  ~StageScene() override;
  // The stage of either world while it is the running screen, else null.
  static StageScene* current();
  void onEnterTransitionDidFinish() override;
  void onExit() override;
  void update(float seconds) override;
  // The back key asks whether to end the game.
  bool onKeyRelease(KeyCode key, Event* event) override;
  bool isQuiet() const override { return true; }

  Model::Hero* getUnitHero() override { return _hero; }
  Model::Monster* getUnitMonster() override { return _monster; }
  Vector<Pet*> getUnitPets() override;
  // The upper part of the screen, where the hero fights.
  Size battleSize() const { return _battleSize; }

  // The badge that tells of progress which only this device has.
  void showSaveWarning();

  // Does what belongs to the sender's name.
  virtual void onButtonTouched(Ref* sender) = 0;
  // The same for a shortcut, which has only the name.
  void pressButton(const std::string& name);
  // Tells that the revival's cloud save has arrived.
  void showAutoSaveToast();

  // What lies over what.
  enum Z : int { MAP_Z, MONSTER_Z, HERO_Z, COVER_Z, BUTTONS_Z, HEADER_Z, RANDOM_BOX_Z, WARNING_Z };

 protected:
  // Makes this the stage where the player is, with an empty map.
  bool initStage(E_PLACE place, float battleHeight);
  // The bottom left corner of the fight.
  Vec2 battleOrigin() const { return {0, height() - _battleSize.height}; }
  // Lays a node of the fight's size over it, below the buttons.
  void cover(Node* overlay);

  // --- The fight
  // Not dressed yet.
  void addHero();
  // The one monster becomes the next of the floor, and the hero and it walk up to each other.
  void meetNextMonster(float battleHeight);
  // It joins a fight that is going on.
  void addPet(Pet* pet, int z);
  // Null while that pet is not on stage.
  Pet* petOf(E_PET kind) const;
  // The pets follow the hero and the map passes by.
  void startWalking();
  // Begins the fight against a monster that lives, and goes on after one that is dead.
  void heroAttack();
  virtual void heroMoveDone();
  virtual void onMonsterDead() = 0;
  // The hero has climbed to the next floor.
  virtual void upstairsDungeon() = 0;
  // Gives the player what a new floor brings.
  virtual void arrive(int floor) = 0;
  // The player's state calls these when the floor or the weapon has changed.
  virtual void drawFloor() = 0;
  virtual void drawEquip() = 0;

  // --- The end of a stage
  // The fight stops for good, and its figures vanish.
  void freezeFight();
  void playRevival(std::function<void()> done);
  // A player who has fewer is told where to get gems.
  static bool checkGems(int gems);
  // Takes the revival's spinner away, and replaces the stage by a new one of its world.
  void beginNextLife();
  // Ends the actions and timers of a node and of all below it.
  static void bringToRest(Node* node);

  // --- What the world does on top of the shared clocks
  virtual void scheduleTimer(float seconds) = 0;
  virtual void everyOtherSecond() {}
  // Takes a second from each of the buffs; true when one has ended with it.
  static bool countDownBuffs(std::initializer_list<E_BUFF_TYPE> buffs);

  ScrollingMap* _map = nullptr;
  Model::Hero* _hero = nullptr;
  Model::Monster* _monster = nullptr;
  Vector<Pet*> _pets;

 private:
  void everySecond(float seconds);
  void finishClimb();

  E_PLACE _place = E_PLACE::NORMAL;
  Size _battleSize;
  // Calls of everySecond. Summing the measured times instead would lose a second whenever one is a hair
  // short.
  int64_t _ticks = 0;
};
