#pragma once

#include "engine/base/Ref.h"
#include "game/core/items/InfoItems.h"

class Json;

// A cell of the bingo card, or the reward of a line or of some full cards.
class InfoBingoBlock : public Ref {
 public:
  // From an element of a reply's list, whose member `numKey` holds its number.
  static InfoBingoBlock* create(int idx, const Json& element, const char* numKey) {
    return make<InfoBingoBlock>(idx, element, numKey);
  }
  bool init(int idx, const Json& element, const char* numKey);

  // Its place in its list, from 1.
  int getIdx() const { return _idx; }
  // The number on the cell, the number of the line, or how many full cards the quest asks for.
  int getNum() const { return _num; }
  // The cell is marked, or the reward was taken.
  bool isReward() const { return _isReward; }
  // What it pays; may be null.
  InfoItems* getItem() const { return _item; }

 private:
  int _idx = 0;
  int _num = 0;
  bool _isReward = false;
  RefPtr<InfoItems> _item;
};
