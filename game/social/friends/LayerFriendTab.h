#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "engine/nodes/Node.h"
#include "engine/scroll/TableView.h"
#include "game/social/friends/InfoFriend.h"

namespace TovNode {
class TovMenuItemSprite;
}

// What both tabs of the friend popup have: a list of players, each with his hero, his name and his last
// login.
class LayerFriendTab : public Node, public TableViewDataSource {
 public:
  // How the tab closes the popup when a list can't be loaded.
  void setCallbackHide(std::function<void()> hide) { _hide = std::move(hide); }

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 protected:
  static constexpr float rowHeight = 120;
  static constexpr float infoBarHeight = 55;
  // Where a row's texts begin.
  static constexpr float textLeft = 134;

  // A row that is being built.
  struct Row {
    InfoFriend& player;
    int index;
    Node* cell;
    Node* menu;
  };
  // What a row's button does with the player whom the row shows.
  using RowAction = std::function<void(InfoFriend&)>;

  // The manager's list that is shown, and the key of what is said when it is empty.
  virtual Vector<InfoFriend*> players() const = 0;
  virtual const char* emptyText() const = 0;
  // Adds what the tab's rows have of their own.
  virtual void drawRow(const Row& row) = 0;
  virtual bool isHighlighted(const InfoFriend&) const { return false; }

  // The list fills the tab between these heights.
  void uiList(float bottom, float top);
  void drawTable();
  void addNickname(const Row& row, float left, float width);
  // A small line of text at that height of the row.
  void addRemark(const Row& row, const std::string& text, float y);
  // The button gets the name with the row's number: "SEND_0".
  TovNode::TovMenuItemSprite* addRowButton(const Row& row, const char* name, Node* picture, Vec2 position,
                                           RowAction action);
  void showLoadFailure();

 private:
  void addPortrait(const Row& row);

  std::function<void()> _hide;
  TableView* _table = nullptr;
};
