#pragma once

#include <vector>

#include "game/growth/RestingCell.h"
#include "game/player/E_PLACE.h"

namespace TovNode {
class TovMenuItemSprite;
}

// The places that the dungeon tab leads to.
enum class E_DUNGEON { RAID = 1, PRISON, NORMAL, DEVIL, EXPEDITION, ADVENTURE };

namespace ModelCell {

// The row of one such place: its picture, what can be earned there, and red dots for its news. A touch leads
// there, or tells why the place is closed.
class CellDungeon : public RestingCell {
 public:
  static constexpr float rowHeight = 150;

  // The row is the same in both worlds.
  static CellDungeon* create(E_PLACE place, E_DUNGEON dungeon) { return make<CellDungeon>(place, dungeon); }
  bool init(E_PLACE place, E_DUNGEON dungeon);
  // The rows of a world's dungeon tab, from the top.
  static std::vector<E_DUNGEON> dungeonsOf(E_PLACE place);
  // Whether any of them has a red dot.
  static bool hasNews(E_PLACE place);

  int getDungeonTag() const;
  void onClickMenu(Ref* sender);

 private:
  TovNode::TovMenuItemSprite* _button = nullptr;
};

}  // namespace ModelCell
