#pragma once

#include "game/home/ListTab.h"
#include "game/home/myhome/Room.h"

class UILayoutBoost;

// The player's house with a room on each floor, below the ad strip and the boost.
class UILayoutMyHome : public ListTab {
 public:
  static UILayoutMyHome* create() { return make<UILayoutMyHome>(); }
  bool init() override;

  int64_t listviewNumberOfCells(CListView*) override { return Room::count; }
  void listviewCell(CListView* view, Layout* cell, int index) override;

 private:
  // --- A row (UILayoutMyHomeRow.cpp)
  void drawAdButton(Node* picture, Room room);
  void drawCountdown(Node* picture, Room room);
  void drawInfoBox(Node* row, Room room);
  Node* levelButtonOrCount(Room room);

  // --- Touches (UILayoutMyHome.cpp)
  void onClickAdsAsk(Room room);
  void onClickItem(Room room, const Node* button);
  void onClickUpgrade(Room room);
  void upgrade(Room room);
  void drawBoostAndList();

  UILayoutBoost* _boost = nullptr;
};
