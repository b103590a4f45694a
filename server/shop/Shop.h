#pragma once

#include <cstdint>

class Call;
class Json;

// The record of which products a player has taken, and when. A product is a row of the purchase table. Its
// "sale_limit" counts by month, week or day for the "sale_type" 2, 3 or 4, and else once for all time.
namespace shop {

// How often the player has taken the product: ever, or since a moment.
int timesTaken(Call& call, int product, int64_t since = 0);
// When he last took it; 0 for never.
int64_t lastTaken(Call& call, int product);
// Whether he took it in that month of the calendar.
bool wasTakenIn(Call& call, int product, int month);
// Whether he has taken any product at all.
bool hasTakenAny(Call& call);

// The rules that a feature adds for its own products. It stands in the feature's file, beside its Paths:
//
//   const shop::Seller seller({.sells = isPass, .countsSince = startOfSeason});
//
// Each rule gets the product's row, and all but the first may be left out.
class Seller {
 public:
  struct Rules {
    // Whether the product is one of this feature's.
    bool (*sells)(Call& call, const Json& product) = nullptr;
    // Whether this player is offered it now. Its limit holds besides.
    bool (*allows)(Call& call, const Json& product) = nullptr;
    // The moment from which its limit counts, for one that comes again with a season or an event.
    int64_t (*countsSince)(Call& call, const Json& product) = nullptr;
    // The player has just taken it: it is recorded, and its "items" are in the wallet.
    void (*sold)(Call& call, const Json& product) = nullptr;
  };

  explicit Seller(Rules rules);
  Seller(const Seller&) = delete;
  ~Seller();

 private:
  Rules _rules;
};

}  // namespace shop
