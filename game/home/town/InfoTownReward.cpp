/*
 * Converts a reward's stored item text anew on each call.
 */
#include "game/home/town/InfoTownReward.h"

#include "game/core/items/ItemsManager.h"

InfoItems* InfoTownReward::getItems() const {
  return ItemsManager::getInstance()->getConvert(_items);
}
