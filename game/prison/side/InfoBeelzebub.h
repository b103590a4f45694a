#pragma once

#include <algorithm>

#include "engine/base/Ref.h"
#include "game/core/items/InfoItems.h"

class Json;

// A slot of Beelzebub's exchange, which trades helltrium for one kind of item, a few times a day.
class InfoBeelzebub : public Ref {
 public:
  static InfoBeelzebub* create(const Json& row) { return make<InfoBeelzebub>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  // What one trade costs and gives; null for an item that the game doesn't know.
  const InfoItems* getTradeItemFrom() const { return _from; }
  const InfoItems* getTradeItemTo() const { return _to; }

  // The trades that were made, the most that are allowed, and those that are left.
  int getTradeCount() const { return _tradeCount; }
  void setTradeCount(int count) { _tradeCount = std::max(count, 0); }
  int getTradeCountLimit() const { return _tradeCountLimit; }
  int getTradesLeft() const { return std::max(_tradeCountLimit - _tradeCount, 0); }

  // How many trades the player has chosen to make at once, and what they cost and give together.
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }
  long long getChosenCost() const { return timesChosen(_from); }
  long long getChosenGain() const { return timesChosen(_to); }

  bool isOpen() const { return _isOpen; }
  void setOpen(bool isOpen) { _isOpen = isOpen; }
  // The helltrium that opens it, and the slot that has to be open before.
  int getOpenCost() const { return _openCost; }
  int getOpenStep() const { return _openStep; }

 private:
  long long timesChosen(const InfoItems* item) const;

  int _idx = 0;
  RefPtr<InfoItems> _from, _to;
  int _tradeCount = 0;
  int _tradeCountLimit = 0;
  int _count = 1;
  bool _isOpen = false;
  int _openCost = 0;
  int _openStep = 0;
};
