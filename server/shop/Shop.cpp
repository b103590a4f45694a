/*
 * Decides whether a player may take a product, and books the taking. Sale dates, the limit and the
 * rules of the registered sellers that claim the product combine into one verdict, which both the
 * query and the purchase use. What is left of a limit is never stored: it is counted afresh from
 * the recorded times. Other features add rules by constructing a Seller, and read the record
 * through the functions at the end.
 */
#include "server/shop/Shop.h"

#include <algorithm>

#include "game/shop/InfoProduct.h"
#include "server/base/Call.h"

// Hands out the products of all shops within their limits, and remembers each with its time.
namespace {

using Rules = shop::Seller::Rules;

constexpr int notOffered = 0, allowed = 1, soldOut = 2;

// The list is built on first use, so a Seller at namespace scope in any file can register during
// static initialisation, and the list outlives it.
std::vector<const Rules*>& allSellers() {
  static std::vector<const Rules*> sellers;
  return sellers;
}

// Filters a copy, so the registered list stays whole. `sells` is called unchecked, so every Seller
// must set it.
std::vector<const Rules*> sellersOf(Call& call, const Json& product) {
  std::vector<const Rules*> sellers = allSellers();
  std::erase_if(sellers, [&](const Rules* seller) { return !seller->sells(call, product); });
  return sellers;
}

// For each product the list of moments at which it was taken, the oldest first.
Document& record(Call& call) {
  return call.document("shop")["taken"];
}

bool isOffered(Call& call, const Json& product) {
  if (!product) return false;
  if (product["sale_type"].toInt() != InfoProduct::ALWAYS) {
    const int64_t end = product["sale_end_time"].toInt64();
    // Both ends are inclusive, and an end of 0 leaves the sale open.
    if (call.now < product["sale_start_time"].toInt64() || (end != 0 && call.now > end)) return false;
  }
  // Every seller that claims the product must agree; one that nobody claims depends on its dates
  // alone.
  for (const Rules* seller : sellersOf(call, product)) {
    if (seller->allows && !seller->allows(call, product)) return false;
  }
  return true;
}

int64_t startOfPeriod(const Calendar& today, int saleType) {
  switch (saleType) {
    case InfoProduct::MONTHLY:
      // If day 20000 is the 15th, this gives 20000 - 15 + 1 = 19986, the 1st.
      return Calendar::startOf(today.day() - today.dayOfMonth() + 1);
    case InfoProduct::WEEKLY:
      return Calendar::startOf(today.day() - today.weekday());
    case InfoProduct::EVERY_DAY:
      return Calendar::startOf(today.day());
    default:
      // From 0 on, everything ever taken counts.
      return 0;
  }
}

// What the limit leaves, whether or not the product is on offer.
int leftOfLimit(Call& call, const Json& product) {
  const int limit = product["sale_limit"].toInt();
  // Without a limit there is always one left, so the verdict is never soldOut.
  if (limit < 1) return 1;
  int64_t since = startOfPeriod(call.today(), product["sale_type"].toInt());
  for (const Rules* seller : sellersOf(call, product)) {
    // The later start wins, so a seller can shorten the counted period but not extend it.
    if (seller->countsSince) since = std::max(since, seller->countsSince(call, product));
  }
  return std::max(0, limit - shop::timesTaken(call, product["idx"].toInt(), since));
}

int remainingOf(Call& call, const Json& product) {
  return isOffered(call, product) ? leftOfLimit(call, product) : 0;
}

// A step of a series waits for the product with the number before its own.
bool isLocked(Call& call, const Json& product) {
  if (product["shop_type"].toText() != "PHASE") return false;
  const Json before = call.tables.row(E_TABLE::PURCHASE, product["idx"].toInt() - 1);
  // Step 12 opens once 11 has nothing remaining, be it used up or no longer on offer. The first
  // step has no PHASE row before it and is open.
  return before["shop_type"].toText() == "PHASE" && remainingOf(call, before) > 0;
}

int verdictOn(Call& call, const Json& product) {
  if (!isOffered(call, product) || isLocked(call, product)) return notOffered;
  return leftOfLimit(call, product) > 0 ? allowed : soldOut;
}

Json askedProduct(Call& call) {
  return call.tables.row(E_TABLE::PURCHASE, call.fields["_itemidx"].toInt());
}

// --- Handlers -----------------------------------------------------------------------------------

Answer balances(Call& call) {
  return JsonText::object({{"_coin", call.wallet().balance(E_ITEMS::COSTUME_COIN)},
                           {"_material", call.wallet().balance(E_ITEMS::MATERIAL)}});
}

Answer remainingOfAll(Call& call) {
  JsonText counts = JsonText::list();
  for (const Json product : call.tables.rows(E_TABLE::PURCHASE)) {
    if (product["sale_limit"].toInt() < 1) continue;
    counts.add(
        JsonText::object({{"itemidx", product["idx"].toInt()}, {"count", remainingOf(call, product)}}));
  }
  return JsonText::object({{"_userdata", counts}});
}

Answer mayTake(Call& call) {
  const Json product = askedProduct(call);
  const JsonText count =
      JsonText::object({{"idx", product["idx"].toInt()}, {"count", remainingOf(call, product)}});
  return JsonText::object({{"_result", verdictOn(call, product)}, {"_items", JsonText::list().add(count)}});
}

Answer take(Call& call) {
  const Json product = askedProduct(call);
  if (const int verdict = verdictOn(call, product); verdict != allowed) return Answer::refusal(verdict);
  // Recorded only after the verdict, which would otherwise count this very taking. Appending keeps
  // the oldest first, as lastTaken needs.
  record(call)[product["idx"].toInt()].push(call.now);
  call.wallet().pay(product["items"].toText());
  // Runs last, because `sold` may rely on the record and the paid items.
  for (const Rules* seller : sellersOf(call, product)) {
    if (seller->sold) seller->sold(call, product);
  }
  // There is no "_reward": the game grants the items from its own catalogue.
  return JsonText::object({{"_result", allowed}, {"_items", call.wallet().itemsText()}});
}

const Paths paths = {{"GET /shop/user/info/%s/%d", balances},
                     {"GET /v2/shop/data/%d", remainingOfAll},
                     {"POST /v2/shop/user/isPurchase", mayTake},
                     {"POST /shop/user/purchase", take}};

}  // namespace

int shop::timesTaken(Call& call, int product, int64_t since) {
  const std::vector<Document>& times = record(call)[product].list();
  return static_cast<int>(std::count_if(times.begin(), times.end(),
                                        [since](const Document& time) { return time.toInt64() >= since; }));
}

int64_t shop::lastTaken(Call& call, int product) {
  const std::vector<Document>& times = record(call)[product].list();
  return times.empty() ? 0 : times.back().toInt64();
}

bool shop::wasTakenIn(Call& call, int product, int month) {
  return std::ranges::any_of(record(call)[product].list(), [month](const Document& time) {
    return Calendar(time.toInt64()).month() == month;
  });
}

bool shop::hasTakenAny(Call& call) {
  return static_cast<bool>(record(call));
}

shop::Seller::Seller(Rules rules) : _rules(rules) {
  // The list keeps the address of this object's own member, so the Seller must stay in place until
  // its destructor removes it.
  allSellers().push_back(&_rules);
}

shop::Seller::~Seller() {
  std::erase(allSellers(), &_rules);
}
