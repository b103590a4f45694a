#pragma once

#include <functional>
#include <string>

class Node;

// How the screens of the devil domain ask the server for the player's costume coins, and spend them. All
// requests show the spinner, and tell their screen only while it lives.
namespace costumeCoins {

// The device's copy of the balance.
int balance();
// Takes over the server's balance. A failure is silent.
void refresh(Node* screen);
// Hides a button that spends coins until the server has told the balance. After a failure it stays hidden.
void showWhenKnown(Node* button);

struct Purchase {
  enum Category : int { EVOLUTION = 1, PET_GRADE = 2 };

  Category category = EVOLUTION;
  int coins = 0;
  // The devil keys that the device takes on top.
  std::string keys = "0";
  // The slot or the pet, and the item or grade that it has before the purchase.
  int subject = 0;
  int step = 0;
};
// Once the server has taken the coins, `grant` runs in any case, and `show` after it. A player with too few
// coins is told where to get them.
void spend(Node* screen, const Purchase& purchase, std::function<void()> grant, std::function<void()> show);

}  // namespace costumeCoins
