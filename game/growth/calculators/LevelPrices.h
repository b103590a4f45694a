#pragma once

#include <functional>
#include <string>
#include <vector>

// What the levels above a present one cost together, in keys. A range has up to 100,000 levels and is asked
// for with every step of the keypad, so the running totals are kept.
class LevelPrices {
 public:
  // The keys that raise the given level by one. A job may call it, so it holds values and no nodes.
  using Price = std::function<double(int level)>;

  LevelPrices() = default;
  LevelPrices(Price price, int from) : _price(std::move(price)), _from(from) {}

  int from() const { return _from; }
  // The keys from the present level up to the target.
  double upTo(int target);
  // The highest level up to `max` that the big number pays for; the present one when it pays for none. Long
  // enough to be a job.
  int highestFor(const std::string& balance, int max);

 private:
  Price _price;
  int _from = 0;
  // The total of no level, of one, of two and so on.
  std::vector<double> _totals{0};
};
