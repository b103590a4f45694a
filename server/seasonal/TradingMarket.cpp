/*
 * Sells the offers of a table and pays a limited number of coins a day for missions. Both handlers
 * and payForMission() work through a Market, whose constructor first brings the player's "market"
 * document to the current round. Purchases and today's earnings are counted there, while the coins
 * themselves lie in the wallet.
 */
#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/missions/MissionBonus.h"

// The trading market. The daily missions pay its coins, and it goes on selling for a few days after that.
// Coins that are left then are lost.
namespace {

constexpr int isOver = 2, noSuchOffer = 3, tooExpensive = 4, soldOut = 5;
constexpr E_ITEMS coin = E_ITEMS::TRADING_COIN;
constexpr E_TABLE offers = E_TABLE::EVENT_TRADING_MARKET_REWARD;

int setting(Call& call, const std::string& key) {
  return call.tables.setting(E_TABLE::EVENT_TRADING_MARKET_SETTING, key);
}

// The player's market in a round that runs or closes.
class Market {
 public:
  static events::Round roundOf(Call& call) {
    return events::runningOrClosing(call, timedEvent::tradingMarket, timedEvent::tradingMarketOver);
  }

  explicit Market(Call& call) : _call(call), _state(call.document("market")) {
    const int round = roundOf(call).firstDay();
    // This must come before keptFor(), which sets the state to the new round and would hide the
    // change. A player without a stored round gets the current one as default, so his coins stay.
    if (_state["round"].toInt(round) != round) call.wallet().setBalance(coin, 0);
    _state.keptFor("round", round);
  }

  Document& earnedToday() { return today()["earned"]; }
  Document& bought(const Json& offer) {
    // A daily offer is counted under today and can be bought again tomorrow; the others are
    // counted for the whole round.
    return (offer["type"].toText() == "Daily" ? today() : _state)["bought"][offer["idx"].toInt()];
  }

  // It lists all offers, since the game keeps the count of one that is left out.
  JsonText reply() {
    JsonText list = JsonText::list();
    for (const Json offer : _call.tables.rows(offers))
      list.add(JsonText::object({{"idx", offer["idx"].toInt()}, {"count", bought(offer).toInt()}}));
    return _call.wallet().reply(
        {{"_result", 1}, {"_total_count", _call.wallet().balance(coin)}, {"_buy_shop_info_list", list}});
  }

 private:
  Document& today() { return _state["today"].keptFor("day", _call.today().day()); }

  Call& _call;
  Document& _state;
};

Answer info(Call& call) {
  // Asked before a Market is built, as its constructor would take an empty round for a new one.
  if (!Market::roundOf(call)) return Answer::refusal(isOver);
  Market market(call);
  const events::Round closing = events::running(call, timedEvent::tradingMarketOver);
  return market.reply()
      .add("_total_limit_count", market.earnedToday().toInt())
      .add("_event_end_time", closing ? closing.end : Market::roundOf(call).end);
}

Answer buy(Call& call) {
  if (!Market::roundOf(call)) return Answer::refusal(isOver);
  const Json offer = call.tables.row(offers, call.fields["_index"].toInt());
  const Json goods = Json::parse(offer["item"].toText()), cost = Json::parse(offer["cost"].toText());
  if (!goods || !cost) return Answer::refusal(noSuchOffer);

  Market market(call);
  Wallet& wallet = call.wallet();
  // A skin that is owned already counts as sold out, whatever the offer's limit.
  const bool ownsSkin = goods["idx"].toInt() == static_cast<int>(E_ITEMS::PREMIUM_SKIN) &&
                        wallet.balance({E_ITEMS::PREMIUM_SKIN, goods["type_params"].toInt()}) > 0;
  if (ownsSkin || market.bought(offer).toInt() >= offer["limit_count"].toInt())
    return Answer::refusal(soldOut);
  // The charge comes last of the checks because it takes the coins: no refusal may follow it.
  if (!wallet.charge(cost["idx"].toInt(), cost["count"].toInt())) return Answer::refusal(tooExpensive);
  market.bought(offer) += 1;
  wallet.pay(offer["item"].toText());
  return market.reply();
}

void payForMission(Call& call) {
  // Built before anything is paid, so that the coins of an old round are cleared first and not
  // together with the new ones.
  Market market(call);
  // The last payment of a day is cut to what the limit leaves: with 20 for a mission and 50 a day,
  // missions pay 20, 20, 10 and then nothing.
  const int count =
      std::min(setting(call, "mission_coin"), setting(call, "day_max_coin") - market.earnedToday().toInt());
  if (count <= 0) return;
  market.earnedToday() += count;
  call.wallet().pay(coin, count);
}

const MissionBonus bonus(timedEvent::tradingMarket, payForMission);

const Paths paths = {{"GET /event/tradingmarket/info/%d", info},
                     {"POST /event/tradingmarket/buyTradingMarket", buy}};

}  // namespace
