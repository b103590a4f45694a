#pragma once

#include "game/core/TovSingleton.h"

// The board game event.
// TODO(events): the board, the dice and the server requests.
class EventBoardGameManager : public TovSingleton<EventBoardGameManager> {
 public:
  // Candy buys dice, points buy rewards.
  int getTotalCandy() const { return _candy; }
  void setTotalCandy(int count);
  int getTotalPoint() const { return _point; }
  void setTotalPoint(int count);

 private:
  int _candy = 0;
  int _point = 0;
};
