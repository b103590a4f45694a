#include <algorithm>

#include "game/shop/Products.h"
#include "server/base/Call.h"
#include "server/shop/Shop.h"

// A daily product pays its "items_other" on each of its "days", the first being the day it was taken. A day
// that the player misses is lost, and he can't take the product again while it runs.
namespace {

bool isDaily(Call&, const Json& product) {
  return product["shop_type"].toText() == "DAILY";
}

// Today is counted in.
int daysLeft(Call& call, const Json& product) {
  const int64_t taken = shop::lastTaken(call, product["idx"].toInt());
  if (!isDaily(call, product) || taken == 0) return 0;
  return std::max(0, Calendar(taken).day() + product["days"].toInt() - call.today().day());
}

bool isOver(Call& call, const Json& product) {
  return daysLeft(call, product) == 0;
}

Document& dayLastPaid(Call& call, const Json& product) {
  return call.document("shop")["daily"][product["idx"].toInt()];
}

bool isWaiting(Call& call, const Json& product) {
  return !isOver(call, product) && dayLastPaid(call, product).toInt() < call.today().day();
}

Answer owned(Call& call) {
  JsonText list = JsonText::list();
  for (const Json product : call.tables.rows(E_TABLE::PURCHASE)) {
    if (isOver(call, product)) continue;
    list.add(JsonText::object({{"_itemidx", product["idx"].toInt()},
                               {"_restday", daysLeft(call, product)},
                               {"_available", isWaiting(call, product)}}));
  }
  // Whatever brought the time without ads, it is reported as this product.
  if (const int64_t end = call.wallet().adFreeEnd(); end > 0)
    list.add(JsonText::object({{"_itemidx", product::adFree}, {"_end_time", end}}));
  return list;
}

Answer receive(Call& call) {
  const Json product = call.tables.row(E_TABLE::PURCHASE, call.fields["_itemidx"].toInt());
  if (!isWaiting(call, product)) return Answer::refusalWith(JsonText::object({{"_result", false}}));
  dayLastPaid(call, product) = call.today().day();
  call.wallet().pay(product["items_other"].toText());
  return call.wallet().reply({{"_result", true}});
}

const shop::Seller seller({.sells = isDaily, .allows = isOver});

const Paths paths = {{"GET /v1/shop/user/pension/%s/%d", owned},
                     {"POST /v1/shop/user/pension/receive", receive}};

}  // namespace
