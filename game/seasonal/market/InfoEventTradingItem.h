#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "game/core/items/InfoItems.h"

class Json;

// One offer of the trading market.
class InfoEventTradingItem : public Ref {
 public:
  // Null when the row names goods or a price that the game doesn't know.
  static InfoEventTradingItem* create(const Json& row) { return make<InfoEventTradingItem>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  // Where it stands in the market.
  int getOrder() const { return _order; }
  // "Daily" is stocked anew each day, "All" once for the whole event.
  const std::string& getType() const { return _type; }
  // What one purchase gives and costs; null where the row has no readable text for it.
  const InfoItems* getItem() const { return _item; }
  const InfoItems* getPrice() const { return _price; }

  int getBuyCount() const { return _buyCount; }
  void setBuyCount(int count) { _buyCount = count; }
  int getMaxBuyCount() const { return _maxBuyCount; }
  bool isSoldOut() const { return _buyCount >= _maxBuyCount; }

 private:
  int _order = 0;
  int _idx = 0;
  int _buyCount = 0;
  int _maxBuyCount = 0;
  std::string _type;
  RefPtr<InfoItems> _item;
  RefPtr<InfoItems> _price;
};
