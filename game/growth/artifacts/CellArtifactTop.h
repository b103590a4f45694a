#pragma once

#include <functional>

#include "engine/scroll/TableViewCell.h"
#include "game/player/E_PLACE.h"

class CText;

namespace ModelCell {

// The strip above the lists of artifacts and relics: their sub-tabs, and the player's cubes.
class CellArtifactTop : public TableViewCell {
 public:
  // The sub-tabs, which are also the tags of their buttons.
  enum Tab : int { SPECIAL = 0, CHAINS = 1, REINFORCE = 100, RELICS = 1000, INFINITE = 9000 };
  // The child with this tag holds the buttons.
  static constexpr int menuTag = 1000;

  static CellArtifactTop* create(E_PLACE place);
  bool init(E_PLACE place);

  // Gets the stage's list that a chosen sub-tab belongs to.
  void setCallbackShowRelic(std::function<void(int gameState)> callback) { _showList = std::move(callback); }
  // Gets a chosen sub-tab of the ordinary artifacts, after the other callback.
  void setCallbackTab(std::function<void(int tab)> callback) { _showTab = std::move(callback); }

  int getTabType() const { return _tab; }
  // Null for the tab of the infinite artifacts before the first ascension.
  Node* getTabButton(int tab) const { return _menu->find(tab); }
  // Chooses the sub-tab of one of the buttons.
  void onClickTab(Ref* button);

  // Adds the tab of the infinite artifacts after the first ascension, and chooses it.
  void reDrawCell();
  // Writes the cubes anew.
  void drawInfo();

 private:
  Node* addTab(Tab tab, const char* name, const char* textKey);
  void addInfiniteTab();
  bool isReinforceLocked() const;
  void drawTabs();

  E_PLACE _place = E_PLACE::NORMAL;
  int _tab = CHAINS;
  std::function<void(int)> _showList;
  std::function<void(int)> _showTab;

  Node* _menu = nullptr;
  // The lock that the reinforce tab wears until it opens.
  Node* _lock = nullptr;
  // The cubes stand at the left edge until a fifth tab needs the room, then in a box above the reinforce tab.
  Node* _cubesAtEdge = nullptr;
  Node* _cubeBox = nullptr;
  CText* _edgeCount = nullptr;
  CText* _boxCount = nullptr;
};

}  // namespace ModelCell
