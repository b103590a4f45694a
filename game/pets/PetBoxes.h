#pragma once

#include <algorithm>
#include <cmath>
#include <string>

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

// How many times its copies a box of the grades 1 to 5 holds.
inline constexpr double gradeFactors[] = {1, 1.5, 2, 5, 10};
// What each opened box adds to the mileage.
inline constexpr int mileageOfBox = 10;

// The parameter that says how many "draws" a kind of box makes, how many "copies" a draw brings, and the
// "odds" of its grades in percent.
inline std::string contentsKey(E_PET_BOX_TYPE type) {
  return "pet_equip_box_" + std::to_string(static_cast<int>(type));
}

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
