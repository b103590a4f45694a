#pragma once

#include <compare>
#include <cstdint>
#include <set>
#include <string>
#include <vector>

#include "game/core/JsonText.h"
#include "game/core/items/E_ITEMS.h"

class Document;
class GameTables;
class Json;

// All that the server holds of one player's items; no feature keeps a balance of its own. It notes what a
// request pays and charges, and tells the game in the reply:
//
//   if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, price)) return Answer::refusal(2);
//   call.wallet().pay(row["reward"].toText());
//   return call.wallet().reply({{"_result", 1}});
class Wallet {
 public:
  // A kind of item. `params` tells apart those that share a number; 0 means the item table's.
  struct Item {
    Item(int idx, int params = 0) : idx(idx), params(params) {}
    Item(E_ITEMS idx, int params = 0) : Item(static_cast<int>(idx), params) {}
    auto operator<=>(const Item&) const = default;

    int idx;
    int params;
  };

  Wallet(Document& balances, GameTables& tables, int64_t now)
      : _balances(balances), _tables(tables), _now(now) {}

  // False for what only the device keeps. Rewards that the device grants alone may hold nothing else.
  static bool holds(Item item);
  // How many of the item an item text names.
  static int64_t countIn(const std::string& itemText, int item);

  int64_t balance(Item item);
  // False, with nothing taken, when the player has less, or the count is below 0.
  [[nodiscard]] bool charge(Item item, int64_t count);
  // Gives any item, the device's too, and lists it in "_reward".
  void pay(Item item, int64_t count) { pay(item, std::to_string(count)); }
  // Gives what an item text names, as the tables have it in their reward columns.
  void pay(const std::string& itemText);
  // Notes what the reply gives in a member of its own, which isn't in "_reward", so that it comes by mail
  // when the reply gets lost.
  void handOver(Item item, int64_t count);
  // Lists what was paid so far once for each kind, with its sum.
  void joinRewards();
  // Changes a balance without showing a reward, as when hearts grow back.
  void setBalance(Item item, int64_t count);
  // Lists a balance in "_items" although it has not changed.
  void report(Item item);
  // Whether anything was paid or charged.
  bool hasTraded() const { return _hasTraded; }
  // When the time without ads ends; 0 for a player who never had any. Hours and days that are paid put it
  // off.
  int64_t adFreeEnd() { return balance(E_ITEMS::ADS_FREE_HOURS); }

  // The members, and with them "_reward" and "_items".
  JsonText reply(std::initializer_list<JsonText::Member> members);
  // The same two as item texts, for replies that call them otherwise.
  std::string rewardText();
  std::string itemsText();
  // The balances that the request has read or changed, if any. With the number of changes up to now, they let
  // the game tell old ones from new ones.
  bool hasUsedBalances() const { return !_used.empty(); }
  JsonText usedBalances();
  // What was given of the items that only the device keeps, out of their bundles; "" when that is nothing.
  std::string deviceText();

 private:
  struct Paid {
    Item item;
    // The count is in digits, since gold and keys outgrow every number.
    std::string count;
  };

  static std::vector<Paid> read(const std::string& itemText);
  static std::string textOf(const std::vector<Paid>& items);
  // Fills in the params that the item table has for the kind.
  Item complete(Item item);
  Document& entryOf(Item item);
  void pay(Item item, const std::string& count);
  // Adds to the balance; of a bundle, what is in it, as the device opens it.
  void credit(Item item, const std::string& count, std::set<int> openedBundles);

  Document& _balances;
  GameTables& _tables;
  int64_t _now;
  std::vector<Paid> _paid;
  std::vector<Paid> _paidToDevice;
  std::set<Item> _reported;
  std::set<Item> _used;
  bool _hasTraded = false;
};
