#pragma once

#include "game/core/TovSingleton.h"

// The draw with a limited stock of prizes.
// TODO(seasonal): the prizes, the coins and the server requests.
class EventDrawLimitManager : public TovSingleton<EventDrawLimitManager> {
 public:
  int getCoin() const { return 0; }
  // When the stock is filled again; 0 while no such time is set.
  long long getTimeReset() const { return 0; }
};
