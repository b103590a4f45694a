// Where each balance that the server names belongs.

#include <cstdlib>

#include "game/core/items/Currency.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/ServerReply.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/shop/CashManager.h"

// The order matters because balances replace and rewards add. With 100 owned, a reward of 50 and a
// balance of 150, the player ends with 150; the other way round the reward would go on top and
// make 200.
void ItemsManager::applyReply(const ServerReply& reply, bool toast) {
  setReward(reply["_reward"].toText(), toast);
  setItemsCurrency(reply["_items"].toText());
}

void ItemsManager::setItemsCurrency(const std::string& text) {
  for (InfoItems* item : getConvertArray(text)) setItemsCurrency(item);
}

// Items of other families are passed over, and so is a currency without a set function. For a skin
// only the type parameter counts.
void ItemsManager::setItemsCurrency(InfoItems* item) {
  if (!item || !item->isVersion()) return;
  const auto idx = E_ITEMS(item->getIdx());
  if (item->getType() == "ITEM") {
    const Currency* currency = Currency::of(idx);
    if (currency && currency->set) currency->set(item->getCount(), item->getTypeParams());
  } else if (item->getType() == "ADS" && (idx == E_ITEMS::ADS_FREE_HOURS || idx == E_ITEMS::ADS_FREE_DAYS)) {
    // Read as 64 bits; a text that doesn't start with a number gives 0.
    CashManager::getInstance()->setAdsfreeTime(std::atoll(item->getCount().c_str()));
  } else if (item->getType() == "COSTUME" && item->getTypeDetail() == "SKIN") {
    CostumeSkinManager::getInstance()->setCostumeSkinBuy(item->getTypeParams());
  }
}
