#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/seasonal/cooperation/InfoEvent7th.h"
#include "game/ui/lists/DelegateListView.h"
#include "game/ui/popups/DelegatePopup.h"

// The cooperative event: the missions that all players share, and below them the player's own ladder. The
// buttons that claim are named "CLAIM_" and the mission's type, and "CLAIM_PERSONAL".
class Popup7th : public DelegatePopup, public DelegateListView {
 public:
  static Popup7th* create() { return make<Popup7th>(); }
  bool init() override;
  using DelegatePopup::init;
  void onEnter() override;

  int64_t listviewNumberOfCells(CListView* view) override;
  Size listviewCellSize(CListView* view, int index) override;
  void listviewCell(CListView* view, Layout* cell, int index) override;

 private:
  // --- The screen (Popup7thViews.cpp)
  void initUI();
  void uiContent(Node* area);
  void uiMissionCoop(Node* area);
  void uiMissionPersonal(Node* area);
  void drawCellMissionCoop(Layout* cell, InfoEvent7th* mission);
  void drawCellMissionPersonalReward(Layout* cell, int index);
  void drawListPersonalReward();
  void drawPersonal();

  // --- The server (Popup7th.cpp)
  void requestInfo();
  void callbackInfo(bool success, int result);
  void onClickRewardCoop(const InfoEvent7th& mission);
  void onClickRewardPersonal();
  void requestReward(int type, int level);
  void callbackReward(bool success, int result, const std::string& reward);
  // Says what went wrong, and closes after that.
  void fail(int result);

  Vector<InfoEvent7th*> _missions;
  Vector<InfoEvent7thPerson*> _personalRows;
  CListView* _missionList = nullptr;
  CListView* _rewardStrip = nullptr;
  Node* _personalRow = nullptr;
};
