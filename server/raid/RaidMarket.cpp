// The raid's market. Its standing goods are limited for a season. The timed ones are drawn for each player by
// their "weight", and last until midnight or until he pays for others.

#include "server/base/Call.h"
#include "server/raid/Raid.h"

namespace {

constexpr E_TABLE table = E_TABLE::NEW_RAID_TRADING_MARKET_REWARD;

bool isTimed(const Json& good) {
  return good["limit_type"].toInt() == 0;
}

void drawOffer(Call& call, Document& day) {
  const Json& goods = call.tables.rows(table);
  std::vector<double> weights;
  for (const Json good : goods) weights.push_back(isTimed(good) ? good["weight"].toDouble() : 0);
  day["bought"].clear();
  for (int drawn = 0; drawn < raid::setting(call, "market_timed_goods"); ++drawn) {
    const int index = call.dice.take(weights);
    if (index < 0) return;
    day["bought"][goods[index]["idx"].toInt()] = 0;
  }
}

// The player's "refreshes" of today, and how often he has "bought" each of the timed goods on offer.
Document& marketDay(Call& call) {
  Document& day = call.document("raid")["market"].keptFor("day", call.today().day());
  if (!day["bought"]) drawOffer(call, day);
  return day;
}

Document& timesBought(Call& call, const Json& good) {
  return (isTimed(good) ? marketDay(call) : raid::stateOf(call))["bought"][good["idx"].toInt()];
}

bool isOffered(Call& call, const Json& good) {
  return good && (!isTimed(good) || timesBought(call, good));
}

Answer offer(Call& call) {
  // The game shows a timed good only after its start.
  const int64_t start = Calendar::startOf(call.today().day()) - 1, end = call.today().nextDay();
  JsonText list = JsonText::list();
  for (const Json good : call.tables.rows(table)) {
    if (!isOffered(call, good)) continue;
    list.add(JsonText::object({{"idx", good["idx"].toInt()},
                               {"limit_count", good["limit_count"].toInt()},
                               {"cureent_limit_count", timesBought(call, good).toInt()},
                               {"start_timestamp", isTimed(good) ? start : 0},
                               {"end_timestamp", isTimed(good) ? end : 0}}));
  }
  return raid::reply(call, {{"_dragon_market_list", list},
                            {"_dragon_market_count", marketDay(call)["refreshes"].toInt()},
                            {"_is_ticket", raid::stateOf(call)["ticket"].toBool()}});
}

// The shop opens also from outside the raid, where the game may not have heard of a new season yet.
Answer info(Call& call) {
  if (call.fields["_isNew"].toInt() != 1) return offer(call);
  Document& day = marketDay(call);
  if (day["refreshes"].toInt() >= raid::setting(call, "market_reset_limit"))
    return Answer::refusal(raid::notAllowed);
  if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, raid::setting(call, "market_reset_cost")))
    return Answer::refusal(raid::notEnough);
  day["refreshes"] += 1;
  drawOffer(call, day);
  return offer(call);
}

// The missions that were paid before pay their second reward now.
void grantTicket(Call& call) {
  Document& state = raid::stateOf(call);
  state["ticket"] = true;
  for (const Json mission : call.tables.rows(E_TABLE::NEW_RAID_QUEST)) {
    if (state["missions"][mission["idx"].toInt()]) call.wallet().pay(mission["reward"].toText());
  }
  call.wallet().joinRewards();
}

Json firstItem(const Json& column) {
  return Json::parse(column.toText())[0];
}

Answer buy(Call& call) {
  const Json good = call.tables.row(table, call.fields["_idx"].toInt());
  if (!isOffered(call, good) || timesBought(call, good).toInt() >= good["limit_count"].toInt())
    return Answer::refusal(raid::notAllowed);
  const Json price = firstItem(good["cost"]);
  if (!call.wallet().charge(price["idx"].toInt(), price["count"].toInt64()))
    return Answer::refusal(raid::notEnough);
  timesBought(call, good) += 1;
  call.wallet().pay(good["item"].toText());
  if (E_ITEMS(firstItem(good["item"])["idx"].toInt()) == E_ITEMS::RAID_TICKET) grantTicket(call);
  return offer(call);
}

const Paths paths = {{"POST /new/raid/market/info", info}, {"POST /new/raid/BuyDragonMarket", buy}};

}  // namespace
