/*
 * Fills a block from one element of a reply, reading its number under the key the caller names.
 */
#include "game/events/bingo/InfoBingoBlock.h"

#include "game/core/Json.h"
#include "game/core/items/ItemsManager.h"

bool InfoBingoBlock::init(int idx, const Json& element, const char* numKey) {
  _idx = idx;
  _num = element[numKey].toInt();
  _isReward = element["reward"].toBool();
  _item = ItemsManager::getInstance()->getConvert(element["reward_item"]);
  return true;
}
