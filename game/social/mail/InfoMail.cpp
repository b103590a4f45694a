/*
 * Turns one server entry into a gift. An entry of the new list has its reward text converted as a
 * whole, while one of the old list is looked up as a single item by type, count and parameter.
 */
#include "game/social/mail/InfoMail.h"

#include "game/core/Json.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/ItemsManager.h"

bool ModelInfo::InfoMail::init(const Json& entry, bool isApiNew) {
  _idx = entry["_giftidx"].toInt();
  _title = entry["_title"].toText();
  _end = entry["_delete_date"].toTime();
  _isApiNew = isApiNew;

  const ItemsManager* catalogue = ItemsManager::getInstance();
  if (isApiNew) {
    _items = catalogue->getConvertArray(entry["_reward_list"].toText());
  } else {
    const Json count = entry["_count"];
    InfoItems* item = catalogue->getItems(
        entry["_type"].toInt(), count.toText(std::to_string(count.toInt64())), entry["_type_params"].toInt());
    // An item that isn't found leaves the list empty, yet the gift is still made and shown.
    if (item) _items.push(item);
  }
  return true;
}

bool ModelInfo::InfoMail::isLive() const {
  return _end > UtilsDate::getTime();
}
