#pragma once

#include "game/player/Kinds.h"
#include "game/shell/BaseGameScene.h"
#include "game/ui/hud/TutorialRedraw.h"

// The main stage of the normal world.
// TODO(stage): the map, the fight, the buttons and the growth lists, and the tutorial's finger on them.
class HelloWorld : public BaseGameScene, public TutorialRedraw {
 public:
  // The growth list that is shown.
  enum E_GAME_STATE : int {
    QUEST = 0,
    EQUIP = 1,
    RELIC = 2,
    ARTIFACT = 3,
    PET = 5,
    DUNGEON_INPUT = 7,
    INFINITE_ARTIFACT = 10,
  };

  static HelloWorld* create();
  HelloWorld();
  ~HelloWorld() override;
  // The one that is alive, or null.
  static HelloWorld* getInstance();
  bool init() override;
  // The back key asks whether to end the game.
  bool onKeyRelease(KeyCode key, Event* event) override;

  E_GAME_STATE getGameState() const { return _gameState; }
  void setGameState(E_GAME_STATE state) { _gameState = state; }
  // The upper part of the screen, where the hero fights.
  Size battleSize() const;

  // The badge that tells of progress which only this device has.
  void hideSaveWarning() {}
  void reDrawBuffTimer() {}
  // The artifact has another level now.
  void reDrawArtifact(E_ARTIFACT /*artifact*/) {}
  // The open special mission has changed, or whether it is done.
  void reDrawSpecialQuest() {}
  void CompleteSpecialMission(bool /*complete*/) {}

  // What the growth rows tell the fight.
  void createPet(E_PET /*pet*/) {}
  void redrawPetCoolTime(bool /*force*/) {}
  void redrawPetCoolTime(E_PET /*pet*/, bool /*force*/) {}
  void showHeroWeaponUpgrade() {}

 private:
  // A new player's tutorial begins, any other one's goes on.
  void checkTutorial();

  E_GAME_STATE _gameState = QUEST;
};
