/*
 * Copies one row of the skin shop's table into fields and answers from them. The comment and the
 * buy item are looked up on each call, and the sale is judged by the time at the call.
 */
#include "game/costumes/skins/InfoCostumeSkinShop.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"

bool InfoCostumeSkinShop::init(const Json& row) {
  _idx = row["idx"].toInt();
  _sort = row["sort"].toInt();
  _commentKey = row["skin_comment"].toText();
  _skinIdx = row["skin_list_idx"].toInt();
  _label = row["label"].toInt();
  _buyType = row["buy_event"].toText();
  _buyCashIdx = row["buy_event_params"].toInt();
  _buyItemIdx = row["buy_item_idx"].toInt();
  _buyItemParams = row["buy_item_type_params"].toInt();
  _buyItemCount = row["buy_item_count"].toInt();
  _saleStart = row["date_start"].toInt64();
  _saleEnd = row["date_end"].toInt64();
  return true;
}

std::string InfoCostumeSkinShop::getComment() const {
  return TextManager::getInstance()->text(_commentKey);
}

InfoItems* InfoCostumeSkinShop::getBuyItem() const {
  return ItemsManager::getInstance()->getItems(_buyItemIdx, _buyItemCount, _buyItemParams);
}

// Both ends are excluded: a sale from 100 to 200 runs from 101 to 199. Two zeros mean no sale.
bool InfoCostumeSkinShop::isBuySaleTime() const {
  const int64_t now = UtilsDate::getTime();
  return _saleStart < now && now < _saleEnd;
}
