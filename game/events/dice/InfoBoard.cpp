/*
 * Keeps a tile as plain numbers and has ItemsManager produce the reward on each call.
 */
#include "game/events/dice/InfoBoard.h"

#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"

void InfoBoard::setItems(int itemIdx, int typeParams, int count) {
  _itemIdx = itemIdx;
  _typeParams = typeParams;
  _count = count;
}

InfoItems* InfoBoard::getItems() const {
  return ItemsManager::getInstance()->getItems(_itemIdx, _count, _typeParams);
}

void InfoBoard::setTilePos(const std::string& text) {
  const size_t comma = text.find(',');
  // "3,2" gives column 3 and row 2; with "3" the whole text is the column.
  _column = TovUtils::toInt(text.substr(0, comma));
  _row = comma == std::string::npos ? 0 : TovUtils::toInt(text.substr(comma + 1));
}
