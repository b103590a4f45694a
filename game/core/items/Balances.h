#pragma once

#include <cstdint>
#include <map>
#include <utility>

#include "game/core/Json.h"
#include "game/core/TovSingleton.h"

class ServerReply;

// The newest balances that the server has named. Replies overtake each other, and some are repeated later:
// an older one must not bring back what has been spent since.
class Balances : public TovSingleton<Balances> {
 public:
  // After the reply was handled. Its "_balances" say what the player had, and after how many changes.
  void takeNewest(const ServerReply& reply);

 private:
  struct Known {
    int64_t change = 0;
    Json item;
  };
  // By the item's number and its type parameter.
  std::map<std::pair<int, int>, Known> _known;
};
