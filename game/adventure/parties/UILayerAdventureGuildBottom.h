#pragma once

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/UILayerAdventureParent.h"
#include "game/core/DelegateRefresh.h"

class Button;
class InfoAdventureFriend;
class InfoAdventureParty;

// The lower half of the guild window: a slot for each party, and one for a friend's. Each shows what its
// party is doing and has one button for what comes next.
class UILayerAdventureGuildBottom : public UILayerAdventureParent,
                                    public TableViewDataSource,
                                    public DelegateRefresh {
 public:
  UILayerAdventureGuildBottom();
  ~UILayerAdventureGuildBottom() override;

  static UILayerAdventureGuildBottom* create(Size size) { return make<UILayerAdventureGuildBottom>(size); }
  bool init(Size size);

  void refreshUI() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // In the tutorial's first step, lets the player press nothing but the first party's button.
  void showButtonForceTutorial();

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  // --- The parties (UILayerAdventureGuildBottom.cpp). Each kind of slot gives back its button.
  void initUi();
  Button* uiLocked(Node* cell, const InfoAdventureParty& party);
  Button* uiReady(Node* cell, const InfoAdventureParty& party);
  Button* uiAway(Node* cell, const InfoAdventureParty& party);
  void addTitle(Node* cell, const InfoAdventureParty& party, const std::string& title);
  void onClickLunch(int partyIdx);
  void onClickTimeReduction(int partyIdx, const Node* cell);
  void onClickReward(int partyIdx);

  void callbackReward(bool succeeded, int code);
  void callbackTimeReduction(bool succeeded, int code);
  void advanceTutorial();

  // --- The friend's party (UILayerAdventureGuildBottomFriend.cpp)
  void uiBottom();
  void uiFriendDefault();
  void uiFriendRunning(const InfoAdventureFriend& other);
  void onClickFriend();
  void onClickFriendReward(int partyIdx);

  // --- What both kinds of slot share
  static Button* addActionButton(Node* cell, const char* picture, std::function<void()> onClick = nullptr);
  static void addGlow(Button* button);
  static void markAsReward(Button* button);

  TableView* _table = nullptr;
  Node* _friendBox = nullptr;
  // The button that the tutorial is going to lift.
  RefPtr<Button> _tutorialButton;
};
