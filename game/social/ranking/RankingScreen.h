#pragma once

#include <array>

#include "game/social/ranking/CellRank.h"
#include "game/social/ranking/RankInfo.h"
#include "game/ui/popups/DelegatePopup.h"

// What all three rankings are made of: the podium, the rows, and a box with a description and the button
// that renames the player. A press on a player opens his profile.
class RankingScreen : public DelegatePopup {
 protected:
  // What tells the rankings apart at first sight.
  struct Style {
    const char* backdrop = "Assets/ui/ranking/ranking_user_bg1.png";
    bool hasReportSwitch = true;
    // The key of the description; null for none.
    const char* description = nullptr;
    rankScore::Form podiumScore = rankScore::floor;
    CellRank::Style rows;
    // The rows take no touches this far from their two ends together.
    float rowTouchInset = 0;
  };

  bool initScreen(E_RANK_LOCAL_TYPE board, const Style& style);

  // The player has a new name.
  virtual void callbackNicnameUpdate() = 0;
  // The answer to any request for the lists. A failure leaves the screen as it is.
  virtual void callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top);

  // Loads the board of the floors, after a report if the server doesn't know the highest one yet.
  void openFloors();
  // Loads it anew, after a report.
  void reloadFloors();
  // The report at the opening has failed, and the player was told.
  virtual void onOpeningFailed() {}

  E_RANK_LOCAL_TYPE board() const { return _board; }
  // Null before the server has told it.
  const RankInfo* myRank() const;
  Node* backdrop() const { return _backdrop; }
  Node* bottomBox() const { return _bottomBox; }

 private:
  // Gives the lower edge of the stripe with the titles of the columns.
  float initTopUI();
  void initReportSwitch();
  void initBottomUI(float listTop);
  void drawPodium();
  void drawRows();
  void requestFloors();
  void onClickNick();

  E_RANK_LOCAL_TYPE _board = E_RANK_LOCAL_TYPE::HIGH_FLOOR;
  Style _style;
  RankList _list, _top;
  Node* _backdrop = nullptr;
  Node* _bottomBox = nullptr;
  // What stands on the pedestals, from the first to the third.
  std::array<Node*, 3> _winners{};
  // The rows count their places from the top middle of the list.
  Node* _rowMenu = nullptr;
};
