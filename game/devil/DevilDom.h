#pragma once

#include <vector>

#include "game/core/DelegateRefresh.h"
#include "game/stage/DelegateMove.h"
#include "game/stage/StageScene.h"

class CText;
class DevilLists;
class TabBar;
struct DevilRevival;
namespace ModelCellDevil {
class CellDevilPet;
}

// The stage of the second world: a strip with the fight above, its own growth lists and two rows of buttons
// below. Its ten thousand floors have their own gold, keys, equipment, artifacts and pets.
class DevilDom : public StageScene, public DelegateRefresh, public DelegateMove {
 public:
  // The growth list that is shown.
  enum E_GAME_STATE : int { QUEST = 0, EQUIP = 1, ARTIFACT = 2, PET = 4, DUNGEON_INPUT = 6 };
  // Above this floor no monster lives.
  static constexpr int lastFloor = 10000;

  // --- Life of the scene (DevilDom.cpp) -----------------------------------------------------------------
  static DevilDom* create();
  DevilDom();
  ~DevilDom() override;
  // The one that is alive, or null.
  static DevilDom* getInstance();
  bool init() override;
  void onEnterTransitionDidFinish() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  DevilLists& lists() const { return *_lists; }
  // With the next frame the quests go on from their saved times.
  void drawQuestTime();
  // Grants what a video of that slot has earned, and lets the slot wait for an hour.
  void showReceiveAdsPopup(E_SHOP_ADS slot);

  // --- The fight (DevilDomFight.cpp) --------------------------------------------------------------------
  // Puts a devil pet beside the hero, unless it is there already.
  void createPet(E_PET pet);
  // The hero takes on what he wears and how fast he is now.
  void drawEquip() override;

  // --- Buttons and shortcuts (DevilDomButtons.cpp) ------------------------------------------------------
  // Does what belongs to the sender's name.
  void onButtonTouched(Ref* sender) override;
  void move(E_AREA_MOVE area) override;
  E_GAME_STATE getGameState() const { return _gameState; }
  // Shows the list of a state, and lights its tab.
  void setGameState(E_GAME_STATE state);

  // --- Revive (DevilDomRevive.cpp) ----------------------------------------------------------------------
  // The player's choice in the revive popup; the kinds are those of revive::Kind.
  void callBackRevive(int kind, bool byAd, bool free);

  // --- The pets' grades (DevilDomPets.cpp) --------------------------------------------------------------
  // Opens the PopupPetDetail of a row, in place of one that is open. The scene remembers the row and finds
  // the popup by itself, so the popup has nothing to register.
  void showPetDetail(ModelCellDevil::CellDevilPet& row);
  // Buys the next grade for the pet whose popup was opened last, and then opens that popup anew.
  void requestPetGradeCostumeCoin();

 private:
  static constexpr E_PLACE place = E_PLACE::DEVIL;

  // --- DevilDom.cpp
  void startScene();
  void initUI();
  void scheduleTimer(float seconds) override;
  // Quests, weapon and hero depend on the buffs.
  void reDrawAfterBuff();

  // --- DevilDomFight.cpp
  void createMap();
  static void playMusic();
  void createHero();
  void startDungeon();
  void onMonsterDead() override;
  void upstairsDungeon() override;
  // What a floor brings to who has climbed it.
  void arrive(int floor) override;
  // Every thousand floors bring points, a story and perhaps a pet.
  void enterLand(int landsBehind);
  void drawFloor() override;

  // --- DevilDomButtons.cpp
  void initBottomUI();

  // --- DevilDomRevive.cpp
  void onPrestige(const DevilRevival& revival);

  TabBar* _tabs = nullptr;
  DevilLists* _lists = nullptr;
  E_GAME_STATE _gameState = QUEST;
  // The buffs that ran when rows and hero were last drawn.
  std::vector<E_BUFF_TYPE> _drawnBuffs;
  CText* _revivalLabel = nullptr;
  CText* _floorLabel = nullptr;
  // Null until a pet's popup has been opened.
  ModelCellDevil::CellDevilPet* _petRow = nullptr;
};
