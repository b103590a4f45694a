#pragma once

#include "engine/nodes/Node.h"
#include "game/social/ranking/RankScore.h"

class CText;
class RankInfo;
class Sprite;

// A row of any ranking: rank, nickname and score. The player's own one stands out.
class CellRank : public Node {
 public:
  static constexpr float rowHeight = 48;
  // The middles of the rank and the score, and where the nickname begins.
  static constexpr float rankX = 105, nickX = 220, scoreX = 610;
  // The colour of the player's own rank, and of the best scores.
  static constexpr Rgb ownColor{255, 199, 0};

  struct Style {
    rankScore::Form score = rankScore::plain;
    // Whether those whom the player has passed are grey.
    bool greysPassed = false;
  };

  static CellRank* create(float width, Style style) { return make<CellRank>(width, style); }
  bool init(float width, Style style);

  void setRankInfo(const RankInfo& entry);

 private:
  Style _style;
  Node* _highlight = nullptr;
  CText* _rank = nullptr;
  CText* _nick = nullptr;
  CText* _score = nullptr;
  Sprite* _arrow = nullptr;
};
