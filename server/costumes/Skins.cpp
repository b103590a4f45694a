#include "server/base/Call.h"
#include "server/events/Attendance.h"

// Sells the premium skins. An owned skin is an item of the wallet, so that any reward or product can hold
// one.
namespace {

constexpr int refused = 0, bought = 1, notOnSale = 2, ownedBefore = 4;

Wallet::Item skinItem(int skin) {
  return {E_ITEMS::PREMIUM_SKIN, skin};
}

Answer list(Call& call) {
  Wallet& wallet = call.wallet();
  for (const Json row : call.tables.rows(E_TABLE::SKIN_LIST)) {
    const Wallet::Item skin = skinItem(row["idx"].toInt());
    if (wallet.balance(skin) > 0) wallet.report(skin);
  }
  // These buy skins also while their events, whose replies would bring the counts, are over.
  for (const E_ITEMS prize : {E_ITEMS::FISHING_PEARL, E_ITEMS::BOARD_GAME_CANDY, E_ITEMS::RACE_SKIN_TICKET})
    wallet.report(prize);
  return JsonText::object({{"_items", wallet.itemsText()}});
}

// Takes what the offer asks for. One of the kind "VIP" is in no shop: it is a gift for the level that it
// names.
int settle(Call& call, const Json& offer) {
  const std::string kind = offer["buy_event"].toText();
  if (kind == "VIP")
    return attendance::vipLevel(call) >= offer["buy_event_params"].toInt() ? bought : refused;
  const bool isOnSale = offer["date_start"].toInt64() < call.now && call.now < offer["date_end"].toInt64();
  if (!isOnSale || (kind != "EVENT" && kind != "CASH_EVENT")) return notOnSale;
  const Wallet::Item currency(offer["buy_item_idx"].toInt(), offer["buy_item_type_params"].toInt());
  return call.wallet().charge(currency, offer["buy_item_count"].toInt()) ? bought : refused;
}

Answer buy(Call& call) {
  const Json offer = call.tables.row(E_TABLE::SKIN_SHOP, call.fields["_shopidx"].toInt());
  if (!offer) return Answer::refusal(notOnSale);
  Wallet& wallet = call.wallet();
  const Wallet::Item skin = skinItem(offer["skin_list_idx"].toInt());
  if (wallet.balance(skin) > 0) {
    wallet.report(skin);
    return wallet.reply({{"_result", ownedBefore}});
  }
  if (const int result = settle(call, offer); result != bought) return Answer::refusal(result);
  wallet.pay(skin, 1);
  return wallet.reply({{"_result", bought}});
}

const Paths paths = {{"GET /v1/premiumSkin/info/list/%d", list}, {"POST /v2/premiumSkin/buy", buy}};

}  // namespace
