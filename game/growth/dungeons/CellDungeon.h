#pragma once

#include <string>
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

  static CellDungeon* create(E_PLACE place, E_DUNGEON dungeon) { return make<CellDungeon>(place, dungeon); }
  bool init(E_PLACE place, E_DUNGEON dungeon);

  int getDungeonTag() const;
  void onClickMenu(Ref* sender);
  void update(float seconds) override;

 private:
  // A red dot, and the condition under which it shows.
  struct News {
    Node* dot;
    bool (*isThere)();
  };

  void addReddots(E_DUNGEON dungeon, Node* picture);
  void addNews(Node* parent, bool (*isThere)());

  E_PLACE _place = E_PLACE::NORMAL;
  TovNode::TovMenuItemSprite* _button = nullptr;
  std::vector<News> _news;
};

}  // namespace ModelCell
