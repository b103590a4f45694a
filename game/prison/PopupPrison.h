#pragma once

#include "game/prison/PrisonManager.h"
#include "game/prison/lobby/PrisonSubMenu.h"
#include "game/ui/popups/DelegatePopup.h"

class LayerPrisonBattle;
class LayerPrisonList;
class PrisonHeartBox;
class Sprite;

// The lobby of the prison: the battle window with the gate, the hearts, today's quests and the ways to the
// side popups. It follows the manager's hubs, and hands its window to the scene when it is minimised.
class PopupPrison : public DelegatePopup {
 public:
  PopupPrison();
  ~PopupPrison() override;

  static PopupPrison* create() { return make<PopupPrison>(); }
  static bool isOpen();
  // Whether the growth pass or the achievements have something to claim.
  static bool hasRewards();
  bool init() override;
  void onEnter() override;

  // --- What it opens (lobby/PopupPrisonActions.cpp) -----------------------------------------------------
  void onPopupTicket();
  void onPopupBafometz();
  void onPopupBeelzebub();
  void onPopupJelly();
  void onPopupAchievement();
  // The runs go on in a small window over the scene.
  void onMinimize();

 private:
  // --- Its looks (PopupPrison.cpp) ----------------------------------------------------------------------
  void uiTop();
  void uiContentsUI();
  void uiCornerButtons(Node* menu);
  void uiContentsUIBattle();
  void uiContentsUIList();
  void drawUI();
  void drawUIList();
  // Also between the end of a run and the server's answer to it.
  bool isInRun() const;

  // --- What the player does (lobby/PopupPrisonActions.cpp) ----------------------------------------------
  // Asks first while runs are under way.
  void onClickClose();
  void onClickEnter();
  void onClickMenu(PrisonSubMenu::Entry entry);
  void callbackEnter(int runs);
  void callbackBafometzSkip(int runs);
  void requestInfo() const;

  // --- What the server says (lobby/PopupPrisonEvents.cpp) -----------------------------------------------
  void subscribe();
  void callbackDungeonInfo(bool succeeded, bool isAvailable);
  void callbackDungeonResult(bool succeeded);
  void replaceBattle();
  void offerTickets();
  // `wasLost` when the answer to an earlier claim never came.
  void claimInterstitial(bool wasLost);

  PrisonManager::PrisonType _shownType = PrisonManager::DEFAULT;
  bool _hasEntered = false;
  bool _hasSeenInfo = false;
  bool _isClaiming = false;

  Node* _currencyDefault = nullptr;
  Node* _currencyHell = nullptr;
  Node* _minimizeButton = nullptr;
  Node* _battleArea = nullptr;
  // Null once the window has left.
  RefPtr<LayerPrisonBattle> _battle;
  // The buttons over the window, which a run hides.
  Node* _contents = nullptr;
  PrisonHeartBox* _hearts = nullptr;
  PrisonSubMenu* _subMenu = nullptr;
  Node* _listHeader = nullptr;
  Sprite* _ratioBadge = nullptr;
  LayerPrisonList* _list = nullptr;
};
