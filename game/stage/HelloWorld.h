#pragma once

#include <string>

#include "game/core/DelegateRefresh.h"
#include "game/stage/DelegateMove.h"
#include "game/stage/StageScene.h"
#include "game/ui/hud/TutorialRedraw.h"

class FeverOverlay;
class GrowthLists;
class TabBar;
class TopLayer;
struct Revival;

// The main stage of the normal world: the fight with its buttons above, the growth lists and their tabs
// below. It ties these parts together, and is where other features ask for a redraw.
class HelloWorld : public StageScene, public DelegateRefresh, public DelegateMove, public TutorialRedraw {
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
  // What may have opened something to the player.
  enum class E_STEPWISE_TYPE { FLOOR, SPECIAL_MISSION, WEAPON, START };

  // --- Life of the scene (HelloWorld.cpp) ---------------------------------------------------------------
  static HelloWorld* create();
  HelloWorld();
  ~HelloWorld() override;
  // The one that is alive, or null.
  static HelloWorld* getInstance();
  // The main stage while it is the running screen, else null.
  static HelloWorld* running();
  bool init() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // Neither a fever nor a boss keeps the player busy.
  bool isQuiet() const override;
  TopLayer& top() const { return *_top; }
  GrowthLists& lists() const { return *_lists; }
  // Builds all that lies over the fight, or builds it anew.
  void initTopUI();

  // --- The fight (HelloWorldFight.cpp) ------------------------------------------------------------------
  // Puts a pet beside the hero, unless it is there already or never comes on stage.
  void createPet(E_PET pet);
  // All pets take on the pace that they have now, in the fight and in their rows.
  void redrawPetCoolTime();
  // The same for one pet in the fight; without `force` it never waits longer than it would have.
  void redrawPetCoolTime(E_PET pet, bool force);
  // A pet has reached its next form.
  void evolutionPet(E_PET pet);
  // The hero takes on what he wears, and he and his pets how fast they are now.
  void reSetHeroMotion();
  void showHeroWeaponUpgrade();

  // --- The growth lists (HelloWorldLists.cpp) -----------------------------------------------------------
  E_GAME_STATE getGameState() const { return _gameState; }
  // Shows the list of a state.
  void setGameState(E_GAME_STATE state);
  void setGameStateToInt(int state) { setGameState(static_cast<E_GAME_STATE>(state)); }
  // Shows the current list anew, at the row that the player has reached.
  void showTable();
  // Fills the artifact list for a tab of its header, and gives the number of rows.
  int createArtifactTable(int tab);
  // These redraw rows whose prices or effects have changed.
  void reDrawQuest();
  void reDrawEquip();
  void reDrawEquipAndQuest();
  // The artifact has another level now; artifact::all stands for every one.
  void reDrawArtifact(E_ARTIFACT artifact);
  // With the next frame the quests go on from their saved times.
  void drawQuestTime();

  // --- Buttons and shortcuts (HelloWorldButtons.cpp) ----------------------------------------------------
  // Does what belongs to the sender's name; see StageButtons.cpp.
  void onButtonTouched(Ref* sender) override;
  void move(E_AREA_MOVE area) override;
  // A button over the fight, and a tab; null for a name that there is not.
  Node* getMenuTopWidget(const std::string& name) const;
  Node* getMenu(const std::string& name) const;
  void reDrawBuffTimer();
  // Shows the special mission that is next, or hides its box.
  void reDrawSpecialQuest();
  // Tells the stage whether the current special mission is done.
  void CompleteSpecialMission(bool complete);

  // --- Revive (HelloWorldRevive.cpp) --------------------------------------------------------------------
  void onClickoRevive();
  // The player's choice in the revive popup; the kinds are those of revive::Kind.
  void callbackRevive(int kind, bool withAd, bool free);

  // --- Time jump, fever and the offered buff (HelloWorldBoosts.cpp) -------------------------------------
  // The player has spent a time jump.
  void callbackTimeTravel();
  void showFeverTime();
  void showItemFeverTime();
  // The player wants the attack buff that was offered for a video.
  void onBuffRecommend();

  // --- What opens step by step (HelloWorldOpening.cpp) --------------------------------------------------
  // With `initial` it only takes away the locks that the player is past, and shows nothing.
  void stepwiseContentsOpen(bool initial, E_STEPWISE_TYPE type);
  // Tells when the lock will go.
  void onLockButtonTouched(Ref* sender);

  // --- The tutorial (HelloWorldTutorial.cpp) ------------------------------------------------------------
  void redrawTutorialObject() override;

 private:
  static constexpr E_PLACE place = E_PLACE::NORMAL;

  // --- HelloWorld.cpp
  void startScene();
  void initBottomUI();
  void greetPlayer();
  // Takes over the step that the player has reached by now, which sets the prices of artifacts, and gives it.
  static int updateNewbieStep();

  // --- HelloWorldTimers.cpp
  void scheduleTimer(float seconds) override;
  void everyOtherSecond() override;
  void drawBuffTimer();
  void explainLetters();
  void timeSchedule();
  void endRental(E_COSTUME part);

  // --- HelloWorldFight.cpp
  void createHero();
  void startDungeon();
  void heroMoveDone() override;
  void onMonsterDead() override;
  void drawFloor() override;
  void drawEquip() override;
  void drawRings();

  // --- HelloWorldFloors.cpp
  void createMap();
  void playMusic() const;
  void moveScreenEffect(bool leaving);
  void upstairsDungeon() override;
  void arrive(int floor) override;
  void grantPets(int floor);
  void showFloorSpecials(int floor);

  // --- HelloWorldRevive.cpp
  void onPrestige(const Revival& revival);
  // Stops the fight and the lists for good.
  void freeze();
  void reStart(const Revival& revival);

  // --- HelloWorldBoosts.cpp
  // Goes on with the fever that the player has left, if any.
  void startFever();
  void showTimeTravel();
  static void callbackTimeTravelCalculation();
  void showBuffRecommend();

  // --- HelloWorldOpening.cpp
  void hideOpenLocks();
  void openAfterMission(int cleared);
  void openAtFloor(int highFloor);

  // --- HelloWorldTutorial.cpp
  static void checkTutorial();
  Node* tutorialTarget() const;

  TopLayer* _top = nullptr;
  TabBar* _tabs = nullptr;
  GrowthLists* _lists = nullptr;
  E_GAME_STATE _gameState = QUEST;
  // Darkens the fight while the background changes.
  Node* _blackCover = nullptr;
  // Null while no such fever runs.
  FeverOverlay* _fever = nullptr;
  FeverOverlay* _itemFever = nullptr;
};
