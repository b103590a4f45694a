#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Ref.h"

class InfoItems;
class Json;

// One offer of the skin shop: which skin, when and for what.
class InfoCostumeSkinShop : public Ref {
 public:
  static InfoCostumeSkinShop* create(const Json& row) { return make<InfoCostumeSkinShop>(row); }
  bool init(const Json& row);

  // The offer's own number, by which it is bought.
  int getIdx() const { return _idx; }
  int getSort() const { return _sort; }
  int getSkinIdx() const { return _skinIdx; }
  std::string getComment() const;
  // Which label stands in the corner of the offer; 0 for none.
  int getLabel() const { return _label; }

  // An offer may be had in one of these two ways, or in both.
  bool isSoldAsProduct() const { return _buyType == "CASH" || _buyType == "CASH_EVENT"; }
  bool isSoldForItems() const { return _buyType == "EVENT" || _buyType == "CASH_EVENT"; }
  // The product of the shop that holds the skin.
  int getBuyCashIdx() const { return _buyCashIdx; }
  // The price as an item with its count; null when the game doesn't know that item.
  InfoItems* getBuyItem() const;

  // The first and the last second of the sale don't count.
  bool isBuySaleTime() const;

 private:
  int _idx = -1;
  int _sort = 0;
  std::string _commentKey;
  int _skinIdx = 0;
  int _label = 0;
  std::string _buyType;
  int _buyCashIdx = 0;
  int _buyItemIdx = 0;
  int _buyItemParams = 0;
  int _buyItemCount = 0;
  int64_t _saleStart = 0;
  int64_t _saleEnd = 0;
};
