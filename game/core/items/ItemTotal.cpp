/*
 * Merges rewards by item number and type parameter, so 5 and then 7 of one kind end as a single
 * entry of 12.
 */
#include "game/core/items/ItemTotal.h"

#include "game/core/TovUtils.h"

void ItemTotal::add(const InfoItems* item) {
  if (!item) return;
  for (InfoItems* entry : _items) {
    if (entry->getIdx() == item->getIdx() && entry->getTypeParams() == item->getTypeParams())
      return entry->setCount(TovUtils::bigAddNum(entry->getCount(), item->getCount()));
  }
  // The total keeps a record of its own, so later sums leave the caller's item alone.
  InfoItems* entry = item->clone();
  entry->setTypeParams(item->getTypeParams());
  entry->setCount(item->getCount());
  _items.push(entry);
}

void ItemTotal::add(const Vector<InfoItems*>& items) {
  for (const InfoItems* item : items) add(item);
}
