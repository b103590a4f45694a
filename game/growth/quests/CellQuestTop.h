#pragma once

#include <functional>

#include "game/growth/RestingCell.h"
#include "game/shell/UtilsScene.h"

class CText;

namespace ModelCell {

// The header of the quest tab: how many levels one touch buys and, on the main stage, the gold a second.
class CellQuestTop : public RestingCell {
 public:
  // The scene is the main stage or the devil domain.
  static CellQuestTop* create(UtilsScene::eType scene) { return make<CellQuestTop>(scene); }
  bool init(UtilsScene::eType scene);

  // The callback gets the tag of the tab that was chosen, 1 to 4.
  void setCallbackTab(std::function<void(int)> callback) { _callbackTab = std::move(callback); }
  // The levels that one touch buys under the tab.
  static int stepOfTab(int tab);

  void onClickTab(Ref* sender);
  void changeTotalGold();
  void update(float) override { changeTotalGold(); }

 private:
  void addTabs(float y, Vec2 anchor);

  Node* _tabs = nullptr;
  // Null in the devil domain.
  CText* _goldLabel = nullptr;
  int _tab = 0;
  std::function<void(int)> _callbackTab;
};

}  // namespace ModelCell
