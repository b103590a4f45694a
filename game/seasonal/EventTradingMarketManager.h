#pragma once

#include <string>

#include "game/core/TovSingleton.h"

class InfoSetting;

// The exchange market event, whose coins the game pays for playing.
// TODO(seasonal): the market's goods and the server requests.
class EventTradingMarketManager : public TovSingleton<EventTradingMarketManager> {
 public:
  // Earned today, of which there is a limit, and held in all.
  int getTodayCoin() const { return _todayCoin; }
  void setTodayCoin(int count) { _todayCoin = count; }
  int getTotalCoin() const { return _totalCoin; }
  void setTotalCoin(int count) { _totalCoin = count; }
  // The row of the market's settings; null when there is none.
  const InfoSetting* getRaidSetting(const std::string& /*key*/) const { return nullptr; }

 private:
  int _todayCoin = 0;
  int _totalCoin = 0;
};
