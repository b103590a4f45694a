/*
 * Keeps the balances of one player and collects what a request does to them. Payments pass through
 * `credit`, which adds to a balance, prolongs the time without ads, opens a bundle or leaves the
 * item to the device. Each change of a balance ends in `setBalance`, which also marks it for
 * `_items`. The lists for the reply are built from these notes at the end, so they have to be
 * asked for after the last payment or charge.
 */
#include "server/base/Wallet.h"

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <stdexcept>
#include <utility>

#include "game/core/Json.h"
#include "game/core/TovUtils.h"
#include "game/expedition/loots/LootGrades.h"
#include "game/player/Honors.h"
#include "server/base/Document.h"
#include "server/base/GameTables.h"

namespace {

// Items from this number on are things, which are no currencies.
constexpr int firstThing = 10000;
// Where the balances keep how often they have changed.
constexpr const char* changes = "changes";

using enum E_ITEMS;

constexpr E_ITEMS heldItems[] = {
    // "_reward" only shows these; "_items" brings the balance.
    COSTUME_COIN, MATERIAL, HONOR_POINT, EXPEDITION, FRIENDSHIP, HELLTRIUM, PRISON_HEART, PRISON_TICKET,
    ADS_FREE_HOURS, EVENT_TICKET, PET_EQUIP_BOX, ADS_FREE_DAYS, PET_EQUIP_SPECIAL_BOX, FISHING_BAIT,
    FISHING_PEARL, CAT_FOOD, loots::pieceOf(LOOT_COMMON), loots::pieceOf(LOOT_RARE),
    loots::pieceOf(LOOT_SPECIAL), loots::pieceOf(LOOT_LEGEND), KRAKEN_TICKET, BINGO_TICKET, BOARD_GAME_CANDY,
    BOARD_GAME_POINT, SPIRIT_STONE, ADVENTURE_CORE, RACE_SKIN_TICKET,
    // Only the replies of their own features bring these.
    RAID_TICKET, RACE_COIN, BADGE, LOOT, WEAPON_SPIRIT, ADVENTURE_RELIC,
    // The device grants these too.
    DRAGON_BALL, SUMMON_TICKET, SUMMON_TICKET_11, TRADING_COIN, ADVENTURE_TICKET, PREMIUM_SKIN,
    PET_EQUIPMENT};

// How many seconds without ads one of the item is worth; 0 for all other items.
int adFreeSeconds(Wallet::Item item) {
  constexpr int hour = 3600;
  const auto kind = static_cast<E_ITEMS>(item.idx);
  return kind == ADS_FREE_HOURS ? hour : kind == ADS_FREE_DAYS ? 24 * hour : 0;
}

// Params of 0 are left out, and `read` takes a missing member as 0 again.
JsonText written(Wallet::Item item, const std::string& count) {
  JsonText object = JsonText::object({{"idx", item.idx}, {"count", count}});
  if (item.params != 0) object.add("type_params", item.params);
  return object;
}

}  // namespace

bool Wallet::holds(Item item) {
  // Of the jewels only the honors.
  if (item.idx == static_cast<int>(JEWEL)) return honor::isHonor(item.params);
  return std::ranges::find(heldItems, static_cast<E_ITEMS>(item.idx)) != std::end(heldItems);
}

// With this, an item named without params and the same one named with those of the table share one
// balance and one place in the sets.
Wallet::Item Wallet::complete(Item item) {
  if (item.params == 0) item.params = _tables.row(E_TABLE::ITEMS, item.idx)["type_params"].toInt();
  return item;
}

// Reading counts as use too, so a balance that was only looked at appears in `usedBalances`.
// Things, from `firstThing` on, are left out of that.
Document& Wallet::entryOf(Item item) {
  const Item kind = complete(item);
  if (kind.idx < firstThing) _used.insert(kind);
  return _balances[kind.idx][kind.params];
}

// --- Balances -----------------------------------------------------------------------------------

int64_t Wallet::balance(Item item) {
  return entryOf(item).toInt64();
}

// Counts below 0 become 0. The number of changes grows only if the stored count differs, so the
// comparison must come before the assignment; the balance is reported in either case.
void Wallet::setBalance(Item item, int64_t count) {
  if (!holds(item)) throw std::logic_error("Only the device keeps item " + std::to_string(item.idx));
  count = std::max<int64_t>(count, 0);
  Document& entry = entryOf(item);
  if (entry.toInt64() != count) _balances[changes] += 1;
  entry = count;
  report(item);
}

// A negative count would add to the balance, so it is refused. A count of 0 succeeds, and marks
// the request as one that has traded.
bool Wallet::charge(Item item, int64_t count) {
  if (count < 0 || balance(item) < count) return false;
  setBalance(item, balance(item) - count);
  _hasTraded = true;
  return true;
}

void Wallet::report(Item item) {
  _reported.insert(complete(item));
}

// --- Rewards ------------------------------------------------------------------------------------

std::vector<Wallet::Paid> Wallet::read(const std::string& itemText) {
  // An item text may be a single object or a list of them: the first `add` takes the one, the loop
  // the other. Whatever has no `idx` is skipped.
  std::vector<Paid> items;
  const auto add = [&items](const Json& object) {
    if (!object["idx"]) return;
    const Json count = object["count"];
    items.push_back({{object["idx"].toInt(), object["type_params"].toInt()},
                     count.toText(std::to_string(count.toInt64()))});
  };
  const Json objects = Json::parse(itemText);
  add(objects);
  for (const Json object : objects) add(object);
  return items;
}

// Entries that name the item more than once are added up, whatever their params.
int64_t Wallet::countIn(const std::string& itemText, int item) {
  int64_t sum = 0;
  for (const Paid& named : read(itemText)) sum += named.item.idx == item ? TovUtils::toInt(named.count) : 0;
  return sum;
}

void Wallet::pay(const std::string& itemText) {
  for (const Paid& paid : read(itemText)) pay(paid.item, paid.count);
}

// The item is listed as it was paid: a bundle appears in `_paid` as itself, while its contents
// only reach the balances.
void Wallet::pay(Item item, const std::string& count) {
  _paid.push_back({complete(item), count});
  credit(item, count, {});
  _hasTraded = true;
}

void Wallet::handOver(Item item, int64_t count) {
  credit(item, std::to_string(count), {});
  _hasTraded = true;
}

// Kinds stay in the order in which they first came: 5 coins, 1 ticket and 3 coins become 8 coins
// and 1 ticket. The sums are made on the digits, so they may outgrow 64 bits. What is paid
// afterwards gets an entry of its own again.
void Wallet::joinRewards() {
  for (const Paid& paid : std::exchange(_paid, {})) {
    const auto sum = std::ranges::find(_paid, paid.item, &Paid::item);
    if (sum == _paid.end()) {
      _paid.push_back(paid);
    } else {
      sum->count = TovUtils::bigAddNum(sum->count, paid.count);
    }
  }
}

void Wallet::credit(Item item, const std::string& count, std::set<int> openedBundles) {
  // `strtoll` stops at the largest 64-bit number when the digits go beyond it, and gives 0 for
  // text without a number.
  const int64_t amount = std::max(std::strtoll(count.c_str(), nullptr, 10), 0LL);
  // This comes before `holds`, which is true for these items as well and would add the bare count.
  // The balance is the moment of the end, in seconds, for hours and days alike. With now at 1000
  // and the end at 4600, one hour moves the end to 8200; had it passed already, the hour would
  // count from now, to 4600. The limit of INT_MAX keeps the product within 64 bits.
  if (const int seconds = adFreeSeconds(item); seconds > 0) {
    setBalance(ADS_FREE_HOURS, std::max(_now, adFreeEnd()) + std::min<int64_t>(amount, INT_MAX) * seconds);
  } else if (holds(item)) {
    // The sum is made in an object of its own, since `setBalance` compares the new count with the
    // stored entry to notice a change.
    Document sum = entryOf(item);
    // The set is passed by value, so it holds the bundles on the way down to this one, not those
    // beside it. A bundle that contains itself isn't opened a second time, which ends the
    // recursion.
    setBalance(item, (sum += amount).toInt64());
  } else if (openedBundles.insert(item.idx).second) {
    const std::vector<Paid> contents = read(_tables.row(E_TABLE::ITEMS, item.idx)["reward"].toText());
    if (contents.empty()) _paidToDevice.push_back({complete(item), count});
    // Counts multiply on the way down: 3 bundles with 20 coins each give 60.
    for (const Paid& content : contents)
      credit(content.item, TovUtils::bigMulNum(content.count, count), openedBundles);
  }
}

// --- What the game is told ----------------------------------------------------------------------

std::string Wallet::rewardText() {
  return textOf(_paid);
}

// Unlike `rewardText`, which gives a list even when nothing was paid, this tells "nothing" by "".
std::string Wallet::deviceText() {
  return _paidToDevice.empty() ? "" : textOf(_paidToDevice);
}

std::string Wallet::textOf(const std::vector<Paid>& items) {
  JsonText list = JsonText::list();
  for (const auto& [item, count] : items) list.add(written(item, count));
  return list.text();
}

std::string Wallet::itemsText() {
  JsonText list = JsonText::list();
  // The balance is read now, not when it was reported, so an item that changed several times shows
  // its final count once.
  for (const Item item : _reported) list.add(written(item, std::to_string(balance(item))));
  return list.text();
}

JsonText Wallet::usedBalances() {
  JsonText items = JsonText::list();
  // `balance` puts its item into `_used` while the loop walks through it. The kinds there are
  // complete already, so that adds nothing new.
  for (const Item item : _used) items.add(written(item, std::to_string(balance(item))));
  return JsonText::object({{"change", _balances[changes].toInt64()}, {"items", items}});
}

JsonText Wallet::reply(std::initializer_list<JsonText::Member> members) {
  return JsonText::object(members).add("_reward", rewardText()).add("_items", itemsText());
}
