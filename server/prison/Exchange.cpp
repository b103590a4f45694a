/*
 * Swaps items for others at the slots of a table, opens further slots for helltrium, and turns
 * helltrium into points up to a cap. The handlers that change something charge the wallet only
 * after their other checks, so a request that fails those costs nothing. Opened slots and points
 * stay in the "exchange" document, while the trades under "today" are kept by the day.
 */
#include "game/prison/PrisonRules.h"
#include "server/base/Call.h"
#include "server/prison/Prison.h"

// Beelzebub's exchange. A slot is opened once and for all; its limit counts by the day.
namespace {

constexpr E_TABLE slots = E_TABLE::PRISON_HELL_TRADING_MARKET;

Document& state(Call& call) {
  return call.document("exchange");
}

// The table's first slot counts as open without a record. Opening any other needs one that is open
// already, so a new player could not begin without it.
bool isOpen(Call& call, int slot) {
  const Json first = call.tables.rows(slots)[0];
  return (first && first["idx"].toInt() == slot) || state(call)["open"][slot].toBool();
}

Document& tradesToday(Call& call, int slot) {
  return state(call)["today"].keptFor("day", call.today().day())["trades"][slot];
}

Answer refusal() {
  return Answer::refusalWith(JsonText::object({{"_result", false}}));
}

Answer info(Call& call) {
  JsonText open = JsonText::list();
  for (const Json row : call.tables.rows(slots)) {
    const int slot = row["idx"].toInt();
    if (isOpen(call, slot))
      open.add(JsonText::object({{"_hellidx", slot}, {"_count", tradesToday(call, slot).toInt()}}));
  }
  return JsonText::object({{"_hell_info_list", open},
                           {"_hell_point", state(call)["points"].toInt()},
                           {"_hell_max_point", prisonRules::hellPointsForJewel},
                           {"_helltrium", call.wallet().balance(E_ITEMS::HELLTRIUM)}});
}

Answer openSlot(Call& call) {
  const int slot = call.fields["_hellidx"].toInt();
  const Json row = call.tables.row(slots, slot);
  // "open_step" is the slot that must be open before this one. Asking again for an open slot is
  // refused, or he would pay twice.
  if (!row || isOpen(call, slot) || !isOpen(call, row["open_step"].toInt())) return refusal();
  if (!call.wallet().charge(E_ITEMS::HELLTRIUM, row["open_cost"].toInt())) return refusal();
  state(call)["open"][slot] = true;
  return JsonText::object(
      {{"_result", true}, {"_total_helltrium", call.wallet().balance(E_ITEMS::HELLTRIUM)}});
}

Answer trade(Call& call) {
  const int slot = call.fields["_hellidx"].toInt();
  // In 64 bits, so that the sum and the products below are too.
  const int64_t times = call.fields["_hell_count"].toInt();
  const Json row = call.tables.row(slots, slot);
  Document& trades = tradesToday(call, slot);
  // With a limit of 5 and 3 trades made today, 2 more pass, while 3 are refused as a whole.
  if (!isOpen(call, slot) || times < 1 || trades.toInt() + times > row["lmit_count"].toInt())
    return refusal();

  const Json cost = Json::parse(row["cost"].toText()), item = Json::parse(row["item"].toText());
  if (!call.wallet().charge(cost["idx"].toInt(), cost["count"].toInt() * times)) return refusal();
  trades += times;
  call.wallet().pay({item["idx"].toInt(), item["type_params"].toInt()}, item["count"].toInt() * times);
  // It may have been hearts, which stop growing once they are full.
  prison::hearts(call);
  return call.wallet().reply({{"_result", true}});
}

Answer sendPoints(Call& call) {
  const int count = call.fields["_hell_count"].toInt();
  Document& points = state(call)["points"];
  const int room = prisonRules::hellPointsForJewel - points.toInt();
  // More than the room left is refused, not cut down: at 10 below the cap, 11 adds nothing.
  if (count < 1 || count > room || !call.wallet().charge(E_ITEMS::HELLTRIUM, count)) return refusal();
  points += count;
  return JsonText::object({{"_result", true}});
}

const Paths paths = {{"GET /exchange/info/%d", info},
                     {"POST /exchange/expand", openSlot},
                     {"POST /v1/exchange/trade", trade},
                     {"POST /exchange/point", sendPoints}};

}  // namespace
