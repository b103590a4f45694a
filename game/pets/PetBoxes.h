#pragma once

#include <algorithm>
#include <cmath>

// While the event of the boxes runs, its own take the place of the normal ones.
enum class E_PET_BOX_TYPE { NORMAL = 1, EVENT = 2, SPECIAL = 3 };
// What a box is paid with. The first three are also the rows of the box shop's table.
enum class E_PET_EQUIP_BUY { HONOR = 1, MATERIAL = 2, COSTUME_COIN = 3, FREE = 4 };

// The rules of the boxes of pet equipment that the game and the server both go by.
namespace petBox {

// No piece has room for more spare copies.
inline constexpr int mostCopies = 9999;
// The two products that hold special boxes.
inline constexpr int specialProducts[] = {1500, 1501};

// Why the server sells no box.
inline constexpr int tooPoor = 0, limitReached = 2, notOnSale = 4;

// How many boxes a day costume coins can buy.
constexpr int coinLimit(bool isEvent) {
  return isEvent ? 20 : 5;
}

// The price in honor points doubles with each box that they have bought today.
inline int honorPrice(int firstPrice, int bought) {
  constexpr double highest = 2560;
  return static_cast<int>(std::clamp(std::ldexp(firstPrice, bought), 0.0, highest));
}

}  // namespace petBox
