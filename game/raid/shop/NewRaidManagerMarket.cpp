/*
 * Sends the market's two requests, for its offer and for a purchase, and takes the replies into
 * the manager. Both replies pass through applyMarket, which writes the offer onto records that the
 * manager already holds, and then go to ItemsManager. The callbacks are kept in members, which
 * send receives along with the method for the reply.
 */
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/records/InfoRaidTradingMarketReward.h"

void NewRaidManager::requestTradingMarketInfo(Done done, bool isNew) {
  _marketInfoDone = std::move(done);
  TovHttpNew request = seasonRequest("/new/raid/market/info");
  request.setData("_isNew", isNew ? 1 : 0);
  send(std::move(request), _marketInfoDone, &NewRaidManager::responseTradingMarketInfo);
}

void NewRaidManager::responseTradingMarketInfo(const ServerReply& reply) {
  _marketRefreshes = reply["_dragon_market_count"].toCount();
  applyMarket(reply);
  ItemsManager::getInstance()->applyReply(reply, false);
}

void NewRaidManager::requestTradingMarketBuy(Done done, int idx) {
  _marketBuyDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/new/raid/BuyDragonMarket");
  request.setData("_idx", idx);
  send(std::move(request), _marketBuyDone, &NewRaidManager::responseTradingMarketBuy);
}

// The season's ticket is among the goods.
void NewRaidManager::responseTradingMarketBuy(const ServerReply& reply) {
  // The present value is the default, so a reply without the field leaves the ticket as it is.
  _hasTicket = reply["_is_ticket"].toBool(_hasTicket);
  applyMarket(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
}

void NewRaidManager::applyMarket(const ServerReply& reply) {
  clearListTradingMarketReward();
  for (const Json offer : reply["_dragon_market_list"]) {
    InfoRaidTradingMarketReward* good = getRaidTradingMarketReward(offer["idx"].toInt());
    // An idx with no record here is skipped, and the rest of the offer is still applied.
    if (!good) continue;
    good->setActivate(true);
    good->setMaxBuyCount(offer["limit_count"].toCount());
    good->setBuyCount(offer["cureent_limit_count"].toCount());
    good->setStartTime(offer["start_timestamp"].toTime());
    good->setEndTime(offer["end_timestamp"].toTime());
  }
}
