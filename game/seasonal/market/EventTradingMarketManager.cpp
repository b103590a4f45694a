/*
 * Loads the market's items and settings from tables and keeps the player's coins and purchases as
 * the server last reported them. Both requests store their callback, take over the values of a
 * successful reply and only then call back, so the caller already reads the new state.
 */
#include "game/seasonal/market/EventTradingMarketManager.h"

#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/Records.h"
#include "game/core/tables/TableManager.h"

bool EventTradingMarketManager::init() {
  setLoadTradingItem();
  setLoadSetting();
  return true;
}

// A missing table leaves the former items in place, and rows from which no item can be made are
// skipped. New items lack the counts of a reply until the next one arrives.
void EventTradingMarketManager::setLoadTradingItem() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_TRADING_MARKET_REWARD);
  if (!rows) return;
  _items.clear();
  for (const Json& row : *rows) {
    if (InfoEventTradingItem* item = InfoEventTradingItem::create(row)) _items.push(item);
  }
}

void EventTradingMarketManager::setLoadSetting() {
  records::load(_settings, E_TABLE::EVENT_TRADING_MARKET_SETTING, InfoSetting::ofRow, records::ofAllVersions);
}

InfoEventTradingItem* EventTradingMarketManager::getInfoEventTradingItem(int idx) const {
  return records::find(_items, &InfoEventTradingItem::getIdx, idx);
}

const InfoSetting* EventTradingMarketManager::getRaidSetting(const std::string& key) const {
  return records::find(_settings, &InfoSetting::getKey, key);
}

// Without the setting the result is 0, which callers cannot tell from a limit of 0.
int EventTradingMarketManager::getDayMaxCoin() const {
  const InfoSetting* limit = getRaidSetting("day_max_coin");
  return limit ? limit->getValueToInt() : 0;
}

// --- The server ---------------------------------------------------------------------------------

void EventTradingMarketManager::requestInfo(Done done) {
  _infoDone = std::move(done);
  TovHttpNew::aboutPlayer("/event/tradingmarket/info/%d")
      .send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void EventTradingMarketManager::responseInfo(const ServerReply& reply) {
  // No answer reports false with code 0, and the callback stays stored.
  if (!reply) return _infoDone.callAndKeep(false, 0);
  if (reply.isSuccess()) {
    readCounts(reply);
    setTodayCoin(reply["_total_limit_count"].toCount());
    _endTime = reply["_event_end_time"].toTime();
  }
  // A refusal reaches the caller with the server's code, while coins, counts and end time keep
  // their former values.
  _infoDone.call(reply.isSuccess(), reply.result());
}

void EventTradingMarketManager::requestBuyItem(Done done, int idx) {
  _buyDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/event/tradingmarket/buyTradingMarket");
  request.setData("_index", idx);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseBuyItem(reply); }));
}

// A purchase renews the total coins and the bought counts, but not today's coins or the end time,
// which only responseInfo reads.
void EventTradingMarketManager::responseBuyItem(const ServerReply& reply) {
  if (reply.isSuccess()) {
    readCounts(reply);
    ItemsManager::getInstance()->applyReply(reply, true);
  }
  _buyDone.call(reply.isSuccess(), reply.result());
}

// Items that the reply does not list keep their count, and listed ones that are not in the table
// are passed over.
void EventTradingMarketManager::readCounts(const ServerReply& reply) {
  _totalCoin = reply["_total_count"].toCount();
  for (const Json bought : reply["_buy_shop_info_list"]) {
    for (InfoEventTradingItem* item : _items) {
      if (item->getIdx() == bought["idx"].toInt()) item->setBuyCount(bought["count"].toCount());
    }
  }
}
