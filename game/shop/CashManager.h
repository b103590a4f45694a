#pragma once

#include "game/core/TovSingleton.h"

// What was bought with money.
// TODO(shop): the products, the packages and the server requests.
class CashManager : public TovSingleton<CashManager> {
 public:
  // Seconds that are left of the time without ads.
  int getAdsfreeTime() const { return _adsfreeTime; }
  void setAdsfreeTime(int seconds) { _adsfreeTime = seconds; }

 private:
  int _adsfreeTime = 0;
};
