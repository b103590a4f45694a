#pragma once

#include <cstdint>

#include "engine/base/Ref.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"

// Something that the raid's market may offer. The server says whether it does, and how often it was bought.
class InfoRaidTradingMarketReward : public Ref {
 public:
  // A timed one is sold only between its start and its end, all others whenever they are active.
  enum class E_TYPE : int { TIMED = 0, STANDING = 1 };

  static InfoRaidTradingMarketReward* create() { return make<InfoRaidTradingMarketReward>(); }
  bool init() { return true; }

  E_TYPE getType() const { return _type; }
  void setType(E_TYPE type) { _type = type; }
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  int getBuyCount() const { return _bought; }
  void setBuyCount(int count) { _bought = count; }
  int getMaxBuyCount() const { return _limit; }
  void setMaxBuyCount(int count) { _limit = count; }
  int64_t getStartTime() const { return _start; }
  void setStartTime(int64_t moment) { _start = moment; }
  int64_t getEndTime() const { return _end; }
  void setEndTime(int64_t moment) { _end = moment; }
  void setActivate(bool isActive) { _isActive = isActive; }
  // Each is null where the table names no item.
  InfoItems* getItem() const { return _item.get(); }
  void setItem(InfoItems* item) { _item = item; }
  InfoItems* getPrice() const { return _price.get(); }
  void setPrice(InfoItems* price) { _price = price; }

  // Whether it is on offer now.
  bool isSaleCondition() const {
    const int64_t now = UtilsDate::getTime();
    return _isActive && (_type != E_TYPE::TIMED || (_start < now && now < _end));
  }

 private:
  E_TYPE _type = E_TYPE::TIMED;
  int _idx = 0;
  int _bought = 0;
  int _limit = 0;
  int64_t _start = 0;
  int64_t _end = 0;
  bool _isActive = false;
  RefPtr<InfoItems> _item, _price;
};
