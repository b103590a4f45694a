#include "game/seasonal/market/InfoEventTradingItem.h"

#include "game/core/Json.h"
#include "game/core/items/ItemsManager.h"

namespace {

// False when the text can be read but names no item.
bool readItem(const std::string& text, RefPtr<InfoItems>& item) {
  item = ItemsManager::getInstance()->getConvert(text);
  return item || !Json::parse(text);
}

}  // namespace

bool InfoEventTradingItem::init(const Json& row) {
  _idx = row["idx"].toInt();
  _order = row["order"].toInt();
  _type = row["type"].toText();
  _maxBuyCount = row["limit_count"].toInt();
  return readItem(row["item"].toText(), _item) && readItem(row["cost"].toText(), _price);
}
