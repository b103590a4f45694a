#pragma once

#include <string>

enum class E_ITEMS;

// One kind of balance of the player, whichever manager keeps it. All of them are rows of one table, in
// Currency.cpp. Counts are digits; `params` tells apart those that share an item number.
struct Currency {
  using Read = std::string (*)(int params);
  using Change = void (*)(const std::string& count, int params);

  // Null for an item that is no currency.
  static const Currency* of(E_ITEMS item);

  E_ITEMS item;
  // Reads the balance; null for what no bar shows.
  Read read = nullptr;
  // Grants a reward; null where the server keeps the balance, and a reward only shows it.
  Change add = nullptr;
  // Takes over the balance that a reply names in "_items"; null where the game ignores that.
  Change set = nullptr;
};
