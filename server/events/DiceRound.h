#pragma once

#include <string>

#include "game/core/Json.h"
#include "game/core/tables/E_TABLE.h"

class Call;
class Document;

// A player's way through one round of an event with a board: where his token stands, and what its quests have
// counted. All of it begins anew with the next round.
class DiceRound {
 public:
  struct Throw {
    int dice = 0;
    // The row of the tile on which the token has stopped.
    Json tile;
  };

  // A round is known by the moment of its end.
  DiceRound(Call& call, const std::string& feature, int64_t end);

  // Whether the player has come to this round only with this request.
  bool isNew() const { return _isNew; }
  // What else the event remembers until the round ends, and until the day does.
  Document& state() { return _state; }
  Document& today();

  int position();
  // The token stops on the last tile, however much was thrown, and sets out from the first with the next
  // throw. Counts "throws" and "laps".
  Throw throwDie(E_TABLE board);

  // A quest's row names in "counts" what it waits for.
  void count(const std::string& what, int times = 1);
  int progress(const Json& quest);
  bool isPaid(const Json& quest);
  // True once, when the quest has reached its "quest_count"; the caller pays it then.
  bool claim(const Json& quest);

 private:
  Call& _call;
  Document& _state;
  bool _isNew;
};
