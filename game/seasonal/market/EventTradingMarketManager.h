#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/core/tables/InfoSetting.h"
#include "game/seasonal/market/InfoEventTradingItem.h"

class ServerReply;

// The trading market, whose coins the daily missions pay. The server holds coins and limits; this is the copy
// of its last reply.
class EventTradingMarketManager : public TovSingleton<EventTradingMarketManager> {
 public:
  // The code is the server's; 0 without an answer.
  using Done = std::function<void(bool succeeded, int code)>;
  static constexpr int eventOver = 2, tooExpensive = 4, soldOut = 5;

  bool init() override;
  void setLoadTradingItem();
  void setLoadSetting();

  Vector<InfoEventTradingItem*> getListInfoEventTradingItem() const { return _items; }
  // Both are null where the table has no such row.
  InfoEventTradingItem* getInfoEventTradingItem(int idx) const;
  const InfoSetting* getRaidSetting(const std::string& key) const;

  // The coins earned today, the most that a day brings, and those held in all.
  int getTodayCoin() const { return _todayCoin; }
  void setTodayCoin(int count) { _todayCoin = count; }
  int getDayMaxCoin() const;
  int getTotalCoin() const { return _totalCoin; }
  void setTotalCoin(int count) { _totalCoin = count; }
  // When the running phase ends.
  long long getEndTime() const { return _endTime; }

  void requestInfo(Done done);
  void requestBuyItem(Done done, int idx);

 private:
  void responseInfo(const ServerReply& reply);
  void responseBuyItem(const ServerReply& reply);
  // Takes over the coins and what was bought.
  void readCounts(const ServerReply& reply);

  int _totalCoin = 0;
  int _todayCoin = 0;
  long long _endTime = 0;
  Vector<InfoEventTradingItem*> _items;
  Vector<InfoSetting*> _settings;
  StoredCallback<bool, int> _infoDone;
  StoredCallback<bool, int> _buyDone;
};
