#pragma once

#include <functional>

#include "engine/nodes/Node.h"

class InfoBingoBlock;

// The card as it stands when it is made: its cells, the strikes of its complete lines, and the reward at the
// end of each line. That of the rising diagonal stands out above it.
class BingoCard : public Node {
 public:
  using OnLine = std::function<void(int line)>;

  static BingoCard* create(Size size, const OnLine& onLine) { return make<BingoCard>(size, onLine); }
  bool init(Size size, const OnLine& onLine);

  // Lets the cell with that number blink for a while, if there is one.
  void highlight(int number);

 private:
  // Columns and rows count from 0 at the top left, and go on beyond the card.
  Vec2 placeOf(int column, int row) const;
  Vec2 placeOf(int position) const;
  void uiCell(const InfoBingoBlock& block);
  void uiBingoLine(int line);
  void uiLineReward(Node* menu, const InfoBingoBlock& block, Vec2 place, const OnLine& onLine);
};
