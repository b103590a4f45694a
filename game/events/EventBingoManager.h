#pragma once

#include "game/core/TovSingleton.h"

// The bingo event.
// TODO(events): the board, its rewards and the server requests.
class EventBingoManager : public TovSingleton<EventBingoManager> {
 public:
  int getBingoTicketCount() const { return _ticketCount; }
  void setBingoTicketCount(int count) { _ticketCount = count; }

 private:
  int _ticketCount = 0;
};
