#include "game/events/bingo/InfoBingoBlock.h"

#include "game/core/Json.h"
#include "game/core/items/ItemsManager.h"

bool InfoBingoBlock::init(int idx, const Json& element, const char* numKey) {
  _idx = idx;
  _num = element[numKey].toInt();
  _isReward = element["reward"].toBool();
  const Json reward = element["reward_item"];
  _item = ItemsManager::getInstance()->getItems(reward["idx"].toInt());
  if (!_item) return true;
  _item->setTypeParams(reward["type_params"].toInt());
  _item->setCount(reward["count"].toCount());
  return true;
}
