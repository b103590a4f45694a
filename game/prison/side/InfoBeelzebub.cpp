/*
 * Reads the fixed terms of a slot from its table row, and works out totals for the chosen number
 * of trades.
 */
#include "game/prison/side/InfoBeelzebub.h"

#include "game/core/Json.h"
#include "game/core/TovUtils.h"
#include "game/core/items/ItemsManager.h"

bool InfoBeelzebub::init(const Json& row) {
  _idx = row["idx"].toInt();
  _from = ItemsManager::getInstance()->getConvert(row["cost"].toText());
  _to = ItemsManager::getInstance()->getConvert(row["item"].toText());
  _tradeCountLimit = row["lmit_count"].toInt();
  _openCost = row["open_cost"].toInt();
  _openStep = row["open_step"].toInt();
  return true;
}

long long InfoBeelzebub::timesChosen(const InfoItems* item) const {
  // Widened before multiplying, so that the product can't overflow an int; a null item gives 0.
  return item ? static_cast<long long>(TovUtils::toInt(item->getCount())) * _count : 0;
}
