/*
 * Keeps each player's gifts as a list in his mail document, each with a number, a title, an item
 * text and an end. send() appends a gift, two list requests divide the waiting ones between them,
 * and receive() pays one into the wallet and removes it. Expired gifts stay stored for a while,
 * but are neither listed, paid nor counted.
 */
#include "server/account/Mail.h"

#include <algorithm>
#include <utility>

#include "server/base/Call.h"

namespace {

constexpr int daysKept = 30;
// Of the gifts that are over, the latest stay: a clock that was ahead will go back.
constexpr ptrdiff_t mostExpired = 30;

std::vector<Document>& giftsOf(Call& call, int player) {
  Document& mail = call.documentOf(player, "mail");
  std::vector<Document>& gifts = mail["gifts"].list();
  // Earlier versions kept these in a list of their own.
  Document expired = std::exchange(mail["expired"], {});
  gifts.insert(gifts.begin(), expired.list().begin(), expired.list().end());
  return gifts;
}

bool isOver(Call& call, Document& gift) {
  // A gift is over from the very second of its end.
  return gift["end"].toInt64() <= call.now;
}

JsonText headOf(Document& gift) {
  return JsonText::object({{"_giftidx", gift["idx"].toInt()},
                           {"_title", gift["title"].toText()},
                           {"_delete_date", gift["end"].toInt64()}});
}

// The older of the two lists can name only one item for a gift. Missing for a gift that needs the newer one.
Json onlyItemOf(Document& gift) {
  // An object is the item itself, and a list of one yields its element. A list of two or more
  // gives a missing value, which leaves the gift to newList().
  const Json items = Json::parse(gift["items"].toText());
  return items.isObject() ? items : items.size() == 1 ? items[0] : Json();
}

Answer oldList(Call& call) {
  JsonText list = JsonText::list();
  for (Document& gift : giftsOf(call, call.player)) {
    const Json item = onlyItemOf(gift);
    if (!item || isOver(call, gift)) continue;
    const int idx = item["idx"].toInt();
    // The table's value serves an item that names no type_params of its own.
    const int usualParams = call.tables.row(E_TABLE::ITEMS, idx)["type_params"].toInt();
    list.add(headOf(gift)
                 .add("_type", idx)
                 .add("_type_params", item["type_params"].toInt(usualParams))
                 .add("_count", item["count"].toText(std::to_string(item["count"].toInt64()))));
  }
  return list;
}

Answer newList(Call& call) {
  JsonText list = JsonText::list();
  for (Document& gift : giftsOf(call, call.player)) {
    // The opposite of the test in oldList(), so that each waiting gift shows up in exactly one
    // list.
    if (!onlyItemOf(gift) && !isOver(call, gift))
      list.add(headOf(gift).add("_reward_list", gift["items"].toText()));
  }
  return list;
}

Answer receive(Call& call) {
  std::vector<Document>& gifts = giftsOf(call, call.player);
  // Searched by number, as places in the list shift when gifts leave. An expired gift is refused
  // just like an unknown one.
  const auto gift = std::ranges::find_if(
      gifts, [&call](Document& one) { return one["idx"].toInt() == call.number(1) && !isOver(call, one); });
  if (gift == gifts.end()) return Answer::refusalWith(JsonText::object({{"_receive", false}}));
  // Paid before the erase, which destroys the item text.
  call.wallet().pay((*gift)["items"].toText());
  gifts.erase(gift);
  return call.wallet().reply({{"_receive", true}});
}

const Paths paths = {{"GET /gift/list/%s", oldList},
                     {"GET /v1/gift/list/%s", newList},
                     {"GET /v1/gift/receive/%s/%d", receive},
                     {"GET /v2/gift/receive/%s/%d", receive}};

}  // namespace

void mail::send(Call& call, int player, const std::string& title, const std::string& itemText) {
  // The counter stands apart from the list, so numbers of fetched gifts aren't used again and a
  // late repeat of a request can't fetch a newer gift.
  Document& lastIdx = call.documentOf(player, "mail")["last_idx"];
  lastIdx += 1;
  std::vector<Document>& gifts = giftsOf(call, player);
  const auto hasEnded = [&call](Document& gift) { return isOver(call, gift); };
  // With 31 expired gifts the first of them goes and 30 stay. Each call drops one at most.
  if (std::ranges::count_if(gifts, hasEnded) > mostExpired)
    gifts.erase(std::ranges::find_if(gifts, hasEnded));
  // The end is the start of a day: a gift sent at any hour of day 100 ends when day 130 begins, so
  // it lasts a little less than 30 full days unless sent at the very start.
  gifts.emplace_back() = JsonText::object({{"idx", lastIdx.toInt()},
                                           {"title", title},
                                           {"items", itemText},
                                           {"end", Calendar::startOf(call.today().day() + daysKept)}});
}

void mail::sendPaid(Call& call, const std::string& title, Wallet& paid) {
  if (!paid.hasTraded()) return;
  paid.joinRewards();
  send(call, call.player, title, paid.rewardText());
}

void mail::sendMissing(Call& call, Wallet& missing) {
  sendPaid(call, call.tables.parameter("lost_gifts_title")["value_string"].toText(), missing);
}

void mail::welcome(Call& call, int player) {
  const std::string items = call.tables.parameter("welcome_mail_items")["value_string"].toText();
  // An empty parameter means no welcome gift, rather than a gift without items.
  if (items.empty()) return;
  send(call, player, call.tables.parameter("welcome_mail_title")["value_string"].toText(), items);
}

bool mail::waits(Call& call, int player) {
  return std::ranges::any_of(giftsOf(call, player), [&call](Document& gift) { return !isOver(call, gift); });
}

int64_t mail::countOf(Call& call, int item) {
  int64_t count = 0;
  for (Document& gift : giftsOf(call, call.player)) {
    // Expired gifts don't count, since receive() would refuse them.
    if (!isOver(call, gift)) count += Wallet::countIn(gift["items"].toText(), item);
  }
  return count;
}
