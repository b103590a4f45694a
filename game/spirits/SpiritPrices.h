#pragma once

#include <algorithm>
#include <climits>
#include <cmath>

// Prices in spirit stones, which the game shows and the server charges.
namespace spirits {

// A price that an int can't hold is the largest that it can.
inline int wholePrice(double price) {
  return price > 0 ? static_cast<int>(std::min<double>(price, INT_MAX)) : 0;
}

// What leads on from a smelting step.
inline int smeltingPrice(int base, int step) {
  return wholePrice(std::pow(base, 1 + step * 0.015));
}

// Each contract costs twice as much as the one before.
inline int contractPrice(int first, int contract) {
  return wholePrice(std::ldexp(first, std::max(contract, 1) - 1));
}

}  // namespace spirits
