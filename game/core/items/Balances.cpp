/*
 * Remembers the newest entry for each item and writes that one into the game, even when the reply
 * at hand names an older one.
 */
#include "game/core/items/Balances.h"

#include "game/core/items/ItemsManager.h"
#include "game/core/net/ServerReply.h"

void Balances::takeNewest(const ServerReply& reply) {
  ItemsManager* items = ItemsManager::getInstance();
  const int64_t change = reply["_balances"]["change"].toInt64();
  for (const Json item : reply["_balances"]["items"]) {
    Known& known = _known[{item["idx"].toInt(), item["type_params"].toInt()}];
    // An equal change number still replaces the entry.
    if (known.change <= change) known = {change, item};
    items->setItemsCurrency(items->getConvert(known.item));
  }
}
