#pragma once

#include <functional>

#include "game/growth/RestingCell.h"

namespace ModelCellDevil {

// The header of the devil domain's artifacts, with a button for each of their lists.
class CellDevilArtifactTop : public ModelCell::RestingCell {
 public:
  // The first four are the types of devil artifacts, the last stands for those of the normal world.
  enum Tab : int { DAMAGE = 0, CRITICAL = 1, GOLD = 2, SPEED = 3, TREASURE = 5 };
  static constexpr Tab tabs[] = {DAMAGE, CRITICAL, GOLD, SPEED, TREASURE};

  // The callback gets the tab that the player has chosen.
  static CellDevilArtifactTop* create(std::function<void(int)> chosen) {
    return make<CellDevilArtifactTop>(std::move(chosen));
  }
  bool init(std::function<void(int)> chosen);

  int getTab() const { return _tab; }
  void onClickItem(Ref* sender);

 private:
  Node* _menu = nullptr;
  int _tab = DAMAGE;
  std::function<void(int)> _chosen;
};

}  // namespace ModelCellDevil
