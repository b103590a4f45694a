#pragma once

#include <string>

#include "engine/base/Ref.h"

class InfoItems;

// One tile of an event's board. A token's position counts the tiles in their list, not their numbers.
class InfoBoard : public Ref {
 public:
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }

  void setItems(int itemIdx, int typeParams, int count);
  // The tile's reward as a record of the caller's own; null for a plain tile.
  InfoItems* getItems() const;

  // Takes "column,row", counted from the top left. A missing part is 0.
  void setTilePos(const std::string& text);
  int getTilePosX() const { return _column; }
  int getTilePosY() const { return _row; }

 private:
  int _idx = 0;
  int _itemIdx = 0;
  int _typeParams = 0;
  int _count = 0;
  int _column = 0;
  int _row = 0;
};
