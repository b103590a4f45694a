#pragma once

#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"

// What was bought with money.
// TODO(shop): the products, the packages and the server requests.
class CashManager : public TovSingleton<CashManager> {
 public:
  // Seconds that are left of the time without ads.
  int getAdsfreeTime() const { return _adsfreeTime; }
  void setAdsfreeTime(int seconds) { _adsfreeTime = seconds; }

  // Whether a world's shop button says "new"; NONE sets both worlds.
  bool isNewIcon(E_PLACE place) const { return place == E_PLACE::DEVIL ? _isNewDevil : _isNew; }
  void setNewIcon(bool isNew, E_PLACE place) {
    if (place != E_PLACE::DEVIL) _isNew = isNew;
    if (place != E_PLACE::NORMAL) _isNewDevil = isNew;
  }
  // Whether a daily product has a reward to collect.
  bool isDailyReceiveAll() const { return false; }
  // The bonus for the first purchase is on offer while its state is below this one.
  static constexpr int firstBonusTaken = 2;
  int getFirstBonusResult() const { return 0; }

 private:
  int _adsfreeTime = 0;
  bool _isNew = false;
  bool _isNewDevil = false;
};
