/*
 * Fills a goal from a table row, turning the two reward texts into item lists, and compares the
 * player's progress with the goal's condition.
 */
#include "game/shop/growth/InfoProductGrowth.h"

#include "game/core/Json.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"

InfoProductGrowth::InfoProductGrowth() = default;
InfoProductGrowth::~InfoProductGrowth() = default;

bool InfoProductGrowth::init(const Json& row) {
  _type = row["type"].toText();
  _level = row["lv"].toInt();
  _idx = row["idx"].toInt();
  _idxCash = row["cash_idx"].toInt();
  _condition = row["condition"].toInt();
  _itemsFree = ItemsManager::getInstance()->getConvertArray(row["free_reward"].toText());
  _itemsCash = ItemsManager::getInstance()->getConvertArray(row["cash_reward"].toText());
  return true;
}

// Meeting the condition exactly is enough: with 50, a record of 50 counts and 49 does not. A type
// that is neither track is never reached.
bool InfoProductGrowth::isReached() const {
  if (_type == floorTrack) return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >= _condition;
  return _type == prisonTrack && DataManager::getHistoryDataInt(E_HISTORY_DATA::PRISON_KILL) >= _condition;
}
