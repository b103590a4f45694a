#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "server/base/Call.h"
#include "tests/support/GameTest.h"

// A player who asks the server for what the game would never ask: nonsense, the same thing again and again,
// and what an event gave that is over.
class HostileTest : public GameTest {
 protected:
  struct Wish {
    // "{me}" stands for the player's number.
    std::string path;
    // Sound ones for this player. A GET has none.
    std::string fields = "";
    // The event without which it has to be refused.
    int event = 0;
  };

  HostileTest();

  // Changes what the server knows of him.
  void prepare(const std::function<void(Call&)>& step);
  // He has so many of each item whenever he begins with another wish.
  void give(int64_t count, std::initializer_list<Wallet::Item> items);
  // Lets days pass until the event runs, or until it doesn't.
  void waitFor(int event, bool runs);
  Answer ask(const Wish& wish, const std::string& key = "");

  // Each wish costs or pays something, once those before it have been granted; but not with nonsense in one
  // of its fields, not twice for the same key, and not for ever.
  void expectFairTrade(const std::vector<Wish>& wishes);
  // The wish neither costs nor pays anything.
  void expectNoTrade(const Wish& wish);
  // The server answers, also with nonsense in each of the fields, and does nothing twice for the same key.
  void expectAnswers(const std::vector<Wish>& wishes);

 private:
  static std::vector<Wish> spoilt(const Wish& wish);
  // Whoever got no answer asks again with the same key.
  void expectNothingFromAskingAgain(const Wish& wish, const std::string& key);
  void fillPurse();
  std::string goods();
  bool movesGoods(const Wish& wish, const std::string& key = "");

  int _player = 0;
  std::map<Wallet::Item, int64_t> _purse;
};
